/*
 * Derives the portrait of a card's fighter from the card alone, so the same card gets the same
 * look and stance again. Shoot chooses a stance by the card's number, adds the card's icon as a
 * prop if there is one, and has the look from LookOf photographed and scaled down. LookOf first
 * picks every trait by number, then lets the card's set replace one of them.
 */
using Korvu.Game.Collection;
using SkiaSharp;

namespace Korvu.Game.Creatures.Portraits;

/// <summary>
/// Who the fighters of the cards are. The set dresses them, the number of the card does the rest, and the card's icon is in their paws.
/// `fighters FOLDER` takes their pictures, which ship with the game.
/// </summary>
static class Fighters
{
    /// <summary>Part of the size in which pictures are taken: a fighter is shown small.</summary>
    const float Scale = 0.5f;

    /// <summary>
    /// Order and length of these lists decide who gets what, so an added or moved entry changes
    /// existing fighters. An entry that is listed twice is chosen about twice as often.
    /// </summary>
    static readonly string[] Furs = ["Caramel", "Snow", "Cocoa", "Ginger", "Spotted", "Golden", "Midnight", "Storm", "Sandy", "Patchwork", "Curly"];
    static readonly string[] Eyes = ["Bright", "Fierce", "Focused", "Puppy", "Bright", "Wink", "Sleepy", "Fierce"];
    static readonly string[] Mouths = ["Grin", "Smirk", "TongueOut", "Grin", "Growl", "Pout", "Howl"];
    static readonly string[] Clothes = ["Gi", "Overalls", "", "Hoodie", "Tracksuit", "Gi", "", "Apron"];
    static readonly string[] Headwear = ["", "Headband", "", "", "Beanie", "", ""];
    static readonly string[] Accessories = ["", "", "Scarf", "", "Bandana", "BellCollar"];

    static readonly Pose Standing = new() { Yaw = -12, Distance = 5.9f, Height = 1.4f, Pitch = 9 };

    /// <summary>How they stand, and where they have what they brought.</summary>
    static readonly (Pose Pose, Vector3 Place, Vector3 Angles, float Size)[] Stances =
    [
        (Standing with { Bones = Pose.Turned(("RightArm", new(0, -30, 62)), ("RightForearm", new(0, -10, 20)), ("Head", new(0, 0, 7))) },
            new(0.9f, 1.36f, 0.4f), new(0, 180, 16), 0.95f),
        (Standing with { Yaw = 12, Bones = Pose.Turned(("RightArm", new(0, -56, 20)), ("LeftArm", new(0, 56, -20)), ("RightForearm", new(0, -46, 12)), ("LeftForearm", new(0, 46, -12)), ("Head", new(-4, 0, -6))) },
            new(0, 0.74f, 0.66f), new(0, 180, -8), 0.84f),
        (Standing with { Yaw = -20, Bones = Pose.Turned(("RightArm", new(0, -30, 48)), ("RightForearm", new(0, -10, 50)), ("LeftArm", new(0, 40, -20)), ("Head", new(2, 0, -6))) },
            new(0.66f, 1.5f, -0.42f), new(0, 180, 30), 1.25f),
        (Standing with { Yaw = 16, Bones = Pose.Turned(("LeftArm", new(0, 30, -62)), ("LeftForearm", new(0, 10, -20)), ("Head", new(0, 0, -7))) },
            new(-0.9f, 1.36f, 0.4f), new(0, 180, -16), 0.95f),
    ];

    /// <summary>
    /// FightersCommand names its files by the same number and extension, so both must change
    /// together.
    /// </summary>
    public static string FileOf(int cardId) => $"content/pictures/fighters/{cardId}.webp";

    /// <summary>Takes a picture of the fighter on a card.</summary>
    public static async Task<SKImage> Shoot(UI_CardData card)
    {
        var id = card.Card.currentId.id;
        // Neighboring numbers get different stances: 10 leads to stance 2, and 11 to stance 3. The
        // number must not be negative.
        var (pose, place, angles, size) = Stances[id % Stances.Length];
        if (Icons.TryGet(card.ImageString, out _))
        {
            // The prop takes its color as text, so the color is written as #RRGGBB, without alpha.
            // The card's set needs an entry in CardSetLooks here.
            var color = Korvu.Game.Cards.Faces.FigureColors.Of(card.ImageString, Records.Content.GameTables.Shipped.CardSetLooks[card.Card.cardSetID]);
            pose = pose with { Props = [new(card.ImageString, place, angles, size, $"#{color.Red:X2}{color.Green:X2}{color.Blue:X2}")] };
        }
        using var picture = await Photographer.Shoot(LookOf(card, id), pose);
        using var small = new SKBitmap(new SKImageInfo((int)(picture.Width * Scale), (int)(picture.Height * Scale), SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        // The canvas is closed before the bitmap becomes an image, so the drawing is complete by
        // then.
        using (var canvas = new SKCanvas(small))
            canvas.DrawImage(picture, SKRect.Create(small.Width, small.Height), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        // The image stays usable after the bitmap is disposed, and the caller has to dispose it.
        return SKImage.FromBitmap(small);
    }

    static Korvu_LocalData LookOf(UI_CardData card, int id)
    {
        var look = new Korvu_LocalData
        {
            fur = Any(Furs, 1), eyes = Any(Eyes, 2), mouth = Any(Mouths, 3), clothes = Any(Clothes, 4), headwear = Any(Headwear, 5), accessory = Any(Accessories, 6),
        };
        // The trait is what follows the last underscore of the set's name, or the whole name if
        // there is none. Without a set, no case below matches and the picked traits stay.
        var worn = (card.Set?.uniqueName ?? "").Split('_')[^1];
        switch (card.Set?.type)
        {
            case AttributeTraits.Fur: look.fur = worn; break;
            case AttributeTraits.Eyes: look.eyes = worn; break;
            case AttributeTraits.Mouth: look.mouth = worn; break;
            case AttributeTraits.Clothes: look.clothes = worn; break;
            case AttributeTraits.Headwear: look.headwear = worn; break;
            case AttributeTraits.Accessory: look.accessory = worn; break;
        }
        return look;

        // Multiplying wraps around at 32 bits, and the shift keeps the upper 16, so the index is
        // never negative. Card 1 with salt 1 gives 112648, then 19172, and modulo 11 furs index
        // 10, "Curly". The salt lets the traits of one card vary independently.
        string Any(string[] from, int salt) => from[(int)((uint)(id * 7919 + salt * 104729) * 2654435761u >> 16) % from.Length];
    }
}
