namespace Korvu.Engine.Rendering;

/// <summary>The objects that a camera sees, in drawing order.</summary>
sealed class VisibleSet
{
    internal static readonly Comparison<(float Distance, MeshRenderer Renderer)> NearestFirst = static (a, b) =>
        a.Distance != b.Distance ? a.Distance.CompareTo(b.Distance) : b.Renderer.Order.CompareTo(a.Renderer.Order);
    static readonly Comparison<(float Distance, Renderer Renderer)> LowestFirst = static (a, b) =>
        a.Renderer.Order != b.Renderer.Order ? a.Renderer.Order.CompareTo(b.Renderer.Order)
        : a.Distance != b.Distance ? b.Distance.CompareTo(a.Distance)
        : a.Renderer.Turn.CompareTo(b.Renderer.Turn);

    /// <summary>
    /// Near objects are drawn first, because hidden pixels behind them can then be skipped. If the distance is equal,
    /// the order decides.
    /// </summary>
    public List<(float Distance, MeshRenderer Renderer)> Opaque { get; } = [];

    /// <summary>Sorted by order, and then from far to near.</summary>
    public List<(float Distance, Renderer Renderer)> Transparent { get; } = [];

    /// <param name="still">True for only the objects that never move, false for only the others, null for all.</param>
    public void Collect(List<Renderer> all, Camera camera, bool? still = null)
    {
        Opaque.Clear();
        Transparent.Clear();
        var view = camera.View;
        var projection = camera.Projection;
        foreach (var renderer in all)
        {
            if (!renderer.IsFor(camera) || still == !(renderer is MeshRenderer { IsStill: true }))
                continue;
            var (center, radius) = renderer.WorldBounds;
            var seen = Vector3.Transform(center, view);
            if (seen.Z + radius < camera.Near || seen.Z - radius > camera.Far
                || IsBeside(seen.X, seen.Z, radius, projection.M11, camera.Orthographic)
                || IsBeside(seen.Y, seen.Z, radius, projection.M22, camera.Orthographic))
                continue;
            (renderer as MeshRenderer)?.ChooseDetail(PixelsPerUnit(camera, MathF.Max(seen.Z, camera.Near)));
            if (renderer is MeshRenderer { Material.Blend: Blend.Opaque } solid)
                Opaque.Add((seen.Z, solid));
            else
                Transparent.Add((seen.Z, renderer));
        }
        Opaque.Sort(NearestFirst);
        Transparent.Sort(LowestFirst);
    }

    /// <summary>The area of a picture that contains the objects. The first row is at the top.</summary>
    public PixelArea Frame(Camera camera, RenderTexture picture)
    {
        var frame = new ScreenFrame(camera);
        foreach (var (_, solid) in Opaque)
            solid.Enclose(ref frame);
        foreach (var (_, other) in Transparent)
            other.Enclose(ref frame);
        var area = frame.On(picture.Width, picture.Height);
        return area with { Low = picture.Height - area.High };
    }

    /// <summary>
    /// How large objects appear at this distance. Pictures in textures count as large, because players look at them
    /// closely, except for moving ones.
    /// </summary>
    static float PixelsPerUnit(Camera camera, float distance) => camera.Target is { IsLive: false } ? float.MaxValue
        : (camera.Target?.Height ?? camera.World.Screen.Height) / 2f * camera.Projection.M22
            / (camera.Orthographic ? 1 : distance);

    /// <summary>
    /// Whether a sphere is completely outside the view on one axis. The scale is that of the projection.
    /// </summary>
    static bool IsBeside(float across, float depth, float radius, float scale, bool orthographic) => orthographic
        ? MathF.Abs(across) - radius > 1 / scale
        : MathF.Abs(across) - radius * MathF.Sqrt(1 + 1 / (scale * scale)) > depth / scale;
}
