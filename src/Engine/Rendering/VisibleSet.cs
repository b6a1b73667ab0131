namespace Korvu.Engine.Rendering;

/// <summary>The objects that a camera sees, in drawing order.</summary>
sealed class VisibleSet
{
    internal static readonly Comparison<(float Distance, MeshRenderer Renderer)> NearestFirst = static (a, b) =>
        a.Distance != b.Distance ? a.Distance.CompareTo(b.Distance) : b.Renderer.Order.CompareTo(a.Renderer.Order);
    static readonly Comparison<(float Distance, Renderer Renderer)> BackToFront = static (a, b) =>
        a.Renderer.Order != b.Renderer.Order ? a.Renderer.Order.CompareTo(b.Renderer.Order)
        : a.Distance != b.Distance ? b.Distance.CompareTo(a.Distance)
        : a.Renderer.EnableOrder.CompareTo(b.Renderer.EnableOrder);

    /// <summary>Sorted from near to far, because hidden pixels behind near objects can then be skipped.</summary>
    public List<(float Distance, MeshRenderer Renderer)> Opaque { get; } = [];

    /// <summary>Sorted by order, and then from far to near.</summary>
    public List<(float Distance, Renderer Renderer)> Transparent { get; } = [];

    /// <param name="isStatic">True for only static objects, false for only moving objects, and null for both.</param>
    public void Collect(List<Renderer> renderers, Camera camera, bool? isStatic = null)
    {
        Opaque.Clear();
        Transparent.Clear();
        var view = camera.View;
        var projection = camera.Projection;
        foreach (var renderer in renderers)
        {
            if (!renderer.IsVisibleTo(camera) || isStatic == !(renderer is MeshRenderer { IsStatic: true }))
                continue;
            var (center, radius) = renderer.WorldBounds;
            var viewPosition = Vector3.Transform(center, view);
            if (viewPosition.Z + radius < camera.NearPlane || viewPosition.Z - radius > camera.FarPlane
                || IsOutside(viewPosition.X, viewPosition.Z, radius, projection.M11, camera.IsOrthographic)
                || IsOutside(viewPosition.Y, viewPosition.Z, radius, projection.M22, camera.IsOrthographic))
                continue;
            (renderer as MeshRenderer)?.ChooseDetail(PixelsPerUnit(camera,
                MathF.Max(viewPosition.Z, camera.NearPlane)));
            if (renderer is MeshRenderer { Material.Blend: SurfaceBlend.Opaque } opaque)
                Opaque.Add((viewPosition.Z, opaque));
            else
                Transparent.Add((viewPosition.Z, renderer));
        }
        Opaque.Sort(NearestFirst);
        Transparent.Sort(BackToFront);
    }

    /// <summary>The part of a texture that the objects fill. Textures are drawn upside down.</summary>
    public PixelArea MeasureArea(Camera camera, RenderTexture texture)
    {
        var bounds = new ScreenBounds(camera);
        foreach (var (_, opaque) in Opaque)
            opaque.AddTo(ref bounds);
        foreach (var (_, transparent) in Transparent)
            transparent.AddTo(ref bounds);
        var area = bounds.ToPixels(texture.Width, texture.Height);
        return area with { Bottom = texture.Height - area.Top };
    }

    /// <summary>
    /// The number of pixels per world unit at this distance, which determines the level of detail. A camera that draws
    /// into a texture shows all details, unless the texture is animated.
    /// </summary>
    static float PixelsPerUnit(Camera camera, float distance) => camera.Target is { IsAnimated: false } ? float.MaxValue
        : (camera.Target?.Height ?? camera.World.Screen.Height) / 2f * camera.Projection.M22
            / (camera.IsOrthographic ? 1 : distance);

    /// <summary>Whether a sphere is completely outside the view along one axis.</summary>
    static bool IsOutside(float position, float depth, float radius, float projectionScale,
        bool isOrthographic) => isOrthographic
        ? MathF.Abs(position) - radius > 1 / projectionScale
        : MathF.Abs(position) - radius * MathF.Sqrt(1 + 1 / (projectionScale * projectionScale))
            > depth / projectionScale;
}
