/*
 * Holds the enabled colliders, which add and remove themselves in OnEnable and OnDisable, and
 * searches them one by one. Raycast finds the nearest hit of one ray, and Find builds on it to
 * pick what lies under a screen point through the stage's cameras.
 */
namespace Korvu.Engine.Colliders;

public sealed class ColliderSet(Stage stage)
{
    readonly List<Collider> colliders = [];

    /// <param name="mask">One bit for each layer to search.</param>
    public RayHit? Raycast(in Ray ray, uint mask = uint.MaxValue, float maxDistance = 100)
    {
        RayHit? nearest = null;
        // The limit starts at maxDistance and shrinks to the nearest hit so far. At equal
        // distances the later collider wins.
        foreach (var collider in colliders)
            if ((mask & 1u << collider.Object.Layer) != 0 && collider.GetHitDistance(ray) is { } distance
                && distance <= (nearest?.Distance ?? maxDistance))
                nearest = new RayHit(collider, ray.PointAt(distance), distance);
        return nearest;
    }

    public RayHit? Find(Vector2 screenPoint, uint mask = uint.MaxValue)
    {
        RayHit? found = null;
        var highestRenderOrder = float.MinValue;
        // Render order decides between cameras, not distance, and the first of equal cameras wins.
        // Cameras that draw into a target are skipped, and each camera only finds layers in its
        // own mask.
        foreach (var camera in stage.Cameras)
            if (camera.Target is null && (found is null || camera.RenderOrder > highestRenderOrder)
                && Raycast(camera.ScreenToRay(screenPoint), mask & camera.LayerMask, camera.FarPlane) is { } hit)
                (found, highestRenderOrder) = (hit, camera.RenderOrder);
        return found;
    }

    internal void Add(Collider collider) => colliders.Add(collider);

    internal void Remove(Collider collider) => colliders.Remove(collider);
}
