using System.Runtime.InteropServices;

namespace Korvu.Engine.Canvases;

/// <summary>
/// Collects the quads of a canvas in drawing order. Consecutive quads with the same material become one mesh. Glyphs
/// and sprites share a material, so most canvases need a single draw call.
/// </summary>
public sealed class QuadBatcher
{
    readonly List<(Mesh Mesh, Material Material)> batches = [];
    int batchCount;
    Matrix4x4 pose;
    Rect? clip, visibleArea;

    /// <summary>The number of screen pixels per canvas unit.</summary>
    public float PixelsPerUnit { get; private set; }

    /// <summary>Whether the canvas covers everything behind it.</summary>
    internal bool CoversEverything { get; private set; }

    /// <summary>The opacity that the next quads inherit from the groups around them.</summary>
    internal float Opacity { get; private set; }

    /// <summary>Adds a rectangle with a picture from an atlas.</summary>
    public void Add(in AtlasRegion region, Rect rect, Color32 color) =>
        Add(region.Page.Material, rect, region.UpperLeft, region.LowerRight, color);

    /// <summary>Adds a rectangle with a part of the material's texture.</summary>
    public void Add(Material material, Rect rect, Vector2 uvUpperLeft, Vector2 uvLowerRight, Color32 color) =>
        Add(material,
        [
            new QuadCorner(new Vector3(rect.Min, 0), new Vector2(uvUpperLeft.X, uvLowerRight.Y), color),
            new QuadCorner(new Vector3(rect.Min.X, rect.Max.Y, 0), uvUpperLeft, color),
            new QuadCorner(new Vector3(rect.Max, 0), new Vector2(uvLowerRight.X, uvUpperLeft.Y), color),
            new QuadCorner(new Vector3(rect.Max.X, rect.Min.Y, 0), uvLowerRight, color),
        ]);

    /// <summary>Adds a convex shape with clockwise corners.</summary>
    /// <param name="glyphEdge">Only for glyphs, whose textures store distances to the outline. X is the stored value
    /// at the visible edge, and Y the change of this value per texel.</param>
    /// <param name="glow">From 0 for colours that cover the background to 1 for colours that are added to it.</param>
    public void Add(Material material, ReadOnlySpan<QuadCorner> corners, Vector2 glyphEdge = default, float glow = 0)
    {
        // Clipping adds at most one corner for each of the four edges.
        Span<QuadCorner> shape = stackalloc QuadCorner[corners.Length + 4];
        for (var i = 0; i < corners.Length; i++)
        {
            var color = corners[i].Color;
            color.A = (byte)(color.A * Opacity + 0.5f);
            shape[i] = new QuadCorner(Vector3.Transform(corners[i].Position, pose), corners[i].Uv, color);
        }
        var count = clip is { } area ? Clip(shape, corners.Length, area) : corners.Length;
        if (count < 3)
            return;

        // An opaque quad that fills the visible area makes all earlier quads unnecessary.
        if (material.Blend == SurfaceBlend.Opaque && visibleArea is { } visible && Covers(shape[..count], visible))
            (batchCount, CoversEverything) = (0, true);
        var mesh = GetMesh(material, count);
        var first = mesh.Vertices.Count;
        CollectionsMarshal.SetCount(mesh.Vertices, first + count);
        var vertices = CollectionsMarshal.AsSpan(mesh.Vertices)[first..];
        for (var i = 0; i < count; i++)
        {
            vertices[i] = new Vertex(shape[i].Position, new Vector3(glyphEdge, glow), shape[i].Uv);
            vertices[i].Color = shape[i].Color;
        }
        for (var i = 2; i < count; i++)
            mesh.AddTriangle(first, first + i - 1, first + i);
    }

    /// <summary>Starts a new frame. The visible part of the canvas is null if it is unknown.</summary>
    internal void Begin(float pixelsPerUnit, Rect? visibleArea = null)
    {
        (batchCount, CoversEverything) = (0, false);
        (PixelsPerUnit, this.visibleArea) = (pixelsPerUnit, visibleArea);
    }

    /// <summary>Sets the transformation, the opacity and the clipping rectangle for the next quads.</summary>
    internal void SetState(in Matrix4x4 toCanvas, float opacity, Rect? clipRect) =>
        (pose, Opacity, clip) = (toCanvas, opacity, clipRect);

    /// <summary>Applies another transformation to the next quads, before the current one.</summary>
    internal void AddTransform(in Matrix4x4 transform) => pose = transform * pose;

    internal void Draw(Painter painter, in Matrix4x4 canvasPose)
    {
        for (var i = 0; i < batchCount; i++)
            painter.Draw(batches[i].Mesh, batches[i].Material, canvasPose);
    }

    Mesh GetMesh(Material material, int newVertexCount)
    {
        if (batchCount > 0 && batches[batchCount - 1] is var last && last.Material == material
            && last.Mesh.Vertices.Count + newVertexCount <= Mesh.MaxVertices)
            return last.Mesh;
        if (batchCount == batches.Count)
            batches.Add(default);
        var mesh = batches[batchCount].Mesh ?? new Mesh("Canvas");
        mesh.Clear();
        mesh.MarkChanged();
        batches[batchCount++] = (mesh, material);
        return mesh;
    }

    /// <summary>Whether a convex shape contains the whole rectangle.</summary>
    static bool Covers(ReadOnlySpan<QuadCorner> shape, Rect area)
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

    /// <summary>Clips a shape to a rectangle, one edge after the other. Returns the new number of corners.</summary>
    static int Clip(Span<QuadCorner> shape, int count, Rect area)
    {
        Span<QuadCorner> source = stackalloc QuadCorner[shape.Length];
        for (var edge = 0; edge < 4 && count > 0; edge++)
        {
            var isInside = true;
            for (var i = 0; i < count; i++)
                isInside &= DistanceInside(shape[i], edge, area) >= 0;
            if (isInside)
                continue;
            shape[..count].CopyTo(source);
            var (previous, newCount) = (source[count - 1], 0);
            foreach (var corner in source[..count])
            {
                var previousDistance = DistanceInside(previous, edge, area);
                var distance = DistanceInside(corner, edge, area);
                if (previousDistance >= 0 != distance >= 0)
                    shape[newCount++] = Between(previous, corner, previousDistance / (previousDistance - distance));
                if (distance >= 0)
                    shape[newCount++] = corner;
                previous = corner;
            }
            count = newCount;
        }
        return count;

        static float DistanceInside(in QuadCorner corner, int edge, Rect area) => edge switch
        {
            0 => corner.Position.X - area.Min.X,
            1 => area.Max.X - corner.Position.X,
            2 => corner.Position.Y - area.Min.Y,
            _ => area.Max.Y - corner.Position.Y,
        };

        static QuadCorner Between(in QuadCorner a, in QuadCorner b, float fraction) =>
            new(Vector3.Lerp(a.Position, b.Position, fraction),
                Vector2.Lerp(a.Uv, b.Uv, fraction), Color.Lerp(a.Color, b.Color, fraction));
    }
}
