using Korvu.Game.Battle.Match;
using Korvu.Realtime;

namespace Varnkit;

/// <summary>Tells the players' devices which cards are drawn in the referee's copy of the match.</summary>
sealed class RefereeEnvironment(MasterServerManager referee) : MatchEnvironment, IMatchEnvironment
{
    void IMatchEnvironment.OnCardDrawn(
        PlayerInfo player, PlayerInfo opponent, RuntimeCard card, RuntimeCard? targetOfDrawnCard)
    {
        var drawnCard = NetworkingUtils.GetNetCard(card);
        SendIfHuman(player, NetworkProtocol.PlayerDrewCards,
            new PlayerDrewCardsMessage { playerNetId = player.photonID, cards = [drawnCard] });
        SendIfHuman(opponent, NetworkProtocol.OpponentDrewCards, new OpponentDrewCardsMessage
        {
            playerNetId = player.photonID,
            numCards = card.markForDeath ? 0 : 1,
            attackedCardId = targetOfDrawnCard?.cardId.id ?? 0,
            attackingCard = drawnCard,
        });
    }

    void IMatchEnvironment.OnFailedToDrawCard(PlayerInfo player, int currentFatigueCount) =>
        referee.RaiseNetworkEvent(actorID: null, NetworkProtocol.FailedToDrawCard, new FailedToDrawCardMessage
        {
            playerNetId = player.photonID,
            currentFatigueCount = currentFatigueCount,
        }.SeralizeData(), ReceiverGroup.All);

    void SendIfHuman(PlayerInfo recipient, byte code, SeralizedMessage message)
    {
        if (recipient.player.isHuman)
            referee.RaiseNetworkEvent([recipient.playerInfo!.ActorNumber], code, message.SeralizeData(),
                ReceiverGroup.All);
    }
}
