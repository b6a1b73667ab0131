namespace Korvu.Engine.Rendering;

/// <summary>A ray, for example from the camera through the pointer. The length of its direction is 1.</summary>
public readonly record struct Ray(Vector3 Origin, Vector3 Direction)
{
    public Vector3 PointAt(float distance) => Origin + Direction * distance;

    /// <summary>Where the ray hits the plane through this point, or null if it misses.</summary>
    public Vector3? Intersect(Vector3 point, Vector3 planeNormal)
    {
        var distance = Vector3.Dot(point - Origin, planeNormal) / Vector3.Dot(Direction, planeNormal);
        return distance >= 0 && float.IsFinite(distance) ? PointAt(distance) : null;
    }
}
