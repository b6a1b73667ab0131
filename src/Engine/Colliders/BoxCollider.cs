/*
 * Finds where a ray enters a box by intersecting the ranges of distance in which the ray lies
 * between each pair of opposite faces.
 */
namespace Korvu.Engine.Colliders;

public sealed class BoxCollider : Collider
{
    public Vector3 Size { get; set; } = Vector3.One;

    private protected override float? GetHitDistance(Vector3 origin, Vector3 direction)
    {
        // Starting at 0 excludes everything behind the origin and makes a ray that starts inside
        // hit at 0.
        var (entryDistance, exitDistance) = (0f, float.MaxValue);
        for (var axis = 0; axis < 3; axis++)
        {
            var halfSize = Size[axis] / 2;
            // A ray parallel to these faces never crosses them, and dividing by 0 would give
            // infinity or NaN. It can only hit if it starts between them.
            if (direction[axis] == 0)
            {
                if (MathF.Abs(origin[axis]) > halfSize)
                    return null;
                continue;
            }
            var distanceToLowerFace = (-halfSize - origin[axis]) / direction[axis];
            var distanceToUpperFace = (halfSize - origin[axis]) / direction[axis];
            entryDistance = MathF.Max(entryDistance, MathF.Min(distanceToLowerFace, distanceToUpperFace));
            exitDistance = MathF.Min(exitDistance, MathF.Max(distanceToLowerFace, distanceToUpperFace));
        }
        return entryDistance <= exitDistance ? entryDistance : null;
    }
}
