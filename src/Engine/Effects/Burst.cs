namespace Korvu.Engine.Effects;

/// <summary>Creates several particles at once. The time is in seconds since the start of the system.</summary>
public readonly record struct Burst(float Time, RandomRange Count);
