namespace Korvu.Game.PlayerData;

/// <summary>The player's cards in stacks. A stack consists of copies of one card and has an instance id.</summary>
public sealed class OrganizedItemInventoryCardData
{
    public readonly List<FullInventoryCard> allInventoryDataList = [];
    public readonly Dictionary<string, FullInventoryCard> allInventoryInstanceDictionary = [];
    public readonly Dictionary<int, FullInventoryCard> allInventoryItemIDDictionary = [];

    /// <summary>Adds stacks. If the player has two stacks of a card, the card's id leads to the first one.</summary>
    public void OrganizeData(List<FullInventoryCard> data)
    {
        foreach (var stack in data)
        {
            allInventoryInstanceDictionary.TryAdd(stack.playfabInventoryCardData!.itemInstanceId, stack);
            allInventoryItemIDDictionary.TryAdd(stack.playfabInventoryCardData.itemId, stack);
            allInventoryDataList.Add(stack);
        }
    }

    /// <summary>Adds cards to existing stacks, or creates new ones.</summary>
    public void AddCards(List<PlayFabInventoryCardData> newCards)
    {
        foreach (var newCard in newCards)
        {
            if (allInventoryInstanceDictionary.TryGetValue(newCard.itemInstanceId, out var stack))
            {
                stack.playfabInventoryCardData!.countStandard += newCard.countStandard;
                stack.playfabInventoryCardData.countGold += newCard.countGold;
            }
            else if (CardService.instance.CreateInventoryCard(new PlayFabInventoryCardData(newCard)) is { } newStack)
                OrganizeData([newStack]);
        }
    }

    /// <summary>Removes the given number of copies of each card.</summary>
    public void RemoveCards(List<CardIDData> _cardIDs, List<int> _cardAmounts)
    {
        for (var i = 0; i < _cardIDs.Count; i++)
        {
            if (!allInventoryInstanceDictionary.TryGetValue(_cardIDs[i].cardInstanceId, out var stack))
                continue;
            var ownedCopies = stack.playfabInventoryCardData!;
            if (_cardIDs[i].isGold)
                ownedCopies.countGold -= _cardAmounts[i];
            else
                ownedCopies.countStandard -= _cardAmounts[i];
            if (ownedCopies is { countStandard: <= 0, countGold: <= 0 })
                Remove(stack, ownedCopies);
        }
    }

    void Remove(FullInventoryCard stack, PlayFabInventoryCardData ownedCopies)
    {
        allInventoryInstanceDictionary.Remove(ownedCopies.itemInstanceId);
        allInventoryDataList.Remove(stack);
        if (allInventoryItemIDDictionary.GetValueOrDefault(ownedCopies.itemId) != stack)
            return;
        allInventoryItemIDDictionary.Remove(ownedCopies.itemId);
        // If the player has another stack of the card, the card's id now leads to that one.
        if (allInventoryDataList.Find(other => other.playfabInventoryCardData!.itemId == ownedCopies.itemId)
            is { } otherStack)
            allInventoryItemIDDictionary.Add(ownedCopies.itemId, otherStack);
    }
}
