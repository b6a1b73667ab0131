namespace Korvu.Engine.Effects;

/// <summary>
/// Returns the start and the direction of a new particle in local coordinates. A direction of length 1 keeps the
/// system's speed.
/// </summary>
public delegate (Vector3 Position, Vector3 Direction) ParticleShape(Random random);
