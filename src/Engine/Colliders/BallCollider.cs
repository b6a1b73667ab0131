namespace Korvu.Engine.Colliders;

public sealed class BallCollider : Collider
{
    public float Radius { get; set; } = 0.5f;

    private protected override float? Intersect(Vector3 origin, Vector3 direction)
    {
        // The ray enters or leaves the ball at the distances t with a t² + 2 b t + c = 0.
        var (a, b, c) =
            (direction.LengthSquared(), Vector3.Dot(origin, direction), origin.LengthSquared() - Radius * Radius);
        var discriminant = b * b - a * c;
        if (discriminant < 0 || (c > 0 && b > 0))
            return null;
        return MathF.Max(0, (-b - MathF.Sqrt(discriminant)) / a);
    }
}
