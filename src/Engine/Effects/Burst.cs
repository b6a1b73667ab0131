namespace Korvu.Engine.Effects;

/// <summary>
/// Several particles that appear at once. The time is in seconds since the start of the particle system.
/// </summary>
public readonly record struct Burst(float Time, RandomRange Count);
