namespace Varnkit;

/// <summary>Draws cards at the start of a turn, or deals a starting hand.</summary>
public class MoveCardsAction : GameAction
{
    public int originZoneId;
    public int destinationZoneId;
    public int numCards;

    public MoveCardsAction() { }

    public MoveCardsAction(int _originZoneId, int _destinationZoneId, GameActionTarget _target, int _numCards)
    {
        originZoneId = _originZoneId;
        destinationZoneId = _destinationZoneId;
        target = _target;
        numCards = _numCards;
    }

    public override void Resolve(
        GameState state, PlayerInfo player, RuntimeCard? card, RuntimeCard? intialCard, int abilityID)
    {
        if (state.effectSolver != null)
        {
            state.effectSolver.DrawCards(player.photonID, numCards, targetInfo: null);
            return;
        }

        // A starting hand is dealt before the match has an effect solver.
        var origin = player.zones[originZoneId];
        var destination = player.zones[destinationZoneId];
        var movedCards = origin.cards
            .Take(Math.Min(numCards, destination.maxCards - destination.cards.Count)).ToList();
        if (movedCards.Count == 0) return;
        foreach (var movedCard in movedCards) destination.AddCard(movedCard);
        origin.RemoveCards(movedCards.Count);
    }
}
