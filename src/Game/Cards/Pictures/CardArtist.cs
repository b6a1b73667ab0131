using Korvu.Game.Cards.Faces;
using Korvu.Game.Creatures.Modelling;
using Korvu.Game.Creatures.Portraits;
using Korvu.Records.Content;
using SkiaSharp;

namespace Korvu.Game.Cards.Pictures;

/// <summary>
/// Creates the artwork of a card: a creature in action with the clothes of the card's set, or an object in motion. The
/// card table describes the scene. Everything else depends on the card's id, so that all pictures are different.
/// </summary>
static class CardArtist
{
    /// <summary>Creatures are rendered at a higher resolution than needed, for smooth edges.</summary>
    const int RenderSize = 1000;

    const float OutlineWidth = 5;

    /// <summary>
    /// The space for the ink outline at the edge of a rendered picture, and how far the camera moves back at a time
    /// until the whole creature is visible.
    /// </summary>
    const int EdgeMargin = 10;
    const float DistanceStep = 1.03f;

    /// <summary>The clothes of each discipline.</summary>
    static readonly Dictionary<string, string> DisciplineClothes = new()
    {
        ["Raderidaz"] = "Poncho", ["TaekwonDoje"] = "Gi Headband", ["BiteThai"] = "Headband BoneNecklace",
        ["WoofChun"] = "Bathrobe",
        ["Grellkai"] = "Horns", ["Shyjitsu"] = "ShinobiSuit",
    };

    /// <summary>Returns the picture of the figure, and a second picture with the blurred objects around it.</summary>
    public static async Task<(SKImage Figure, SKImage Behind)> Paint(UI_CardData card)
    {
        var id = card.Card.currentId.id;
        var scene = GameTables.Shipped.CardPictures[id];
        var look = GameTables.Shipped.CardSetLooks[card.Card.cardSetID];
        var random = new Random(id * 7919 + 17);
        var props = SplitNames(scene.pose.Length > 0 ? scene.props : card.ImageString).Select(Picture).ToList();
        using var figure = CreateSurface(CardArt.Size);
        using var behind = CreateSurface(CardArt.Size / CardArt.BackgroundReduction);
        behind.Canvas.Scale(1f / CardArt.BackgroundReduction);
        if (Stance.All.TryGetValue(scene.pose.Length > 0 ? scene.pose : "Raise", out var stance))
        {
            if (SplitNames(scene.behind).Select(Picture).FirstOrDefault() is { } scenery)
                MovingProp.DrawProp(behind.Canvas, scenery, new(CardArt.Size / 2f, CardArt.Size * 0.48f),
                    400, random.Next(-8, 9));
            var pose = CreatePose(random.Next(2) == 0
                || stance.HasPropBesideHead ? stance : stance.Mirrored(), props, random);
            // The camera is closer on expensive cards, so their creatures look larger. Legendary creatures are larger
            // than the frame.
            var distance = (1.05f - 0.016f * card.ManaCost)
                * (card.Rarity?.rarityType == CardRarityEnum.Legendary ? 0.94f : 1);
            pose = pose with { Distance = pose.Distance * distance, Height = pose.Height * distance };
            // A mood replaces the eyes and the mouth, except on cards whose set is about these.
            if (card.Set?.type is not (AttributeTraits.Eyes or AttributeTraits.Mouth)
                && Expressions.All.TryGetValue(scene.mood, out var expression))
                pose = pose with { Mood = expression.Mood };
            using var picture = await RenderWhole(ChooseLook(card, scene, props.FirstOrDefault(), random), pose);
            new Cutout(picture) { OutlineWidth = OutlineWidth, Shadow = 9 }
                .Paint(figure.Canvas, SKRect.Create(CardArt.Size, CardArt.Size));
        }
        else
            MovingProp.Paint(figure.Canvas, behind.Canvas, scene.pose, props, SKColor.Parse(look.Glow), random);
        AddSmallObjects(behind.Canvas, [.. SplitNames(scene.around).Select(Picture)], random);
        return (figure.Snapshot(), behind.Snapshot());

        SKImage Picture(string name)
        {
            var color = FigureColors.Choose(name, look);
            return PropPictures.Get(name, $"#{color.Red:X2}{color.Green:X2}{color.Blue:X2}");
        }

        static SKSurface CreateSurface(int side) =>
            SKSurface.Create(new SKImageInfo(side, side, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
    }

    /// <summary>
    /// Renders the creature. The camera moves back until nothing is cut off, for example a long broom. On the board,
    /// there is no frame that could hide a cut edge.
    /// </summary>
    static async Task<SKImage> RenderWhole(Korvu_LocalData look, Pose pose)
    {
        while (true)
        {
            using var creature = await PictureRenderer.Render(look, pose, RenderSize, RenderSize);
            if (!IsCutOff(creature))
                return SKImage.FromBitmap(creature);
            pose = pose with { Distance = pose.Distance * DistanceStep, Height = pose.Height * DistanceStep };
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
        var bones = stance.Pose.Bones.ToDictionary();
        bones["Head"] = bones.GetValueOrDefault("Head")
            + new Vector3(random.Next(-5, 5), random.Next(-10, 11), random.Next(-7, 8));
        var pose = stance.Pose with
        {
            Bones = bones,
            Yaw = stance.Pose.Yaw + random.Next(-5, 6),
            Roll = stance.Pose.Roll + random.Next(-5, 6),
            Pitch = stance.Pose.Pitch + random.Next(-6, 6),
            Props =
            [
                .. props.Zip(stance.PropPositions, static (picture, place) =>
                    new Prop("Prop", place.Offset, new(0, 0, place.Angle), place.Size, "")
                    {
                        Picture = picture, Bone = place.Bone,
                    }),
            ],
        };
        return stance.EnlargedBone.Length == 0 ? pose
            : pose with { Sizes = new Dictionary<string, float> { [stance.EnlargedBone] = 1.3f } };
    }

    static Korvu_LocalData ChooseLook(UI_CardData card, CardPictureRow scene, SKImage? prop, Random random)
    {
        var expression = Expressions.All[scene.mood.Length > 0 ? scene.mood : "Happy"];
        var look = new Korvu_LocalData
        {
            fur = FurChoice.ChooseFur(prop, random), eyes = expression.Eyes, mouth = expression.Mouth,
        };
        var set = (card.Set?.uniqueName ?? "").Split('_')[^1];
        var traits = SplitNames(DisciplineClothes.GetValueOrDefault(set, set))
            .Concat(SplitNames(scene.look)).ToList();
        if (traits.Count < 2)
            traits.Insert(0,
                new[] { "Gi", "", "Scarf", "Overalls", "Bandana", "", "Hoodie", "BellCollar" }[random.Next(8)]);
        foreach (var value in traits)
            foreach (var (category, values) in TraitMeshes.Values)
                if (values.Contains(value))
                    SetTrait(look, category, value);
        return look;
    }

    static void SetTrait(Korvu_LocalData look, string category, string value)
    {
        switch (category)
        {
            case AttributeTraits.Fur: look.fur = value; break;
            case AttributeTraits.Eyes: look.eyes = value; break;
            case AttributeTraits.Mouth: look.mouth = value; break;
            case AttributeTraits.Clothes: look.clothes = value; break;
            case AttributeTraits.Headwear: look.headwear = value; break;
            case AttributeTraits.Accessory: look.accessory = value; break;
        }
    }

    /// <summary>Adds small objects in the corners, where they cover no faces.</summary>
    static void AddSmallObjects(SKCanvas canvas, List<SKImage> props, Random random)
    {
        if (props.Count == 0)
            return;
        var area = SKRect.Inflate(CardArt.Window, -34, -30);
        var places = new[] { (0.93f, 0.34f), (0.02f, 0.42f), (0.2f, 0.06f), (0.74f, 0.02f),
            (0.98f, 0.76f), (0.03f, 0.84f) };
        random.Shuffle(places);
        for (var i = 0; i < 5; i++)
            MovingProp.DrawProp(canvas, props[i % props.Count],
                new(area.Left + area.Width * places[i].Item1 + random.Next(-12, 13),
                    area.Top + area.Height * places[i].Item2 + random.Next(-10, 11)),
                i == 0 ? 92 : 34 + random.Next(34), random.Next(-24, 25));
    }
}
