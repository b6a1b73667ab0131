namespace Korvu.Gameplay;

/// <summary>Aims a spell, a fighter's first deed or a power, and names the target as a message does.</summary>
public class SpellTargetingArrow : TargetingArrow
{
    public override void OnCardSelected(BoardCreature creature)
    {
        if (!availableTargets.Contains(creature) || creature.card is null)
        {
            validTargetSelected = false;
            return;
        }
        Select(creature, null);
        targetInfo = TargetData.Card(creature.card);
        targetPosition = creature.Object.Position;
    }

    public override void OnCardUnselected(BoardCreature creature)
    {
        if (creature != selectedCard)
            return;
        Unselect(creature);
        targetInfo = new TargetData();
    }

    public override void OnPlayerSelected(PlayerAvatar hero)
    {
        if (!availableTargets.Contains(hero))
        {
            validTargetSelected = false;
            return;
        }
        Select(null, hero);
        targetInfo = TargetData.Hero(hero.playerInfo);
        targetPosition = hero.Object.Position;
    }

    public override void OnPlayerUnselected(PlayerAvatar hero)
    {
        if (hero != selectedPlayer)
            return;
        Unselect(hero);
        targetInfo = new TargetData();
    }

    /// <summary>Whoever lets go beside everybody has changed his mind. Otherwise he meant somebody who cannot be chosen.</summary>
    protected override void OnMissed()
    {
        if (Pointed is { } creature and (PlayerAvatar or { card: not null }) && creature != targetingCard)
            GameplayUIManager.Explain(creature.card is { ownerPlayer.IsOurs: false } fighter && fighter.HasKeyword(CardPassivesEnum.Stealth)
                ? LocIDs.Gameplay_Hidden : LocIDs.Gameplay_WrongTarget);
    }
}
