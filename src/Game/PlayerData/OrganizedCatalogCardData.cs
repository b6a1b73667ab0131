namespace Korvu.Game.PlayerData;

/// <summary>Every card of the game, standard and gold, by its key and by its set.</summary>
public sealed class OrganizedCatalogCardData
{
    public readonly List<FullCatalogCard> allCatalogDataList = [];
    public readonly Dictionary<CardID, FullCatalogCard> allCatalogDataDictionary = [];
    public readonly Dictionary<int, List<FullCatalogCard>> catalogBySetsDictionary = [];

    /// <summary>Of two entries with one key the later one counts.</summary>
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

    public FullCatalogCard GetRandomFullCatatlogCard() => allCatalogDataList[Random.Shared.Next(allCatalogDataList.Count)];
}
