namespace Korvu.Gameplay;

/// <summary>Selects the target of a spell, a power, or the ability of a new fighter.</summary>
public class SpellTargetingArrow : TargetingArrow
{
    public override void OnCardSelected(BoardCreature creature)
    {
        if (!availableTargets.Contains(creature) || creature.card is null)
        {
            validTargetSelected = false;
            return;
        }
        Select(creature, hero: null);
        targetPosition = creature.Object.Position;
    }

    public override void OnCardUnselected(BoardCreature creature)
    {
        if (creature == selectedCard)
            Unselect(creature);
    }

    public override void OnPlayerSelected(PlayerAvatar hero)
    {
        if (!availableTargets.Contains(hero))
        {
            validTargetSelected = false;
            return;
        }
        Select(fighter: null, hero);
        targetPosition = hero.Object.Position;
    }

    public override void OnPlayerUnselected(PlayerAvatar hero)
    {
        if (hero == selectedPlayer)
            Unselect(hero);
    }

    protected override void OnSelectionFailed()
    {
        if (TargetUnderPointer is { } wrongTarget and (PlayerAvatar or { card: not null })
            && wrongTarget != targetingCard)
            GameplayUIManager.ExplainRefusal(wrongTarget.card is { ownerPlayer.IsLocalPlayer: false } opponentCard
                && opponentCard.HasKeyword(CardPassivesEnum.Stealth)
                ? LocIDs.Gameplay_Hidden : LocIDs.Gameplay_WrongTarget);
    }
}
