namespace Korvu.Game.Creatures.Motions;

/// <summary>
/// A variant of a state. The chance is a threshold that counts the variants before it, so the last one has 100.
/// </summary>
public readonly record struct RandomSubStateData(int id, int percentChance);
