/*
 * Renders the residents of one floor into a single texture. The template places one
 * Kavomari_Korvu3D per room and an orthographic camera that draws the KorvuRender layer into
 * Picture. Refresh then gives each room its look in turn, and the row disposes Picture when it is
 * destroyed.
 */
namespace Korvu.Game.Screens.Collection;

/// <summary>The 3D models of the Korvu on one floor of the player's house.</summary>
public sealed class Kavomari_Korvu3DRow : Component
{
    const float VisibleHeight = 2.74f, TopMargin = 0.08f;

    /// <summary>The picture starts above the ground, because name plates cover the legs.</summary>
    const float VisibleBottom = 0.3f;

    /// <summary>
    /// 0.3 + 2.74 - 0.08 = 2.96, so the tallest Korvu ends 0.08 below the picture's upper edge at
    /// 3.04.
    /// </summary>
    public const float MaxKorvuHeight = VisibleBottom + VisibleHeight - TopMargin;

    readonly Kavomari_Korvu3D[] m_korvus = new Kavomari_Korvu3D[Kavomari_KorvuUIRow.RoomsPerFloor];

    public RenderTexture Picture { get; } = new("Floor", (int)Kavomari_KorvuUIRow.ResidentsPictureSize.X,
        (int)Kavomari_KorvuUIRow.ResidentsPictureSize.Y)
    { HasMipmaps = false, IsRedrawnRoundRobin = true, MatchesSizeOnScreen = true };

    public static Template Template { get; } = new("Residents", root => root.Add<Kavomari_Korvu3DRow>(row =>
    {
        // Converts the room distance from picture units to world units: the picture's full height
        // corresponds to VisibleHeight.
        var worldSpacing =
            Kavomari_KorvuUIRow.DistanceBetweenRoomMiddles * VisibleHeight / Kavomari_KorvuUIRow.ResidentsPictureSize.Y;
        for (var i = 0; i < Kavomari_KorvuUIRow.RoomsPerFloor; i++)
            row.m_korvus[i] = Kavomari_Korvu3D.AddTo(root,
                new((i - (Kavomari_KorvuUIRow.RoomsPerFloor - 1) / 2f) * worldSpacing, 0, 0));
        var camera = new SceneObject("Camera", root) { LocalPosition = new(0, VisibleBottom + VisibleHeight / 2, -12) }
            .Add<Camera>();
        (camera.IsOrthographic, camera.OrthographicSize, camera.LayerMask) =
            (true, VisibleHeight / 2, 1u << (int)KorvuLayerMasks.KorvuRender);
        (camera.TopColor, camera.BottomColor, camera.Target) = (Color.Clear, Color.Clear, row.Picture);
    }));

    /// <summary>
    /// Pass one look per room, null for an empty one: Zip stops at the shorter sequence, and rooms
    /// beyond it would keep their old model.
    /// </summary>
    public async Task Refresh(IEnumerable<Korvu_LocalData?> looks)
    {
        // Building all Korvu at once would cause a long frame.
        foreach (var (korvu, look) in m_korvus.Zip(looks))
            await korvu.Refresh(look);
    }

    protected override void OnDestroy() => Picture.Dispose();
}
