namespace Korvu.Engine.Rendering;

/// <summary>A ray with a direction of length 1, for example through the pointer.</summary>
public readonly record struct Ray(Vector3 Origin, Vector3 Direction)
{
    public Vector3 PointAt(float distance) => Origin + Direction * distance;

    /// <summary>The point where the ray hits a plane, or null.</summary>
    public Vector3? Intersect(Vector3 point, Vector3 normal)
    {
        var distance = Vector3.Dot(point - Origin, normal) / Vector3.Dot(Direction, normal);
        return distance >= 0 && float.IsFinite(distance) ? PointAt(distance) : null;
    }
}
