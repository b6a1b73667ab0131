/*
 * Turns a vector shape into a picture of distances to its outline. Measure splits the outline into
 * short lines, and each line lowers the stored distance of the pixels around it. The distances
 * have no sign, so the shape is also drawn into a bitmap, which tells the pixels inside from those
 * outside. Both results are then combined into one byte per pixel, row by row from the top left of
 * the bounds.
 */
using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Korvu.Engine.Text;

/// <summary>Measures how far each pixel is from the edge of a shape.</summary>
static class DistanceField
{
    const int LinesPerCurve = 6;

    /// <summary>Returns one value per pixel: 255 far inside the shape, 128 on its edge, and 0 far outside.</summary>
    public static byte[] Measure(SKPath shape, SKRectI bounds, float maxDistance)
    {
        // Some letters consist of overlapping parts. Only their common outline counts.
        using var simplifiedShape = new SKPath();
        var outline = shape.Simplify(simplifiedShape) ? simplifiedShape : shape;
        var squaredDistances = new float[bounds.Width * bounds.Height];
        // Distances start at the maximum and only get smaller, so pixels far from every line end
        // up as exactly 0 or 255.
        Array.Fill(squaredDistances, maxDistance * maxDistance);
        foreach (var (from, to) in SplitIntoLines(outline))
            UpdateDistancesNearLine(squaredDistances, bounds, from, to, maxDistance);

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
            // Rows of the bitmap may be padded, so the index uses RowBytes instead of the width. A
            // pixel counts as inside if about half of it is covered.
            var isInside = shapePixels[i / bounds.Width * bitmap.RowBytes + i % bounds.Width] > 127;
            // With a maxDistance of 10, a pixel 5 away from the edge gets 127.5 * 1.5 + 0.5, cut
            // to 191, if it is inside, and 64 if it is outside.
            distances[i] = (byte)(127.5f * (isInside ? 1 + relativeDistance : 1 - relativeDistance) + 0.5f);
        }
        return distances;
    }

    // Without this attribute, the first calls would be slow.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void UpdateDistancesNearLine(
        float[] squaredDistances, SKRectI bounds, Vector2 from, Vector2 to, float maxDistance)
    {
        var (min, max) =
            (Vector2.Min(from, to) - new Vector2(maxDistance), Vector2.Max(from, to) + new Vector2(maxDistance));
        var lineVector = to - from;
        // A line without length would cause a division by zero. With 0 here, the distance to its
        // start point is measured.
        var inverseSquaredLength = lineVector == Vector2.Zero ? 0 : 1 / lineVector.LengthSquared();
        // Pixels outside this box are further away than maxDistance, so the line cannot change
        // them. Right and Bottom are exclusive, hence the - 1.
        var (firstX, lastX) = (Math.Max(bounds.Left, Floor(min.X)), Math.Min(bounds.Right - 1, Floor(max.X)));
        var (firstY, lastY) = (Math.Max(bounds.Top, Floor(min.Y)), Math.Min(bounds.Bottom - 1, Floor(max.Y)));
        for (var y = firstY; y <= lastY; y++)
            for (var x = firstX; x <= lastX; x++)
            {
                var offset = new Vector2(x + 0.5f, y + 0.5f) - from;
                // Clamping keeps the nearest point on the line. For a line from (0, 0) to (4, 0)
                // and the pixel (5, 2), the fraction 22 / 16 becomes 1, so the distance is
                // measured from the end point and its square is 1.5² + 2.5² = 8.5.
                var fractionAlongLine = Math.Clamp(Vector2.Dot(offset, lineVector) * inverseSquaredLength, 0, 1);
                var squaredDistance = (offset - lineVector * fractionAlongLine).LengthSquared();
                ref var shortest = ref squaredDistances[(y - bounds.Top) * bounds.Width + x - bounds.Left];
                shortest = MathF.Min(shortest, squaredDistance);
            }

        static int Floor(float value) => (int)MathF.Floor(value);
    }

    static List<(Vector2 From, Vector2 To)> SplitIntoLines(SKPath path)
    {
        var lines = new List<(Vector2, Vector2)>();
        using var segments = path.CreateIterator(forceClose: true);
        Span<SKPoint> points = stackalloc SKPoint[4];
        for (var verb = segments.Next(points); verb != SKPathVerb.Done; verb = segments.Next(points))
        {
            var (a, b, c, d) = (ToVector(points[0]), ToVector(points[1]), ToVector(points[2]), ToVector(points[3]));
            if (verb == SKPathVerb.Line)
                lines.Add((a, b));
            if (verb is not (SKPathVerb.Quad or SKPathVerb.Conic or SKPathVerb.Cubic))
                continue;
            // With a weight of 1, the divisor below is (s + t)² = 1, so one formula serves both
            // quadratic and conic curves.
            var weight = verb == SKPathVerb.Conic ? segments.ConicWeight() : 1;
            var previous = a;
            for (var i = 1; i <= LinesPerCurve; i++)
            {
                // In the last step t is 1 and s is 0, so the lines end exactly at the end of the
                // curve and leave no gap.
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
