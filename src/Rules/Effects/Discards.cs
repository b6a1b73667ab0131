namespace Korvu;

/// <summary>A discard is no move: it fires nothing.</summary>
static class Discards
{
    public static void Discard(this PlayerInfo player, GameState state, RuntimeCard card)
    {
        // Of an opponent's hand only the backs are shown: any will do.
        if (!state.isMasterGameState && player.HandCards.Find(view => !player.IsOurs || view.card.instanceId == card.instanceId) is { } view)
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
