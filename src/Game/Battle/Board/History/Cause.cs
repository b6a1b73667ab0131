using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Gameplay;

/// <summary>An effect, which changes whom it reaches and sometimes others.</summary>
/// <param name="Card">None for a creature's power.</param>
/// <param name="IsDeed">It comes of playing the card, or of using the power, and not by itself.</param>
sealed record Cause(RuntimeCard? Card, RuntimeAbility Ability, List<Target> Reached, bool IsDeed)
{
    /// <summary>The card that does it by itself.</summary>
    public Target? By => IsDeed ? null : TargetOf(Card!);

    /// <summary>Nobody has played the card yet.</summary>
    public bool IsFromHand => !IsDeed && !Card!.ownerPlayer!.board.cards.Contains(Card)
        && Ability.triggerType is TriggerTypes.OnDraw or TriggerTypes.OnCardDrawn or TriggerTypes.InHandEndOfTurn;

    public bool IsKnockOut =>
        Ability.abilityEffectType is AbilityEffect.DestroyTarget or AbilityEffect.DestroyTargetAbsorbLife;

    /// <summary>What it gives is given back when the turn ends.</summary>
    public bool IsLoan => Ability.abilityEffectType == AbilityEffect.ChangeStats
        && Ability.Get(AbilityKeywords.Duration, StatModifier.PERMANENT) == 1;

    /// <summary>Damage that is dealt out point by point need not come to everybody.</summary>
    public bool HurtsEverybody => Ability.GetLifeOfCard() < 0 && !Effect.IsSplitTarget(Ability.target);

    /// <summary>Copies of cards come to the player whose effect it is.</summary>
    public bool ChangesHandOf(int photonID) =>
        Ability.abilityEffectType is AbilityEffect.DrawCards or AbilityEffect.AddCardToHand
            or AbilityEffect.DiscardCard or AbilityEffect.DiscardAllCards
        && Reached.Exists(who => photonID == (who.cardID == NoCard ? who.photonViewID : Card?.ownerPlayer!.photonID));
}
