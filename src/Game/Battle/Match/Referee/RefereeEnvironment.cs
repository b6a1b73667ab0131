using Korvu.Game.Battle.Match;
using Korvu.Realtime;

namespace Varnkit;

/// <summary>Tells the players' devices which cards are drawn in the referee's copy of the match.</summary>
sealed class RefereeEnvironment(MasterServerManager referee) : MatchEnvironment, IMatchEnvironment
{
    void IMatchEnvironment.OnPlayerDrewCards(PlayerInfo notifiedPlayer, PlayerInfo player,
        IReadOnlyList<RuntimeCard> cards) =>
        referee.RaiseNetworkEvent([notifiedPlayer.playerInfo!.ActorNumber], NetworkProtocol.PlayerDrewCards,
            new PlayerDrewCardsMessage
            {
                playerNetId = player.photonID,
                cards = [.. cards.Select(NetworkingUtils.GetNetCard)],
            }.SeralizeData(), ReceiverGroup.All);

    void IMatchEnvironment.OnOpponentDrewCards(
        PlayerInfo notifiedPlayer, PlayerInfo player, int numCards, int attackedCardId, RuntimeCard attackingCard)
    {
        // Offline, there is only the human's device: All reaches it, and Others reaches nobody. It needs this message
        // only if the computer has drawn.
        const ReceiverGroup human = ReceiverGroup.All, nobody = ReceiverGroup.Others;
        var receiversInOfflineMode = player.player.isHuman ? nobody : human;
        referee.RaiseNetworkEvent([notifiedPlayer.playerInfo!.ActorNumber], NetworkProtocol.OpponentDrewCards,
            new OpponentDrewCardsMessage
            {
                playerNetId = player.photonID,
                numCards = numCards,
                attackedCardId = attackedCardId,
                attackingCard = NetworkingUtils.GetNetCard(attackingCard),
            }.SeralizeData(), receiversInOfflineMode);
    }

    void IMatchEnvironment.OnFailedToDrawCard(PlayerInfo player, int currentFatigueCount) =>
        referee.RaiseNetworkEvent(actorID: null, NetworkProtocol.FailedToDrawCard, new FailedToDrawCardMessage
        {
            playerNetId = player.photonID,
            currentFatigueCount = currentFatigueCount,
        }.SeralizeData(), ReceiverGroup.All);
}
