using Korvu.Engine.Storage;
using Korvu.Game.Creatures.Modelling;
using Korvu.Records.Content;

namespace Korvu.Game.Creatures.Portraits;

/// <summary>Pictures of single traits and of backgrounds. On top of each other, they make a portrait.</summary>
static class TraitPictures
{
    const int BackgroundSize = 256, TraitSize = 512;
    const string Folder = "KorvuArt/";

    static readonly Pose Pose = Pose.CloseUp with { CameraDistance = 4.6f, LookAtHeight = 1.4f };

    /// <summary>The traits of the placeholder for unknown creatures. Each is drawn like a similar trait.</summary>
    static readonly (string Category, string Name, string SimilarTrait)[] PlaceholderTraits =
    [
        (AttributeTraits.Fur, "Orange", "Caramel"), (AttributeTraits.Clothes, "Dev", "Hoodie"),
        (AttributeTraits.Eyes, "Crosseyed", "Crossed"),
        (AttributeTraits.Mouth, "Normal", "Grin"), (AttributeTraits.Headwear, "Wizard Hat", "PartyHat"),
    ];

    public static void Register()
    {
        foreach (var (category, values) in TraitMeshes.ValuesByCategory)
            foreach (var value in values)
                RegisterTrait(category, value, value);
        foreach (var (category, name, similarTrait) in PlaceholderTraits)
            RegisterTrait(category, name, similarTrait);
        foreach (var set in GameTables.Shipped.CardSets.allCardSets)
            if (GameTables.Shipped.CardSetLooks.TryGetValue(set.currentId, out var look))
                RegisterCached(Folder + "Backgrounds/" + set.name, () => Texture.Paint(
                    set.name, BackgroundSize, BackgroundSize, canvas => PaintBackground(canvas, look)));
    }

    static void PaintBackground(SkiaSharp.SKCanvas canvas, CardSetLook look)
    {
        const int size = BackgroundSize;
        var color = Skia.Hex(look.FrameColor);
        using var background = Skia.RoundRect(Skia.Rect(0, 0, size, size), 28);
        canvas.Fill(background, color.Lighten(0.5f), color);
        canvas.DrawRays(size / 2, size / 2, size, Skia.Hex(look.GlowColor), 16, 0.4f);
    }

    static void RegisterTrait(string category, string name, string renderedTrait) =>
        RegisterCached($"{Folder}{category}/{name}", () =>
        {
            using var picture = PictureRenderer.RenderTrait(category, renderedTrait, Pose, TraitSize, TraitSize);
            using var image = SkiaSharp.SKImage.FromBitmap(picture);
            return Texture.Paint(name, TraitSize, TraitSize,
                canvas => canvas.DrawImage(image, 0, 0, default(SkiaSharp.SKSamplingOptions)));
        });

    static void RegisterCached(string path, Func<Texture> createTexture)
    {
        Texture? texture = null;
        Resources.Register(path, () => texture is { IsDrawable: true } ? texture : texture = createTexture());
    }
}
