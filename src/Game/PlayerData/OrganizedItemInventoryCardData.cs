namespace Korvu.Game.PlayerData;

/// <summary>The player's cards, by the server's name for each stack and by card id.</summary>
public sealed class OrganizedItemInventoryCardData
{
    public readonly List<FullInventoryCard> allInventoryDataList = [];
    public readonly Dictionary<string, FullInventoryCard> allInventoryInstanceDictionary = [];
    public readonly Dictionary<int, FullInventoryCard> allInventoryItemIDDictionary = [];

    /// <summary>Of two stacks with one key the earlier one is found.</summary>
    public void OrganizeData(List<FullInventoryCard> data)
    {
        foreach (var row in data)
        {
            allInventoryInstanceDictionary.TryAdd(row.playfabInventoryCardData!.itemInstanceId, row);
            allInventoryItemIDDictionary.TryAdd(row.playfabInventoryCardData.itemId, row);
            allInventoryDataList.Add(row);
        }
    }

    /// <summary>Adds to the stacks that are there, and puts new ones beside them.</summary>
    public void AddCards(List<PlayFabInventoryCardData> newCards)
    {
        foreach (var added in newCards)
        {
            if (allInventoryInstanceDictionary.TryGetValue(added.itemInstanceId, out var row))
            {
                row.playfabInventoryCardData!.countStandard += added.countStandard;
                row.playfabInventoryCardData.countGold += added.countGold;
            }
            else if (CardService.instance.WithCatalogCard(new PlayFabInventoryCardData(added)) is { } fresh)
                OrganizeData([fresh]);
        }
    }

    /// <summary>Takes cards away; the lists run in parallel. A stack goes when neither kind is left.</summary>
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
        // A second stack of the card is found from now on.
        if (allInventoryDataList.Find(other => other.playfabInventoryCardData!.itemId == owned.itemId) is { } next)
            allInventoryItemIDDictionary.Add(owned.itemId, next);
    }
}
