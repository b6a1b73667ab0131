using static Korvu.Records.GameEnums;

namespace Korvu.Authoring.Tournament;

/// <summary>Who plays in a tournament: a deck with a name, and the power of its creature.</summary>
record Contestant(string Name, DisciplineEnum Discipline, int[] Deck, KorvPower Power);
