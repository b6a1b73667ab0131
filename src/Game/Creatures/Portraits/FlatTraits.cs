/*
 * Registers a factory for each layer under a path that starts with KorvuArt/. Traits come from
 * TraitMeshes.Values and from Others, and backgrounds come from the card sets. Add and Register
 * describe how a layer is drawn, while Keep makes sure that its texture is reused.
 */
using Korvu.Engine.Storage;
using Korvu.Game.Creatures.Modelling;
using Korvu.Records.Content;

namespace Korvu.Game.Creatures.Portraits;

/// <summary>
/// The layers of flat portraits. Each layer shows one trait and is rendered from its model when it is first needed.
/// </summary>
static class FlatTraits
{
    const int Side = 256;
    const string Folder = "KorvuArt/";

    static readonly Pose Pose = Pose.Face with { Distance = 4.6f, Height = 1.4f };

    /// <summary>The traits of the placeholder for an unknown creature. Players cannot get them.</summary>
    static readonly (string Category, string Name, string Value)[] Others =
    [
        (AttributeTraits.Fur, "Orange", "Caramel"), (AttributeTraits.Clothes, "Dev", "Hoodie"),
        (AttributeTraits.Eyes, "Crosseyed", "Crossed"),
        (AttributeTraits.Mouth, "Normal", "Grin"), (AttributeTraits.Headwear, "Wizard Hat", "PartyHat"),
    ];

    public static void Register()
    {
        foreach (var (category, values) in TraitMeshes.Values)
            foreach (var value in values)
                Add(category, value, value);
        // Here the name in the path differs from the trait that is drawn: "Orange" shows the fur
        // "Caramel".
        foreach (var (category, name, value) in Others)
            Add(category, name, value);
        // Sets without a look get no background. The factory runs later, but it captures the set
        // and look of its own iteration.
        foreach (var set in GameTables.Shipped.CardSets.allCardSets)
            if (GameTables.Shipped.CardSetLooks.TryGetValue(set.currentId, out var look))
                Keep(Folder + "Backgrounds/" + set.name, () => Texture.Paint(set.name, Side, Side, canvas =>
                {
                    var color = Craft.Of(look.Frame);
                    using var wall = Craft.Round(Craft.Box(0, 0, Side, Side), 28);
                    canvas.Fill(wall, color.Light(0.5f), color);
                    canvas.Rays(Side / 2, Side / 2, Side, Craft.Of(look.Glow), 16, 0.4f);
                }));
    }

    static void Add(string category, string name, string value) => Keep($"{Folder}{category}/{name}", () =>
    {
        // Both sources are disposed on return, so the drawing has to happen within Texture.Paint.
        using var picture = Photographer.Shoot(category, value, Pose, Side * 2, Side * 2);
        using var image = SkiaSharp.SKImage.FromBitmap(picture);
        return Texture.Paint(name, Side * 2, Side * 2,
            canvas => canvas.DrawImage(image, 0, 0, default(SkiaSharp.SKSamplingOptions)));
    });

    static void Keep(string path, Func<Texture> make)
    {
        // Each registered path has its own variable, which lives on in the factory. A texture that
        // no longer exists is made again at the next request.
        Texture? made = null;
        Resources.Register(path, () => made is { Exists: true } ? made : made = make());
    }
}
