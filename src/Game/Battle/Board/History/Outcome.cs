using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Gameplay;

/// <summary>How an action has changed a card or a hero.</summary>
/// <param name="life">The gained or lost life. A hero's lost armour counts as lost life.</param>
/// <param name="cards">The change in the number of cards in a hero's hand, apart from a played card.</param>
/// <param name="mana">The gained or lost mana, apart from the cost of a card or power.</param>
/// <param name="armour">The gained armour.</param>
readonly record struct Outcome(
    Target target, int attack = 0, int life = 0, CardChange cardChange = CardChange.None, int cards = 0,
    int mana = 0, int armour = 0)
{
    readonly CardPassivesEnum[]? gainedKeywords, lostKeywords;

    public CardPassivesEnum[] GainedKeywords { get => gainedKeywords ?? []; init => gainedKeywords = value; }

    public CardPassivesEnum[] LostKeywords { get => lostKeywords ?? []; init => lostKeywords = value; }

    /// <summary>Whether the attack bonus ends with the turn.</summary>
    public bool IsAttackTemporary { get; init; }

    /// <summary>Whether an effect destroys the card regardless of its life, now or after some turns.</summary>
    public bool IsDestroyedByEffect { get; init; }

    /// <summary>Whether an attack or effect should have damaged the target, but the target has lost nothing.</summary>
    public bool HasAvoidedDamage { get; init; }

    /// <summary>Whether the card or hero was a target, but nothing about it has changed.</summary>
    public bool IsUnchangedTarget { get; init; }

    /// <summary>Whether the action will change the target again in a later turn.</summary>
    public bool HasDelayedChange { get; init; }

    /// <summary>Whether the change is the delayed result of an action in an earlier turn.</summary>
    public bool WasDelayed { get; init; }

    /// <summary>Whether the card has lost all its abilities.</summary>
    public bool IsPurified { get; init; }

    /// <summary>Whether the card was created in a hand.</summary>
    public bool IsNewInHand { get; init; }

    /// <summary>Whether nothing has changed. The target may still have avoided damage.</summary>
    public bool IsEmpty => this is
    {
        attack: 0, life: 0, cardChange: CardChange.None, cards: 0, mana: 0, armour: 0,
        HasDelayedChange: false, IsPurified: false, GainedKeywords: [], LostKeywords: [],
    };

    /// <summary>
    /// If the card has died, removes details that no longer matter. A lost Block or Redirect still matters, because it
    /// has protected the card from an earlier attack.
    /// </summary>
    public Outcome Simplify() => cardChange != CardChange.Removed ? this : this with
    {
        attack = 0,
        IsAttackTemporary = false,
        IsPurified = false,
        GainedKeywords = [],
        LostKeywords =
            [.. LostKeywords.Where(static keyword => keyword is CardPassivesEnum.Block or CardPassivesEnum.Redirect)],
    };

    /// <summary>Adds a later change of the same card or hero.</summary>
    public static Outcome operator +(Outcome first, Outcome second) => (first with
    {
        attack = first.attack + second.attack,
        life = first.life + second.life,
        cardChange = second.cardChange == CardChange.Removed ? CardChange.Removed : first.cardChange,
        cards = first.cards + second.cards,
        mana = first.mana + second.mana,
        armour = first.armour + second.armour,
        GainedKeywords = [.. first.GainedKeywords.Except(second.LostKeywords)
            .Union(second.GainedKeywords.Except(first.LostKeywords))],
        LostKeywords = [.. first.LostKeywords.Except(second.GainedKeywords)
            .Union(second.LostKeywords.Except(first.GainedKeywords))],
        IsAttackTemporary = first.IsAttackTemporary || second.IsAttackTemporary,
        IsDestroyedByEffect = first.IsDestroyedByEffect || second.IsDestroyedByEffect,
        HasAvoidedDamage = first.HasAvoidedDamage && second.HasAvoidedDamage,
        HasDelayedChange = first.HasDelayedChange || second.HasDelayedChange,
        IsPurified = first.IsPurified || second.IsPurified,
    }).Simplify();
}

/// <summary>Whether a card was added to the match, or removed because it died or was discarded.</summary>
enum CardChange { None, Added, Removed }
