/*
 * Holds the shipped Korvu tables and an index of the player's own Korvu. InitEssentials fills the
 * appearance table and subscribes to the inventory event; each time that event is raised,
 * CreatePlayfabKorvuData joins the server records with their appearances into a new
 * korvuInventoryItems. The lookups and lists read that index. Changes go to the server first, and
 * local data follows only after a success. CardService and ChestService must be initialized before
 * the members that use them are called.
 */
using Korvu.Records.Content;

namespace Korvu.Game.PlayerData;

/// <summary>Knows what each Korvu looks like, and which of them the player owns.</summary>
public sealed partial class KorvuService : Component, IServiceStandard
{
    const int BaseActiveKorvuLimit = 6;

    public static KorvuService instance = null!;

    public SO_CardSets_GSImported cardSets = GameTables.Shipped.CardSets;
    public SO_KorvuWeights_GSImported korvuImportData = GameTables.Shipped.KorvuLooks;
    public SO_KorvPowerTraits_GSImported powerTraits = GameTables.Shipped.PowerTraits;
    public SO_Discipline_GSImported discipline = GameTables.Shipped.Disciplines;
    public KorvuAIDataList aiDataList = GameTables.Shipped.Opponents;
    public SO_KorvuTraitWeights_GSImported korvuTraitWeights = GameTables.Shipped.KorvuTraits;

    /// <summary>
    /// Replaced as a whole whenever the inventory event is raised, so code that keeps a reference
    /// to it goes on seeing the old items.
    /// </summary>
    public OrganizedKorvuItemData korvuInventoryItems = new();

    public readonly Dictionary<int, Korvu_LocalData> allKorvuAppearanceData = [];

    /// <summary>
    /// The look that CurrentKorvuAppearance falls back on.
    /// </summary>
    public Korvu_LocalData FtueKorvuData { get; set; } = new()
    {
        id = 1, fur = "Caramel", eyes = "Bright", mouth = "Grin", clothes = "Gi",
        headwear = "Headband", accessory = "Scarf",
        disciplineID = (int)DisciplineEnum.Raderidaz,
    };

    /// <summary>
    /// Having no deck counts as id 0. An id that is missing from the table gives FtueKorvuData, so
    /// the result does not depend on a deck being chosen.
    /// </summary>
    public Korvu_LocalData CurrentKorvuAppearance =>
        allKorvuAppearanceData.GetValueOrDefault(CardService.instance.CurrentPlayerDeck?.kavomariID ?? 0)
        ?? FtueKorvuData;

    /// <summary>
    /// Counts the whole index, including items that IsValid rejects, so it can exceed the length of
    /// the inventory lists.
    /// </summary>
    public int NumOwnedKorvus => korvuInventoryItems.allKorvuIDDictionary.Count;

    /// <summary>
    /// A slot with korvuID 0 counts as empty.
    /// </summary>
    public int NumOwnedActiveKorvus =>
        ServerService.User.UserPlayerData.userKorvuSlotsData.allActiveSlots.Count(slot => slot.korvuID != 0);

    /// <summary>
    /// The table is filled before subscribing, because the handler drops Korvu whose id is not in
    /// it. Add throws if two rows share an id or if this method runs twice.
    /// </summary>
    public void InitEssentials()
    {
        instance = this;
        foreach (var appearance in korvuImportData.korvuLocalData)
            allKorvuAppearanceData.Add(appearance.id, appearance);
        User.OnPlayfabInventoryKorvuDataSet += CreatePlayfabKorvuData;
    }

    public void InitFinal() { }

    public FullKorvuItem? GetFullKorvuItemFromInventory(int korvuID) =>
        korvuInventoryItems.allKorvuIDDictionary.GetValueOrDefault(korvuID);

    public SimpleKorvuItem? GetSimpleKorvuItemFromInventory(int korvuID) =>
        GetFullKorvuItemFromInventory(korvuID) is { } item ? new SimpleKorvuItem(item) : null;

    public List<SimpleKorvuItem> GetSimpleKorvuInventoryItemList() =>
        GetFullKorvuInventoryItemList().ConvertAll(item => new SimpleKorvuItem(item));

    /// <summary>
    /// Leaves out items with a negative Korvu or discipline id. The list and its wrappers are new,
    /// so replacing a field of a wrapper does not change the index.
    /// </summary>
    public List<FullKorvuItem> GetFullKorvuInventoryItemList() =>
        [.. korvuInventoryItems.allKorvuIDDictionary.Values.Where(item => item.IsValid())
            .Select(item => new FullKorvuItem(item))];

    /// <summary>Always returns null, because unlock dates are not stored.</summary>
    public DateTime? GetUnlockDate(int korvuID) => null;

    public async Task<bool> UpdateKorvuName(SimpleKorvuItem item)
    {
        // False can also mean that the server took the name but the local collection has no such
        // Korvu.
        if (await ServerService.User.UserPlayerData.UpdateKorvuName(item) is not { results: ResultsType.Success }
            || ServerService.User.UserPlayerData.GetKorvu(item.localData.id) is not { } ownedKorvu)
            return false;
        ownedKorvu.korvuName = item.name;
        // Raising the event rebuilds the index from the collection, now with the new name, and
        // informs other subscribers.
        User.OnPlayfabInventoryKorvuDataSet?.Invoke();
        return true;
    }

    /// <summary>
    /// Makes a Korvu inactive: the player keeps it, but cannot play with it, and loses its decks and chests.
    /// </summary>
    public async Task<bool> RemoveKorvu(SimpleKorvuItem item)
    {
        // Decks and chests are dropped only after the server agrees; a failed request leaves them
        // untouched.
        if (await ServerService.User.UserPlayerData.RemoveKorvu(item) is not { results: ResultsType.Success })
            return false;
        CardService.instance.RemoveKorvuDecks(item.localData.id);
        ChestService.instance.RemoveKorvuChests(item.localData.id);
        return true;
    }

    public async Task<bool> MoveKorvuToActive(SimpleKorvuItem item) =>
        await ServerService.User.UserPlayerData.MoveKorvuToActive(item) is { results: ResultsType.Success };

    public KorvuAIData? GetRandomAIOpponent()
    {
        // The upper bound of Next is exclusive, so each index is valid. A missing or empty list
        // gives null and a warning.
        if (aiDataList.GetAIDataList is { Length: > 0 } opponents)
            return opponents[Random.Shared.Next(opponents.Length)];
        Log.Warning("AI Data List empty!");
        return null;
    }

    /// <summary>
    /// A trait without a card set counts as Common.
    /// </summary>
    public KorvuRarityEnum GetTraitRarity(string trait) =>
        FindCardSetOfTrait(trait)?.traitRarity ?? KorvuRarityEnum.Common;

    public int GetCardSetIDFromTrait(string trait) => FindCardSetOfTrait(trait)?.currentId ?? 0;

    /// <summary>
    /// Each discipline whose level is reached adds one place. For example, at level 10 with
    /// requirements 1, 5 and 12, two are reached and the limit is 6 + 2 = 8.
    /// </summary>
    public int GetMaximumActiveKorvuCount()
    {
        var level = ServerService.User.UserPlayerData.userCoreData.playerExperienceData.playerLevel;
        var unlockedDisciplineCount = discipline.allDisciplines.Count(row => row.levelRequirement <= level);
        return BaseActiveKorvuLimit + unlockedDisciplineCount;
    }

    /// <summary>
    /// The total and the active count have separate limits, and reaching either one blocks
    /// recruitment even if the player can pay.
    /// </summary>
    public bool IsKorvuRecruitmentAvailable() =>
        NumOwnedKorvus < ServerConstants.MAX_KORVUS
        && NumOwnedActiveKorvus < GetMaximumActiveKorvuCount()
        && ServerService.User.Currency.Zozove >= ServerConstants.KORVU_ZOZOVE_COST;

    /// <summary>
    /// Undoes the subscription of InitEssentials; otherwise the event would go on calling this
    /// component after its destruction.
    /// </summary>
    protected override void OnDestroy() => User.OnPlayfabInventoryKorvuDataSet -= CreatePlayfabKorvuData;

    /// <summary>Each trait has a card set with the same name.</summary>
    CardSet? FindCardSetOfTrait(string traitName) => cardSets.allCardSets.Find(set => set.name == traitName);

    void CreatePlayfabKorvuData()
    {
        // The collection is nested two levels deep, so the inner values are flattened into one
        // sequence.
        var korvuCollection = ServerService.User.UserPlayerData.userKorvuCollectionData.Values
            .SelectMany(korvuById => korvuById.Values);
        // Starts from an empty index, because OrganizeData throws on an id that is already
        // present.
        korvuInventoryItems = new OrganizedKorvuItemData();
        // Records without a known appearance are filtered out first, since the indexer in Select
        // would throw on them.
        korvuInventoryItems.OrganizeData([.. korvuCollection
            .Where(korvu => allKorvuAppearanceData.ContainsKey(korvu.kavomariID))
            .Select(korvu => new FullKorvuItem(korvu, allKorvuAppearanceData[korvu.kavomariID]))]);
    }
}
