namespace Korvu.Game.Screens.Collection;

/// <summary>The 3D creatures on one floor of the player's house. A camera renders them into a texture.</summary>
public sealed class Kavomari_Korvu3DRow : Component
{
    /// <summary>
    /// The part of the world that the texture shows. It starts above the ground, because the name plates cover the
    /// legs.
    /// </summary>
    const float VisibleHeight = 2.74f, VisibleBottom = 0.3f;

    public const float MaxCreatureHeight = VisibleBottom + VisibleHeight - 0.08f;

    readonly Kavomari_Korvu3D[] m_korvus = new Kavomari_Korvu3D[Kavomari_KorvuUIRow.RoomsPerFloor];

    public RenderTexture Picture { get; } = new("Floor", (int)Kavomari_KorvuUIRow.PictureSize.X,
        (int)Kavomari_KorvuUIRow.PictureSize.Y)
    { HasMipmaps = false, IsAnimated = true };

    public static Template Template { get; } = new("Residents", root => root.Add<Kavomari_Korvu3DRow>(row =>
    {
        var spacing = Kavomari_KorvuUIRow.RoomDistance * VisibleHeight / Kavomari_KorvuUIRow.PictureSize.Y;
        for (var i = 0; i < Kavomari_KorvuUIRow.RoomsPerFloor; i++)
            row.m_korvus[i] =
                Kavomari_Korvu3D.AddTo(root, new((i - (Kavomari_KorvuUIRow.RoomsPerFloor - 1) / 2f) * spacing, 0, 0));
        var camera = new SceneObject("Camera", root) { LocalPosition = new(0, VisibleBottom + VisibleHeight / 2, -12) }
            .Add<Camera>();
        (camera.IsOrthographic, camera.OrthographicSize, camera.LayerMask) =
            (true, VisibleHeight / 2, 1u << (int)KorvuLayerMasks.KorvuRender);
        (camera.TopColor, camera.BottomColor, camera.Target) = (Color.Clear, Color.Clear, row.Picture);
    }));

    /// <summary>The creatures are built one after the other, to avoid a long frame.</summary>
    public async Task Refresh(IEnumerable<Korvu_LocalData?> looks)
    {
        foreach (var (korvu, look) in m_korvus.Zip(looks))
            await korvu.Refresh(look);
    }

    protected override void OnDestroy() => Picture.Dispose();
}
