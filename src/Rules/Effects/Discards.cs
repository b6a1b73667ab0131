namespace Korvu;

/// <summary>A discard is no move: it fires nothing.</summary>
static class Discards
{
    public static void Discard(this PlayerInfo player, GameState state, RuntimeCard card)
    {
        // Of an opponent's hand only the backs are shown: any will do.
        var isOurs = player.player is { isMine: true, isHuman: true };
        LetViewDie(player, state, player.HandCards.Find(view => !isOurs || view.card.instanceId == card.instanceId));

        player.namedZones[GameZonesEnum.Graveyard].AddCard(card);
        var hand = player.namedZones[GameZonesEnum.Hand];
        hand.cards.Remove(card);
        hand.numCards = hand.cards.Count;
    }

    /// <summary>Takes cards away that this copy knows only the number of.</summary>
    public static void DiscardHidden(this PlayerInfo player, GameState state, int amount)
    {
        for (; amount > 0; amount--)
        {
            LetViewDie(player, state, player.HandCards.FirstOrDefault());
            player.namedZones[GameZonesEnum.Hand].numCards--;
        }
    }

    static void LetViewDie(PlayerInfo player, GameState state, ICardView? view)
    {
        if (state.isMasterGameState || view == null) return;
        player.HandCards.Remove(view);
        state.environment.Death(view);
    }
}
