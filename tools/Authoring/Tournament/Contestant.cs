using static Korvu.Records.GameEnums;

namespace Korvu.Authoring.Tournament;

/// <summary>
/// A player in a tournament. Without <paramref name="IsComputer"/> he plays like a newcomer with common sense.
/// </summary>
record Contestant(string Name, DisciplineEnum Discipline, int[] Deck, KorvPower Power, bool IsComputer = false);
