using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Gameplay;

/// <summary>What an action has changed for a card or a hero.</summary>
/// <param name="life">Includes lost armour of a hero.</param>
/// <param name="cards">The change in the number of cards in the hand, not counting the played card.</param>
/// <param name="mana">The change of the available Bark power.</param>
/// <param name="armour">The gained armour.</param>
readonly record struct Outcome(
    Target who, int attack = 0, int life = 0, Fate fate = Fate.Stays, int cards = 0, int mana = 0, int armour = 0)
{
    readonly CardPassivesEnum[]? won, lost;

    /// <summary>New keywords, including a stun.</summary>
    public CardPassivesEnum[] GainedKeywords { get => won ?? []; init => won = value; }

    /// <summary>Lost keywords, such as a Block that has been used up.</summary>
    public CardPassivesEnum[] LostKeywords { get => lost ?? []; init => lost = value; }

    /// <summary>Whether the attack bonus ends with the turn.</summary>
    public bool IsTemporary { get; init; }

    /// <summary>Whether an effect destroys the card regardless of its life, now or after some turns.</summary>
    public bool IsKnockedOut { get; init; }

    /// <summary>Whether it should have been hurt but has lost nothing.</summary>
    public bool IsUnhurt { get; init; }

    /// <summary>
    /// Whether the effect has changed nothing, because the card already had what it would have received.
    /// </summary>
    public bool IsUnchanged { get; init; }

    /// <summary>Whether there will be another change after some turns.</summary>
    public bool IsDelayed { get; init; }

    /// <summary>Whether this change was announced in an earlier turn.</summary>
    public bool IsDue { get; init; }

    /// <summary>Whether it has lost all its abilities.</summary>
    public bool IsPurified { get; init; }

    /// <summary>Whether it is a card that was created in a hand or drawn.</summary>
    public bool IsInHand { get; init; }

    public bool IsEmpty => this is
    {
        attack: 0, life: 0, fate: Fate.Stays, cards: 0, mana: 0, armour: 0,
        IsDelayed: false, IsPurified: false, GainedKeywords: [], LostKeywords: [],
    };

    /// <summary>
    /// Removes details that no longer matter for a card that has died. A Block that has absorbed an earlier blow still
    /// matters.
    /// </summary>
    public Outcome Reduce() => fate != Fate.Dies ? this : this with
    {
        attack = 0,
        IsTemporary = false,
        IsPurified = false,
        GainedKeywords = [],
        LostKeywords =
            [.. LostKeywords.Where(static keyword => keyword is CardPassivesEnum.Block or CardPassivesEnum.Redirect)],
    };

    /// <summary>Adds a later change of the same card or hero.</summary>
    public static Outcome operator +(Outcome one, Outcome other) => (one with
    {
        attack = one.attack + other.attack,
        life = one.life + other.life,
        fate = other.fate == Fate.Dies ? Fate.Dies : one.fate,
        cards = one.cards + other.cards,
        mana = one.mana + other.mana,
        armour = one.armour + other.armour,
        GainedKeywords = [.. one.GainedKeywords.Except(other.LostKeywords)
            .Union(other.GainedKeywords.Except(one.LostKeywords))],
        LostKeywords = [.. one.LostKeywords.Except(other.GainedKeywords)
            .Union(other.LostKeywords.Except(one.GainedKeywords))],
        IsTemporary = one.IsTemporary || other.IsTemporary,
        IsKnockedOut = one.IsKnockedOut || other.IsKnockedOut,
        IsUnhurt = one.IsUnhurt && other.IsUnhurt,
        IsDelayed = one.IsDelayed || other.IsDelayed,
        IsPurified = one.IsPurified || other.IsPurified,
    }).Reduce();
}

/// <summary>Cards that return to a hand or a deck do not occur.</summary>
enum Fate { Stays, Appears, Dies }
