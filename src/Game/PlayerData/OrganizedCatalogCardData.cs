namespace Korvu.Game.PlayerData;

/// <summary>All cards of the game, standard and gold, by their keys and by their sets.</summary>
public sealed class OrganizedCatalogCardData
{
    public readonly List<FullCatalogCard> allCatalogDataList = [];
    public readonly Dictionary<CardID, FullCatalogCard> allCatalogDataDictionary = [];
    public readonly Dictionary<int, List<FullCatalogCard>> catalogBySetsDictionary = [];

    /// <summary>If two entries have the same key, the second one is used.</summary>
    public void OrganizeData(List<FullCatalogCard> data)
    {
        foreach (var entry in data)
        {
            allCatalogDataDictionary[entry.id] = entry;
            if (!catalogBySetsDictionary.TryGetValue(entry.card.cardSetID, out var ofSet))
                catalogBySetsDictionary[entry.card.cardSetID] = ofSet = [];
            ofSet.Add(entry);
            allCatalogDataList.Add(entry);
        }
    }

    public FullCatalogCard? GetFullCatalogCard(CardID cardID) => allCatalogDataDictionary.GetValueOrDefault(cardID);

    public FullCatalogCard GetRandomFullCatatlogCard() =>
        allCatalogDataList[Random.Shared.Next(allCatalogDataList.Count)];
}
