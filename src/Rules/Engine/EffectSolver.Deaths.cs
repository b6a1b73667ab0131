using Korvu.Rules.Match;

namespace Varnkit;

public partial class EffectSolver
{
    /// <summary>From now on, the card dies when its Life is gone.</summary>
    public void SetDestroyConditions(RuntimeCard card) => (card.effectSolver, card.checksForDeath) = (this, true);

    internal void DestroyIfConditionsMet(RuntimeCard card, Stat changedStat)
    {
        foreach (var condition in card.definition.cardType?.destroyConditions ?? [])
            if (condition?.statId == changedStat.statId && condition.IsTrue(card))
                Die(card);

        if (card.cardType == CardTypesEnum.Weapon) BreakWeaponIfUsedUp(card);
    }

    void BreakWeaponIfUsedUp(RuntimeCard weapon)
    {
        // FinishWeaponAttack breaks its weapon itself, after the weapon's abilities have fired.
        if (GetLifeValue(weapon) <= 0 && weapon != weaponNotToBreakYet && weapon.ownerPlayer!.weapon == weapon)
            BreakWeapon(weapon);
    }

    void Die(RuntimeCard card)
    {
        if (card.isDead) return;
        card.isDead = true;

        // If the death makes a player draw cards, the draws happen after the rest of this method.
        using var operation = BeginOperation();
        var owner = card.ownerPlayer!;
        if (card.cardType == CardTypesEnum.Fighter && !owner.IsLocalPlayer)
            environment.UpdateQuestData(QuestTrackedStat.FightersKilled, 1);

        FireOnDeath(card);
        MoveCard(owner.photonID, card, GameZonesEnum.Board, GameZonesEnum.Graveyard, targetInfo: null);
        FireCombosOnEnemyDeath(card);
    }

    /// <summary>Combo abilities can also fire when an enemy fighter dies.</summary>
    void FireCombosOnEnemyDeath(RuntimeCard deadCard)
    {
        if (gameState.GetOppositePlayer(deadCard.ownerPlayer!.photonID) is not { } opponent) return;
        // OnComboTrigger only accepts moves to the board.
        var fakeMoveToBoard =
            new Move(gameState, deadCard, Origin: GameZonesEnum.Board, Destination: GameZonesEnum.Board);
        foreach (var card in FindCardsWithTriggers(opponent.board, EnumSet<TriggerTypes>.Of(TriggerTypes.Combo)))
            if (card.cardType == CardTypesEnum.Fighter)
                TriggerEffect<OnComboTrigger, Move>(
                    TriggerTypes.Combo, opponent, card, fakeMoveToBoard,
                    static (trigger, _, move) => trigger.IsTrue(move.Card, move.State, move.Destination),
                    targetInfo: null);
    }

    void FireOnDeath(RuntimeCard card) =>
        TriggerEffect<OnDeathTrigger, object?>(
            TriggerTypes.OnDeath, card.ownerPlayer!, card, argument: null,
            static (trigger, card, _) => trigger.IsTrue(card), targetInfo: null);
}
