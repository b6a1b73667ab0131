/*
 * Builds the meshes of a canvas from quads and other convex shapes. A pass starts with Begin;
 * SetStateForNextQuads then sets the transform, opacity and clip rectangle for the following Add
 * calls, and Draw paints the finished batches. Add moves the corners into canvas space, clips them
 * there and appends them to the last mesh or to a new one. Meshes stay in the list between passes
 * and are filled again.
 */
using System.Runtime.InteropServices;

namespace Korvu.Engine.Canvases;

/// <summary>Collects quads in drawing order, and joins consecutive ones with the same material to one mesh.</summary>
public sealed class QuadBatcher
{
    /// <summary>
    /// Only the first usedBatchCount entries belong to the current pass. The others keep their
    /// meshes for reuse.
    /// </summary>
    readonly List<(Mesh Mesh, Material Material)> batches = [];
    int usedBatchCount;
    Matrix4x4 toCanvas;
    /// <summary>
    /// Both are in canvas space. Null means no clipping, or no check for shapes that hide the
    /// earlier ones.
    /// </summary>
    Rect? clipRect, visibleArea;

    public float PixelsPerUnit { get; private set; }

    internal bool HidesEverythingBehindCanvas { get; private set; }

    /// <summary>
    /// Add already multiplies the alpha by this, so callers must not do it themselves.
    /// </summary>
    internal float Opacity { get; private set; }

    public void Add(in AtlasRegion region, Rect rect, Color32 color) =>
        Add(region.Page.Material, rect, region.UpperLeft, region.LowerRight, color);

    /// <summary>
    /// The corners run clockwise from the lower left. Positions grow upwards but texture
    /// coordinates downwards, so the lower corners get the Y of uvLowerRight.
    /// </summary>
    public void Add(Material material, Rect rect, Vector2 uvUpperLeft, Vector2 uvLowerRight, Color32 color) =>
        Add(material,
        [
            new ShapeCorner(new Vector3(rect.Min, 0), new Vector2(uvUpperLeft.X, uvLowerRight.Y), color),
            new ShapeCorner(new Vector3(rect.Min.X, rect.Max.Y, 0), uvUpperLeft, color),
            new ShapeCorner(new Vector3(rect.Max, 0), new Vector2(uvLowerRight.X, uvUpperLeft.Y), color),
            new ShapeCorner(new Vector3(rect.Max.X, rect.Min.Y, 0), uvLowerRight, color),
        ]);

    /// <summary>Adds a convex shape with clockwise corners.</summary>
    /// <param name="glyphShaderValues">
    /// Only for glyphs with a distance field: X is the field's value at the visible edge, and Y is how much the value
    /// changes per texel.
    /// </param>
    /// <param name="glow">From 0 for colours that cover the background to 1 for colours that are added to it.</param>
    public void Add(Material material, ReadOnlySpan<ShapeCorner> corners,
        Vector2 glyphShaderValues = default, float glow = 0)
    {
        // Clipping adds at most one corner for each of the four edges.
        Span<ShapeCorner> shape = stackalloc ShapeCorner[corners.Length + 4];
        for (var i = 0; i < corners.Length; i++)
        {
            var color = corners[i].Color;
            // Adding 0.5 rounds to the nearest step: 255 at half opacity gives 127.5, and so 128.
            color.A = (byte)(color.A * Opacity + 0.5f);
            shape[i] = new ShapeCorner(Vector3.Transform(corners[i].Position, toCanvas), corners[i].Uv, color);
        }
        var cornerCount = clipRect is { } area ? Clip(shape, corners.Length, area) : corners.Length;
        if (cornerCount < 3)
            return;

        // An opaque quad that fills the visible area hides all earlier quads, so they are discarded.
        if (material.Blend == SurfaceBlend.Opaque && visibleArea is { } visible
            && Covers(shape[..cornerCount], visible))
            (usedBatchCount, HidesEverythingBehindCanvas) = (0, true);
        var mesh = GetOrAddMesh(material, cornerCount);
        var firstVertexIndex = mesh.Vertices.Count;
        CollectionsMarshal.SetCount(mesh.Vertices, firstVertexIndex + cornerCount);
        var vertices = CollectionsMarshal.AsSpan(mesh.Vertices)[firstVertexIndex..];
        for (var i = 0; i < cornerCount; i++)
        {
            // The quads need no normals, so the shader gets these values in their place.
            vertices[i] = new Vertex(shape[i].Position, new Vector3(glyphShaderValues, glow), shape[i].Uv);
            vertices[i].Color = shape[i].Color;
        }
        // A fan works because the shape is convex and clipping keeps it so. Four corners give the
        // triangles 0, 1, 2 and 0, 2, 3.
        for (var i = 2; i < cornerCount; i++)
            mesh.AddTriangle(firstVertexIndex, firstVertexIndex + i - 1, firstVertexIndex + i);
    }

    internal void Begin(float pixelsPerUnit, Rect? visibleArea = null)
    {
        (usedBatchCount, HidesEverythingBehindCanvas) = (0, false);
        (PixelsPerUnit, this.visibleArea) = (pixelsPerUnit, visibleArea);
    }

    internal void SetStateForNextQuads(in Matrix4x4 toCanvas, float opacity, Rect? clipRect) =>
        (this.toCanvas, Opacity, this.clipRect) = (toCanvas, opacity, clipRect);

    /// <summary>
    /// The new transform is applied first and the existing one after it. The result lasts until the
    /// next SetStateForNextQuads.
    /// </summary>
    internal void AddTransform(in Matrix4x4 transform) => toCanvas = transform * toCanvas;

    internal void Draw(Painter painter, in Matrix4x4 canvasToWorld)
    {
        for (var i = 0; i < usedBatchCount; i++)
            painter.Draw(batches[i].Mesh, batches[i].Material, canvasToWorld);
    }

    Mesh GetOrAddMesh(Material material, int newVertexCount)
    {
        // Only the last batch can be extended, since joining an earlier one would change the
        // drawing order.
        if (usedBatchCount > 0 && batches[usedBatchCount - 1] is var last && last.Material == material
            && last.Mesh.Vertices.Count + newVertexCount <= Mesh.MaxVertices)
            return last.Mesh;
        if (usedBatchCount == batches.Count)
            batches.Add(default);
        var mesh = batches[usedBatchCount].Mesh ?? new Mesh("Canvas");
        // The slot may hold a mesh from an earlier pass, or from quads that were discarded in this
        // one, so its old vertices must go.
        mesh.Clear();
        mesh.MarkChanged();
        batches[usedBatchCount++] = (mesh, material);
        return mesh;
    }

    /// <summary>
    /// With clockwise corners and y pointing up, the inside lies to the right of each side. A
    /// positive cross product puts an area corner on the left, so it is not covered. A corner
    /// exactly on a side gives 0 and counts as covered.
    /// </summary>
    static bool Covers(ReadOnlySpan<ShapeCorner> shape, Rect area)
    {
        ReadOnlySpan<Vector2> areaCorners =
            [area.Min, new(area.Min.X, area.Max.Y), area.Max, new(area.Max.X, area.Min.Y)];
        var previous = shape[^1].Position;
        foreach (var corner in shape)
        {
            var side = corner.Position - previous;
            foreach (var areaCorner in areaCorners)
                if (side.X * (areaCorner.Y - previous.Y) - side.Y * (areaCorner.X - previous.X) > 0)
                    return false;
            previous = corner.Position;
        }
        return true;
    }

    /// <summary>
    /// Cuts the shape at one edge of the area after the other, each cut working on the result of
    /// the one before. Returns the new corner count, which is 0 if nothing is left.
    /// </summary>
    static int Clip(Span<ShapeCorner> shape, int cornerCount, Rect area)
    {
        Span<ShapeCorner> shapeBeforeCut = stackalloc ShapeCorner[shape.Length];
        for (var edge = 0; edge < 4 && cornerCount > 0; edge++)
        {
            var isWholeShapeInside = true;
            for (var i = 0; i < cornerCount; i++)
                isWholeShapeInside &= GetDistanceInside(shape[i], edge, area) >= 0;
            if (isWholeShapeInside)
                continue;
            shape[..cornerCount].CopyTo(shapeBeforeCut);
            var (previous, newCount) = (shapeBeforeCut[cornerCount - 1], 0);
            foreach (var corner in shapeBeforeCut[..cornerCount])
            {
                var previousDistance = GetDistanceInside(previous, edge, area);
                var distance = GetDistanceInside(corner, edge, area);
                // The side crosses the edge, so a corner is added there. For distances of -10 and
                // 30 the fraction is -10 / -40 = 0.25, where the distance is 0.
                if (previousDistance >= 0 != distance >= 0)
                    shape[newCount++] =
                        Interpolate(previous, corner, previousDistance / (previousDistance - distance));
                if (distance >= 0)
                    shape[newCount++] = corner;
                previous = corner;
            }
            cornerCount = newCount;
        }
        return cornerCount;

        static float GetDistanceInside(in ShapeCorner corner, int edge, Rect area) => edge switch
        {
            0 => corner.Position.X - area.Min.X,
            1 => area.Max.X - corner.Position.X,
            2 => corner.Position.Y - area.Min.Y,
            _ => area.Max.Y - corner.Position.Y,
        };

        static ShapeCorner Interpolate(in ShapeCorner a, in ShapeCorner b, float fraction) =>
            new(Vector3.Lerp(a.Position, b.Position, fraction),
                Vector2.Lerp(a.Uv, b.Uv, fraction), Color.Lerp(a.Color, b.Color, fraction));
    }
}
