namespace Korvu.Gameplay;

/// <summary>Aims an attack.</summary>
public sealed class FightTargetingArrow : TargetingArrow
{
    public RuntimeZone? opponentBoardZone;

    public override void OnCardSelected(BoardCreature creature)
    {
        if (availableTargets.Contains(creature))
            Select(creature, null);
        else
            validTargetSelected = false;
    }

    public override void OnCardUnselected(BoardCreature creature)
    {
        if (creature == selectedCard)
            Unselect(creature);
    }

    public override void OnPlayerSelected(PlayerAvatar hero)
    {
        if (availableTargets.Contains(hero))
            Select(null, hero);
        else
            validTargetSelected = false;
    }

    public override void OnPlayerUnselected(PlayerAvatar hero)
    {
        if (hero == selectedPlayer)
            Unselect(hero);
    }
}
