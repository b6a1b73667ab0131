namespace Varnkit;

/// <summary>Moves certain cards from one zone to another, as long as the destination has room.</summary>
public class MoveSpecificCardsAction : GameAction
{
    public int originZoneId;
    public int destinationZoneId;
    public CardID[] cardIds = [];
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
            if (origin.cards.Find(candidate => candidate.cardId == cardId) is { } found && destination.AddCard(found))
                origin.RemoveCard(found);
    }
}
