namespace Korvu.Gameplay;

/// <summary>Selects the target of an attack.</summary>
public sealed class FightTargetingArrow : TargetingArrow
{
    public RuntimeZone? opponentBoardZone;

    /// <summary>The enemy under the pointer, if it cannot be attacked.</summary>
    BoardCreature? protectedEnemy;

    public override void OnCardSelected(BoardCreature creature)
    {
        if (availableTargets.Contains(creature))
            Select(creature, null);
        else
            SelectProtected(creature);
    }

    public override void OnCardUnselected(BoardCreature creature)
    {
        if (creature == selectedCard)
            Unselect(creature);
        protectedEnemy = null;
    }

    public override void OnPlayerSelected(PlayerAvatar hero)
    {
        if (availableTargets.Contains(hero))
            Select(null, hero);
        else
            SelectProtected(hero);
    }

    public override void OnPlayerUnselected(PlayerAvatar hero)
    {
        if (hero == selectedPlayer)
            Unselect(hero);
        protectedEnemy = null;
    }

    protected override void OnMissed()
    {
        if (protectedEnemy.IsAlive() && protectedEnemy.ownerPlayer != targetingCard?.ownerPlayer)
            GameplayUIManager.Explain(BoardTargets.GetRefusalText(targetingCard?.card, protectedEnemy));
    }

    void SelectProtected(BoardCreature creature) => (validTargetSelected, protectedEnemy) = (false, creature);
}
