/*
 * Creates distance functions that read only X and Y and are negative inside the shape. Each method
 * returns a delegate that does the measuring later, once per queried point. Oval, Circle, Line and
 * Polygon measure directly, while Arc, Star and Heart compute corners or parts and build on them.
 */
namespace Korvu.Engine.Modelling;

/// <summary>
/// Flat shapes, extended endlessly along Z. They can mark, for example, which part of another solid is painted.
/// </summary>
public static class Flat
{
    public static DistanceFunction Oval(float x, float y, float width, float height, float counterclockwiseDegrees = 0)
    {
        var (radii, center) = (new Vector2(width, height) / 2, new Vector2(x, y));
        // The angle is negated because the point is turned into the oval's own axes, instead of
        // turning the oval.
        var (sine, cosine) = MathF.SinCos(-counterclockwiseDegrees * MathF.PI / 180);
        return p =>
        {
            var offset = new Vector2(p.X, p.Y) - center;
            offset = new Vector2(offset.X * cosine - offset.Y * sine, offset.X * sine + offset.Y * cosine);
            // This is 1 on the outline, which makes the result 0 there. The result is exact for
            // circles and an estimate for other ovals: radius 2 and a point 3 away give 1.5 * 0.5
            // / 0.75 = 1. At the center the formula would be 0 / 0, so the smaller radius is used.
            var relativeDistance = (offset / radii).Length();
            return relativeDistance < 1e-3f ? -MathF.Min(radii.X, radii.Y)
                : relativeDistance * (relativeDistance - 1) / (offset / (radii * radii)).Length();
        };
    }

    public static DistanceFunction Circle(float x, float y, float radius) =>
        p => new Vector2(p.X - x, p.Y - y).Length() - radius;

    /// <summary>
    /// The width changes from the middle of the line to both ends, which are round. With fewer than
    /// two points there is no segment, so the distance is float.MaxValue everywhere.
    /// </summary>
    public static DistanceFunction Line(float middleWidth, float endWidth, params Vector2[] points)
    {
        var segmentCount = points.Length - 1;
        return p =>
        {
            var (point, minDistance) = (new Vector2(p.X, p.Y), float.MaxValue);
            for (var i = 0; i < segmentCount; i++)
            {
                var (start, segment) = (points[i], points[i + 1] - points[i]);
                var fraction = Math.Clamp(Vector2.Dot(point - start, segment) / segment.LengthSquared(), 0, 1);
                // Is 0 in the middle and 1 at both ends, counted in segments rather than length:
                // halfway along the first of four segments, it is 0.75.
                var relativeDistanceFromMiddle = MathF.Abs((i + fraction) / segmentCount * 2 - 1);
                minDistance = MathF.Min(minDistance,
                    (point - start - segment * fraction).Length()
                        - float.Lerp(middleWidth, endWidth, relativeDistanceFromMiddle) / 2);
            }
            return minDistance;
        };
    }

    public static DistanceFunction Arc(float middleWidth, float endWidth, Vector2 from, Vector2 to, float downwardBend)
    {
        var points = new Vector2[13];
        for (var i = 0; i < points.Length; i++)
        {
            var fraction = i / (points.Length - 1f);
            // The factor 4 * fraction * (1 - fraction) is 0 at both ends and 1 in the middle; at
            // fraction 0.25, the point sinks by 0.75 of downwardBend. A negative bend arches
            // upwards.
            points[i] = Vector2.Lerp(from, to, fraction) - new Vector2(0, 4 * fraction * (1 - fraction) * downwardBend);
        }
        return Line(middleWidth, endWidth, points);
    }

    /// <summary>
    /// Corners may run in either direction, and the last connects to the first. The array is
    /// captured, not copied, so changing it later changes the shape.
    /// </summary>
    public static DistanceFunction Polygon(params Vector2[] corners) => p =>
    {
        var point = new Vector2(p.X, p.Y);
        var (minDistance, isInside) = (float.MaxValue, false);
        for (int i = 0, j = corners.Length - 1; i < corners.Length; j = i++)
        {
            var (corner, edge) = (corners[i], corners[j] - corners[i]);
            var offset = point - corner;
            minDistance = MathF.Min(minDistance,
                (offset - edge * Math.Clamp(Vector2.Dot(offset, edge) / edge.LengthSquared(), 0, 1)).Length());
            // Counts the edges that a ray towards positive X crosses; an odd number means inside.
            // The first condition rules out horizontal edges, so edge.Y is not zero in the
            // division.
            if (corner.Y > point.Y != corners[j].Y > point.Y
                && point.X < edge.X * (point.Y - corner.Y) / edge.Y + corner.X)
                isInside = !isInside;
        }
        return isInside ? -minDistance : minDistance;
    };

    public static DistanceFunction Star(float x, float y, float radius, int pointCount = 5,
        float innerRadiusRatio = 0.45f,
        float clockwiseDegrees = 0)
    {
        var corners = new Vector2[pointCount * 2];
        for (var i = 0; i < corners.Length; i++)
        {
            // Sine serves as X and cosine as Y, so corner 0 points up and the rest follow
            // clockwise, 36 degrees apart for five points. Even corners are tips, odd ones
            // notches.
            var (sine, cosine) = MathF.SinCos((i / (float)pointCount + clockwiseDegrees / 180) * MathF.PI);
            corners[i] = new Vector2(x, y) + new Vector2(sine, cosine) * radius * (i % 2 == 0 ? 1 : innerRadiusRatio);
        }
        return Polygon(corners);
    }

    /// <summary>
    /// Two circles form the lobes and a polygon the rest down to the tip. At size 1, it reaches
    /// 0.52 to either side, 0.42 up and 0.52 down.
    /// </summary>
    public static DistanceFunction Heart(float x, float y, float size) =>
        Circle(x - size * 0.24f, y + size * 0.14f, size * 0.28f)
            .Or(Circle(x + size * 0.24f, y + size * 0.14f, size * 0.28f))
            .Or(Polygon(new(x - size * 0.48f, y + size * 0.02f), new(x, y + size * 0.28f),
                new(x + size * 0.48f, y + size * 0.02f),
                new(x, y - size * 0.52f)));
}
