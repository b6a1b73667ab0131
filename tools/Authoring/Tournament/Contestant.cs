using static Korvu.Records.GameEnums;

namespace Korvu.Authoring.Tournament;

/// <summary>A simulated player, with his deck and power.</summary>
/// <param name="IsComputer">
/// Whether he plays like the computer opponents of the game, instead of like a <see cref="SensiblePlayer"/>.
/// </param>
record Contestant(string Name, DisciplineEnum Discipline, int[] Deck, KorvPower Power, bool IsComputer = false);
