namespace Korvu.Engine.Effects;

/// <summary>Many particles at one moment, counted in seconds from the start of their system.</summary>
public readonly record struct Burst(float Time, Spread Count);
