namespace Korvu.Engine.Effects;

/// <summary>
/// Returns the position and direction of a new particle in the local space of its particle system. The length of the
/// direction multiplies the particle's speed.
/// </summary>
public delegate (Vector3 Position, Vector3 Direction) EmissionShape(Random random);
