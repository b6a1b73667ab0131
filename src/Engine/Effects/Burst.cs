namespace Korvu.Engine.Effects;

/// <summary>Many particles at a certain time, in seconds since the start of the system.</summary>
public readonly record struct Burst(float Time, RandomRange Count);
