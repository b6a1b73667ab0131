namespace Korvu.Game.Creatures.Motions;

/// <summary>
/// A variant of an animation. Its chance includes the chances of all earlier variants, so the last one has 100.
/// </summary>
public readonly record struct RandomSubStateData(int id, int percentChance);
