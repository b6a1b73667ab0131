namespace Korvu.Gameplay;

/// <summary>Selects the target of an attack.</summary>
public sealed class FightTargetingArrow : TargetingArrow
{
    public RuntimeZone? opponentBoardZone;

    BoardCreature? invalidTarget;

    public override void OnCardSelected(BoardCreature creature)
    {
        if (availableTargets.Contains(creature))
            Select(creature, hero: null);
        else
            SetInvalidTarget(creature);
    }

    public override void OnCardUnselected(BoardCreature creature)
    {
        if (creature == selectedCard)
            Unselect(creature);
        invalidTarget = null;
    }

    public override void OnPlayerSelected(PlayerAvatar hero)
    {
        if (availableTargets.Contains(hero))
            Select(fighter: null, hero);
        else
            SetInvalidTarget(hero);
    }

    public override void OnPlayerUnselected(PlayerAvatar hero)
    {
        if (hero == selectedPlayer)
            Unselect(hero);
        invalidTarget = null;
    }

    protected override void OnSelectionFailed()
    {
        if (invalidTarget.IsAlive() && invalidTarget.ownerPlayer != targetingCard?.ownerPlayer)
            GameplayUIManager.ExplainRefusal(BoardTargets.GetRefusalTextId(targetingCard?.card, invalidTarget));
    }

    void SetInvalidTarget(BoardCreature creature) => (validTargetSelected, invalidTarget) = (false, creature);
}
