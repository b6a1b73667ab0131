using static Korvu.Records.GameEnums;

namespace Korvu.Authoring.Tournament;

/// <summary>Who plays in a tournament: a deck with a name, the power of its creature, and whether the computer plays it.</summary>
record Contestant(string Name, DisciplineEnum Discipline, int[] Deck, KorvPower Power, bool IsComputer = false);
