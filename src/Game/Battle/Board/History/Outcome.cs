using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Gameplay;

/// <summary>What an action has changed for a card or a hero.</summary>
/// <param name="life">Includes lost armour of a hero.</param>
/// <param name="cards">The change in the number of cards in the hand, not counting the played card.</param>
/// <param name="mana">The change of the available Bark power.</param>
/// <param name="armour">The gained armour.</param>
readonly record struct Outcome(
    Target target, int attack = 0, int life = 0, CardChange cardChange = CardChange.None, int cards = 0,
    int mana = 0, int armour = 0)
{
    readonly CardPassivesEnum[]? gained, lost;

    /// <summary>New keywords, including a stun.</summary>
    public CardPassivesEnum[] GainedKeywords { get => gained ?? []; init => gained = value; }

    /// <summary>Lost keywords, such as a Block that has been used up.</summary>
    public CardPassivesEnum[] LostKeywords { get => lost ?? []; init => lost = value; }

    /// <summary>Whether the attack bonus ends with the turn.</summary>
    public bool IsTemporary { get; init; }

    /// <summary>Whether an effect destroys the card regardless of its life, now or after some turns.</summary>
    public bool IsDestroyedByEffect { get; init; }

    /// <summary>Whether an attack or effect should have damaged the target, but the target has lost nothing.</summary>
    public bool IsUndamaged { get; init; }

    /// <summary>
    /// Whether the effect has changed nothing, because the target already had what it would have received.
    /// </summary>
    public bool IsUnchanged { get; init; }

    /// <summary>Whether the target will change again after some turns.</summary>
    public bool HasDelayedChange { get; init; }

    /// <summary>Whether this change was announced in an earlier turn.</summary>
    public bool WasDelayed { get; init; }

    /// <summary>Whether the card has lost all its abilities.</summary>
    public bool IsPurified { get; init; }

    /// <summary>Whether the card was created in a hand or drawn.</summary>
    public bool IsInHand { get; init; }

    public bool IsEmpty => this is
    {
        attack: 0, life: 0, cardChange: CardChange.None, cards: 0, mana: 0, armour: 0,
        HasDelayedChange: false, IsPurified: false, GainedKeywords: [], LostKeywords: [],
    };

    /// <summary>
    /// Removes details that no longer matter for a card that has died. A lost Block still matters, because it has
    /// absorbed an earlier attack.
    /// </summary>
    public Outcome Simplify() => cardChange != CardChange.Removed ? this : this with
    {
        attack = 0,
        IsTemporary = false,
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
        IsTemporary = first.IsTemporary || second.IsTemporary,
        IsDestroyedByEffect = first.IsDestroyedByEffect || second.IsDestroyedByEffect,
        IsUndamaged = first.IsUndamaged && second.IsUndamaged,
        HasDelayedChange = first.HasDelayedChange || second.HasDelayedChange,
        IsPurified = first.IsPurified || second.IsPurified,
    }).Simplify();
}

/// <summary>Whether a card has been added to the match, or has died or been discarded.</summary>
enum CardChange { None, Added, Removed }
