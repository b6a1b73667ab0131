using Korvu.Game.Battle.Match;

namespace Korvu.Gameplay;

/// <summary>Lets the computer play a typical turn: two fighters, a spell and some attacks.</summary>
static class PracticeOpponentTurn
{
    const int UnaffordableCardId = 51, TurnNumber = 9;

    static readonly int[] handCardIds = [173, 456, 101];

    /// <summary>Replaces the opponent's hand and ends the player's turn.</summary>
    public static void Begin()
    {
        var (refereeState, localState) = (MasterServerManager.Instance!.gameState, GameplayService.gameState);
        var localPlayer = localState.currentPlayer!;
        foreach (var view in localState.currentOpponent!.HandCards.ToArray())
            GameplayService.Screen.Remove(view);
        localState.currentOpponent.HandCards.Clear();
        foreach (var gameState in new[] { refereeState, localState })
        {
            var (opponent, instanceId) = (gameState.GetOppositePlayer(localPlayer.photonID)!, 200_000);
            opponent.numTurn = TurnNumber;
            var hand = opponent.hand;
            hand.cards.Clear();
            hand.numCards = 0;
            foreach (var id in handCardIds)
                hand.AddCard(PracticeMatch.CreateCard(gameState, opponent, id, instanceId++));
        }
        // The opponent also draws a card. It is too expensive to be played.
        var refereeOpponent = refereeState.GetOppositePlayer(localPlayer.photonID)!;
        refereeOpponent.deck.cards[0] =
            PracticeMatch.CreateCard(refereeState, refereeOpponent, UnaffordableCardId, 200_100);
        GameplayService.Instance!.gameplayController!.StopTurn(localPlayer);
    }
}
