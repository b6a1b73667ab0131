namespace Korvu.Engine.Colliders;

/// <summary>A shape that rays meet and the pointer touches. Switched off, it lets both through.</summary>
public abstract class Collider : Component
{
    public Vector3 Center { get; set; }

    /// <summary>How far along the ray the shape begins; null where the ray misses it.</summary>
    internal float? Meet(in Ray ray)
    {
        if (!Matrix4x4.Invert(Object.WorldMatrix, out var toLocal))
            return null;
        // The direction is not made to length 1 again, so that distances stay those of the world.
        return Meet(Vector3.Transform(ray.Origin, toLocal) - Center, Vector3.TransformNormal(ray.Direction, toLocal));
    }

    /// <summary>The same in the space of the object, with the shape around its origin.</summary>
    private protected abstract float? Meet(Vector3 origin, Vector3 direction);

    protected override void OnEnable() => World.Colliders.Add(this);

    protected override void OnDisable() => World.Colliders.Remove(this);
}
