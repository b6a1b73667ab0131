using Korvu.Records.Tables;

namespace Korvu.Gameplay;

public static class StartingHand
{
    /// <summary>
    /// Whether this is a choice of cards that a device may send: the first, of cards that are in the deck, and of the right number.
    /// </summary>
    /// <param name="begins">The player who does not begin keeps one card more, and the mana coin.</param>
    public static bool MayStartWith(this PlayerInfo player, CardID[] cardIds, bool begins, GameInteractionSettings settings)
    {
        var deck = player.deck.cards;
        var coins = begins ? 0 : 1;
        return player.hand.cards.Count == 0
            && cardIds.Count(id => id.id == settings.ManaCoinCardID) == coins
            && cardIds.Length - coins == settings.NumStartingHandCards + (begins ? 0 : 1)
            && cardIds.CountBy(id => id).All(chosen => deck.Count(card => card.cardId == chosen.Key) >= chosen.Value);
    }
}
