using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Gameplay;

/// <summary>An effect and everybody whom it reaches.</summary>
/// <param name="Card">Null for a creature's power.</param>
/// <param name="IsDirect">Whether it is the direct result of playing the card or using the power. Otherwise the card
/// acts
/// by itself.</param>
sealed record Cause(RuntimeCard? Card, RuntimeAbility Ability, List<Target> Targets, bool IsDirect)
{
    /// <summary>The card that acts by itself, or null.</summary>
    public Target? By => IsDirect ? null : TargetOf(Card!);

    /// <summary>Whether the card acts from a hand, before it has been played.</summary>
    public bool IsFromHand => !IsDirect && !Card!.ownerPlayer!.board.cards.Contains(Card)
        && Ability.triggerType is TriggerTypes.OnDraw or TriggerTypes.OnCardDrawn or TriggerTypes.InHandEndOfTurn;

    public bool IsKnockOut =>
        Ability.abilityEffectType is AbilityEffect.DestroyTarget or AbilityEffect.DestroyTargetAbsorbLife;

    /// <summary>Whether the change ends with the turn.</summary>
    public bool IsTemporary => Ability.abilityEffectType == AbilityEffect.ChangeStats
        && Ability.Get(AbilityKeywords.Duration, StatModifier.PERMANENT) == 1;

    /// <summary>Whether all targets are hurt. Damage that is distributed randomly may miss some of them.</summary>
    public bool HurtsAllTargets => Ability.GetLifeOfCard() < 0 && !Effect.IsSplitTarget(Ability.target);

    /// <summary>Whether the effect adds cards to this player's hand.</summary>
    public bool ChangesHandOf(int photonID) =>
        Ability.abilityEffectType is AbilityEffect.DrawCards or AbilityEffect.AddCardToHand
            or AbilityEffect.DiscardCard or AbilityEffect.DiscardAllCards
        && Targets.Exists(who => photonID == (who.cardID == NoCard ? who.photonViewID : Card?.ownerPlayer!.photonID));
}
