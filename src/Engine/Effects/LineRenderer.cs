using Korvu.Engine.Animation;
using Korvu.Engine.Canvases;

namespace Korvu.Engine.Effects;

/// <summary>A ribbon through a list of points in world coordinates.</summary>
public sealed class LineRenderer : Renderer
{
    readonly QuadBatcher quads = new();
    Vector3[] points = [];
    RibbonPoint[] ribbonPoints = [];

    public int Count
    {
        get => points.Length;
        set => Array.Resize(ref points, value);
    }

    public Material Material { get; set; } = new("Line", Shader.Unlit)
    {
        Blend = SurfaceBlend.Transparent, IsTwoSided = true,
    };

    public float Width { get; set; } = 0.2f;

    /// <summary>
    /// Multiplies <see cref="Width"/>. Position 0 of the curve is the start of the line, and position 1 is the end.
    /// </summary>
    public Curve? WidthCurve { get; set; }

    public Color Color { get; set; } = Color.White;

    public Gradient? ColorGradient { get; set; }

    /// <summary>
    /// The length of one copy of a repeating texture. With 0, a single copy is stretched over the whole line.
    /// </summary>
    public float TextureLength { get; set; }

    /// <summary>
    /// How many copies of the texture move past a point of the line per second, towards the end of the line.
    /// </summary>
    public float TextureScrollSpeed { get; set; }

    public int SegmentsBetweenPoints { get; set; } = 1;

    /// <summary>With null, the ribbon always faces the camera.</summary>
    public Vector3? FacingDirection { get; set; }

    public Vector3 this[int index]
    {
        get => points[index];
        set => points[index] = value;
    }

    internal override bool MayBeSeenBy(Camera camera) => points.Length > 1 && base.MayBeSeenBy(camera);

    internal override (Vector3 Center, float Radius) WorldBoundingSphere
    {
        get
        {
            var (min, max) = (points[0], points[0]);
            foreach (var point in points)
                (min, max) = (Vector3.Min(min, point), Vector3.Max(max, point));
            return ((min + max) / 2, Vector3.Distance(min, max) / 2 + Width);
        }
    }

    public void SetPoints(ReadOnlySpan<Vector3> newPoints)
    {
        Count = newPoints.Length;
        newPoints.CopyTo(points);
    }

    internal override void Draw(Painter painter)
    {
        var ribbonPointCount = (points.Length - 1) * SegmentsBetweenPoints + 1;
        if (ribbonPoints.Length < ribbonPointCount)
            ribbonPoints = new RibbonPoint[ribbonPointCount];
        var (distance, previousPosition) = (0f, points[0]);
        var textureStart = -(float)(Time.Now * TextureScrollSpeed % 1);
        var textureCopyLength = TextureLength > 0 ? TextureLength : MeasureLength();
        for (var i = 0; i < ribbonPointCount; i++)
        {
            var (position, progress) = (GetRibbonPosition(i), i / (ribbonPointCount - 1f));
            distance += Vector3.Distance(previousPosition, position);
            previousPosition = position;
            var u = textureStart + distance / textureCopyLength;
            ribbonPoints[i] = new RibbonPoint(position, Width * (WidthCurve?[progress] ?? 1),
                Color * (ColorGradient?[progress] ?? Color.White), new Vector2(u, 0), new Vector2(u, 1));
        }
        quads.Begin(pixelsPerUnit: 1);
        quads.SetStateForNextQuads(Matrix4x4.Identity, opacity: 1, clipRect: null);
        Ribbon.Add(quads, Material, ribbonPoints.AsSpan(0, ribbonPointCount),
            ViewDirections.Of(painter.CurrentCamera), FacingDirection);
        quads.Draw(painter, Matrix4x4.Identity);
    }

    float MeasureLength()
    {
        var length = 0f;
        for (var i = 1; i < points.Length; i++)
            length += Vector3.Distance(points[i - 1], points[i]);
        return MathF.Max(length, 1e-6f);
    }

    Vector3 GetRibbonPosition(int ribbonPointIndex)
    {
        var (pointIndex, fraction) =
            (ribbonPointIndex / SegmentsBetweenPoints,
                ribbonPointIndex % SegmentsBetweenPoints / (float)SegmentsBetweenPoints);
        if (fraction == 0)
            return points[pointIndex];
        var (a, b) = (points[pointIndex], points[pointIndex + 1]);
        var previous = pointIndex > 0 ? points[pointIndex - 1] : a * 2 - b;
        var following = pointIndex + 2 < points.Length ? points[pointIndex + 2] : b * 2 - a;
        return (2 * a + (b - previous) * fraction + (2 * previous - 5 * a + 4 * b - following) * (fraction * fraction)
            + (3 * a - previous - 3 * b + following) * (fraction * fraction * fraction)) / 2;
    }
}
