using System.Text;
using Korvu.Records.Content;
using Korvu.Server.Content;
using Korvu.Server.Economy;
using static Korvu.Records.Backend.PlayfabDataClasses;
using static Korvu.Records.GameEnums;

namespace Korvu.Server.Tests;

/// <summary>
/// Simulates a player who plays two matches every evening for a month, wins every second one, and adopts new creatures
/// now and then.
/// </summary>
sealed class MonthSimulation(int seed)
{
    const DisciplineEnum Discipline = DisciplineEnum.Raderidaz;

    const int Days = 31;

    /// <summary>The month is extended up to this day while the player lacks cards of the discipline.</summary>
    const int MaxDays = 45;

    /// <summary>The quest progress from a match of eight minutes.</summary>
    static readonly Dictionary<QuestTrackedStat, int> QuestProgressPerMatch = new()
    {
        [QuestTrackedStat.GamesPlayed] = 1, [QuestTrackedStat.DamageDealt] = 45,
        [QuestTrackedStat.DamageToEnemyHeroes] = 25,
        [QuestTrackedStat.CardsPlayed] = 16, [QuestTrackedStat.FightersKilled] = 7, [QuestTrackedStat.PowersUsed] = 3,
        [QuestTrackedStat.TurnsTaken] = 9, [QuestTrackedStat.BarksSpent] = 40, [QuestTrackedStat.PlayEvenCostCards] = 8,
        [QuestTrackedStat.PlayOddCostCards] = 8, [QuestTrackedStat.PlayCommonCards] = 8,
        [QuestTrackedStat.PlayRareCards] = 5,
        [QuestTrackedStat.PlayEpicCards] = 3, [QuestTrackedStat.PlayCardsThatCost3OrLess] = 9,
        [QuestTrackedStat.WeaponAttacks] = 2,
        [QuestTrackedStat.AttackEnemyKavomariwithFightersXTimes] = 6, [QuestTrackedStat.TriggerBattlecryXTimes] = 8,
        [QuestTrackedStat.TriggerDeathrattleXTimes] = 3, [QuestTrackedStat.PlayFightersWithEager] = 2,
        [QuestTrackedStat.KavomariPats] = 2,
    };

    readonly TestServer server = new() { Random = new Random(seed) };
    readonly StringBuilder report = new("day  level  Zozove  Essence  opened  cards  discipline  gain\n");

    /// <summary>A table with one line for each day.</summary>
    public string Report => report.ToString();

    /// <summary>The number of days in the month for which the report names no gain.</summary>
    public int DaysWithoutGain { get; private set; }

    /// <summary>The first day on which the player owned all cards of the discipline, or 0.</summary>
    public int DisciplineCompleteDay { get; private set; }

    GameData Data => server.Host.Services.GetRequiredService<GameData>();

    public static async Task<MonthSimulation> RunAsync(int seed)
    {
        var month = new MonthSimulation(seed);
        await month.server.InitializeAsync();
        await month.PlayMonthAsync();
        await month.server.DisposeAsync();
        return month;
    }

    async Task PlayMonthAsync()
    {
        var player = await server.NewPlayerAsync();
        var creatureId = await player.CreateCreatureAsync(Discipline);
        var previousPossessions = await ListPossessionsAsync(player);

        for (var day = 1; day <= Days || (DisciplineCompleteDay == 0 && day <= MaxDays); day++)
        {
            await player.RunAsync("GetCommunityMessage");
            var openedCount = await OpenReadyChestsAsync(player);
            for (var match = 0; match < 2; match++)
                await PlayMatchAsync(player, creatureId, victory: match == day % 2);
            await ClaimQuestsAsync(player);
            if (day % 5 == 0
                && await player.GetBalanceAsync(VirtualCurrencies.Zozove) >= ServerConstants.KORVU_ZOZOVE_COST
                && await HasFreeSlotAsync(player))
                await player.CreateCreatureAsync(Discipline);
            openedCount += await BuyAndOpenPacksAsync(player);
            await StartUnlockingChestAsync(player);
            await CraftMissingCardsAsync(player);

            var currentPossessions = await ListPossessionsAsync(player);
            var gains = currentPossessions.Except(previousPossessions).ToList();
            previousPossessions = currentPossessions;
            var (owned, total) = await CountDisciplineCardsAsync(player);
            if (owned == total && DisciplineCompleteDay == 0)
                DisciplineCompleteDay = day;
            var zozove = await player.GetBalanceAsync(VirtualCurrencies.Zozove);
            var essence = await player.GetBalanceAsync(VirtualCurrencies.Essence);
            var cards = (await player.ReadCardsAsync()).allInventoryCards.Sum(row => row.countStandard + row.countGold);
            report.AppendLine($"{day,3}  {await ReadLevelAsync(player),5}  {zozove,6}  {essence,7}  {openedCount,6}  "
                + $"{cards,5}  {owned}/{total}       {string.Join(", ", gains)}");
            Assert.True(openedCount > 0, $"Nothing was opened on day {day}.");
            if (gains.Count == 0 && day <= Days)
                DaysWithoutGain++;
            server.Time.Now += TimeSpan.FromDays(1);
        }
    }

    async Task<bool> HasFreeSlotAsync(TestPlayer player)
    {
        var level = await ReadLevelAsync(player);
        return (await ReadCreaturesAsync(player)).Count < ActiveSlots.InitialCount
            + Data.Disciplines.Values.Count(discipline => discipline.levelRequirement <= level);
    }

    async Task PlayMatchAsync(TestPlayer player, int creatureId, bool victory)
    {
        await player.RunAsync("SetGameStartTime");
        server.Time.Now += TimeSpan.FromMinutes(8);
        var result = await player.ReportMatchAsync(creatureId, victory);
        foreach (var reward in result.rewardUnlockData!.unlockRewards)
            if (reward.korvuItem is { } newcomer)
                await player.RunAsync<SelectDisciplineResultData>("DisciplineSelection", new SelectDisciplineRequestData
                {
                    korvuID = newcomer.newKorvuData.kavomariID,
                    disciplineID = newcomer.startingDisciplineIndex,
                });
        await ReportQuestProgressAsync(player, new(QuestProgressPerMatch)
        {
            [QuestTrackedStat.GamesWon] = victory ? 1 : 0,
            [QuestTrackedStat.WinasRaderidaz] = victory ? 1 : 0,
            [QuestTrackedStat.PlayasRaderidaz] = 1,
        });
    }

    static Task ReportQuestProgressAsync(TestPlayer player, Dictionary<QuestTrackedStat, int> counts) =>
        player.RunAsync<AllTrackedQuestData>("UpdateQuestData",
            new UpdatedQuestData { updatedStatData = counts.ToDictionary(row => (int)row.Key, row => row.Value) });

    static async Task ClaimQuestsAsync(TestPlayer player)
    {
        var quests = (await player.RunAsync<AllTrackedQuestData>("GetQuestData", "")).allQuests.Values
            .SelectMany(period => period.allActiveQuests.Values);
        foreach (var quest in quests.Where(quest => !quest.claimed
            && quest.currentAmount >= quest.playfabQuestData!.requiredAmount))
            await player.RunAsync<ClaimQuestResultData>("ClaimQuestReward", quest.playfabQuestData!.questID);
    }

    static async Task<List<TrackedChest>> ReadChestsAsync(TestPlayer player) =>
        [.. (await player.ReadAsync<AllTrackedChestData>(UserDataKeys.ChestData)).allKorvuChestsData.Values
            .SelectMany(chests => chests.allChests)];

    async Task<int> OpenReadyChestsAsync(TestPlayer player)
    {
        var readyChests = (await ReadChestsAsync(player)).Where(chest => chest.unlockTimer != default
            && chest.unlockTimer <= server.Time.Now).ToList();
        foreach (var chest in readyChests)
            await player.RunAsync<List<RewardData>>("UnlockChest", chest);
        await ReportQuestProgressAsync(player, new() { [QuestTrackedStat.ChestsOpened] = readyChests.Count });
        return readyChests.Count;
    }

    static async Task StartUnlockingChestAsync(TestPlayer player)
    {
        var chests = await ReadChestsAsync(player);
        if (chests.Count > 0 && chests.All(chest => chest.unlockTimer == default))
            await player.RunAsync<DateTime>("StartUnlockingChest", chests[0]);
    }

    static async Task<int> BuyAndOpenPacksAsync(TestPlayer player)
    {
        while (await player.GetBalanceAsync(VirtualCurrencies.Zozove) >= 100)
            await player.CallAsync(new PurchaseItem("Shop", "sc_korvu_cardpack1", VirtualCurrencies.Zozove, 100));
        var packs = (await player.CallAsync(new GetInventory())).Items.Sum(item => item.RemainingUses ?? 0);
        for (var i = 0; i < packs; i++)
            await player.RunAsync<List<RewardData>>("OpenCardPack",
                new OpenPackRequest { packItemID = "sc_korvu_cardpack", amount = 1 });
        await ReportQuestProgressAsync(player, new() { [QuestTrackedStat.OpenCardPacks] = packs });
        return packs;
    }

    // Dismantles the common and rare cards that no creature of the player can use. This gives Essence, which pays for
    // new cards: first those of the discipline, then epic ones.
    async Task CraftMissingCardsAsync(TestPlayer player)
    {
        var usableSets = GetUsableCardSets(await ReadCreaturesAsync(player));
        var uselessCards = (await player.ReadCardsAsync()).allInventoryCards
            .Where(row => row.countStandard > 0 && !usableSets.Contains(Data.Cards[row.itemId].cardSetID)
                && Data.Cards[row.itemId].cardRarityID <= (int)CardRarityEnum.Rare)
            .ToList();
        if (uselessCards.Count > 0)
            await player.RunAsync<DismantleCardsResultData>("DismantleCards",
                new CardCraftingData(
                    uselessCards.ConvertAll(row => new CardIDData(row.itemId, false, row.itemInstanceId, false)),
                    uselessCards.ConvertAll(row => row.countStandard)));

        var owned = (await player.ReadCardsAsync()).allInventoryCards.Select(row => row.itemId).ToHashSet();
        var missingCards = Data.Cards.Values
            .Where(card => usableSets.Contains(card.cardSetID) && !owned.Contains(card.currentId))
            .Where(card => card.cardSetID == (int)Discipline || card.cardRarityID == (int)CardRarityEnum.Epic)
            .OrderByDescending(card => card.cardSetID == (int)Discipline);
        foreach (var card in missingCards)
            if (await player.GetBalanceAsync(VirtualCurrencies.Essence)
                >= Data.ForgingPrices[card.cardRarityID].forgingCost)
                await player.RunAsync<CraftCardsResultData>("CraftCards",
                    new CardCraftingData([new CardIDData(card.currentId, false, "", false)], [1]));
    }

    /// <summary>
    /// Describes the player's creatures, the cards that these can use, and all gold cards. A second copy counts as a
    /// possession of its own, unless the card is common.
    /// </summary>
    async Task<List<string>> ListPossessionsAsync(TestPlayer player)
    {
        var creatures = await ReadCreaturesAsync(player);
        var usableSets = GetUsableCardSets(creatures);
        var cards = (await player.ReadCardsAsync()).allInventoryCards.Select(row =>
            (row, card: Data.Cards[row.itemId])).ToList();
        string Describe(PlayfabCardData card)
        {
            var name = GameTables.Shipped.CardData.localCards.Find(local => local.currentID == card.currentId)?.name;
            return $"{name} ({(CardRarityEnum)card.cardRarityID})";
        }
        return
        [
            .. creatures.Select(creature => $"a creature of {(DisciplineEnum)creature.diciplineID}"),
            .. cards.Where(entry => entry.row.countGold > 0).Select(entry => $"gold {Describe(entry.card)}"),
            .. cards.Where(entry => usableSets.Contains(entry.card.cardSetID)).Select(entry => Describe(entry.card)),
            .. cards.Where(entry => usableSets.Contains(entry.card.cardSetID) && entry.row.countStandard > 1
                && entry.card.cardRarityID > 0)
                .Select(entry => $"a second {Describe(entry.card)}"),
        ];
    }

    static async Task<List<KavomariCharacterPlayfabData>> ReadCreaturesAsync(TestPlayer player)
    {
        var creatures = new List<KavomariCharacterPlayfabData>();
        foreach (var key in UserDataKeys.GetAllCollectionKeys())
            creatures.AddRange((await player.ReadAsync<Dictionary<int, KavomariCharacterPlayfabData>>(key)).Values);
        return creatures;
    }

    static HashSet<int> GetUsableCardSets(List<KavomariCharacterPlayfabData> creatures) =>
        creatures.SelectMany(creature => creature.kavomariAttributes.Append(creature.diciplineID)).ToHashSet();

    async Task<(int Owned, int Total)> CountDisciplineCardsAsync(TestPlayer player)
    {
        var cardIds = Data.Cards.Values.Where(card => card.cardSetID == (int)Discipline)
            .Select(card => card.currentId).ToList();
        return ((await player.ReadCardsAsync()).allInventoryCards.Count(row =>
            cardIds.Contains(row.itemId)), cardIds.Count);
    }

    static async Task<int> ReadLevelAsync(TestPlayer player) =>
        (await player.ReadAsync<UserCoreData>(UserDataKeys.UserDataKey)).playerExperienceData.playerLevel;
}
