/*
 * Finds points along a ray, where distances are in world units because the direction has length 1.
 */
namespace Korvu.Engine.Rendering;

/// <param name="Direction">Must have the length 1.</param>
public readonly record struct Ray(Vector3 Origin, Vector3 Direction)
{
    public Vector3 PointAt(float distance) => Origin + Direction * distance;

    public Vector3? IntersectPlane(Vector3 point, Vector3 planeNormal)
    {
        var distance = Vector3.Dot(point - Origin, planeNormal) / Vector3.Dot(Direction, planeNormal);
        // A parallel ray divides by zero, giving infinity or NaN; negative distances lie behind
        // the origin.
        return distance >= 0 && float.IsFinite(distance) ? PointAt(distance) : null;
    }
}
