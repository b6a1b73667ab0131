using static Korvu.Records.GameEnums;

namespace Korvu.Authoring.Tournament;

/// <summary>
/// A player in a tournament. He plays like the game's computer or like a <see cref="SensiblePlayer"/>.
/// </summary>
record Contestant(string Name, DisciplineEnum Discipline, int[] Deck, KorvPower Power, bool IsComputer = false);
