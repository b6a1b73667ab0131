namespace Korvu.Engine.Colliders;

/// <summary>A shape that can be hit by rays and by the pointer while it is enabled.</summary>
public abstract class Collider : Component
{
    public Vector3 Center { get; set; }

    /// <summary>The distance at which the ray hits the shape, or null.</summary>
    internal float? Intersect(in Ray ray)
    {
        if (!Matrix4x4.Invert(Object.WorldMatrix, out var toLocal))
            return null;
        // The direction is not normalised, so that distances stay in world units.
        return Intersect(Vector3.Transform(ray.Origin, toLocal) - Center,
            Vector3.TransformNormal(ray.Direction, toLocal));
    }

    /// <summary>
    /// The distance at which the ray hits the shape, as a multiple of <paramref name="direction"/>, or null. The ray
    /// is in local coordinates, with the centre of the shape at (0, 0, 0).
    /// </summary>
    private protected abstract float? Intersect(Vector3 origin, Vector3 direction);

    protected override void OnEnable() => World.Colliders.Add(this);

    protected override void OnDisable() => World.Colliders.Remove(this);
}
