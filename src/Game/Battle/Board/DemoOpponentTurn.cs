/*
 * Rigs the opponent's next turn and then starts it. Begin swaps his hand in the referee's and the
 * local copy of the match, puts a chosen card into the referee's deck, and stops the local
 * player's turn. It needs a running match in which both players are known.
 */
using Korvu.Game.Battle.Match;

namespace Korvu.Gameplay;

/// <summary>Lets the computer play a typical turn: two fighters, a spell and some attacks.</summary>
static class DemoOpponentTurn
{
    const int EarlierTurnCount = 9, UnaffordableCardId = 51;
    /// <summary>
    /// The hand gets 200,000 to 200,002, well above the ids that DemoMatch counts up from 100,000.
    /// </summary>
    const int FirstHandInstanceId = 200_000, DrawnCardInstanceId = 200_100;

    static readonly int[] handCardIds = [173, 456, 101];

    public static void Begin()
    {
        var (refereeState, localState) = (MasterServerManager.Instance!.gameState, GameplayService.gameState);
        var localPlayer = localState.currentPlayer!;
        foreach (var view in localState.currentOpponent!.HandCards.ToArray())
            GameplayService.Screen.Remove(view);
        localState.currentOpponent.HandCards.Clear();
        foreach (var gameState in new[] { refereeState, localState })
        {
            var opponent = gameState.GetOppositePlayer(localPlayer.photonID)!;
            // The opponent's next turn is the tenth, which brings 10 Mana.
            opponent.numTurn = EarlierTurnCount;
            var hand = opponent.hand;
            hand.cards.Clear();
            hand.numCards = 0;
            // Starts again for each copy, so that a card has the same id in both.
            var instanceId = FirstHandInstanceId;
            foreach (var cardId in handCardIds)
                hand.AddCard(DemoMatch.CreateCard(gameState, opponent, cardId, instanceId++));
        }
        var refereeOpponent = refereeState.GetOppositePlayer(localPlayer.photonID)!;
        // Replaces a card instead of inserting one, so the deck keeps its size.
        refereeOpponent.deck.cards[0] =
            DemoMatch.CreateCard(refereeState, refereeOpponent, UnaffordableCardId, DrawnCardInstanceId);
        GameplayService.Instance!.gameplayController!.StopTurn(localPlayer);
    }
}
