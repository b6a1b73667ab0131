using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Gameplay;

/// <summary>What somebody has come out of a deed with. Armour that a hero loses counts as life.</summary>
/// <param name="cards">How many his hand has won or lost by it, beyond the one that he has played. A card that is lost from a hand says so itself.</param>
/// <param name="barks">How much more, or less, he can pay with.</param>
/// <param name="armour">How much he has gained.</param>
readonly record struct Outcome(Target who, int attack = 0, int life = 0, Fate fate = Fate.Stays, int cards = 0, int barks = 0, int armour = 0)
{
    readonly CardPassivesEnum[]? won, lost;

    /// <summary>Keywords that he has now and had not before, a stun among them.</summary>
    public CardPassivesEnum[] Won { get => won ?? []; init => won = value; }

    /// <summary>Keywords that he had before, such as a Block that has done its work.</summary>
    public CardPassivesEnum[] Lost { get => lost ?? []; init => lost = value; }

    /// <summary>His attack is lent to him for that turn only.</summary>
    public bool IsLent { get; init; }

    /// <summary>An effect has knocked him out, however much life he had, or does so in some turns.</summary>
    public bool IsKnockedOut { get; init; }

    /// <summary>He was to be hurt, and has lost nothing.</summary>
    public bool IsSpared { get; init; }

    /// <summary>Whatever he was to have by it, he had already.</summary>
    public bool IsUnchanged { get; init; }

    /// <summary>Something comes of it in some turns.</summary>
    public bool IsDelayed { get; init; }

    /// <summary>What was to come of something in some turns has come.</summary>
    public bool IsDue { get; init; }

    /// <summary>Somebody has taken all abilities from him.</summary>
    public bool IsPurified { get; init; }

    /// <summary>A card that was made for a hand, or drawn into it.</summary>
    public bool IsInHand { get; init; }

    public bool IsNothing => attack == 0 && life == 0 && fate == Fate.Stays && cards == 0 && barks == 0 && armour == 0 && !IsDelayed && !IsPurified && Won.Length == 0 && Lost.Length == 0;

    /// <summary>What is left when a part of it has been told.</summary>
    public Outcome Without(Outcome part) => this with
    {
        attack = attack - part.attack,
        life = life - part.life,
        fate = part.fate == fate ? Fate.Stays : fate,
        cards = cards - part.cards,
        barks = barks - part.barks,
        armour = armour - part.armour,
        Won = [.. Won.Except(part.Won)],
        Lost = [.. Lost.Except(part.Lost)],
        IsKnockedOut = IsKnockedOut && !part.IsKnockedOut,
        IsPurified = IsPurified && !part.IsPurified,
        IsDelayed = IsDelayed && !part.IsDelayed,
        IsInHand = IsInHand && !part.IsInHand,
    };

    /// <summary>All that has become of somebody to whom two things have happened.</summary>
    public static Outcome operator +(Outcome one, Outcome other) =>
        new(one.who, one.attack + other.attack, one.life + other.life, one.fate, one.cards + other.cards, one.barks + other.barks, one.armour + other.armour)
        {
            Won = [.. one.Won, .. other.Won],
            Lost = [.. one.Lost, .. other.Lost],
            IsLent = one.IsLent || other.IsLent,
            IsSpared = one.IsSpared && other.IsSpared,
            IsDelayed = one.IsDelayed || other.IsDelayed,
            IsPurified = one.IsPurified || other.IsPurified,
        };
}

/// <summary>Nobody leaves the table for his hand or his deck.</summary>
enum Fate { Stays, Comes, Falls }
