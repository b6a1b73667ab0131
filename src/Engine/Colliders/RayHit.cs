namespace Korvu.Engine.Colliders;

/// <summary>The first collider on a ray, and where the ray hit it.</summary>
public readonly record struct RayHit(Collider Collider, Vector3 Point, float Distance);
