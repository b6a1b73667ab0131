using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Korvu.Engine.Text;

/// <summary>
/// A picture of the distances to the edge of a shape: 255 far inside, 128 on the edge, and 0 far outside.
/// </summary>
static class DistanceField
{
    const int LinesPerCurve = 6;

    /// <summary>Returns the pixels of the picture within the bounds. The shape must be in pixel coordinates.</summary>
    public static byte[] Measure(SKPath shape, SKRectI bounds, float maxDistance)
    {
        // Some letters consist of overlapping parts. Only their common outline counts.
        using var outline = new SKPath();
        var edge = shape.Simplify(outline) ? outline : shape;
        var squaredDistances = new float[bounds.Width * bounds.Height];
        Array.Fill(squaredDistances, maxDistance * maxDistance);
        foreach (var (from, to) in SplitIntoLines(edge))
            MeasureLine(squaredDistances, bounds, from, to, maxDistance);

        using var bitmap = new SKBitmap(new SKImageInfo(bounds.Width, bounds.Height,
            SKColorType.Alpha8, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(bitmap))
        using (var paint = new SKPaint { Color = SKColors.Black })
        {
            canvas.Clear();
            canvas.Translate(-bounds.Left, -bounds.Top);
            canvas.DrawPath(shape, paint);
        }
        var shapePixels = bitmap.GetPixelSpan();
        var distances = new byte[squaredDistances.Length];
        for (var i = 0; i < squaredDistances.Length; i++)
        {
            var relativeDistance = MathF.Sqrt(squaredDistances[i]) / maxDistance;
            var isInside = shapePixels[i / bounds.Width * bitmap.RowBytes + i % bounds.Width] > 127;
            distances[i] = (byte)(127.5f * (isInside ? 1 + relativeDistance : 1 - relativeDistance) + 0.5f);
        }
        return distances;
    }

    /// <summary>
    /// Updates the squared distances of the pixels near a line. <c>AggressiveOptimization</c> makes even the first
    /// calls fast.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void MeasureLine(float[] squaredDistances, SKRectI bounds, Vector2 from, Vector2 to, float maxDistance)
    {
        var (low, high) =
            (Vector2.Min(from, to) - new Vector2(maxDistance), Vector2.Max(from, to) + new Vector2(maxDistance));
        var line = to - from;
        var inverseSquaredLength = line == Vector2.Zero ? 0 : 1 / line.LengthSquared();
        var (firstX, lastX) = (Math.Max(bounds.Left, Floor(low.X)), Math.Min(bounds.Right - 1, Floor(high.X)));
        var (firstY, lastY) = (Math.Max(bounds.Top, Floor(low.Y)), Math.Min(bounds.Bottom - 1, Floor(high.Y)));
        for (var y = firstY; y <= lastY; y++)
            for (var x = firstX; x <= lastX; x++)
            {
                var offset = new Vector2(x + 0.5f, y + 0.5f) - from;
                var positionOnLine = Math.Clamp(Vector2.Dot(offset, line) * inverseSquaredLength, 0, 1);
                var squaredDistance = (offset - line * positionOnLine).LengthSquared();
                ref var pixel = ref squaredDistances[(y - bounds.Top) * bounds.Width + x - bounds.Left];
                pixel = MathF.Min(pixel, squaredDistance);
            }

        static int Floor(float value) => (int)MathF.Floor(value);
    }

    static List<(Vector2 From, Vector2 To)> SplitIntoLines(SKPath path)
    {
        var lines = new List<(Vector2, Vector2)>();
        using var parts = path.CreateIterator(forceClose: true);
        Span<SKPoint> points = stackalloc SKPoint[4];
        for (var verb = parts.Next(points); verb != SKPathVerb.Done; verb = parts.Next(points))
        {
            var (a, b, c, d) = (ToVector(points[0]), ToVector(points[1]), ToVector(points[2]), ToVector(points[3]));
            if (verb == SKPathVerb.Line)
                lines.Add((a, b));
            if (verb is not (SKPathVerb.Quad or SKPathVerb.Conic or SKPathVerb.Cubic))
                continue;
            var weight = verb == SKPathVerb.Conic ? parts.ConicWeight() : 1;
            var previous = a;
            for (var i = 1; i <= LinesPerCurve; i++)
            {
                var (t, s) = (i / (float)LinesPerCurve, 1 - i / (float)LinesPerCurve);
                var next = verb == SKPathVerb.Cubic
                    ? s * s * s * a + 3 * s * s * t * b + 3 * s * t * t * c + t * t * t * d
                    : (s * s * a + 2 * s * t * weight * b + t * t * c) / (s * s + 2 * s * t * weight + t * t);
                lines.Add((previous, next));
                previous = next;
            }
        }
        return lines;

        static Vector2 ToVector(SKPoint point) => new(point.X, point.Y);
    }
}
