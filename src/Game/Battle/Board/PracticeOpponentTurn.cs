using Korvu.Game.Battle.Match;

namespace Korvu.Gameplay;

/// <summary>Simulates a typical turn of the opponent: two fighters, a spell, the power, and some attacks.</summary>
static class PracticeOpponentTurn
{
    const int UnaffordableCard = 51, Turn = 9;

    static readonly int[] cards = [173, 456, 101];

    /// <summary>Ends the player's turn and replaces the opponent's hand.</summary>
    public static void Begin()
    {
        var (referee, state) = (MasterServerManager.Instance!.gameState, GameplayService.gameState);
        var own = state.currentPlayer!;
        foreach (var view in state.currentOpponent!.HandCards.ToArray())
            GameplayService.Screen.Remove(view);
        state.currentOpponent.HandCards.Clear();
        foreach (var gameState in new[] { referee, state })
        {
            var (enemy, instanceId) = (gameState.GetOppositePlayer(own.photonID)!, 200_000);
            enemy.numTurn = Turn;
            var hand = enemy.hand;
            hand.cards.Clear();
            hand.numCards = 0;
            foreach (var id in cards)
                hand.AddCard(PracticeMatch.CreateCard(gameState, enemy, id, instanceId++));
        }
        // The opponent must not draw additional cards.
        var opponent = referee.GetOppositePlayer(own.photonID)!;
        opponent.deck.cards[0] = PracticeMatch.CreateCard(referee, opponent, UnaffordableCard, 200_100);
        GameplayService.Instance!.gameplayController!.StopTurn(own);
    }
}
