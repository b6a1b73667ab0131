namespace Korvu.Engine.Effects;

/// <summary>Particles that appear together, <c>Time</c> seconds after the start of the particle system.</summary>
public readonly record struct Burst(float Time, RandomRange Count);
