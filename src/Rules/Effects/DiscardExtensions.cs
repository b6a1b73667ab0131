namespace Korvu;

static class DiscardExtensions
{
    /// <summary>Does not trigger any abilities.</summary>
    public static void Discard(this PlayerInfo player, GameState state, RuntimeCard card)
    {
        // The opponent's cards are face down, so it does not matter which of their views is removed.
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
