/*
 * Paints a card as two layers, a figure and a background, from the card's row in the picture
 * table. If the row's pose is a known stance, or is empty, Paint poses, dresses and renders a
 * Korvu through CreatePose, CreateAppearance and RenderWholeKorvu; otherwise PropPainter draws
 * objects in motion. Small objects near the edges then go onto the background in both cases. One
 * Random, seeded with the card's id, is passed through these steps, so the number and order of its
 * calls decide how a card looks.
 */
using Korvu.Game.Cards.Faces;
using Korvu.Game.Creatures.Modelling;
using Korvu.Game.Creatures.Portraits;
using Korvu.Records.Content;
using SkiaSharp;

namespace Korvu.Game.Cards.Pictures;

/// <summary>Paints the artwork of cards: a Korvu in action, or objects in motion.</summary>
static class CardArtist
{
    /// <summary>
    /// Both are pixels of the render, not of the card. IsCutOff demands the margin so that the
    /// outline has room around the Korvu.
    /// </summary>
    const int KorvuRenderSize = 1000, MarginForOutline = 10;

    const float OutlineWidth = 5;

    /// <summary>
    /// Values are trait names separated by spaces. A key that is missing here stands for itself in
    /// CreateAppearance.
    /// </summary>
    static readonly Dictionary<string, string> TraitNamesByDiscipline = new()
    {
        ["Raderidaz"] = "Poncho", ["TaekwonDoje"] = "Gi Headband", ["BiteThai"] = "Headband BoneNecklace",
        ["WoofChun"] = "Bathrobe", ["Grellkai"] = "Horns", ["Shyjitsu"] = "ShinobiSuit",
    };

    public static async Task<(SKImage Figure, SKImage Background)> Paint(UI_CardData card)
    {
        var id = card.Card.currentId.id;
        var pictureRow = GameTables.Shipped.CardPictures[id];
        var cardSetLook = GameTables.Shipped.CardSetLooks[card.Card.cardSetID];
        // The fixed seed paints a card the same way on each run; id 3 gives 23774. One more or one
        // fewer draw changes the choices after it.
        var random = new Random(id * 7919 + 17);
        // The column "pose" names the stance of a Korvu or a motion of objects. If the column is empty, a Korvu holds
        // up the card's icon.
        var hasPoseName = pictureRow.pose.Length > 0;
        var props = SplitNames(hasPoseName ? pictureRow.props : card.ImageString).Select(GetPicture).ToList();
        using var figure = CreateSurface(CardArt.Size);
        using var background = CreateSurface(CardArt.Size / CardArt.BackgroundShrinkFactor);
        // Lets the code below draw in the coordinates of the full card, although this surface is
        // smaller.
        background.Canvas.Scale(1f / CardArt.BackgroundShrinkFactor);
        if (Stance.All.TryGetValue(hasPoseName ? pictureRow.pose : "Raise", out var stance))
        {
            // Only the first name counts, and the angle is drawn from random only if there is one.
            if (SplitNames(pictureRow.behind).Select(GetPicture).FirstOrDefault() is { } largeObject)
                PropPainter.DrawProp(background.Canvas, largeObject,
                    new(CardArt.Size / 2f, CardArt.Size * 0.48f), size: 400, angle: random.Next(-8, 9));
            // The draw comes before the check, so a stance that forbids mirroring uses up a random
            // number too.
            var shownStance = random.Next(2) == 0 || stance.ForbidsRandomMirroring ? stance : stance.Mirrored();
            var pose = CreatePose(shownStance, props, random);
            // Costly and legendary cards bring the camera closer: a cost of 5 gives 0.97, and 0.91
            // if the card is legendary.
            var cameraDistanceFactor = (1.05f - 0.016f * card.ManaCost)
                * (card.Rarity?.rarityType == CardRarityEnum.Legendary ? 0.94f : 1);
            pose = MultiplyCameraDistance(pose, cameraDistanceFactor);
            // A mood would hide the eyes or the mouth that the card is about.
            if (card.Set?.type is not (AttributeTraits.Eyes or AttributeTraits.Mouth))
                pose = pose with { Mood = FacialExpressions.All[pictureRow.mood].Mood };
            var appearance = CreateAppearance(card, pictureRow, props.FirstOrDefault(), random);
            using var korvu = await RenderWholeKorvu(appearance, pose);
            new Cutout(korvu) { OutlineWidth = OutlineWidth, ShadowSize = 9 }
                .Paint(figure.Canvas, SKRect.Create(CardArt.Size, CardArt.Size));
        }
        else
            PropPainter.Paint(figure.Canvas, background.Canvas, pictureRow.pose, props,
                SKColor.Parse(cardSetLook.GlowColor), random);
        PaintObjectsNearEdges(background.Canvas, [.. SplitNames(pictureRow.around).Select(GetPicture)], random);
        // The snapshots stay valid after the surfaces are disposed at the end of this method.
        return (figure.Snapshot(), background.Snapshot());

        SKImage GetPicture(string name)
        {
            var color = IconColors.Choose(name, cardSetLook);
            return PropPictures.Get(name, $"#{color.Red:X2}{color.Green:X2}{color.Blue:X2}");
        }

        static SKSurface CreateSurface(int side) =>
            SKSurface.Create(new SKImageInfo(side, side, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
    }

    static async Task<SKImage> RenderWholeKorvu(Korvu_LocalData appearance, Pose pose)
    {
        // Renders again from 3% farther away until the Korvu fits; nothing else ends the loop. A
        // rejected bitmap is disposed before the next try.
        while (true)
        {
            using var korvu =
                await PictureRenderer.RenderKorvu(appearance, pose, KorvuRenderSize, KorvuRenderSize);
            // Tests the row y = 10 and the columns x = 10 and x = 989: a body that reaches beyond
            // the margin has to cross one of these lines.
            if (!IsCutOff(korvu))
                return SKImage.FromBitmap(korvu);
            pose = MultiplyCameraDistance(pose, 1.03f);
        }
    }

    /// <summary>Also changes the height of the camera, so that the feet stay where they are in the picture.</summary>
    static Pose MultiplyCameraDistance(Pose pose, float factor) => pose with
    {
        CameraDistance = pose.CameraDistance * factor,
        LookAtHeight = pose.LookAtHeight * factor,
    };

    /// <summary>The lower edge does not count, because the feet stand on it.</summary>
    static bool IsCutOff(SKBitmap picture) => Enumerable.Range(0, KorvuRenderSize).Any(i =>
        picture.GetPixel(i, MarginForOutline).Alpha > 0 || picture.GetPixel(MarginForOutline, i).Alpha > 0
        || picture.GetPixel(KorvuRenderSize - 1 - MarginForOutline, i).Alpha > 0);

    /// <summary>
    /// An empty column gives an empty array, not one empty name, so it means "no objects".
    /// </summary>
    static string[] SplitNames(string names) => names.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    static Pose CreatePose(Stance stance, List<SKImage> props, Random random)
    {
        // Works on a copy, because the stance is a shared entry of Stance.All and must not keep
        // the random turn of this card's head.
        var boneAngles = stance.Pose.BoneAngles.ToDictionary();
        boneAngles["Head"] = boneAngles.GetValueOrDefault("Head")
            + new Vector3(random.Next(-5, 5), random.Next(-10, 11), random.Next(-7, 8));
        // Zip stops at the shorter list: with three props and two placements, the third prop is
        // not shown.
        var pose = stance.Pose with
        {
            BoneAngles = boneAngles,
            Yaw = stance.Pose.Yaw + random.Next(-5, 6),
            Tilt = stance.Pose.Tilt + random.Next(-5, 6),
            CameraPitch = stance.Pose.CameraPitch + random.Next(-6, 6),
            Props =
            [
                .. props.Zip(stance.PropPlacements, static (picture, placement) =>
                    new Prop("Prop", placement.Offset, new(0, 0, placement.Tilt), placement.Size, Color: "")
                    {
                        Picture = picture, BoneName = placement.Bone,
                    }),
            ],
        };
        // The new dictionary replaces the bone scales of the stance instead of adding to them.
        return stance.EnlargedBone.Length == 0 ? pose
            : pose with { BoneScales = new Dictionary<string, float> { [stance.EnlargedBone] = 1.3f } };
    }

    static Korvu_LocalData CreateAppearance(
        UI_CardData card, CardPictureRow pictureRow, SKImage? heldProp, Random random)
    {
        var expression = FacialExpressions.All[pictureRow.mood];
        var appearance = new Korvu_LocalData
        {
            fur = FurChoice.ChooseFur(heldProp, random), eyes = expression.Eyes, mouth = expression.Mouth,
        };
        // Takes the part after the last underscore, so a name that ends in "_WoofChun" gives
        // "WoofChun" and then "Bathrobe". A card without a set gives an empty name and hence no
        // trait.
        var disciplineOrTrait = (card.Set?.uniqueName ?? "").Split('_')[^1];
        var traits = SplitNames(TraitNamesByDiscipline.GetValueOrDefault(disciplineOrTrait, disciplineOrTrait))
            .Concat(SplitNames(pictureRow.look)).ToList();
        // Goes to the front so that the card's own traits, set later, win within the same
        // category. Grellkai yields only "Horns" and may get an extra; TaekwonDoje already yields
        // two. Two of the eight entries are empty and add nothing.
        if (traits.Count < 2)
            traits.Insert(0,
                new[] { "Gi", "", "Scarf", "Overalls", "Bandana", "", "Hoodie", "BellCollar" }[random.Next(8)]);
        // A name that belongs to no category is skipped without an error.
        foreach (var trait in traits)
            foreach (var (category, traitsOfCategory) in TraitMeshes.TraitNamesByCategory)
                if (traitsOfCategory.Contains(trait))
                    SetTrait(appearance, category, trait);
        return appearance;
    }

    static void SetTrait(Korvu_LocalData appearance, string category, string trait)
    {
        // Overwrites what was there, so traits can replace the fur, eyes and mouth that
        // CreateAppearance chose first.
        switch (category)
        {
            case AttributeTraits.Fur: appearance.fur = trait; break;
            case AttributeTraits.Eyes: appearance.eyes = trait; break;
            case AttributeTraits.Mouth: appearance.mouth = trait; break;
            case AttributeTraits.Clothes: appearance.clothes = trait; break;
            case AttributeTraits.Headwear: appearance.headwear = trait; break;
            case AttributeTraits.Accessory: appearance.accessory = trait; break;
        }
    }

    static void PaintObjectsNearEdges(SKCanvas canvas, List<SKImage> props, Random random)
    {
        // Also keeps the remainder by props.Count below from dividing by zero.
        if (props.Count == 0)
            return;
        // Negative amounts shrink the area, by 34 at the left and right and by 30 at the top and
        // bottom.
        var area = SKRect.Inflate(CardArt.VisiblePictureArea, -34, -30);
        (float X, float Y)[] relativePositions =
            [(0.93f, 0.34f), (0.02f, 0.42f), (0.2f, 0.06f), (0.74f, 0.02f), (0.98f, 0.76f), (0.03f, 0.84f)];
        // Five of the six places are used, so a random one stays empty.
        random.Shuffle(relativePositions);
        // Props repeat in turn, two of them as A B A B A. The first is the large one with size 92;
        // the others get 34 to 67.
        for (var i = 0; i < 5; i++)
            PropPainter.DrawProp(canvas, props[i % props.Count],
                new(area.Left + area.Width * relativePositions[i].X + random.Next(-12, 13),
                    area.Top + area.Height * relativePositions[i].Y + random.Next(-10, 11)),
                size: i == 0 ? 92 : 34 + random.Next(34), angle: random.Next(-24, 25));
    }
}
