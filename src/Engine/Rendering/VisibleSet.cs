namespace Korvu.Engine.Rendering;

/// <summary>The objects that a camera sees, in drawing order.</summary>
sealed class VisibleSet
{
    internal static readonly Comparison<(float Distance, MeshRenderer Renderer)> NearestFirst = static (a, b) =>
        a.Distance != b.Distance ? a.Distance.CompareTo(b.Distance) : b.Renderer.Order.CompareTo(a.Renderer.Order);
    static readonly Comparison<(float Distance, Renderer Renderer)> LowestFirst = static (a, b) =>
        a.Renderer.Order != b.Renderer.Order ? a.Renderer.Order.CompareTo(b.Renderer.Order)
        : a.Distance != b.Distance ? b.Distance.CompareTo(a.Distance)
        : a.Renderer.EnableOrder.CompareTo(b.Renderer.EnableOrder);

    /// <summary>
    /// Near objects are drawn first, because hidden pixels behind them can then be skipped. If the distance is equal,
    /// the order decides.
    /// </summary>
    public List<(float Distance, MeshRenderer Renderer)> Opaque { get; } = [];

    /// <summary>Sorted by order, and then from far to near.</summary>
    public List<(float Distance, Renderer Renderer)> Transparent { get; } = [];

    /// <param name="isStatic">Selects only static objects, or only all others. With null, selects both.</param>
    public void Collect(List<Renderer> all, Camera camera, bool? isStatic = null)
    {
        Opaque.Clear();
        Transparent.Clear();
        var view = camera.View;
        var projection = camera.Projection;
        foreach (var renderer in all)
        {
            if (!renderer.IsVisibleTo(camera) || isStatic == !(renderer is MeshRenderer { IsStatic: true }))
                continue;
            var (center, radius) = renderer.WorldBounds;
            var inView = Vector3.Transform(center, view);
            if (inView.Z + radius < camera.Near || inView.Z - radius > camera.Far
                || IsOutside(inView.X, inView.Z, radius, projection.M11, camera.Orthographic)
                || IsOutside(inView.Y, inView.Z, radius, projection.M22, camera.Orthographic))
                continue;
            (renderer as MeshRenderer)?.ChooseDetail(PixelsPerUnit(camera, MathF.Max(inView.Z, camera.Near)));
            if (renderer is MeshRenderer { Material.Blend: Blend.Opaque } solid)
                Opaque.Add((inView.Z, solid));
            else
                Transparent.Add((inView.Z, renderer));
        }
        Opaque.Sort(NearestFirst);
        Transparent.Sort(LowestFirst);
    }

    /// <summary>The area of a picture that contains the objects. The first row is at the top.</summary>
    public PixelArea MeasureArea(Camera camera, RenderTexture picture)
    {
        var bounds = new ScreenBounds(camera);
        foreach (var (_, solid) in Opaque)
            solid.AddTo(ref bounds);
        foreach (var (_, other) in Transparent)
            other.AddTo(ref bounds);
        var area = bounds.ToPixels(picture.Width, picture.Height);
        return area with { Bottom = picture.Height - area.Top };
    }

    /// <summary>
    /// The resolution at this distance, for choosing the level of detail. Still pictures in textures show all details,
    /// because players look at them closely.
    /// </summary>
    static float PixelsPerUnit(Camera camera, float distance) => camera.Target is { IsAnimated: false } ? float.MaxValue
        : (camera.Target?.Height ?? camera.World.Screen.Height) / 2f * camera.Projection.M22
            / (camera.Orthographic ? 1 : distance);

    /// <summary>
    /// Whether a sphere is completely outside the view, horizontally or vertically. The scale is that of the
    /// projection.
    /// </summary>
    static bool IsOutside(float across, float depth, float radius, float scale, bool orthographic) => orthographic
        ? MathF.Abs(across) - radius > 1 / scale
        : MathF.Abs(across) - radius * MathF.Sqrt(1 + 1 / (scale * scale)) > depth / scale;
}
