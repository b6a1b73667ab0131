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
            var ownedCopies = ownedCard.playfabInventoryCardData!;
            allInventoryDataList.Add(ownedCard);
            allInventoryInstanceDictionary.TryAdd(ownedCopies.itemInstanceId, ownedCard);
            // If the server sends two instances of a card, only the first one can be found by itemId.
            allInventoryItemIDDictionary.TryAdd(ownedCopies.itemId, ownedCard);
        }
    }

    public void AddCards(List<PlayFabInventoryCardData> newCards)
    {
        foreach (var newCard in newCards)
        {
            if (allInventoryInstanceDictionary.TryGetValue(newCard.itemInstanceId, out var ownedCard))
            {
                var ownedCopies = ownedCard.playfabInventoryCardData!;
                ownedCopies.countStandard += newCard.countStandard;
                ownedCopies.countGold += newCard.countGold;
            }
            else if (CardService.instance.CreateInventoryCard(new PlayFabInventoryCardData(newCard)) is { } addedCard)
                OrganizeData([addedCard]);
        }
    }

    public void RemoveCards(List<CardIDData> _cardIDs, List<int> _cardAmounts)
    {
        for (var i = 0; i < _cardIDs.Count; i++)
        {
            var (card, amount) = (_cardIDs[i], _cardAmounts[i]);
            if (!allInventoryInstanceDictionary.TryGetValue(card.cardInstanceId, out var ownedCard))
                continue;
            var ownedCopies = ownedCard.playfabInventoryCardData!;
            if (card.isGold)
                ownedCopies.countGold -= amount;
            else
                ownedCopies.countStandard -= amount;
            if (ownedCopies is { countStandard: <= 0, countGold: <= 0 })
                RemoveCard(ownedCard);
        }
    }

    void RemoveCard(FullInventoryCard ownedCard)
    {
        var ownedCopies = ownedCard.playfabInventoryCardData!;
        allInventoryDataList.Remove(ownedCard);
        allInventoryInstanceDictionary.Remove(ownedCopies.itemInstanceId);
        if (allInventoryItemIDDictionary.GetValueOrDefault(ownedCopies.itemId) != ownedCard)
            return;
        allInventoryItemIDDictionary.Remove(ownedCopies.itemId);
        var otherInstance =
            allInventoryDataList.Find(other => other.playfabInventoryCardData!.itemId == ownedCopies.itemId);
        if (otherInstance is not null)
            allInventoryItemIDDictionary.Add(ownedCopies.itemId, otherInstance);
    }
}
