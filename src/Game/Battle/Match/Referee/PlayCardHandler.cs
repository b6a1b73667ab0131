using Korvu.Realtime;

/// <summary>Lets the current player play a card of the hand.</summary>
public class PlayCardHandler(MasterServerManager server) : ServerHandler(server)
{
    public override void OnEvent(EventData data)
    {
        if (data.Code == NetworkProtocol.MoveCard)
            OnMoveCard(data.Content, data.Sender);
    }

    public virtual void OnMoveCard(object? data, int sender)
    {
        var message = Read<MoveCardMessage>(data);
        if (server.Hear(message.playerNetId, sender) is not { } player)
            return;
        var (origin, destination) = (player.zones[message.originZoneId], player.zones[message.destinationZoneId]);
        if (origin.zoneType != GameZonesEnum.Hand || destination.zoneType != GameZonesEnum.Board || origin.Find(message.cardInstanceId) is not { } card)
        {
            server.Refuses(player, Hindrance.NotThere);
            return;
        }
        if (server.Refuses(player, Rulebook.WhyNotPlay(server.gameState, card, message.targetInfo)))
            return;

        server.Grant();
        player.PayResourceCosts(card);
        card.boardIndex = message.boardIndex;
        var relay = new CardMovedMessage
        {
            playerNetId = message.playerNetId,
            card = NetworkingUtils.GetNetCard(card),
            originZoneId = origin.zoneId,
            destinationZoneId = destination.zoneId,
            targetInfo = message.targetInfo,
            allIndexs = message.allIndexs,
        };
        foreach (var place in message.allIndexs)
            if (player.GetZoneCard(GameZonesEnum.Board, place.instanceID) is { } other)
                other.boardIndex = place.boardIndex;
        server.Relay(player, NetworkProtocol.CardMoved, relay);
        server.Apply(solver => solver.MoveCard(player.photonID, card, origin.zoneType, destination.zoneType, message.targetInfo));
    }
}
