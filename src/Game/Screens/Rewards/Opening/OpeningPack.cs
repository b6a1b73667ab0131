/*
 * Builds a foil pack from two flat cards, a pouch and the strip above it, each showing its own
 * rows of one 600 by 800 drawing. AddTo creates both under an inactive object, OnEnable paints
 * them when the pack is first shown, and Torn then moves the strip alone.
 */
using SkiaSharp;

namespace Korvu.Game.Screens.Rewards.Opening;

/// <summary>A pack on the stage, whose upper strip comes off.</summary>
sealed class OpeningPack : Component
{
    const int Width = 600, Height = 800;
    const float Margin = 10, Tall = 1.7f;

    MeshRenderer pouch = null!, strip = null!;

    CardPackRarityEnum Kind { get; set; }

    /// <summary>How far the strip has come off: 0 where it still holds, 1 where it lies on the floor.</summary>
    public float Torn
    {
        // For a value v the strip's height changes by 0.5v - 2v²: it rises by about 0.03 at v =
        // 0.125, is level again at 0.25 and ends 1.5 lower and 1.25 to the side.
        set
        {
            var top = Tall * (1 - FoilPouch.Strip / 2);
            strip.Object.LocalPosition = new(value * 1.25f, top + value * 0.5f - value * value * 2, -0.02f);
            strip.Object.LocalAngles = new(0, 0, -value * 200);
        }
    }

    public static OpeningPack AddTo(SceneObject stand, CardPackRarityEnum kind) =>
        new SceneObject($"{kind}", stand, active: false) { Layer = stand.Layer }.Add<OpeningPack>(pack =>
        {
            pack.Kind = kind;
            pack.pouch = Part("Pouch", 1 - FoilPouch.Strip);
            pack.strip = Part("Strip", FoilPouch.Strip);
            pack.pouch.Object.LocalPosition = new(0, Tall * (1 - FoilPouch.Strip) / 2, 0);
            pack.Torn = 0;

            MeshRenderer Part(string name, float share) =>
                new SceneObject(name, pack.Object) { Layer = stand.Layer, LocalScale = new(Tall * Width / Height, Tall * share, 1) }
                    .Add<MeshRenderer>(part => part.Mesh = Shapes.Card());
        });

    protected override void OnEnable()
    {
        // A pack that is shown again keeps its textures.
        if (pouch.Material is { MainTexture: not null })
            return;
        const int tear = (int)(Height * FoilPouch.Strip);
        strip.Material = Paint(0, tear);
        pouch.Material = Paint(tear, Height - tear);
    }

    /// <summary>
    /// Both parts paint the whole pouch, shifted up by their first row, so that the pattern runs on
    /// unbroken across the tear.
    /// </summary>
    Material Paint(int from, int height) => new("Foil", Shader.Unlit)
    {
        Blend = Blend.Transparent, TwoSided = true,
        MainTexture = Texture.Paint($"Pack {Kind} {from}", Width, height, canvas =>
        {
            canvas.Translate(0, -from);
            new FoilPouch(Kind).Paint(canvas, new SKRect(Margin, Margin, Width - Margin, Height - Margin));
        }),
    };
}
