namespace Varnkit;

public class MoveSpecificCardsAction : GameAction
{
    public int originZoneId;
    public int destinationZoneId;
    public CardID[] cardIds = [];

    /// <summary>Currently never read.</summary>
    public bool startingHand;

    public MoveSpecificCardsAction() { }

    public MoveSpecificCardsAction(
        int _originZoneId, int _destinationZoneId, GameActionTarget _target, CardID[] _cardIds, bool _startingHand)
    {
        originZoneId = _originZoneId;
        destinationZoneId = _destinationZoneId;
        target = _target;
        cardIds = _cardIds;
        startingHand = _startingHand;
    }

    public override void Resolve(
        GameState state, PlayerInfo player, RuntimeCard? card, RuntimeCard? intialCard, int abilityID)
    {
        var origin = player.zones[originZoneId];
        var destination = player.zones[destinationZoneId];
        foreach (var cardId in cardIds)
            if (origin.cards.Find(candidate => candidate.cardId == cardId) is { } movedCard
                && destination.AddCard(movedCard))
                origin.RemoveCard(movedCard);
    }
}
