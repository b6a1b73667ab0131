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

    const int Days = 31, MaxDays = 45;

    // The quest progress from a match of eight minutes.
    static readonly Dictionary<QuestTrackedStat, int> CountersPerMatch = new()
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

    public int DaysWithoutGain { get; private set; }

    /// <summary>The day on which the player owned all cards of the discipline.</summary>
    public int DisciplineCompleteDay { get; private set; }

    GameData Data => server.Game.Services.GetRequiredService<GameData>();

    public static async Task<MonthSimulation> RunAsync(int seed)
    {
        var month = new MonthSimulation(seed);
        await month.server.InitializeAsync();
        await month.PlayAsync();
        await month.server.DisposeAsync();
        return month;
    }

    async Task PlayAsync()
    {
        var player = await server.NewPlayerAsync();
        var creature = await player.CreateCreatureAsync(Discipline);
        var previous = await ListPossessionsAsync(player);

        for (var day = 1; day <= Days || (DisciplineCompleteDay == 0 && day <= MaxDays); day++)
        {
            await player.RunAsync("GetCommunityMessage");
            var opened = await OpenReadyChestsAsync(player);
            for (var match = 0; match < 2; match++)
                await PlayAsync(player, creature, victory: match == day % 2);
            await ClaimQuestsAsync(player);
            if (day % 5 == 0 && await player.GetBalanceAsync("KB") >= ServerConstants.KORVU_ZOZOVE_COST
                && await HasPlaceAsync(player))
                await player.CreateCreatureAsync(Discipline);
            opened += await OpenPacksAsync(player);
            await StartChestAsync(player);
            await CraftMissingAsync(player);

            var current = await ListPossessionsAsync(player);
            var gains = current.Except(previous).ToList();
            previous = current;
            var (owned, total) = await CountDisciplineAsync(player);
            if (owned == total && DisciplineCompleteDay == 0)
                DisciplineCompleteDay = day;
            var (zozove, essence) = (await player.GetBalanceAsync("KB"), await player.GetBalanceAsync("ES"));
            var cards = (await player.ReadCardsAsync()).allInventoryCards.Sum(row => row.countStandard + row.countGold);
            report.AppendLine($"{day,3}  {await LevelAsync(player),5}  {zozove,6}  {essence,7}  {opened,6}  "
                + $"{cards,5}  {owned}/{total}       {string.Join(", ", gains)}");
            Assert.True(opened > 0, $"Nothing was opened on day {day}.");
            if (gains.Count == 0 && day <= Days)
                DaysWithoutGain++;
            server.Time.Now += TimeSpan.FromDays(1);
        }
    }

    async Task<bool> HasPlaceAsync(TestPlayer player)
    {
        var level = await LevelAsync(player);
        return (await CreaturesAsync(player)).Count < ActiveSlots.InitialCount
            + Data.Disciplines.Values.Count(discipline => discipline.levelRequirement <= level);
    }

    async Task PlayAsync(TestPlayer player, int creature, bool victory)
    {
        await player.RunAsync("SetGameStartTime");
        server.Time.Now += TimeSpan.FromMinutes(8);
        var result = await player.ReportMatchAsync(creature, victory);
        foreach (var reward in result.rewardUnlockData!.unlockRewards)
            if (reward.korvuItem is { } newcomer)
                await player.RunAsync<SelectDisciplineResultData>("DisciplineSelection", new SelectDisciplineRequestData
                {
                    korvuID = newcomer.newKorvuData.kavomariID,
                    disciplineID = newcomer.startingDisciplineIndex,
                });
        await ReportQuestProgressAsync(player, new(CountersPerMatch)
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

    static async Task<List<TrackedChest>> ChestsAsync(TestPlayer player) =>
        [.. (await player.ReadAsync<AllTrackedChestData>(UserDataKeys.ChestData)).allKorvuChestsData.Values
            .SelectMany(chests => chests.allChests)];

    async Task<int> OpenReadyChestsAsync(TestPlayer player)
    {
        var ready = (await ChestsAsync(player)).Where(chest => chest.unlockTimer != default
            && chest.unlockTimer <= server.Time.Now).ToList();
        foreach (var chest in ready)
            await player.RunAsync<List<RewardData>>("UnlockChest", chest);
        await ReportQuestProgressAsync(player, new() { [QuestTrackedStat.ChestsOpened] = ready.Count });
        return ready.Count;
    }

    static async Task StartChestAsync(TestPlayer player)
    {
        var chests = await ChestsAsync(player);
        if (chests.Count > 0 && chests.All(chest => chest.unlockTimer == default))
            await player.RunAsync<DateTime>("StartUnlockingChest", chests[0]);
    }

    static async Task<int> OpenPacksAsync(TestPlayer player)
    {
        while (await player.GetBalanceAsync("KB") >= 100)
            await player.CallAsync(new PurchaseItem("Shop", "sc_korvu_cardpack1", "KB", 100));
        var packs = (await player.CallAsync(new GetInventory())).Items.Sum(item => item.RemainingUses ?? 0);
        for (var i = 0; i < packs; i++)
            await player.RunAsync<List<RewardData>>("OpenCardPack",
                new OpenPackRequest { packItemID = "sc_korvu_cardpack", amount = 1 });
        await ReportQuestProgressAsync(player, new() { [QuestTrackedStat.OpenCardPacks] = packs });
        return packs;
    }

    // Scraps the common and rare cards that none of the player's creatures can use. Crafts missing cards as soon as
    // there is enough Essence: first those of the discipline, then epic ones.
    async Task CraftMissingAsync(TestPlayer player)
    {
        var sets = GetUsableSets(await CreaturesAsync(player));
        var useless = (await player.ReadCardsAsync()).allInventoryCards
            .Where(row => row.countStandard > 0 && !sets.Contains(Data.Cards[row.itemId].cardSetID)
                && Data.Cards[row.itemId].cardRarityID <= (int)CardRarityEnum.Rare)
            .ToList();
        if (useless.Count > 0)
            await player.RunAsync<DismantleCardsResultData>("DismantleCards",
                new CardCraftingData(
                    useless.ConvertAll(row => new CardIDData(row.itemId, false, row.itemInstanceId, false)),
                    useless.ConvertAll(row => row.countStandard)));

        var owned = (await player.ReadCardsAsync()).allInventoryCards.Select(row => row.itemId).ToHashSet();
        var wanted = Data.Cards.Values.Where(card => sets.Contains(card.cardSetID) && !owned.Contains(card.currentId))
            .Where(card => card.cardSetID == (int)Discipline || card.cardRarityID == (int)CardRarityEnum.Epic)
            .OrderByDescending(card => card.cardSetID == (int)Discipline);
        foreach (var card in wanted)
            if (await player.GetBalanceAsync("ES") >= Data.Forging[card.cardRarityID].forgingCost)
                await player.RunAsync<CraftCardsResultData>("CraftCards",
                    new CardCraftingData([new CardIDData(card.currentId, false, "", false)], [1]));
    }

    /// <summary>
    /// Lists everything that a player would be glad to get: creatures, cards that they can use, and gold cards.
    /// </summary>
    async Task<List<string>> ListPossessionsAsync(TestPlayer player)
    {
        var creatures = await CreaturesAsync(player);
        var sets = GetUsableSets(creatures);
        var cards = (await player.ReadCardsAsync()).allInventoryCards.Select(row =>
            (row, card: Data.Cards[row.itemId])).ToList();
        string Name(PlayfabCardData card)
        {
            var name = GameTables.Shipped.CardData.localCards.Find(local => local.currentID == card.currentId)?.name;
            return $"{name} ({(CardRarityEnum)card.cardRarityID})";
        }
        return
        [
            .. creatures.Select(creature => $"a creature of {(DisciplineEnum)creature.diciplineID}"),
            .. cards.Where(entry => entry.row.countGold > 0).Select(entry => $"gold {Name(entry.card)}"),
            .. cards.Where(entry => sets.Contains(entry.card.cardSetID)).Select(entry => Name(entry.card)),
            .. cards.Where(entry => sets.Contains(entry.card.cardSetID) && entry.row.countStandard > 1
                && entry.card.cardRarityID > 0)
                .Select(entry => $"a second {Name(entry.card)}"),
        ];
    }

    static async Task<List<KavomariCharacterPlayfabData>> CreaturesAsync(TestPlayer player)
    {
        var creatures = new List<KavomariCharacterPlayfabData>();
        foreach (var key in UserDataKeys.GetAllCollectionKeys())
            creatures.AddRange((await player.ReadAsync<Dictionary<int, KavomariCharacterPlayfabData>>(key)).Values);
        return creatures;
    }

    static HashSet<int> GetUsableSets(List<KavomariCharacterPlayfabData> creatures) =>
        creatures.SelectMany(creature => creature.kavomariAttributes.Append(creature.diciplineID)).ToHashSet();

    async Task<(int Have, int All)> CountDisciplineAsync(TestPlayer player)
    {
        var cards = Data.Cards.Values.Where(card => card.cardSetID == (int)Discipline)
            .Select(card => card.currentId).ToList();
        return ((await player.ReadCardsAsync()).allInventoryCards.Count(row =>
            cards.Contains(row.itemId)), cards.Count);
    }

    static async Task<int> LevelAsync(TestPlayer player) =>
        (await player.ReadAsync<UserCoreData>(UserDataKeys.UserDataKey)).playerExperienceData.playerLevel;
}
