namespace Korvu.Engine.Colliders;

public abstract class Collider : Component
{
    public Vector3 Center { get; set; }

    internal float? GetHitDistance(in Ray ray)
    {
        if (!Matrix4x4.Invert(Object.WorldMatrix, out var worldToLocal))
            return null;
        // Do not normalise the local direction: the distance must stay in world units.
        return GetHitDistance(Vector3.Transform(ray.Origin, worldToLocal) - Center,
            Vector3.TransformNormal(ray.Direction, worldToLocal));
    }

    /// <summary>
    /// Returns the t for which the ray meets the shape at origin + t * direction, or null if the ray misses.
    /// </summary>
    /// <param name="origin">In local coordinates, relative to the centre of the shape.</param>
    private protected abstract float? GetHitDistance(Vector3 origin, Vector3 direction);

    protected override void OnEnable() => World.Colliders.Add(this);

    protected override void OnDisable() => World.Colliders.Remove(this);
}
