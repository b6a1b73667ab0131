namespace Korvu.Gameplay;

/// <summary>Selects the target of an attack.</summary>
public sealed class FightTargetingArrow : TargetingArrow
{
    public RuntimeZone? opponentBoardZone;

    /// <summary>The enemy under the pointer, if it cannot be attacked.</summary>
    BoardCreature? spared;

    public override void OnCardSelected(BoardCreature creature)
    {
        if (availableTargets.Contains(creature))
            Select(creature, null);
        else
            Spare(creature);
    }

    public override void OnCardUnselected(BoardCreature creature)
    {
        if (creature == selectedCard)
            Unselect(creature);
        spared = null;
    }

    public override void OnPlayerSelected(PlayerAvatar hero)
    {
        if (availableTargets.Contains(hero))
            Select(null, hero);
        else
            Spare(hero);
    }

    public override void OnPlayerUnselected(PlayerAvatar hero)
    {
        if (hero == selectedPlayer)
            Unselect(hero);
        spared = null;
    }

    protected override void OnMissed()
    {
        if (spared.IsAlive() && spared.ownerPlayer != targetingCard?.ownerPlayer)
            GameplayUIManager.Explain(BoardTargets.WhyNot(targetingCard?.card, spared));
    }

    void Spare(BoardCreature creature) => (validTargetSelected, spared) = (false, creature);
}
