using Korvu.Engine.Animation;
using Korvu.Engine.Canvases;

namespace Korvu.Engine.Effects;

/// <summary>A band through points of the world. Its picture runs along it and may flow towards the end.</summary>
public sealed class LineRenderer : Renderer
{
    readonly QuadBatcher quads = new();
    Vector3[] points = [];
    RibbonPoint[] drawn = [];

    /// <summary>Setting it keeps the points that there are.</summary>
    public int Count
    {
        get => points.Length;
        set => Array.Resize(ref points, value);
    }

    /// <summary>The upper edge of the picture lies on the left, seen along the line.</summary>
    public Material Material { get; set; } = new("Line", Shader.Unlit) { Blend = Blend.Transparent, TwoSided = true };

    public float Width { get; set; } = 0.2f;

    /// <summary>Multiplies the width from the beginning, 0, to the end, 1.</summary>
    public Curve? WidthAlong { get; set; }

    public Color Color { get; set; } = Color.White;

    public Gradient? ColorAlong { get; set; }

    /// <summary>
    /// How much of the line one copy of the picture takes; 0 stretches one over all of it. More than one needs a
    /// picture that repeats.
    /// </summary>
    public float PictureLength { get; set; }

    /// <summary>Copies of the picture that pass a place in a second.</summary>
    public float Flow { get; set; }

    /// <summary>Pieces between two points; more than one make the line round.</summary>
    public int Pieces { get; set; } = 1;

    /// <summary>The side that shows, such as up for a line on the ground; null for the one that is broadest.</summary>
    public Vector3? Faces { get; set; }

    public Vector3 this[int index]
    {
        get => points[index];
        set => points[index] = value;
    }

    internal override bool IsFor(Camera camera) => points.Length > 1 && base.IsFor(camera);

    internal override (Vector3 Center, float Radius) WorldBounds
    {
        get
        {
            var (min, max) = (points[0], points[0]);
            foreach (var point in points)
                (min, max) = (Vector3.Min(min, point), Vector3.Max(max, point));
            return ((min + max) / 2, Vector3.Distance(min, max) / 2 + Width);
        }
    }

    public void Set(ReadOnlySpan<Vector3> newPoints)
    {
        Count = newPoints.Length;
        newPoints.CopyTo(points);
    }

    internal override void Draw(Painter painter)
    {
        var count = (points.Length - 1) * Pieces + 1;
        if (drawn.Length < count)
            drawn = new RibbonPoint[count];
        var (way, before) = (0f, points[0]);
        var start = -(float)(Time.Now * Flow % 1);
        var length = PictureLength > 0 ? PictureLength : Length();
        for (var i = 0; i < count; i++)
        {
            var (place, along) = (At(i), i / (count - 1f));
            way += Vector3.Distance(before, place);
            before = place;
            var u = start + way / length;
            drawn[i] = new RibbonPoint(place, Width * (WidthAlong?[along] ?? 1),
                Color * (ColorAlong?[along] ?? Color.White), new Vector2(u, 0), new Vector2(u, 1));
        }
        quads.Begin(1);
        quads.Enter(Matrix4x4.Identity, 1, null);
        Ribbon.Add(quads, Material, drawn.AsSpan(0, count), Sight.Of(painter.Viewer), Faces);
        quads.Draw(painter, Matrix4x4.Identity);
    }

    float Length()
    {
        var length = 0f;
        for (var i = 1; i < points.Length; i++)
            length += Vector3.Distance(points[i - 1], points[i]);
        return MathF.Max(length, 1e-6f);
    }

    /// <summary>Between two points the line bends as its neighbours suggest.</summary>
    Vector3 At(int piece)
    {
        var (index, part) = (piece / Pieces, piece % Pieces / (float)Pieces);
        if (part == 0)
            return points[index];
        var (a, b) = (points[index], points[index + 1]);
        var before = index > 0 ? points[index - 1] : a * 2 - b;
        var after = index + 2 < points.Length ? points[index + 2] : b * 2 - a;
        return (2 * a + (b - before) * part + (2 * before - 5 * a + 4 * b - after) * (part * part)
            + (3 * a - before - 3 * b + after) * (part * part * part)) / 2;
    }
}
