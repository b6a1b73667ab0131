/*
 * Builds bodies as closures that map a point to a signed distance. The shape methods do their
 * fixed arithmetic once and return a function that runs for each sampled point, so work moved into
 * that function is repeated for every sample. Combining methods wrap other functions: some merge
 * the distances that these return, while moving, turning and mirroring change the point before
 * asking the wrapped body. Calls can therefore be chained and nested freely. Some results are only
 * estimates of the distance, but their sign still tells inside from outside.
 */
namespace Korvu.Engine.Modelling;

/// <summary>
/// Creates and combines solid bodies. Each is a function that returns the distance from a point to the surface, which
/// is negative inside the body.
/// </summary>
public static class Solids
{
    /// <summary>
    /// The constant -1 puts every point inside, but it says nothing about how far away a surface
    /// is.
    /// </summary>
    public static DistanceFunction Everywhere { get; } = static _ => -1;

    /// <summary>
    /// The largest float leaves the other body unchanged in Union and Or, because the minimum picks
    /// the other distance.
    /// </summary>
    public static DistanceFunction Nothing { get; } = static _ => float.MaxValue;

    public static DistanceFunction Ball(Vector3 center, float radius) => p => (p - center).Length() - radius;

    /// <summary>
    /// Estimates the distance from the point's position relative to the radii. With radii (2, 1, 1)
    /// and a point 4 along x, relativeDistance is 2 and the divisor is 4 / 4 = 1, so the result is
    /// 2 * 1 / 1 = 2, which is exact on an axis. Elsewhere it is an approximation.
    /// </summary>
    public static DistanceFunction Ellipsoid(Vector3 center, Vector3 radii)
    {
        var (inverseRadii, inverseSquaredRadii) = (Vector3.One / radii, Vector3.One / (radii * radii));
        var smallestRadius = MathF.Min(radii.X, MathF.Min(radii.Y, radii.Z));
        return p =>
        {
            p -= center;
            var relativeDistance = (p * inverseRadii).Length();
            // At the centre both lengths are 0 and the division would give NaN, so points very
            // close to it get the depth along the shortest radius.
            return relativeDistance < 1e-3f ? -smallestRadius
                : relativeDistance * (relativeDistance - 1) / (p * inverseSquaredRadii).Length();
        };
    }

    /// <summary>
    /// Rounded cone between two balls. With both radii 0.5, an axis of length 2 along y and a point
    /// 1 beside its middle, scaledRadialDistanceSquared is 16, and the last return gives sqrt(16 *
    /// 4 / 4) / 4 - 0.5 = 0.5.
    /// </summary>
    public static DistanceFunction Capsule(Vector3 from, Vector3 to, float startRadius, float endRadius)
    {
        var axis = to - from;
        var lengthSquared = axis.LengthSquared();
        var radiusDifference = startRadius - endRadius;
        var slantLengthSquared = lengthSquared - radiusDifference * radiusDifference;
        var inverseLengthSquared = 1 / lengthSquared;
        // The axis is no longer than the difference of the radii, so one ball contains the other
        // and no cone exists. This also catches two equal end points, for which
        // inverseLengthSquared is infinite and must not be used.
        if (slantLengthSquared <= 0)
            return startRadius > endRadius ? Ball(from, startRadius) : Ball(to, endRadius);
        return p =>
        {
            var offset = p - from;
            // Heights are measured along the axis. To avoid square roots, these two are multiplied by its length.
            var lengthTimesHeight = Vector3.Dot(offset, axis);
            var lengthTimesHeightAboveEnd = lengthTimesHeight - lengthSquared;
            // Each of these three is a distance, multiplied by lengthSquared and then squared.
            var scaledRadialDistanceSquared = (offset * lengthSquared - axis * lengthTimesHeight).LengthSquared();
            var scaledHeightSquared = lengthTimesHeight * lengthTimesHeight * lengthSquared;
            var scaledHeightAboveEndSquared = lengthTimesHeightAboveEnd * lengthTimesHeightAboveEnd * lengthSquared;
            // Decides whether the nearest surface is a ball at one of the ends or the cone between them.
            var threshold =
                MathF.Sign(radiusDifference) * radiusDifference * radiusDifference * scaledRadialDistanceSquared;
            // The sign restores the direction that squaring removed. With equal radii the
            // threshold is 0, and this simply asks whether the point lies beyond the end.
            if (MathF.Sign(lengthTimesHeightAboveEnd) * slantLengthSquared * scaledHeightAboveEndSquared > threshold)
                return MathF.Sqrt(scaledRadialDistanceSquared + scaledHeightAboveEndSquared) * inverseLengthSquared
                    - endRadius;
            if (MathF.Sign(lengthTimesHeight) * slantLengthSquared * scaledHeightSquared < threshold)
                return MathF.Sqrt(scaledRadialDistanceSquared + scaledHeightSquared) * inverseLengthSquared
                    - startRadius;
            return (MathF.Sqrt(scaledRadialDistanceSquared * slantLengthSquared * inverseLengthSquared)
                + lengthTimesHeight * radiusDifference) * inverseLengthSquared - startRadius;
        };
    }

    public static DistanceFunction Capsule(Vector3 from, Vector3 to, float radius) => Capsule(from, to, radius, radius);

    public static DistanceFunction Box(Vector3 center, Vector3 halfSize, float rounding)
    {
        // The box is shrunk here and grown again by subtracting rounding below, which rounds the
        // edges but keeps the outer size. With a half size of 1 and rounding 0.25, a point 2 along
        // x gives 2 - 0.75 - 0.25 = 1. Rounding should not exceed the smallest half size.
        halfSize -= new Vector3(rounding);
        return p =>
        {
            var distances = Vector3.Abs(p - center) - halfSize;
            // Outside, the first term is the distance to the nearest face, edge or corner and the
            // second is 0. Inside, the first is 0 and the second is the negative distance to the
            // nearest face.
            return Vector3.Max(distances, Vector3.Zero).Length()
                + MathF.Min(MathF.Max(distances.X, MathF.Max(distances.Y, distances.Z)), 0) - rounding;
        };
    }

    /// <summary>
    /// An upright cylinder or cone around the y axis, solved in two dimensions: distance from the
    /// axis, and height. The result is the smaller of the distances to the caps and to the slanted
    /// side.
    /// </summary>
    public static DistanceFunction Cylinder(Vector3 center, float bottomRadius, float topRadius,
        float halfHeight, float rounding)
    {
        bottomRadius -= rounding;
        topRadius -= rounding;
        halfHeight -= rounding;
        var topEdge = new Vector2(topRadius, halfHeight);
        var bottomToTopEdge = new Vector2(topRadius - bottomRadius, 2 * halfHeight);
        return p =>
        {
            p -= center;
            var axisDistance = MathF.Sqrt(p.X * p.X + p.Z * p.Z);
            // X is 0 for points above or below a cap, so that only the height counts there. The
            // sign of p.Y picks the radius of the nearer cap.
            var fromCap = new Vector2(axisDistance - MathF.Min(axisDistance, p.Y < 0 ? bottomRadius : topRadius),
                MathF.Abs(p.Y) - halfHeight);
            var fromTopEdge = new Vector2(axisDistance, p.Y) - topEdge;
            // Moves from the top edge towards the bottom edge to the nearest place on the side: 0
            // stays at the top, 1 reaches the bottom. The result points from there to p.
            var fromSide = fromTopEdge + bottomToTopEdge * Math.Clamp(
                Vector2.Dot(-fromTopEdge, bottomToTopEdge) / bottomToTopEdge.LengthSquared(), 0, 1);
            // A point is inside only if it is both nearer to the axis than the side and between
            // the caps.
            var sign = fromSide.X < 0 && fromCap.Y < 0 ? -1 : 1;
            return sign * MathF.Sqrt(MathF.Min(fromCap.LengthSquared(), fromSide.LengthSquared())) - rounding;
        };
    }

    /// <summary>A horizontal ring.</summary>
    public static DistanceFunction Ring(Vector3 center, float radius, float tubeRadius) => p =>
    {
        p -= center;
        // Distance to the ring's centre line within its plane, negative inside the hole. Squaring
        // below removes the sign.
        var horizontalDistance = MathF.Sqrt(p.X * p.X + p.Z * p.Z) - radius;
        return MathF.Sqrt(horizontalDistance * horizontalDistance + p.Y * p.Y) - tubeRadius;
    };

    public static DistanceFunction HalfSpace(Vector3 point, Vector3 outwardNormal)
    {
        // The dot product is a distance only for a normal of length 1. The body lies on the side
        // that the normal points away from.
        outwardNormal = Vector3.Normalize(outwardNormal);
        return p => Vector3.Dot(p - point, outwardNormal);
    }

    /// <summary>
    /// Joins one capsule per pair of neighbouring points. Radii change evenly per segment, not per
    /// length: three points with radii 0.4 and 0.2 give 0.4 to 0.3 and then 0.3 to 0.2, so segments
    /// meet with equal radii. A single point gives an empty body.
    /// </summary>
    public static DistanceFunction Rope(float startRadius, float endRadius, params Vector3[] points)
    {
        var segments = new DistanceFunction[points.Length - 1];
        for (var i = 0; i < segments.Length; i++)
            segments[i] = Capsule(points[i], points[i + 1],
                float.Lerp(startRadius, endRadius, i / (float)segments.Length),
                float.Lerp(startRadius, endRadius, (i + 1f) / segments.Length));
        return Union(segments);
    }

    /// <summary>A flat strip that faces the z direction.</summary>
    public static DistanceFunction Strip(Vector3 from, Vector3 to, float startHalfWidth, float endHalfWidth)
    {
        const float halfThickness = 0.03f;
        var length = Vector3.Distance(from, to);
        var axis = (to - from) / length;
        // The side lies across both the strip and the z axis. A strip that runs along z has no
        // such direction, and the result would be NaN.
        var side = Vector3.Normalize(Vector3.Cross(axis, Vector3.UnitZ));
        var faceNormal = Vector3.Cross(side, axis);
        return p =>
        {
            p -= from;
            var alongAxis = Vector3.Dot(p, axis);
            // The width follows the point's place along the strip, clamped so that it stays
            // constant beyond the ends. This makes the distance of a tapering strip approximate.
            var halfSize = new Vector3(float.Lerp(startHalfWidth, endHalfWidth, Math.Clamp(alongAxis / length, 0, 1)),
                halfThickness, length / 2);
            var distances = Vector3.Abs(
                new Vector3(Vector3.Dot(p, side), Vector3.Dot(p, faceNormal), alongAxis - length / 2))
                - halfSize + new Vector3(halfThickness);
            return Vector3.Max(distances, Vector3.Zero).Length()
                + MathF.Min(MathF.Max(distances.X, MathF.Max(distances.Y, distances.Z)), 0) - halfThickness;
        };
    }

    /// <summary>
    /// Without bodies the result is float.MaxValue, the same as Nothing. The array is captured, so
    /// later changes to its elements change the body.
    /// </summary>
    public static DistanceFunction Union(params DistanceFunction[] bodies) => p =>
    {
        var smallestDistance = float.MaxValue;
        foreach (var body in bodies)
            smallestDistance = MathF.Min(smallestDistance, body(p));
        return smallestDistance;
    };

    /// <summary>The part that both bodies have in common.</summary>
    public static DistanceFunction Within(this DistanceFunction a, DistanceFunction b, float rounding = 0) =>
        rounding == 0 ? p => MathF.Max(a(p), b(p)) : p => -SmoothMin(-a(p), -b(p), rounding);

    /// <summary>
    /// Negating b turns it inside out, so the common part is what lies in a but outside b.
    /// </summary>
    public static DistanceFunction Without(this DistanceFunction a, DistanceFunction b, float rounding = 0) =>
        a.Within(p => -b(p), rounding);

    /// <summary>
    /// A blend width fills the joint with extra material. Zero needs the plain minimum, because
    /// SmoothMin divides by the width.
    /// </summary>
    public static DistanceFunction Or(this DistanceFunction a, DistanceFunction b, float blendWidth = 0) =>
        blendWidth == 0 ? p => MathF.Min(a(p), b(p)) : p => SmoothMin(a(p), b(p), blendWidth);

    public static DistanceFunction GrownBy(this DistanceFunction body, float amount) => p => body(p) - amount;

    /// <summary>The half of the body with positive x, and the mirror image of this half.</summary>
    public static DistanceFunction OnBothSides(this DistanceFunction body) => p => body(p with { X = MathF.Abs(p.X) });

    public static DistanceFunction MirroredInX(this DistanceFunction body) => p => body(p with { X = -p.X });

    /// <summary>
    /// Moving the body by an offset equals asking the unmoved body about a point moved the other
    /// way. Turned and Stretched use the same idea.
    /// </summary>
    public static DistanceFunction MovedBy(this DistanceFunction body, Vector3 offset) => p => body(p - offset);

    /// <summary>The angles x, y and z are in degrees.</summary>
    public static DistanceFunction Turned(this DistanceFunction body, Vector3 pivot, float x = 0,
        float y = 0, float z = 0)
    {
        var inverseRotation = Quaternion.Inverse(Angles.ToRotation(new Vector3(x, y, z)));
        return p => body(Vector3.Transform(p - pivot, inverseRotation) + pivot);
    }

    /// <summary>Distances become inaccurate if the factors are very different.</summary>
    public static DistanceFunction Stretched(this DistanceFunction body, Vector3 pivot, Vector3 factors)
    {
        // Scaling by the smallest factor avoids overstating the distance. A unit ball stretched by
        // (2, 1, 1) reports 0.5 for a point 3 along x, although the surface is 1 away.
        var smallestFactor = MathF.Min(factors.X, MathF.Min(factors.Y, factors.Z));
        return p => body((p - pivot) / factors + pivot) * smallestFactor;
    }

    /// <summary>
    /// Lowers the minimum where a and b are closer than blendWidth, by at most a quarter of it.
    /// With a width of 0.4, two values of 0.1 give 0, while 0.1 and 0.5 give plain 0.1. The width
    /// must not be 0.
    /// </summary>
    public static float SmoothMin(float a, float b, float blendWidth)
    {
        var closeness = MathF.Max(blendWidth - MathF.Abs(a - b), 0) / blendWidth;
        return MathF.Min(a, b) - closeness * closeness * blendWidth / 4;
    }
}
