using Korvu.Records.Tables;

namespace Korvu.Gameplay;

/// <summary>Checks the cards that a player wants to begin with.</summary>
public static class StartingHand
{
    public static bool MayStartWith(
        this PlayerInfo player, CardID[] cardIds, bool hasFirstTurn, GameInteractionSettings settings)
    {
        var deck = player.deck.cards;
        var (coinCount, extraCardCount) = hasFirstTurn ? (0, 0) : (1, 1);
        return player.hand.cards.Count == 0
            && cardIds.Count(cardId => cardId.id == settings.ManaCoinCardID) == coinCount
            && cardIds.Length - coinCount == settings.NumStartingHandCards + extraCardCount
            && cardIds.CountBy(cardId => cardId).All(idWithCount =>
                deck.Count(card => card.cardId == idWithCount.Key) >= idWithCount.Value);
    }
}
