namespace Korvu;

/// <summary>Discards a card. Unlike other moves, this does not trigger any abilities.</summary>
static class DiscardExtensions
{
    public static void Discard(this PlayerInfo player, GameState state, RuntimeCard card)
    {
        // The player only sees the backs of the opponent's cards, so any of them can be removed from the screen.
        if (!state.isMasterGameState
            && player.HandCards.Find(view => !player.IsOurs || view.card.instanceId == card.instanceId) is { } view)
        {
            player.HandCards.Remove(view);
            state.environment.Death(view);
        }

        player.graveyard.AddCard(card);
        var hand = player.hand;
        hand.cards.Remove(card);
        hand.numCards = hand.cards.Count;
    }
}
