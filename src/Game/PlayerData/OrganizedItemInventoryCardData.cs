namespace Korvu.Game.PlayerData;

/// <summary>The player's cards, by the id of the stack and by the id of the card.</summary>
public sealed class OrganizedItemInventoryCardData
{
    public readonly List<FullInventoryCard> allInventoryDataList = [];
    public readonly Dictionary<string, FullInventoryCard> allInventoryInstanceDictionary = [];
    public readonly Dictionary<int, FullInventoryCard> allInventoryItemIDDictionary = [];

    /// <summary>If two stacks have the same key, the first one is used.</summary>
    public void OrganizeData(List<FullInventoryCard> data)
    {
        foreach (var row in data)
        {
            allInventoryInstanceDictionary.TryAdd(row.playfabInventoryCardData!.itemInstanceId, row);
            allInventoryItemIDDictionary.TryAdd(row.playfabInventoryCardData.itemId, row);
            allInventoryDataList.Add(row);
        }
    }

    /// <summary>Adds cards to existing stacks, or creates new ones.</summary>
    public void AddCards(List<PlayFabInventoryCardData> newCards)
    {
        foreach (var added in newCards)
        {
            if (allInventoryInstanceDictionary.TryGetValue(added.itemInstanceId, out var row))
            {
                row.playfabInventoryCardData!.countStandard += added.countStandard;
                row.playfabInventoryCardData.countGold += added.countGold;
            }
            else if (CardService.instance.CreateInventoryCard(new PlayFabInventoryCardData(added)) is { } fresh)
                OrganizeData([fresh]);
        }
    }

    /// <summary>Removes cards. Both lists have the same order. Empty stacks are removed.</summary>
    public void RemoveCards(List<CardIDData> _cardIDs, List<int> _cardAmounts)
    {
        for (var i = 0; i < _cardIDs.Count; i++)
        {
            if (!allInventoryInstanceDictionary.TryGetValue(_cardIDs[i].cardInstanceId, out var row))
                continue;
            var owned = row.playfabInventoryCardData!;
            if (_cardIDs[i].isGold)
                owned.countGold -= _cardAmounts[i];
            else
                owned.countStandard -= _cardAmounts[i];
            if (owned is { countStandard: <= 0, countGold: <= 0 })
                Remove(row, owned);
        }
    }

    void Remove(FullInventoryCard row, PlayFabInventoryCardData owned)
    {
        allInventoryInstanceDictionary.Remove(owned.itemInstanceId);
        allInventoryDataList.Remove(row);
        if (allInventoryItemIDDictionary.GetValueOrDefault(owned.itemId) != row)
            return;
        allInventoryItemIDDictionary.Remove(owned.itemId);
        // Another stack of the same card can now be found.
        if (allInventoryDataList.Find(other => other.playfabInventoryCardData!.itemId == owned.itemId) is { } next)
            allInventoryItemIDDictionary.Add(owned.itemId, next);
    }
}
