using Korvu.Game.Battle.Match;

namespace Korvu.Gameplay;

/// <summary>A turn of the opponent that is worth looking at: two fighters, a spell, his power, and blows.</summary>
static class PracticeReply
{
    const int TooDear = 51, Turn = 9;

    static readonly int[] cards = [173, 456, 101];

    /// <summary>Ends the player's turn. What the opponent held before is gone.</summary>
    public static void Begin()
    {
        var (referee, state) = (MasterServerManager.Instance!.gameState, GameplayService.gameState);
        var own = state.currentPlayer!;
        foreach (var view in state.currentOpponent!.HandCards.ToArray())
            GameplayService.Screen.Remove(view);
        state.currentOpponent.HandCards.Clear();
        foreach (var copy in new[] { referee, state })
        {
            var (enemy, number) = (copy.GetOppositePlayer(own.photonID)!, 200_000);
            enemy.numTurn = Turn;
            var hand = enemy.hand;
            hand.cards.Clear();
            hand.numCards = 0;
            foreach (var id in cards)
                hand.AddCard(PracticeMatch.Make(copy, enemy, id, number++));
        }
        // What he draws must not join in.
        var drawer = referee.GetOppositePlayer(own.photonID)!;
        drawer.deck.cards[0] = PracticeMatch.Make(referee, drawer, TooDear, 200_100);
        GameplayService.Instance!.gameplayController!.StopTurn(own);
    }
}
