namespace Korvu.Game.Creatures.Motions;

/// <param name="percentChance">Includes the chances of all earlier variants.</param>
public readonly record struct RandomSubStateData(int id, int percentChance);
