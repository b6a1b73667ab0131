namespace Korvu.Engine.Colliders;

public sealed class BallCollider : Collider
{
    public float Radius { get; set; } = 0.5f;

    private protected override float? Meet(Vector3 origin, Vector3 direction)
    {
        var (a, b, c) =
            (direction.LengthSquared(), Vector3.Dot(origin, direction), origin.LengthSquared() - Radius * Radius);
        var root = b * b - a * c;
        if (root < 0 || (c > 0 && b > 0))
            return null;
        return MathF.Max(0, (-b - MathF.Sqrt(root)) / a);
    }
}
