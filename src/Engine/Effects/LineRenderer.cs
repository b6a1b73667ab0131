using Korvu.Engine.Animation;
using Korvu.Engine.Canvases;

namespace Korvu.Engine.Effects;

/// <summary>
/// A ribbon through a list of points in the scene. Its texture runs along the ribbon and can be animated.
/// </summary>
public sealed class LineRenderer : Renderer
{
    readonly QuadBatcher quads = new();
    Vector3[] points = [];
    RibbonPoint[] ribbon = [];

    /// <summary>The number of points. Setting it keeps the existing points.</summary>
    public int Count
    {
        get => points.Length;
        set => Array.Resize(ref points, value);
    }

    /// <summary>The upper edge of the texture is on the left side of the line, seen from its start.</summary>
    public Material Material { get; set; } = new("Line", Shader.Unlit)
    {
        Blend = SurfaceBlend.Transparent, IsTwoSided = true,
    };

    public float Width { get; set; } = 0.2f;

    /// <summary>Multiplied with the width. The curve runs from the start of the line (0) to its end (1).</summary>
    public Curve? WidthCurve { get; set; }

    public Color Color { get; set; } = Color.White;

    public Gradient? ColorGradient { get; set; }

    /// <summary>
    /// The length of one copy of a repeating texture. With 0, a single copy is stretched over the whole line.
    /// </summary>
    public float TextureLength { get; set; }

    /// <summary>The speed of the texture in copies per second.</summary>
    public float TextureSpeed { get; set; }

    /// <summary>The number of segments between two points. More segments make the line smoother.</summary>
    public int SegmentsPerPoint { get; set; } = 1;

    /// <summary>
    /// The direction in which the ribbon faces, such as up for a line on the ground. With null, it always faces the
    /// camera.
    /// </summary>
    public Vector3? FacingDirection { get; set; }

    public Vector3 this[int index]
    {
        get => points[index];
        set => points[index] = value;
    }

    internal override bool IsVisibleTo(Camera camera) => points.Length > 1 && base.IsVisibleTo(camera);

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

    public void SetPoints(ReadOnlySpan<Vector3> newPoints)
    {
        Count = newPoints.Length;
        newPoints.CopyTo(points);
    }

    internal override void Draw(Painter painter)
    {
        var count = (points.Length - 1) * SegmentsPerPoint + 1;
        if (ribbon.Length < count)
            ribbon = new RibbonPoint[count];
        var (distance, previous) = (0f, points[0]);
        var textureStart = -(float)(Time.Now * TextureSpeed % 1);
        var copyLength = TextureLength > 0 ? TextureLength : MeasureLength();
        for (var i = 0; i < count; i++)
        {
            var (position, progress) = (GetRibbonPosition(i), i / (count - 1f));
            distance += Vector3.Distance(previous, position);
            previous = position;
            var u = textureStart + distance / copyLength;
            ribbon[i] = new RibbonPoint(position, Width * (WidthCurve?[progress] ?? 1),
                Color * (ColorGradient?[progress] ?? Color.White), new Vector2(u, 0), new Vector2(u, 1));
        }
        quads.Begin(1);
        quads.SetState(Matrix4x4.Identity, 1, null);
        Ribbon.Add(quads, Material, ribbon.AsSpan(0, count), ViewDirections.Of(painter.CurrentCamera), FacingDirection);
        quads.Draw(painter, Matrix4x4.Identity);
    }

    float MeasureLength()
    {
        var length = 0f;
        for (var i = 1; i < points.Length; i++)
            length += Vector3.Distance(points[i - 1], points[i]);
        return MathF.Max(length, 1e-6f);
    }

    /// <summary>Returns the position of a ribbon point, which is on a smooth curve through all points.</summary>
    Vector3 GetRibbonPosition(int ribbonIndex)
    {
        var (index, fraction) =
            (ribbonIndex / SegmentsPerPoint, ribbonIndex % SegmentsPerPoint / (float)SegmentsPerPoint);
        if (fraction == 0)
            return points[index];
        var (a, b) = (points[index], points[index + 1]);
        var previous = index > 0 ? points[index - 1] : a * 2 - b;
        var following = index + 2 < points.Length ? points[index + 2] : b * 2 - a;
        return (2 * a + (b - previous) * fraction + (2 * previous - 5 * a + 4 * b - following) * (fraction * fraction)
            + (3 * a - previous - 3 * b + following) * (fraction * fraction * fraction)) / 2;
    }
}
