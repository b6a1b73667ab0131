/*
 * Keeps the same catalog entries in three forms: a list for random picks, a dictionary by card id
 * and lists by card set. OrganizeData fills them together and adds to what is there.
 */
namespace Korvu.Game.PlayerData;

/// <summary>All standard and gold cards of the game.</summary>
public sealed class OrganizedCatalogCardData
{
    public readonly List<FullCatalogCard> allCatalogDataList = [];
    public readonly Dictionary<CardID, FullCatalogCard> allCatalogDataDictionary = [];
    public readonly Dictionary<int, List<FullCatalogCard>> catalogBySetsDictionary = [];

    /// <summary>
    /// If an id occurs twice, the dictionary keeps the later entry, while both lists keep both.
    /// </summary>
    public void OrganizeData(List<FullCatalogCard> data)
    {
        foreach (var entry in data)
        {
            allCatalogDataDictionary[entry.id] = entry;
            if (!catalogBySetsDictionary.TryGetValue(entry.card.cardSetID, out var cardsOfSet))
                catalogBySetsDictionary[entry.card.cardSetID] = cardsOfSet = [];
            cardsOfSet.Add(entry);
            allCatalogDataList.Add(entry);
        }
    }

    public FullCatalogCard? GetFullCatalogCard(CardID cardID) => allCatalogDataDictionary.GetValueOrDefault(cardID);

    /// <summary>
    /// The catalog must be filled first; an empty list makes the indexer throw.
    /// </summary>
    public FullCatalogCard GetRandomFullCatatlogCard() =>
        allCatalogDataList[Random.Shared.Next(allCatalogDataList.Count)];
}
