namespace Korvu.Engine.Effects;

/// <summary>
/// Where a particle begins and where it heads, in the space of its system's object. A direction of length 1 keeps the
/// system's speed.
/// </summary>
public delegate (Vector3 Place, Vector3 Direction) ParticleShape(Random random);
