using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Gameplay;

/// <summary>What has become of somebody by a deed.</summary>
/// <param name="life">The armour that a hero loses counts as life.</param>
/// <param name="cards">How many cards his hand has won or lost, without the one that he has played.</param>
/// <param name="barks">How much more, or less, he can pay with.</param>
/// <param name="armour">How much he has gained.</param>
readonly record struct Outcome(
    Target who, int attack = 0, int life = 0, Fate fate = Fate.Stays, int cards = 0, int barks = 0, int armour = 0)
{
    readonly CardPassivesEnum[]? won, lost;

    /// <summary>Keywords that he has now and did not have before, a stun among them.</summary>
    public CardPassivesEnum[] Won { get => won ?? []; init => won = value; }

    /// <summary>Keywords that he had before, such as a Block that has done its work.</summary>
    public CardPassivesEnum[] Lost { get => lost ?? []; init => lost = value; }

    /// <summary>His attack is lent to him for that turn only.</summary>
    public bool IsLent { get; init; }

    /// <summary>An effect has knocked him out, however much life he had, or does so in some turns.</summary>
    public bool IsKnockedOut { get; init; }

    /// <summary>He was to be hurt, and has lost nothing.</summary>
    public bool IsSpared { get; init; }

    /// <summary>What he was to get by it he already had.</summary>
    public bool IsUnchanged { get; init; }

    /// <summary>Something comes of it in some turns.</summary>
    public bool IsDelayed { get; init; }

    /// <summary>What something was to bring him in some turns has come.</summary>
    public bool IsDue { get; init; }

    /// <summary>Somebody has taken all abilities from him.</summary>
    public bool IsPurified { get; init; }

    /// <summary>A card that was made for a hand, or drawn into it.</summary>
    public bool IsInHand { get; init; }

    public bool IsNothing => this is
    {
        attack: 0, life: 0, fate: Fate.Stays, cards: 0, barks: 0, armour: 0,
        IsDelayed: false, IsPurified: false, Won: [], Lost: [],
    };

    /// <summary>
    /// Leaves out what no longer matters of somebody who has fallen. A Block that had warded off a blow before does.
    /// </summary>
    public Outcome Reduce() => fate != Fate.Falls ? this : this with
    {
        attack = 0,
        IsLent = false,
        IsPurified = false,
        Won = [],
        Lost = [.. Lost.Where(static keyword => keyword is CardPassivesEnum.Block or CardPassivesEnum.Redirect)],
    };

    /// <summary>Adds what happened to somebody later.</summary>
    public static Outcome operator +(Outcome one, Outcome other) => (one with
    {
        attack = one.attack + other.attack,
        life = one.life + other.life,
        fate = other.fate == Fate.Falls ? Fate.Falls : one.fate,
        cards = one.cards + other.cards,
        barks = one.barks + other.barks,
        armour = one.armour + other.armour,
        Won = [.. one.Won.Except(other.Lost).Union(other.Won.Except(one.Lost))],
        Lost = [.. one.Lost.Except(other.Won).Union(other.Lost.Except(one.Won))],
        IsLent = one.IsLent || other.IsLent,
        IsKnockedOut = one.IsKnockedOut || other.IsKnockedOut,
        IsSpared = one.IsSpared && other.IsSpared,
        IsDelayed = one.IsDelayed || other.IsDelayed,
        IsPurified = one.IsPurified || other.IsPurified,
    }).Reduce();
}

/// <summary>Nobody leaves the table for his hand or his deck.</summary>
enum Fate { Stays, Comes, Falls }
