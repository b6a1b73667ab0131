namespace Korvu.Engine.Modelling;

/// <summary>
/// Basic bodies, and operations on bodies. A body returns the distance from a point to its surface, negative inside.
/// </summary>
public static class Solids
{
    public static Solid Everywhere { get; } = static _ => -1;

    public static Solid Ball(Vector3 center, float radius) => p => (p - center).Length() - radius;

    public static Solid Ellipsoid(Vector3 center, Vector3 radii)
    {
        var (inverse, inverseSquared) = (Vector3.One / radii, Vector3.One / (radii * radii));
        var smallestRadius = MathF.Min(radii.X, MathF.Min(radii.Y, radii.Z));
        return p =>
        {
            p -= center;
            var scaled = (p * inverse).Length();
            return scaled < 1e-3f ? -smallestRadius : scaled * (scaled - 1) / (p * inverseSquared).Length();
        };
    }

    /// <summary>A stick with round ends, which can have different radii.</summary>
    public static Solid Capsule(Vector3 from, Vector3 to, float startRadius, float endRadius)
    {
        var axis = to - from;
        var lengthSquared = axis.LengthSquared();
        var taper = startRadius - endRadius;
        var slantSquared = lengthSquared - taper * taper;
        var inverseLengthSquared = 1 / lengthSquared;
        if (slantSquared <= 0)
            return startRadius > endRadius ? Ball(from, startRadius) : Ball(to, endRadius);
        return p =>
        {
            var offset = p - from;
            var along = Vector3.Dot(offset, axis);
            var beyond = along - lengthSquared;
            var acrossSquared = (offset * lengthSquared - axis * along).LengthSquared();
            var alongSquared = along * along * lengthSquared;
            var beyondSquared = beyond * beyond * lengthSquared;
            var threshold = MathF.Sign(taper) * taper * taper * acrossSquared;
            if (MathF.Sign(beyond) * slantSquared * beyondSquared > threshold)
                return MathF.Sqrt(acrossSquared + beyondSquared) * inverseLengthSquared - endRadius;
            if (MathF.Sign(along) * slantSquared * alongSquared < threshold)
                return MathF.Sqrt(acrossSquared + alongSquared) * inverseLengthSquared - startRadius;
            return (MathF.Sqrt(acrossSquared * slantSquared * inverseLengthSquared) + along * taper)
                * inverseLengthSquared - startRadius;
        };
    }

    public static Solid Capsule(Vector3 from, Vector3 to, float radius) => Capsule(from, to, radius, radius);

    public static Solid Box(Vector3 center, Vector3 halfSize, float rounding)
    {
        halfSize -= new Vector3(rounding);
        return p =>
        {
            var distances = Vector3.Abs(p - center) - halfSize;
            return Vector3.Max(distances, Vector3.Zero).Length()
                + MathF.Min(MathF.Max(distances.X, MathF.Max(distances.Y, distances.Z)), 0) - rounding;
        };
    }

    /// <summary>A vertical cylinder whose top and bottom can have different radii.</summary>
    public static Solid Cylinder(Vector3 center, float bottomRadius, float topRadius, float halfHeight, float rounding)
    {
        bottomRadius -= rounding;
        topRadius -= rounding;
        halfHeight -= rounding;
        var topEdge = new Vector2(topRadius, halfHeight);
        var slope = new Vector2(topRadius - bottomRadius, 2 * halfHeight);
        return p =>
        {
            p -= center;
            var axisDistance = MathF.Sqrt(p.X * p.X + p.Z * p.Z);
            var cap = new Vector2(axisDistance - MathF.Min(axisDistance, p.Y < 0 ? bottomRadius : topRadius),
                MathF.Abs(p.Y) - halfHeight);
            var fromTopEdge = new Vector2(axisDistance, p.Y) - topEdge;
            var side = fromTopEdge
                + slope * Math.Clamp(Vector2.Dot(-fromTopEdge, slope) / slope.LengthSquared(), 0, 1);
            var sign = side.X < 0 && cap.Y < 0 ? -1 : 1;
            return sign * MathF.Sqrt(MathF.Min(cap.LengthSquared(), side.LengthSquared())) - rounding;
        };
    }

    /// <summary>A horizontal ring.</summary>
    public static Solid Ring(Vector3 center, float radius, float tubeRadius) => p =>
    {
        p -= center;
        var horizontalDistance = MathF.Sqrt(p.X * p.X + p.Z * p.Z) - radius;
        return MathF.Sqrt(horizontalDistance * horizontalDistance + p.Y * p.Y) - tubeRadius;
    };

    /// <summary>Everything on the back side of a plane.</summary>
    public static Solid BehindPlane(Vector3 point, Vector3 normal)
    {
        normal = Vector3.Normalize(normal);
        return p => Vector3.Dot(p - point, normal);
    }

    /// <summary>A rope through a list of points. Its radius can change from one end to the other.</summary>
    public static Solid Rope(float startRadius, float endRadius, params Vector3[] points)
    {
        var sticks = new Solid[points.Length - 1];
        for (var i = 0; i < sticks.Length; i++)
            sticks[i] = Capsule(points[i], points[i + 1],
                float.Lerp(startRadius, endRadius, i / (float)sticks.Length),
                float.Lerp(startRadius, endRadius, (i + 1f) / sticks.Length));
        return Any(sticks);
    }

    /// <summary>A flat strip that faces the front. Its width can change from one end to the other.</summary>
    public static Solid Strip(Vector3 from, Vector3 to, float halfWidthFrom, float halfWidthTo)
    {
        const float halfThickness = 0.03f;
        var length = Vector3.Distance(from, to);
        var axis = (to - from) / length;
        var side = Vector3.Normalize(Vector3.Cross(axis, Vector3.UnitZ));
        var face = Vector3.Cross(side, axis);
        return p =>
        {
            p -= from;
            var along = Vector3.Dot(p, axis);
            var halfSize = new Vector3(float.Lerp(halfWidthFrom, halfWidthTo, Math.Clamp(along / length, 0, 1)),
                halfThickness, length / 2);
            var distances = Vector3.Abs(new Vector3(Vector3.Dot(p, side), Vector3.Dot(p, face), along - length / 2))
                - halfSize + new Vector3(halfThickness);
            return Vector3.Max(distances, Vector3.Zero).Length()
                + MathF.Min(MathF.Max(distances.X, MathF.Max(distances.Y, distances.Z)), 0) - halfThickness;
        };
    }

    public static Solid Any(params Solid[] bodies) => p =>
    {
        var nearest = float.MaxValue;
        foreach (var body in bodies)
            nearest = MathF.Min(nearest, body(p));
        return nearest;
    };

    /// <summary>The part that both bodies have in common, optionally with rounded edges.</summary>
    public static Solid And(this Solid a, Solid b, float rounding = 0) =>
        rounding == 0 ? p => MathF.Max(a(p), b(p)) : p => -Blend(-a(p), -b(p), rounding);

    public static Solid Without(this Solid a, Solid b, float rounding = 0) => a.And(p => -b(p), rounding);

    public static Solid Or(this Solid a, Solid b, float blend = 0) =>
        blend == 0 ? p => MathF.Min(a(p), b(p)) : p => Blend(a(p), b(p), blend);

    public static Solid GrownBy(this Solid body, float amount) => p => body(p) - amount;

    /// <summary>The half of the body where x is positive, together with its mirror image.</summary>
    public static Solid OnBothSides(this Solid body) => p => body(p with { X = MathF.Abs(p.X) });

    /// <summary>The mirror image of the body at x = 0.</summary>
    public static Solid Flipped(this Solid body) => p => body(p with { X = -p.X });

    public static Solid MovedBy(this Solid body, Vector3 offset) => p => body(p - offset);

    /// <summary>Rotates a body around a point, by Euler angles in degrees.</summary>
    public static Solid Turned(this Solid body, Vector3 pivot, float x = 0, float y = 0, float z = 0)
    {
        var back = Quaternion.Inverse(Angles.ToRotation(new Vector3(x, y, z)));
        return p => body(Vector3.Transform(p - pivot, back) + pivot);
    }

    /// <summary>
    /// Stretches a body from a point. The distances become inaccurate if the factors are very different.
    /// </summary>
    public static Solid Stretched(this Solid body, Vector3 pivot, Vector3 factors)
    {
        var smallestFactor = MathF.Min(factors.X, MathF.Min(factors.Y, factors.Z));
        return p => body((p - pivot) / factors + pivot) * smallestFactor;
    }

    /// <summary>The smaller of two distances, with a smooth transition where they are similar.</summary>
    public static float Blend(float a, float b, float width)
    {
        var closeness = MathF.Max(width - MathF.Abs(a - b), 0) / width;
        return MathF.Min(a, b) - closeness * closeness * width / 4;
    }
}
