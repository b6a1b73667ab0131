namespace Korvu;

/// <summary>Discards cards. Unlike other moves of a card, that sets off no ability.</summary>
static class Discards
{
    public static void Discard(this PlayerInfo player, GameState state, RuntimeCard card)
    {
        // The player sees only the backs of the opponent's cards, so any of them can go.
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
