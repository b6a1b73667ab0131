/*
 * Registers textures for traits, placeholder traits and card set backgrounds under resource paths
 * such as KorvuArt/category/name. Register itself draws nothing: it passes each path a function,
 * which RegisterTexture wraps so that the drawing happens on the first load and is reused
 * afterwards. Register therefore has to run before the paths are loaded. Traits are rendered from
 * their meshes, and backgrounds are painted with the colours of a card set's look.
 */
using Korvu.Engine.Storage;
using Korvu.Game.Creatures.Modelling;
using Korvu.Records.Content;

namespace Korvu.Game.Creatures.Portraits;

/// <summary>The layers of a flat portrait: a picture of the background and one of each trait.</summary>
static class TraitPictures
{
    const int BackgroundSize = 256, TraitSize = 512;
    const string ResourceFolder = "KorvuArt/";

    static readonly Pose TraitPose = Pose.CloseUp with { CameraDistance = 4.6f, LookAtHeight = 1.4f };

    /// <summary>
    /// Players without a Korvu get a placeholder portrait. The traits in that portrait have no meshes, so similar
    /// traits are drawn instead.
    /// </summary>
    static readonly (string Category, string Name, string SimilarTrait)[] PlaceholderTraits =
    [
        (AttributeTraits.Fur, "Orange", "Caramel"), (AttributeTraits.Clothes, "Dev", "Hoodie"),
        (AttributeTraits.Eyes, "Crosseyed", "Crossed"),
        (AttributeTraits.Mouth, "Normal", "Grin"), (AttributeTraits.Headwear, "Wizard Hat", "PartyHat"),
    ];

    public static void Register()
    {
        foreach (var (category, values) in TraitMeshes.TraitNamesByCategory)
            foreach (var value in values)
                RegisterTrait(category, name: value, renderedTrait: value);
        // A placeholder trait keeps its own path but borrows another trait's mesh: loading the fur
        // "Orange" draws "Caramel".
        foreach (var (category, name, similarTrait) in PlaceholderTraits)
            RegisterTrait(category, name, similarTrait);
        // A card set without a look gets no background path.
        foreach (var cardSet in GameTables.Shipped.CardSets.allCardSets)
            if (GameTables.Shipped.CardSetLooks.TryGetValue(cardSet.currentId, out var look))
                RegisterTexture(ResourceFolder + "Backgrounds/" + cardSet.name, () => Texture.Paint(
                    cardSet.name, BackgroundSize, BackgroundSize, canvas => PaintBackground(canvas, look)));
    }

    static void PaintBackground(SkiaSharp.SKCanvas canvas, CardSetLook look)
    {
        const int size = BackgroundSize;
        var color = Skia.Hex(look.FrameColor);
        using var background = Skia.RoundRect(Skia.Rect(0, 0, size, size), radius: 28);
        canvas.FillWithGradient(background, color.Lighten(0.5f), color);
        canvas.DrawRays(size / 2, size / 2, size, Skia.Hex(look.GlowColor), rayCount: 16, strength: 0.4f);
    }

    /// <summary>
    /// The bitmap and the image are disposed when the function returns, so Texture.Paint has to
    /// finish drawing before that.
    /// </summary>
    static void RegisterTrait(string category, string name, string renderedTrait) =>
        RegisterTexture($"{ResourceFolder}{category}/{name}", () =>
        {
            using var picture = PictureRenderer.RenderTrait(category, renderedTrait, TraitPose, TraitSize, TraitSize);
            using var image = SkiaSharp.SKImage.FromBitmap(picture);
            return Texture.Paint(name, TraitSize, TraitSize,
                canvas => canvas.DrawImage(image, 0, 0, default(SkiaSharp.SKSamplingOptions)));
        });

    static void RegisterTexture(string path, Func<Texture> createTexture)
    {
        // This variable lives on in the registered function, one for each path. A texture that has
        // lost its content is drawn again on the next load.
        Texture? texture = null;
        Resources.Register(path, () => texture is { HasContent: true } ? texture : texture = createTexture());
    }
}
