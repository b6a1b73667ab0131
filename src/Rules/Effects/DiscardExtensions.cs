namespace Korvu;

static class DiscardExtensions
{
    /// <summary>Discards a card from the hand. Unlike other moves, this does not trigger any abilities.</summary>
    public static void Discard(this PlayerInfo player, GameState state, RuntimeCard card)
    {
        // The player only sees the backs of the opponent's cards, so any of them can be removed from the screen.
        if (!state.isMasterGameState
            && player.HandCards.Find(cardView => !player.IsLocalPlayer
                || cardView.card.instanceId == card.instanceId) is { } view)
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
