namespace Korvu.Game.Creatures.Motions;

/// <summary>One variant of an animation state. The chance is cumulative, so the last variant has 100.</summary>
public readonly record struct RandomSubStateData(int id, int percentChance);
