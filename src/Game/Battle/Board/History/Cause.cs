using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Gameplay;

/// <summary>An effect and its targets. The history uses it to find out what has caused a change.</summary>
/// <param name="Card">Null if the effect belongs to a hero's power.</param>
/// <param name="IsDirect">Whether a player caused the effect by playing the card or using the power. Otherwise the
/// card acted by itself.</param>
sealed record Cause(RuntimeCard? Card, RuntimeAbility Ability, List<Target> Targets, bool IsDirect)
{
    /// <summary>The card, if it acted by itself. Otherwise null.</summary>
    public Target? ActingCard => IsDirect ? null : GetCardTarget(Card!);

    /// <summary>Whether the card acted while it was still in a hand.</summary>
    public bool IsFromHand => !IsDirect && !Card!.ownerPlayer!.board.cards.Contains(Card)
        && Ability.triggerType is TriggerTypes.OnDraw or TriggerTypes.OnCardDrawn or TriggerTypes.InHandEndOfTurn;

    public bool DestroysTargets =>
        Ability.abilityEffectType is AbilityEffect.DestroyTarget or AbilityEffect.DestroyTargetAbsorbLife;

    /// <summary>Whether the effect ends with the turn.</summary>
    public bool IsTemporary => Ability.abilityEffectType == AbilityEffect.ChangeStats
        && Ability.Get(AbilityKeywords.Duration, StatModifier.PERMANENT) == 1;

    /// <summary>Whether all targets are damaged. Damage that is distributed randomly may miss some of them.</summary>
    public bool DamagesAllTargets => Ability.GetLifeChange() < 0 && !Effect.IsSplitTarget(Ability.target);

    /// <summary>Whether the effect adds or removes cards in this player's hand.</summary>
    public bool ChangesHandOf(int photonID) =>
        Ability.abilityEffectType is AbilityEffect.DrawCards or AbilityEffect.AddCardToHand
            or AbilityEffect.DiscardCard or AbilityEffect.DiscardAllCards
        && Targets.Exists(target =>
            photonID == (target.cardID == NoCard ? target.photonViewID : Card?.ownerPlayer!.photonID));
}
