using Korvu.Game.UI.Materials;
using Korvu.Records.Content;
using SkiaSharp;

namespace Korvu.Game.Screens.Creation;

/// <summary>The pack of cards that comes with a discipline, swaying before a camera of its own.</summary>
public sealed class UI_DisciplineCardPack_RTManager : Component
{
    public static readonly Vector3 Place = new(0, 1000, 0);

    const float Width = 420, Height = 600;

    readonly Dictionary<DisciplineEnum, SceneObject> packs = [];

    public RenderTexture Picture { get; } = new("Discipline Pack", 640, 800);

    public static Template Template { get; } = new("Discipline Pack", root =>
    {
        var camera = new SceneObject("Camera", root) { LocalPosition = new(0, 0, -5) }.Add<Camera>();
        (camera.FieldOfView, camera.Mask, camera.TopColor, camera.BottomColor) = (30, 1u << (int)KorvuLayerMasks.KorvuRender, Color.Clear, Color.Clear);
        root.Add<UI_DisciplineCardPack_RTManager>(made =>
        {
            camera.Target = made.Picture;
            // It stays also while nobody shows it.
            made.Picture.Hold(made);
            foreach (var discipline in Enum.GetValues<DisciplineEnum>().Where(static value => GameTables.Shipped.CardSetLooks.ContainsKey((int)value)))
                made.packs[discipline] = new SceneObject(discipline.ToString(), root, active: false) { LocalScale = new(1.4f, 2, 1), Layer = (int)KorvuLayerMasks.KorvuRender };
        });
    });

    /// <summary>Shows the pack of that discipline, or none.</summary>
    public void SetToDiscipline(int id)
    {
        foreach (var (discipline, pack) in packs)
        {
            pack.SetActive((int)discipline == id);
            if (pack.IsActiveSelf && pack.Get<MeshRenderer>() is null)
                pack.Add<MeshRenderer>(made => (made.Mesh, made.Material) = (Shapes.Card(), Foil(GameTables.Shipped.CardSetLooks[id])));
        }
    }

    protected override void Update()
    {
        var (turn, tilt) = MathF.SinCos((float)(Time.Now % 1000) * 0.9f);
        foreach (var pack in packs.Values)
            pack.LocalAngles = new(tilt * 4, turn * 16, turn * 2);
    }

    protected override void OnDestroy() => Picture.Dispose();

    static Material Foil(CardSetLook look) => new("Pack", Shader.Unlit)
    {
        Blend = Blend.Transparent, TwoSided = true,
        MainTexture = Texture.PaintAside("Pack", (int)Width, (int)Height, canvas =>
        {
            var (area, color) = (Craft.Box(16, 16, Width - 32, Height - 32), Craft.Of(look.Frame));
            using var pouch = Craft.Round(area, 18);
            canvas.Stroke(pouch, Craft.Ink, 14);
            canvas.Fill(pouch, color.Light(0.35f), color.Shade(0.25f));
            using (new SKAutoCanvasRestore(canvas))
            {
                canvas.ClipPath(pouch, antialias: true);
                canvas.Rays(area.MidX, area.MidY, Height * 0.7f, Craft.Of(look.Glow), 16, 0.35f);
                for (var x = area.Left; x < area.Right; x += 14)
                    foreach (var y in (ReadOnlySpan<float>)[area.Top, area.Bottom - 38])
                    {
                        using var crimp = Craft.Line(new(x, y), new(x, y + 38));
                        canvas.Stroke(crimp, color.Shade(0.5f).Fade(0.5f), 4);
                    }
            }
            canvas.Edges(pouch, 7, SKColors.White.Fade(0.6f), color.Shade(0.6f));
            using var medal = Craft.Circle(area.MidX, area.MidY, 118);
            canvas.Cast(medal, 18);
            canvas.Fill(medal, Craft.Of("#FFF0B0"), Craft.Of("#F0A02C"));
            canvas.Ring(area.MidX, area.MidY, 118, 16);
            canvas.Icon(look.Motif, new(area.MidX, area.MidY), 160, color.Shade(0.45f));
        }),
    };
}
