using Korvu.Records.Calls;
using Korvu.Records.Content;
using static Korvu.Records.Backend.PlayfabDataClasses;
using Quest = Korvu.Records.Backend.PlayfabDataClasses.AllPlayfabQuestData.PlayfabQuestData;

namespace Korvu.Server.Content;

/// <summary>The tables in a form that the server can search quickly.</summary>
public sealed class GameData
{
    readonly ServerTables server;
    readonly ServerOptions options;
    readonly Dictionary<string, string> titleData;
    readonly Dictionary<string, int> traitSets;
    readonly List<Korvu_PowerTrait> powers;
    readonly ILookup<(int Rarity, bool IsGold), PlayfabCardData> collectible;

    public IReadOnlyDictionary<int, PlayfabCardData> Cards { get; }
    public IReadOnlyList<Korvu_LocalData> Looks { get; }
    public IReadOnlyDictionary<int, Korvu_Discipline> Disciplines { get; }

    /// <summary>
    /// The level that unlocks Torvik as an opponent. The other masters are unlocked with their disciplines.
    /// </summary>
    public int DojoMasterLevel { get; }
    public IReadOnlyDictionary<int, CardForgingData> Forging { get; }
    public IReadOnlyList<Quest> Quests { get; }
    public XPSystemData Levels => server.Levels;
    public IReadOnlyList<ChestTablesData> ChestTables => server.ChestTables;
    public IReadOnlyList<PackRewardData> Packs => server.Packs;
    public CommunityMessageClientData CommunityMessage => server.CommunityMessage.Value;
    public int DeckSize { get; }
    public NewPlayer NewPlayer => server.NewPlayer;

    /// <summary>
    /// The items of each catalogue. The catalogue "0" for cards is empty, because cards are stored as records.
    /// </summary>
    public IReadOnlyDictionary<string, IReadOnlyDictionary<string, CatalogueItem>> Catalogues { get; }

    public GameData(GameTables tables, ServerTables server, ServerOptions options)
    {
        (this.server, this.options) = (server, options);
        Cards = tables.CardCatalogue.ToDictionary(card => card.currentId);
        Looks = tables.KorvuLooks.korvuLocalData;
        Disciplines = tables.Disciplines.allDisciplines.ToDictionary(discipline => discipline.id);
        DojoMasterLevel = tables.Masters.allLocalMasterData[^1].levelReq;
        Forging = tables.CardForging.cardForgingData.ToDictionary(row => row.cardRarityID);
        DeckSize = tables.MatchSettings.MaxNumCardsInDeck;
        Quests = tables.Quests.allPlayfabQuestData;

        powers = tables.KorvPowerTraits.allTraits;

        var sets = tables.CardSets.allCardSets;
        traitSets = sets.Where(set => set.cardSetSimpleEnum == GameEnums.CardSetSimpleEnum.Trait)
            .ToDictionary(set => set.name, set => set.currentId);
        var playable = sets.Where(set =>
            set.cardSetSimpleEnum is GameEnums.CardSetSimpleEnum.Trait or GameEnums.CardSetSimpleEnum.Discipline)
            .Select(set => set.currentId).ToHashSet();
        // The standard copies of a discipline's basic cards are only granted together with the discipline.
        collectible = (from card in tables.CardCatalogue
                       where playable.Contains(card.cardSetID)
                       from isGold in new[] { false, true }
                       where isGold || !card.baseDisciplineCard
                       select (card, isGold)).ToLookup(row => (row.card.cardRarityID, row.isGold), row => row.card);

        Catalogues = new Dictionary<string, IReadOnlyDictionary<string, CatalogueItem>>
        {
            ["0"] = new Dictionary<string, CatalogueItem>(),
            ["Shop"] = server.Shop.ToDictionary(item => item.ItemId),
        };

        titleData = new Dictionary<string, object>
        {
            [TitleDataKeys.ServiceStatusSettingsData] = new ServerStatusSettingsData(),
            [TitleDataKeys.SentryControllerData] = new SentryTitleData(),
            [TitleDataKeys.CardCatalogPlayfabData] = tables.CardCatalogue,
            [TitleDataKeys.ChestPlayfabData] = new ChestPlayfabLookupData
            {
                tablesData = server.ChestTables, rewardsData = server.Chests,
            },
            [TitleDataKeys.XPData] = Levels,
            [TitleDataKeys.PackRewardData] = server.Packs,
            [TitleDataKeys.AnalyticsKeys] = new AnalyticsKeysData(),
            [PlayFabInternalTitleDataKeys.Versions] = server.Versions,
        }.ToDictionary(entry => entry.Key, entry => RecordJson.Write(entry.Value));
    }

    /// <summary>All keys that <see cref="GetTitleData"/> accepts.</summary>
    public IEnumerable<string> SharedKeys => titleData.Keys.Append(TitleDataKeys.ServiceStatusData);

    /// <summary>Data that is the same for all players, as JSON.</summary>
    public string? GetTitleData(string key) =>
        key == TitleDataKeys.ServiceStatusData ? RecordJson.Write(CreateStatus()) : titleData.GetValueOrDefault(key);

    /// <summary>
    /// Returns the contents of a chest. The chest of the tutorial has its own number, but the contents of the first
    /// one.
    /// </summary>
    public ChestRewardData GetChest(int chestRarity) =>
        server.Chests[chestRarity < server.Chests.Count ? chestRarity : 0];

    /// <summary>The cards of a rarity that can be drawn, crafted and scrapped.</summary>
    public List<PlayfabCardData> GetCollectibleCards(int rarity, bool isGold) => [.. collectible[(rarity, isGold)]];

    public bool IsCollectible(CardID card) =>
        Cards.TryGetValue(card.id, out var data) && collectible[(data.cardRarityID, card.isGold)].Contains(data);

    public List<int> GetTraitSets(Korvu_LocalData look) =>
        [.. look.GetTraitNames().Select(trait => traitSets.GetValueOrDefault(trait))];

    /// <summary>The power that a trait grants, or null.</summary>
    public int? FindPower(int trait) => powers.Find(power => power.traits.Contains(trait))?.id;

    // Without a configured key, nobody can bypass the maintenance lock.
    ServerStatusData CreateStatus()
    {
        var status = server.Status.Value;
        return new()
        {
            MaintenanceModeEnabled = status.MaintenanceModeEnabled,
            CurrentVersion = status.CurrentVersion,
            StartTime = status.StartTime,
            EndTime = status.EndTime,
            DevKey = ServerStatusData.HashKey(options.DeveloperKey),
        };
    }
}
