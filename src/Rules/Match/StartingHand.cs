using Korvu.Records.Tables;

namespace Korvu.Gameplay;

/// <summary>Checks the cards that a player wants to begin with.</summary>
public static class StartingHand
{
    /// <summary>
    /// Whether a player may begin with these cards: he has not chosen any before, they are in his deck, and their
    /// number is correct.
    /// </summary>
    /// <param name="begins">Whether the player has the first turn. The other player gets one more card, and the mana
    /// coin: a spell that gives extra Mana.</param>
    public static bool MayStartWith(
        this PlayerInfo player, CardID[] cardIds, bool begins, GameInteractionSettings settings)
    {
        var deck = player.deck.cards;
        var coins = begins ? 0 : 1;
        return player.hand.cards.Count == 0
            && cardIds.Count(id => id.id == settings.ManaCoinCardID) == coins
            && cardIds.Length - coins == settings.NumStartingHandCards + (begins ? 0 : 1)
            && cardIds.CountBy(id => id).All(chosen => deck.Count(card => card.cardId == chosen.Key) >= chosen.Value);
    }
}
