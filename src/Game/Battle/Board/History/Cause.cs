using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Gameplay;

/// <summary>An effect that may have caused a change in the match.</summary>
/// <param name="Card">Null if the effect belongs to a Korvu's power.</param>
/// <param name="ReactingCard">
/// The card that the history shows as reacting. Null if the effect belongs to a player's action: a power, or a card
/// that is being played.
/// </param>
sealed record Cause(RuntimeCard? Card, RuntimeAbility Ability, List<Target> Targets, Target? ReactingCard)
{
    public bool IsReactionOfCardInHand => ReactingCard is not null && !Card!.ownerPlayer!.board.cards.Contains(Card)
        && Ability.triggerType is TriggerTypes.OnDraw or TriggerTypes.OnCardDrawn or TriggerTypes.InHandEndOfTurn;

    public bool DestroysTargets =>
        Ability.abilityEffectType is AbilityEffect.DestroyTarget or AbilityEffect.DestroyTargetAbsorbLife;

    public bool EndsWithTurn => Ability.abilityEffectType == AbilityEffect.ChangeStats
        && Ability.Get(AbilityKeywords.Duration, StatModifier.PERMANENT) == 1;

    /// <summary>Damage that is split randomly may miss some targets.</summary>
    public bool DamagesAllTargets => Ability.GetLifeOrDurability() < 0 && !Effect.IsSplitTarget(Ability.target);

    public bool ChangesHandOf(int photonID) =>
        Ability.abilityEffectType is AbilityEffect.DrawCards or AbilityEffect.AddCardToHand
            or AbilityEffect.DiscardCard or AbilityEffect.DiscardAllCards
        && Targets.Exists(target =>
            photonID == (target.cardID == NoCard ? target.photonViewID : Card?.ownerPlayer!.photonID));
}
