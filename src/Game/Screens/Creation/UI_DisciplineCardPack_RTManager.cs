/*
 * Keeps one object for each discipline that has a card set look, and films them with its own
 * camera into Picture. The template creates these objects inactive and without a mesh.
 * SetToDiscipline then activates the matching one and gives it its mesh and painted material the
 * first time, while Update sways them.
 */
using Korvu.Game.Screens.Packs;
using Korvu.Records.Content;

namespace Korvu.Game.Screens.Creation;

/// <summary>Renders the card pack of a discipline into a texture.</summary>
public sealed class UI_DisciplineCardPack_RTManager : Component
{
    /// <summary>Far from everything else, so that no other camera shows the pack.</summary>
    public static readonly Vector3 WorldPosition = new(0, 1000, 0);

    /// <summary>
    /// The ratio 420 / 600 = 0.7 equals that of the packs' LocalScale, 1.4 / 2. Change both
    /// together to keep the artwork's proportions.
    /// </summary>
    const int PackWidth = 420, PackHeight = 600;

    readonly Dictionary<DisciplineEnum, SceneObject> packs = [];

    public RenderTexture Picture { get; } = new("Discipline Pack", 640, 800) { UsesCanvasUnits = true };

    public static Template Template { get; } = new("Discipline Pack", root =>
    {
        // The mask has only the bit of the KorvuRender layer, so objects need that layer to
        // appear. The clear colours leave the texture transparent around the pack.
        var camera = new SceneObject("Camera", root) { LocalPosition = new(0, 0, -5) }.Add<Camera>();
        (camera.FieldOfView, camera.LayerMask, camera.TopColor, camera.BottomColor) =
            (30, 1u << (int)KorvuLayerMasks.KorvuRender, Color.Clear, Color.Clear);
        root.Add<UI_DisciplineCardPack_RTManager>(manager =>
        {
            camera.Target = manager.Picture;
            // Keeps the texture in memory while no screen shows the pack.
            manager.Picture.Hold(manager);
            foreach (var discipline in Enum.GetValues<DisciplineEnum>()
                .Where(static value => GameTables.Shipped.CardSetLooks.ContainsKey((int)value)))
                manager.packs[discipline] = new SceneObject(discipline.ToString(), root, active: false)
                {
                    LocalScale = new(1.4f, 2, 1), Layer = (int)KorvuLayerMasks.KorvuRender,
                };
        });
    });

    public void SetToDiscipline(int id)
    {
        foreach (var (discipline, pack) in packs)
        {
            // An id without a pack hides all of them.
            pack.SetActive((int)discipline == id);
            if (pack.IsActiveSelf && pack.Get<MeshRenderer>() is null)
                pack.Add<MeshRenderer>(renderer =>
                    (renderer.Mesh, renderer.Material) = (Shapes.VerticalPlane(), CreatePackMaterial(id)));
        }
    }

    protected override void Update()
    {
        // The remainder keeps the number small enough for a precise float. One sway takes 2π /
        // 0.9, about 7 seconds.
        var (sine, cosine) = MathF.SinCos((float)(Time.Now % 1000) * 0.9f);
        foreach (var pack in packs.Values)
            pack.LocalAngles = new(cosine * 4, sine * 16, sine * 2);
    }

    protected override void OnDestroy() => Picture.Dispose();

    /// <param name="disciplineId"><c>CardPackRarityEnum</c> uses the discipline's id for the discipline's pack.</param>
    static Material CreatePackMaterial(int disciplineId) => new("Pack", Shader.Unlit)
    {
        Blend = SurfaceBlend.Transparent, IsTwoSided = true,
        MainTexture = Texture.PaintInBackground("Pack", PackWidth, PackHeight,
            canvas => new PackArtwork((CardPackRarityEnum)disciplineId)
                .Paint(canvas, Skia.Rect(16, 16, PackWidth - 32, PackHeight - 32))),
    };
}
