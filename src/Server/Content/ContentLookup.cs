/*
 * Turns the content tables into dictionaries, lists and ready JSON when it is constructed, so that
 * later searches need not scan or serialize them again. Cards, prices, quests and collectible
 * cards come from GameTables; shop, chests, packs and rules come from ServerOnlyContent. Title
 * data is served as JSON text by key. The service status and the community message are the
 * exceptions, as their current value is read on each access.
 */
using Korvu.Records.Calls;
using Korvu.Records.Content;
using static Korvu.Records.Backend.PlayfabDataClasses;
using Quest = Korvu.Records.Backend.PlayfabDataClasses.AllPlayfabQuestData.PlayfabQuestData;

namespace Korvu.Server.Content;

/// <summary>The tables from the content folder, prepared for quick searches.</summary>
public sealed class ContentLookup
{
    readonly ServerOnlyContent serverContent;
    readonly ServerOptions options;
    readonly Dictionary<string, string> titleData;
    /// <summary>
    /// Keyed by the name of the card set, which must equal the trait name that a look gives.
    /// </summary>
    readonly Dictionary<string, int> cardSetIdsByTrait;
    /// <summary>
    /// Kept in table order, since FindPowerId takes the first power that contains the trait.
    /// </summary>
    readonly List<Korvu_PowerTrait> powers;
    /// <summary>
    /// A normal card of rarity 2 is under both (2, false) and (2, true), a basic discipline card
    /// only under (2, true). A key without cards gives an empty sequence, not an error.
    /// </summary>
    readonly ILookup<(int Rarity, bool IsGold), PlayfabCardData> collectibleCards;

    public IReadOnlyDictionary<int, PlayfabCardData> Cards { get; }
    public IReadOnlyList<Korvu_LocalData> KorvuLooks { get; }
    public IReadOnlyDictionary<int, Korvu_Discipline> Disciplines { get; }
    public int DojoMasterUnlockLevel { get; }
    public IReadOnlyDictionary<int, CardForgingData> ForgingPrices { get; }
    public IReadOnlyList<Quest> Quests { get; }
    public XPSystemData ExperienceRules => serverContent.ExperienceRules;

    /// <summary>Each table lists a chest type for every rank. Each victory of a player uses the next table.</summary>
    public IReadOnlyList<ChestTablesData> ChestTypeTables => serverContent.ChestTypeTables;

    public IReadOnlyList<PackRewardData> Packs => serverContent.Packs;
    public CommunityMessageClientData CommunityMessage => serverContent.CommunityMessage.Value;
    public int DeckSize { get; }
    public NewPlayerData NewPlayer => serverContent.NewPlayer;
    public IReadOnlyDictionary<string, IReadOnlyDictionary<string, CatalogueItem>> Catalogues { get; }

    /// <summary>
    /// The fields must be assigned first, because ExperienceRules reads serverContent while the
    /// title data is built. A duplicate key in a table that becomes a dictionary throws here, so
    /// such content fails at construction and not during a call.
    /// </summary>
    public ContentLookup(GameTables tables, ServerOnlyContent serverContent, ServerOptions options)
    {
        (this.serverContent, this.options) = (serverContent, options);
        Cards = tables.CardRules.ToDictionary(card => card.currentId);
        KorvuLooks = tables.KorvuLooks.korvuLocalData;
        Disciplines = tables.Disciplines.allDisciplines.ToDictionary(discipline => discipline.id);
        // Taken from the last row, so the order of the table matters and it must not be empty.
        DojoMasterUnlockLevel = tables.Masters.allLocalMasterData[^1].levelReq;
        ForgingPrices = tables.CardForging.cardForgingData.ToDictionary(row => row.cardRarityID);
        DeckSize = tables.MatchSettings.MaxNumCardsInDeck;
        Quests = tables.Quests.allPlayfabQuestData;

        powers = tables.PowerTraits.allTraits;

        var sets = tables.CardSets.allCardSets;
        cardSetIdsByTrait = sets.Where(set => set.cardSetSimpleEnum == GameEnums.CardSetSimpleEnum.Trait)
            .ToDictionary(set => set.name, set => set.currentId);
        // Cards from sets of any other kind are left out of the collectible cards.
        var collectibleSetIds = sets.Where(set =>
            set.cardSetSimpleEnum is GameEnums.CardSetSimpleEnum.Trait or GameEnums.CardSetSimpleEnum.Discipline)
            .Select(set => set.currentId).ToHashSet();
        // Players get basic cards along with a discipline, so only their gold versions are collectible.
        collectibleCards = (
            from card in tables.CardRules
            where collectibleSetIds.Contains(card.cardSetID)
            from isGold in new[] { false, true }
            where isGold || !card.baseDisciplineCard
            select (card, isGold)).ToLookup(entry => (entry.card.cardRarityID, entry.isGold), entry => entry.card);

        Catalogues = new Dictionary<string, IReadOnlyDictionary<string, CatalogueItem>>
        {
            // The game requests this catalogue, which is always empty.
            ["0"] = new Dictionary<string, CatalogueItem>(),
            ["Shop"] = serverContent.Shop.ToDictionary(item => item.ItemId),
        };

        // Written to JSON once, so changes made to these objects afterwards do not reach the game.
        // The service status is missing here because GetTitleData writes it anew for each request.
        titleData = new Dictionary<string, object>
        {
            [TitleDataKeys.ServiceStatusSettingsData] = new ServerStatusSettingsData(),
            [TitleDataKeys.SentryControllerData] = new SentryTitleData(),
            [TitleDataKeys.CardCatalogPlayfabData] = tables.CardRules,
            [TitleDataKeys.ChestPlayfabData] = new ChestPlayfabLookupData
            {
                tablesData = serverContent.ChestTypeTables, rewardsData = serverContent.Chests,
            },
            [TitleDataKeys.XPData] = ExperienceRules,
            [TitleDataKeys.PackRewardData] = serverContent.Packs,
            [TitleDataKeys.AnalyticsKeys] = new AnalyticsKeysData(),
            [PlayFabInternalTitleDataKeys.Versions] = serverContent.Versions,
        }.ToDictionary(entry => entry.Key, entry => RecordJson.Write(entry.Value));
    }

    /// <summary>
    /// Adds the one key that is not in the dictionary but that GetTitleData answers all the same.
    /// </summary>
    public IEnumerable<string> AllTitleDataKeys => titleData.Keys.Append(TitleDataKeys.ServiceStatusData);

    /// <summary>
    /// Gives null for an unknown key.
    /// </summary>
    public string? GetTitleData(string key) =>
        key == TitleDataKeys.ServiceStatusData ? RecordJson.Write(CreateStatus()) : titleData.GetValueOrDefault(key);

    /// <summary>The tutorial's chest has no row of its own and uses the first row.</summary>
    public ChestRewardData GetChest(int chestRarity) =>
        serverContent.Chests[chestRarity < serverContent.Chests.Count ? chestRarity : 0];

    /// <summary>
    /// Copies the cards into a new list, so a caller can change it without harming the lookup.
    /// </summary>
    public List<PlayfabCardData> GetCollectibleCards(int rarity, bool isGold) =>
        [.. collectibleCards[(rarity, isGold)]];

    /// <summary>
    /// The rarity comes from the card table, not from the caller, and an unknown id gives false.
    /// For a basic discipline card, only the gold version gives true.
    /// </summary>
    public bool IsCollectible(CardID card) =>
        Cards.TryGetValue(card.id, out var data) && collectibleCards[(data.cardRarityID, card.isGold)].Contains(data);

    /// <summary>
    /// Keeps one entry per trait name, in the same order; a trait without a card set gives 0.
    /// </summary>
    public List<int> GetTraitCardSetIds(Korvu_LocalData look) =>
        [.. look.GetTraitNames().Select(trait => cardSetIdsByTrait.GetValueOrDefault(trait))];

    /// <param name="trait">The id of the trait's card set.</param>
    public int? FindPowerId(int trait) => powers.Find(power => power.traits.Contains(trait))?.id;

    ServerStatusData CreateStatus()
    {
        // Value is read once, so that all fields below come from the same status even if it
        // changes meanwhile.
        var status = serverContent.Status.Value;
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
