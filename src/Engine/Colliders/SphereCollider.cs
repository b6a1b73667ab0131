namespace Korvu.Engine.Colliders;

public sealed class SphereCollider : Collider
{
    public float Radius { get; set; } = 0.5f;

    private protected override float? GetHitDistance(Vector3 origin, Vector3 direction)
    {
        // The ray meets the surface at each distance t for which a t² + 2 b t + c = 0.
        var (a, b, c) =
            (direction.LengthSquared(), Vector3.Dot(origin, direction), origin.LengthSquared() - Radius * Radius);
        var (startsOutside, pointsAway) = (c > 0, b > 0);
        var discriminant = b * b - a * c;
        if (discriminant < 0 || (startsOutside && pointsAway))
            return null;
        return MathF.Max(0, (-b - MathF.Sqrt(discriminant)) / a);
    }
}
