using Korvu.Game.Cards.Faces;
using Korvu.Game.Creatures.Modelling;
using Korvu.Game.Creatures.Portraits;
using Korvu.Records.Content;
using SkiaSharp;

namespace Korvu.Game.Cards.Pictures;

/// <summary>
/// Creates the artwork of a card: a creature in action, or an object in motion. The card table describes the scene.
/// Smaller details depend on the card's id, so that all pictures are different.
/// </summary>
static class CardArtist
{
    /// <summary>Creatures are rendered at a higher resolution than needed, for smooth edges.</summary>
    const int RenderSize = 1000;

    const float OutlineWidth = 5;

    /// <summary>The space that stays empty at the edges of the picture, for the ink outline.</summary>
    const int EdgeMargin = 10;

    static readonly Dictionary<string, string> DisciplineClothes = new()
    {
        ["Raderidaz"] = "Poncho", ["TaekwonDoje"] = "Gi Headband", ["BiteThai"] = "Headband BoneNecklace",
        ["WoofChun"] = "Bathrobe", ["Grellkai"] = "Horns", ["Shyjitsu"] = "ShinobiSuit",
    };

    /// <summary>
    /// Paints two pictures: one of the creature or object itself, and one of the things behind and around it.
    /// </summary>
    public static async Task<(SKImage Figure, SKImage Behind)> Paint(UI_CardData card)
    {
        var id = card.Card.currentId.id;
        var scene = GameTables.Shipped.CardPictures[id];
        var cardSetLook = GameTables.Shipped.CardSetLooks[card.Card.cardSetID];
        var random = new Random(id * 7919 + 17);
        var props = SplitNames(scene.pose.Length > 0 ? scene.props : card.ImageString).Select(GetPicture).ToList();
        using var figure = CreateSurface(CardArt.Size);
        using var background = CreateSurface(CardArt.Size / CardArt.BackgroundReduction);
        background.Canvas.Scale(1f / CardArt.BackgroundReduction);
        if (Stance.All.TryGetValue(scene.pose.Length > 0 ? scene.pose : "Raise", out var stance))
        {
            if (SplitNames(scene.behind).Select(GetPicture).FirstOrDefault() is { } largeObject)
                MovingProp.DrawProp(background.Canvas, largeObject,
                    new(CardArt.Size / 2f, CardArt.Size * 0.48f), 400, random.Next(-8, 9));
            var pose = CreatePose(random.Next(2) == 0
                || stance.KeepsPropOnRight ? stance : stance.Mirrored(), props, random);
            // Creatures on expensive and legendary cards look larger, because the camera is closer.
            var distanceFactor = (1.05f - 0.016f * card.ManaCost)
                * (card.Rarity?.rarityType == CardRarityEnum.Legendary ? 0.94f : 1);
            pose = pose with { CameraDistance = pose.CameraDistance * distanceFactor, LookAtHeight = pose.LookAtHeight * distanceFactor };
            // A mood replaces the eyes and the mouth. Cards for an eye or mouth trait must show that trait instead.
            if (card.Set?.type is not (AttributeTraits.Eyes or AttributeTraits.Mouth)
                && Expressions.All.TryGetValue(scene.mood, out var expression))
                pose = pose with { Mood = expression.Mood };
            var appearance = CreateAppearance(card, scene, props.FirstOrDefault(), random);
            using var creature = await RenderWholeCreature(appearance, pose);
            new Cutout(creature) { OutlineWidth = OutlineWidth, ShadowSize = 9 }
                .Paint(figure.Canvas, SKRect.Create(CardArt.Size, CardArt.Size));
        }
        else
            MovingProp.Paint(figure.Canvas, background.Canvas, scene.pose, props,
                SKColor.Parse(cardSetLook.GlowColor), random);
        PaintSmallObjects(background.Canvas, [.. SplitNames(scene.around).Select(GetPicture)], random);
        return (figure.Snapshot(), background.Snapshot());

        SKImage GetPicture(string name)
        {
            var color = FigureColors.Choose(name, cardSetLook);
            return PropPictures.Get(name, $"#{color.Red:X2}{color.Green:X2}{color.Blue:X2}");
        }

        static SKSurface CreateSurface(int side) =>
            SKSurface.Create(new SKImageInfo(side, side, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
    }

    /// <summary>Moves the camera back until nothing is cut off, such as the end of a long broom.</summary>
    static async Task<SKImage> RenderWholeCreature(Korvu_LocalData appearance, Pose pose)
    {
        const float distanceFactor = 1.03f;
        while (true)
        {
            using var creature = await PictureRenderer.RenderCreature(appearance, pose, RenderSize, RenderSize);
            if (!IsCutOff(creature))
                return SKImage.FromBitmap(creature);
            pose = pose with { CameraDistance = pose.CameraDistance * distanceFactor, LookAtHeight = pose.LookAtHeight * distanceFactor };
        }
    }

    /// <summary>The lower edge does not count, because the feet stand on it.</summary>
    static bool IsCutOff(SKBitmap picture) => Enumerable.Range(0, RenderSize).Any(i =>
        picture.GetPixel(i, EdgeMargin).Alpha > 0 || picture.GetPixel(EdgeMargin, i).Alpha > 0
        || picture.GetPixel(RenderSize - 1 - EdgeMargin, i).Alpha > 0);

    static string[] SplitNames(string names) => names.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    static Pose CreatePose(Stance stance, List<SKImage> props, Random random)
    {
        // The head gets a small random rotation, so that no two creatures hold their heads in the same way.
        var boneAngles = stance.Pose.BoneAngles.ToDictionary();
        boneAngles["Head"] = boneAngles.GetValueOrDefault("Head")
            + new Vector3(random.Next(-5, 5), random.Next(-10, 11), random.Next(-7, 8));
        var pose = stance.Pose with
        {
            BoneAngles = boneAngles,
            Yaw = stance.Pose.Yaw + random.Next(-5, 6),
            PictureTilt = stance.Pose.PictureTilt + random.Next(-5, 6),
            CameraPitch = stance.Pose.CameraPitch + random.Next(-6, 6),
            Props =
            [
                .. props.Zip(stance.PropPositions, static (picture, position) =>
                    new Prop("Prop", position.Offset, new(0, 0, position.Angle), position.Size, "")
                    {
                        Picture = picture, Bone = position.Bone,
                    }),
            ],
        };
        return stance.EnlargedBone.Length == 0 ? pose
            : pose with { BoneScales = new Dictionary<string, float> { [stance.EnlargedBone] = 1.3f } };
    }

    static Korvu_LocalData CreateAppearance(UI_CardData card, CardPictureRow scene, SKImage? prop, Random random)
    {
        var expression = Expressions.All[scene.mood.Length > 0 ? scene.mood : "Happy"];
        var appearance = new Korvu_LocalData
        {
            fur = FurChoice.ChooseFur(prop, random), eyes = expression.Eyes, mouth = expression.Mouth,
        };
        var disciplineOrTrait = (card.Set?.uniqueName ?? "").Split('_')[^1];
        var traits = SplitNames(DisciplineClothes.GetValueOrDefault(disciplineOrTrait, disciplineOrTrait))
            .Concat(SplitNames(scene.look)).ToList();
        if (traits.Count < 2)
            traits.Insert(0,
                new[] { "Gi", "", "Scarf", "Overalls", "Bandana", "", "Hoodie", "BellCollar" }[random.Next(8)]);
        foreach (var trait in traits)
            foreach (var (category, traitsOfCategory) in TraitMeshes.ValuesByCategory)
                if (traitsOfCategory.Contains(trait))
                    SetTrait(appearance, category, trait);
        return appearance;
    }

    static void SetTrait(Korvu_LocalData appearance, string category, string trait)
    {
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

    /// <summary>Paints small objects near the edges of the picture.</summary>
    static void PaintSmallObjects(SKCanvas canvas, List<SKImage> props, Random random)
    {
        if (props.Count == 0)
            return;
        var area = SKRect.Inflate(CardArt.AreaInFrame, -34, -30);
        (float X, float Y)[] positions =
            [(0.93f, 0.34f), (0.02f, 0.42f), (0.2f, 0.06f), (0.74f, 0.02f), (0.98f, 0.76f), (0.03f, 0.84f)];
        random.Shuffle(positions);
        for (var i = 0; i < 5; i++)
            MovingProp.DrawProp(canvas, props[i % props.Count],
                new(area.Left + area.Width * positions[i].X + random.Next(-12, 13),
                    area.Top + area.Height * positions[i].Y + random.Next(-10, 11)),
                i == 0 ? 92 : 34 + random.Next(34), random.Next(-24, 25));
    }
}
