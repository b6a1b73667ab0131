using Korvu.Rules.Match;

namespace Varnkit;

public partial class EffectSolver
{
    /// <summary>From now on, the card dies when its Life is gone. A weapon breaks instead.</summary>
    public void SetDestroyConditions(RuntimeCard card) => card.deathSolver = this;

    internal void DestroyIfConditionsMet(RuntimeCard card, Stat changedStat)
    {
        foreach (var condition in card.definition.cardType?.destroyConditions ?? [])
            if (condition?.statId == changedStat.statId && condition.IsTrue(card))
                Die(card);

        if (card.cardType == CardTypesEnum.Weapon) BreakIfUsedUp(card);
    }

    /// <summary>
    /// Breaks a weapon that has no durability left. During <see cref="FinishWeaponAttack"/>, this does nothing,
    /// because that method breaks the weapon at its end.
    /// </summary>
    void BreakIfUsedUp(RuntimeCard weapon)
    {
        if (LifeOf(weapon) <= 0 && weapon != weaponInUse && weapon.ownerPlayer!.weapon == weapon) BreakWeapon(weapon);
    }

    void Die(RuntimeCard card)
    {
        if (card.isDead) return;
        card.isDead = true;

        using var operation = BeginOperation();
        var owner = card.ownerPlayer!;
        if (card.cardType == CardTypesEnum.Fighter && !owner.IsLocalPlayer)
            environment.UpdateQuestData(QuestTrackedStat.FightersKilled, 1);

        FireOnDeath(card);
        MoveCard(owner.photonID, card, GameZonesEnum.Board, GameZonesEnum.Graveyard, null);
        FireOpponentCombos(card);
    }

    /// <summary>
    /// When a card dies, the Combo abilities of the opponent's fighters fire, provided that the dead card's owner has
    /// played a card in this turn.
    /// </summary>
    void FireOpponentCombos(RuntimeCard deadCard)
    {
        if (gameState.GetOppositePlayer(deadCard.ownerPlayer!.photonID) is not { } opponent) return;
        foreach (var card in FindAll(opponent.board, EnumSet<TriggerTypes>.Of(TriggerTypes.Combo)))
            if (card.cardType == CardTypesEnum.Fighter)
                TriggerEffect<OnComboTrigger, Move>(
                    TriggerTypes.Combo, opponent, card,
                    new Move(gameState, deadCard, GameZonesEnum.Board, GameZonesEnum.Board),
                    static (trigger, _, move) => trigger.IsTrue(move.Card, move.State, move.Destination), null);
    }

    void FireOnDeath(RuntimeCard card) =>
        TriggerEffect<OnDeathTrigger, bool>(
            TriggerTypes.OnDeath, card.ownerPlayer!, card, true,
            static (trigger, card, _) => trigger.IsTrue(card), null);
}
