/*
 * Keeps the owned cards in a list and in two indexes, by instance id and by item id, which must
 * change together. OrganizeData and AddCards fill them, and RemoveCards lowers the counts and
 * hands used-up cards to RemoveCard. Several instances may share an item id, and the item index
 * then points to one of them.
 */
namespace Korvu.Game.PlayerData;

/// <summary>The player's cards.</summary>
public sealed class OrganizedItemInventoryCardData
{
    public readonly List<FullInventoryCard> allInventoryDataList = [];
    public readonly Dictionary<string, FullInventoryCard> allInventoryInstanceDictionary = [];
    public readonly Dictionary<int, FullInventoryCard> allInventoryItemIDDictionary = [];

    public void OrganizeData(List<FullInventoryCard> data)
    {
        foreach (var ownedCard in data)
        {
            // Each card needs a server record here; a null one throws.
            var cardData = ownedCard.playfabInventoryCardData!;
            allInventoryDataList.Add(ownedCard);
            // TryAdd keeps the first card for an id, though the list still receives the later one.
            allInventoryInstanceDictionary.TryAdd(cardData.itemInstanceId, ownedCard);
            allInventoryItemIDDictionary.TryAdd(cardData.itemId, ownedCard);
        }
    }

    public void AddCards(List<PlayFabInventoryCardData> newCards)
    {
        foreach (var newCard in newCards)
        {
            // A known instance only has its counts raised. For an unknown one, a new record is
            // made from the caller's, and nothing is added if CreateInventoryCard gives null.
            if (allInventoryInstanceDictionary.TryGetValue(newCard.itemInstanceId, out var ownedCard))
            {
                var cardData = ownedCard.playfabInventoryCardData!;
                cardData.countStandard += newCard.countStandard;
                cardData.countGold += newCard.countGold;
            }
            else if (CardService.instance.CreateInventoryCard(new PlayFabInventoryCardData(newCard)) is { } addedCard)
                OrganizeData([addedCard]);
        }
    }

    /// <summary>
    /// The two lists are read in parallel, so there must be an amount for each card. Instances that
    /// are not owned are skipped.
    /// </summary>
    public void RemoveCards(List<CardIDData> _cardIDs, List<int> _cardAmounts)
    {
        for (var i = 0; i < _cardIDs.Count; i++)
        {
            var (card, amount) = (_cardIDs[i], _cardAmounts[i]);
            if (!allInventoryInstanceDictionary.TryGetValue(card.cardInstanceId, out var ownedCard))
                continue;
            var cardData = ownedCard.playfabInventoryCardData!;
            if (card.isGold)
                cardData.countGold -= amount;
            else
                cardData.countStandard -= amount;
            // The entry goes only when both counts are used up: with one standard and one gold
            // copy, removing the gold one keeps it.
            if (cardData is { countStandard: <= 0, countGold: <= 0 })
                RemoveCard(ownedCard);
        }
    }

    void RemoveCard(FullInventoryCard ownedCard)
    {
        var cardData = ownedCard.playfabInventoryCardData!;
        allInventoryDataList.Remove(ownedCard);
        allInventoryInstanceDictionary.Remove(cardData.itemInstanceId);
        // If the item index points to another instance, it is still right and must stay.
        if (allInventoryItemIDDictionary.GetValueOrDefault(cardData.itemId) != ownedCard)
            return;
        allInventoryItemIDDictionary.Remove(cardData.itemId);
        // The card has already left the list, so the search finds a remaining instance to take its
        // place in the index.
        var otherInstance =
            allInventoryDataList.Find(other => other.playfabInventoryCardData!.itemId == cardData.itemId);
        if (otherInstance is not null)
            allInventoryItemIDDictionary.Add(cardData.itemId, otherInstance);
    }
}
