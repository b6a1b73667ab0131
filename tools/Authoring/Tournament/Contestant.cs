using static Korvu.Records.GameEnums;

namespace Korvu.Authoring.Tournament;

/// <summary>
/// A simulated player. Everyone except the game's computer opponents plays like a <see cref="SensiblePlayer"/>.
/// </summary>
record Contestant(string Name, DisciplineEnum Discipline, int[] Deck, KorvPower Power,
    bool PlaysLikeComputerOpponent = false);
