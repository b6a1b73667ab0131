/*
 * Selects the renderers that a camera may see and sorts them for drawing. Collect refills both
 * lists: it tests each bounding sphere against the view, lets meshes choose their level of detail,
 * and separates opaque meshes from everything else. GetFilledArea works on the result of the last
 * Collect.
 */
namespace Korvu.Engine.Rendering;

/// <summary>The objects that a camera sees, in drawing order.</summary>
sealed class VisibleSet
{
    /// <summary>
    /// At equal distance, the higher Order comes first.
    /// </summary>
    internal static readonly Comparison<(float Distance, MeshRenderer Renderer)> NearestFirst = static (a, b) =>
        a.Distance != b.Distance ? a.Distance.CompareTo(b.Distance) : b.Renderer.Order.CompareTo(a.Renderer.Order);
    /// <summary>
    /// Order outweighs distance. Within one Order, far objects come first so that nearer ones blend
    /// over them. The sequence number settles ties, because List.Sort is not stable and equal
    /// objects could otherwise swap places between frames.
    /// </summary>
    static readonly Comparison<(float Distance, Renderer Renderer)> BackToFront = static (a, b) =>
        a.Renderer.Order != b.Renderer.Order ? a.Renderer.Order.CompareTo(b.Renderer.Order)
        : a.Distance != b.Distance ? b.Distance.CompareTo(a.Distance)
        : a.Renderer.SequenceNumber.CompareTo(b.Renderer.SequenceNumber);

    /// <summary>Sorted from near to far, so that the graphics card can skip hidden pixels.</summary>
    public List<(float Distance, MeshRenderer Renderer)> Opaque { get; } = [];

    /// <summary>
    /// Also takes renderers that are not meshes, whatever they look like.
    /// </summary>
    public List<(float Distance, Renderer Renderer)> Transparent { get; } = [];

    public void Collect(
        List<Renderer> renderers, Camera camera, bool includesStatic = true, bool includesMoving = true)
    {
        Opaque.Clear();
        Transparent.Clear();
        var view = camera.View;
        var projection = camera.Projection;
        var simplifiesSmallMeshes = camera.Target is null or { MatchesSizeOnScreen: true };
        foreach (var renderer in renderers)
        {
            // Only meshes can count as static; other renderers are always treated as moving.
            var isIncluded = renderer is MeshRenderer { IsStatic: true } ? includesStatic : includesMoving;
            if (!isIncluded || !renderer.MayBeSeenBy(camera))
                continue;
            var (center, radius) = renderer.WorldBoundingSphere;
            var viewPosition = Vector3.Transform(center, view);
            // Depth grows away from the camera. A sphere is dropped only if it lies completely
            // outside one of the limits, so objects that cross an edge are kept.
            if (viewPosition.Z + radius < camera.NearPlane || viewPosition.Z - radius > camera.FarPlane
                || IsSphereOutsideView(viewPosition.X, viewPosition.Z, radius, projection.M11, camera.IsOrthographic)
                || IsSphereOutsideView(viewPosition.Y, viewPosition.Z, radius, projection.M22, camera.IsOrthographic))
                continue;
            (renderer as MeshRenderer)?.ChooseMeshToDraw(simplifiesSmallMeshes
                ? GetPixelsPerUnit(camera, MathF.Max(viewPosition.Z, camera.NearPlane)) : float.MaxValue);
            if (renderer is MeshRenderer { Material.Blend: SurfaceBlend.Opaque } opaque)
                Opaque.Add((viewPosition.Z, opaque));
            else
                Transparent.Add((viewPosition.Z, renderer));
        }
        Opaque.Sort(NearestFirst);
        Transparent.Sort(BackToFront);
    }

    public PixelArea GetFilledArea(Camera camera, RenderTexture texture)
    {
        var bounds = new ScreenBounds(camera);
        foreach (var (_, opaque) in Opaque)
            opaque.AddBoundsTo(ref bounds);
        foreach (var (_, transparent) in Transparent)
            transparent.AddBoundsTo(ref bounds);
        var area = bounds.ToPixelArea(texture.Width, texture.Height);
        // Textures are drawn upside down.
        return area with { Bottom = texture.Height - area.Top };
    }

    /// <summary>
    /// With a height of 1080, an M22 of 2 and a distance of 10, one unit covers 540 * 2 / 10 = 108
    /// pixels. The caller limits the distance to the near plane, so objects around the camera do
    /// not yield a zero or negative divisor.
    /// </summary>
    static float GetPixelsPerUnit(Camera camera, float distance) =>
        (camera.Target?.Height ?? camera.World.Screen.Height) / 2f * camera.Projection.M22
            / (camera.IsOrthographic ? 1 : distance);

    /// <summary>
    /// In perspective the edge of the view is slanted, so the root stretches the radius to its
    /// extent along the axis. With scale 1, depth 10 and radius 1, the edge is at 10 and the sphere
    /// is outside beyond about 11.41. In an orthographic view the edge is 1 / projectionScale at
    /// any depth.
    /// </summary>
    static bool IsSphereOutsideView(float position, float depth, float radius, float projectionScale,
        bool isOrthographic) => isOrthographic
        ? MathF.Abs(position) - radius > 1 / projectionScale
        : MathF.Abs(position) - radius * MathF.Sqrt(1 + 1 / (projectionScale * projectionScale))
            > depth / projectionScale;
}
