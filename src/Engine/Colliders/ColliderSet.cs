namespace Korvu.Engine.Colliders;

/// <summary>All active colliders of a world.</summary>
public sealed class ColliderSet(Stage stage)
{
    readonly List<Collider> colliders = [];

    /// <summary>The nearest collider that a ray hits. The mask has one bit for each layer that counts.</summary>
    public RayHit? Raycast(in Ray ray, uint mask = uint.MaxValue, float maxDistance = 100)
    {
        RayHit? nearest = null;
        foreach (var collider in colliders)
            if ((mask & 1u << collider.Object.Layer) != 0 && collider.Intersect(ray) is { } distance
                && distance <= (nearest?.Distance ?? maxDistance))
                nearest = new RayHit(collider, ray.PointAt(distance), distance);
        return nearest;
    }

    /// <summary>
    /// The nearest collider at a point on the screen. If several cameras show a collider there, the topmost camera
    /// counts.
    /// </summary>
    public RayHit? Find(Vector2 screenPoint, uint mask = uint.MaxValue)
    {
        RayHit? found = null;
        var highestOrder = float.MinValue;
        foreach (var camera in stage.Cameras)
            if (camera.Target is null && (found is null || camera.RenderOrder > highestOrder)
                && Raycast(camera.ScreenToRay(screenPoint), mask & camera.LayerMask, camera.FarPlane) is { } hit)
                (found, highestOrder) = (hit, camera.RenderOrder);
        return found;
    }

    internal void Add(Collider collider) => colliders.Add(collider);

    internal void Remove(Collider collider) => colliders.Remove(collider);
}
