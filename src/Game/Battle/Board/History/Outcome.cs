using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Gameplay;

/// <summary>How an action has changed a card or a Korvu.</summary>
/// <param name="cards">
/// The change of the hand size. Played cards and the card that a player draws at the start of each turn do not count.
/// </param>
/// <param name="mana">The costs of cards and powers do not count.</param>
/// <param name="armour">Never negative, because lost armour counts as lost life.</param>
readonly record struct Outcome(
    Target target, int attack = 0, int life = 0, AddOrRemove addOrRemove = AddOrRemove.None, int cards = 0,
    int mana = 0, int armour = 0)
{
    readonly CardPassivesEnum[]? gainedKeywords, lostKeywords;

    public CardPassivesEnum[] GainedKeywords { get => gainedKeywords ?? []; init => gainedKeywords = value; }

    public CardPassivesEnum[] LostKeywords { get => lostKeywords ?? []; init => lostKeywords = value; }

    public bool IsAttackChangeTemporary { get; init; }

    /// <summary>Whether an effect destroys the card regardless of its life, now or in a later turn.</summary>
    public bool IsDestroyedByEffect { get; init; }

    public bool HasAvoidedDamage { get; init; }

    /// <summary>Whether the whole action has changed nothing, neither this target nor any other.</summary>
    public bool ActionChangedNothing { get; init; }

    /// <summary>Whether the action has prepared a change of the target for a later turn.</summary>
    public bool AddedDelayedEffect { get; init; }

    /// <summary>Whether a change of the target that an earlier action had prepared has now happened.</summary>
    public bool DelayedEffectHappened { get; init; }

    public bool HasLostAllAbilities { get; init; }

    public bool WasCreatedInHand { get; init; }

    public bool IsTargetUnchanged => this is
    {
        attack: 0, life: 0, addOrRemove: AddOrRemove.None, cards: 0, mana: 0, armour: 0,
        AddedDelayedEffect: false, HasLostAllAbilities: false, GainedKeywords: [], LostKeywords: [],
    };

    public Outcome OmitDetailsIfRemoved()
    {
        var usedUpProtection =
            LostKeywords.Where(static keyword => keyword is CardPassivesEnum.Block or CardPassivesEnum.Redirect);
        return addOrRemove != AddOrRemove.Removed ? this : this with
        {
            attack = 0,
            IsAttackChangeTemporary = false,
            HasLostAllAbilities = false,
            GainedKeywords = [],
            LostKeywords = [.. usedUpProtection],
        };
    }

    public static Outcome operator +(Outcome earlier, Outcome later) => (earlier with
    {
        attack = earlier.attack + later.attack,
        life = earlier.life + later.life,
        addOrRemove = later.addOrRemove == AddOrRemove.Removed ? AddOrRemove.Removed : earlier.addOrRemove,
        cards = earlier.cards + later.cards,
        mana = earlier.mana + later.mana,
        armour = earlier.armour + later.armour,
        GainedKeywords = [.. earlier.GainedKeywords.Except(later.LostKeywords)
            .Union(later.GainedKeywords.Except(earlier.LostKeywords))],
        LostKeywords = [.. earlier.LostKeywords.Except(later.GainedKeywords)
            .Union(later.LostKeywords.Except(earlier.GainedKeywords))],
        IsAttackChangeTemporary = earlier.IsAttackChangeTemporary || later.IsAttackChangeTemporary,
        IsDestroyedByEffect = earlier.IsDestroyedByEffect || later.IsDestroyedByEffect,
        HasAvoidedDamage = earlier.HasAvoidedDamage && later.HasAvoidedDamage,
        AddedDelayedEffect = earlier.AddedDelayedEffect || later.AddedDelayedEffect,
        HasLostAllAbilities = earlier.HasLostAllAbilities || later.HasLostAllAbilities,
    }).OmitDetailsIfRemoved();
}

/// <summary>
/// An added card is new on the board or was created in the hand. A removed card has died or was discarded.
/// </summary>
enum AddOrRemove { None, Added, Removed }
