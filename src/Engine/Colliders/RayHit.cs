namespace Korvu.Engine.Colliders;

/// <summary>What a ray met first, and where.</summary>
public readonly record struct RayHit(Collider Collider, Vector3 Point, float Distance);
