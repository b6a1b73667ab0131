using Korvu.Rules.Match;

namespace Varnkit;

public partial class EffectSolver
{
    /// <summary>From now on, the card dies when its Life is gone. A weapon breaks instead.</summary>
    public void SetDestroyConditions(RuntimeCard card) => card.deathSolver = this;

    internal void CheckDestroyConditions(RuntimeCard card, Stat changed)
    {
        foreach (var condition in card.definition.cardType?.destroyConditions ?? [])
            if (condition?.statId == changed.statId && condition.IsTrue(card))
                Die(card);

        if (card.cardType == CardTypesEnum.Weapon) BreakIfUsedUp(card);
    }

    /// <summary>
    /// Breaks a weapon without durability, unless it is being used for an attack. <see cref="ReduceDurability"/> breaks
    /// it after the attack.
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
        if (card.cardType == CardTypesEnum.Fighter && !owner.IsOurs)
            environment.UpdateQuestData(QuestTrackedStat.FightersKilled, 1);

        FireOnDeath(card);
        MoveCard(owner.photonID, card, GameZonesEnum.Board, GameZonesEnum.Graveyard, null);
        FireOpponentCombos(card);
    }

    /// <summary>
    /// If the owner of a dead card has played another card in this turn, the Combo abilities of his opponent's fighters
    /// fire.
    /// </summary>
    void FireOpponentCombos(RuntimeCard dead)
    {
        if (gameState.GetOppositePlayer(dead.ownerPlayer!.photonID) is not { } other) return;
        foreach (var card in FindAll(other.board, EnumSet<TriggerTypes>.Of(TriggerTypes.Combo)))
            if (card.cardType == CardTypesEnum.Fighter)
                TriggerEffect<OnComboTrigger, Move>(
                    TriggerTypes.Combo, other, card,
                    new Move(gameState, dead, GameZonesEnum.Board, GameZonesEnum.Board),
                    static (trigger, _, death) => trigger.IsTrue(death.Card, death.State, death.Destination), null);
    }

    void FireOnDeath(RuntimeCard card) =>
        TriggerEffect<OnDeathTrigger, bool>(
            TriggerTypes.OnDeath, card.ownerPlayer!, card, true,
            static (trigger, card, _) => trigger.IsTrue(card), null);
}
