namespace Korvu.Engine.Effects;

/// <summary>
/// Chooses where a new particle starts and in which direction it moves, relative to the object of its particle system.
/// The length of the direction multiplies the particle's speed.
/// </summary>
public delegate (Vector3 Position, Vector3 Direction) ParticleShape(Random random);
