using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Gameplay;

/// <summary>What somebody has come out of a deed with. The armour of a hero counts as life.</summary>
/// <param name="cards">How many his hand has won or lost by it, beyond the one that he has played.</param>
readonly record struct Outcome(Target who, int attack = 0, int life = 0, Fate fate = Fate.Stays, int cards = 0)
{
    readonly CardPassivesEnum[]? won, lost;

    /// <summary>Keywords that he has now and had not before, a stun among them.</summary>
    public CardPassivesEnum[] Won { get => won ?? []; init => won = value; }

    /// <summary>Keywords that he had before, such as a Block that has done its work.</summary>
    public CardPassivesEnum[] Lost { get => lost ?? []; init => lost = value; }

    /// <summary>It was lent, and has been given back since.</summary>
    public bool IsOver { get; init; }

    /// <summary>An effect has knocked him out, however much life he had.</summary>
    public bool IsKnockedOut { get; init; }

    /// <summary>He was to be hurt, and has lost nothing.</summary>
    public bool IsSpared { get; init; }

    public bool IsNothing => attack == 0 && life == 0 && fate == Fate.Stays && cards == 0 && Won.Length == 0 && Lost.Length == 0;
}

/// <summary>Nobody leaves the table for his hand or his deck.</summary>
enum Fate { Stays, Comes, Falls }
