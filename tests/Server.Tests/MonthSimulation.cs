/*
 * Plays one player's days against a TestServer through the calls a client would make, and keeps a
 * text report and two figures for a test to check. RunAsync starts the server, runs the day loop
 * in PlayMonthAsync and disposes the server. A day opens chests, plays matches, claims quests,
 * spends currency, tidies the card collection, and then compares possessions with those of the day
 * before. The steps share the server's clock, which the simulation itself moves forward, so their
 * order decides what is ready or affordable on a given day.
 */
using System.Text;
using Korvu.Records.Content;
using Korvu.Server.Content;
using Korvu.Server.Economy;
using static Korvu.Records.Backend.PlayfabDataClasses;
using static Korvu.Records.GameEnums;

namespace Korvu.Server.Tests;

/// <summary>
/// Simulates the first month of a player who plays two matches a day and wins one of them. If the player does not own
/// all cards of the player's discipline by then, the simulation goes on for up to two weeks.
/// </summary>
sealed class MonthSimulation(int seed)
{
    /// <summary>
    /// PlayMatchAsync reports the two Raderidaz statistics by name, so they must change together
    /// with this constant.
    /// </summary>
    const DisciplineEnum Discipline = DisciplineEnum.Raderidaz;

    /// <summary>
    /// Days 1 to 31 are played in any case. Days 32 to 45 are played only while
    /// DayWithAllDisciplineCards is still 0.
    /// </summary>
    const int MinDays = 31, MaxDays = 45;

    /// <summary>
    /// Shared by all simulations, which may run at the same time, so it must stay unchanged.
    /// PlayMatchAsync copies it before adding the statistics that depend on the result.
    /// </summary>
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

    /// <summary>
    /// The seed goes to the server's Random. The simulation's own steps draw nothing at random.
    /// </summary>
    readonly TestServer server = new() { Random = new Random(seed) };
    /// <summary>
    /// The column widths match the format in PlayMonthAsync: 3 for the day, 5 for the level, 6 for
    /// Zozove and so on. Change both together.
    /// </summary>
    readonly StringBuilder report = new("day  level  Zozove  Essence  opened  cards  discipline  gain\n");

    public string Report => report.ToString();

    /// <summary>
    /// Counts days up to MinDays on which DescribePossessionsAsync returned no text that was
    /// missing the day before. Later days do not count.
    /// </summary>
    public int DaysWithoutNewPossessions { get; private set; }

    /// <summary>0 if the player never owned all cards of the discipline.</summary>
    public int DayWithAllDisciplineCards { get; private set; }

    /// <summary>
    /// Resolved from the host at each use, and first used after RunAsync has initialized the
    /// server.
    /// </summary>
    ContentLookup GameData => server.Host.Services.GetRequiredService<ContentLookup>();

    public static async Task<MonthSimulation> RunAsync(int seed)
    {
        var simulation = new MonthSimulation(seed);
        await simulation.server.InitializeAsync();
        await simulation.PlayMonthAsync();
        await simulation.server.DisposeAsync();
        return simulation;
    }

    async Task PlayMonthAsync()
    {
        var player = await server.NewPlayerAsync();
        var korvuId = await player.CreateKorvuAsync(Discipline);
        // Read after the first creature exists, so that the creature and the cards the player
        // starts with are no gain on day 1.
        var previousPossessions = await DescribePossessionsAsync(player);

        // If the player has all cards on day 20, the loop still ends after day 31. If that happens
        // on day 36, it ends after day 36.
        for (var day = 1; day <= MinDays || (DayWithAllDisciplineCards == 0 && day <= MaxDays); day++)
        {
            // On the first day, the message brings a gift of Zozove.
            await player.CallAndGetTextAsync("GetCommunityMessage");
            // Chests come first because their timers were started at the end of an earlier day and
            // the clock has moved on since.
            var openedItemCount = await OpenReadyChestsAsync(player);
            // Odd days win the second match (index 1) and even days the first (index 0), so each
            // day has exactly one victory.
            var wonMatchIndex = day % 2;
            for (var matchIndex = 0; matchIndex < 2; matchIndex++)
                await PlayMatchAsync(player, korvuId, victory: matchIndex == wonMatchIndex);
            // Claimed after the matches, whose progress may complete a quest. Opened packs are
            // reported later in the day, so a quest they complete waits until the next day.
            await ClaimQuestRewardsAsync(player);
            // Must come before the packs, because BuyAndOpenPacksAsync leaves less than 100
            // Zozove.
            if (day % 5 == 0
                && await player.GetBalanceAsync(VirtualCurrencies.Zozove) >= ServerConstants.KORVU_ZOZOVE_COST
                && await HasFreeKorvuSlotAsync(player))
                await player.CreateKorvuAsync(Discipline);
            openedItemCount += await BuyAndOpenPacksAsync(player);
            await StartUnlockingNextChestAsync(player);
            // Runs after the packs so that today's cards can be dismantled and are not crafted
            // again.
            await DismantleAndCraftCardsAsync(player);

            var currentPossessions = await DescribePossessionsAsync(player);
            // Except compares texts as sets. A second creature of the same discipline has the same
            // text as the first and is no gain, while a new creature can make cards usable that
            // were owned before, and these then appear as gains.
            var gains = currentPossessions.Except(previousPossessions).ToList();
            previousPossessions = currentPossessions;
            var (ownedCount, totalCount) = await CountDisciplineCardsAsync(player);
            // Only the first such day is kept. Cards of the discipline added to the game data
            // raise totalCount.
            if (ownedCount == totalCount && DayWithAllDisciplineCards == 0)
                DayWithAllDisciplineCards = day;
            var zozove = await player.GetBalanceAsync(VirtualCurrencies.Zozove);
            var essence = await player.GetBalanceAsync(VirtualCurrencies.Essence);
            // Counts copies, whereas ownedCount counts different cards.
            var cardCount = (await player.ReadCardsAsync()).allInventoryCards
                .Sum(card => card.countStandard + card.countGold);
            report.AppendLine($"{day,3}  {await ReadLevelAsync(player),5}  {zozove,6}  {essence,7}  "
                + $"{openedItemCount,6}  {cardCount,5}  {ownedCount}/{totalCount}       {string.Join(", ", gains)}");
            // Chests and packs count together, and the rule also holds for the extra days.
            Assert.True(openedItemCount > 0, $"Nothing was opened on day {day}.");
            if (gains.Count == 0 && day <= MinDays)
                DaysWithoutNewPossessions++;
            // The two matches have already moved the clock by 16 minutes, so a simulated day lasts
            // 24 hours and 16 minutes. After 30 days, the player starts 8 hours later than on day
            // 1.
            server.Time.Now += TimeSpan.FromDays(1);
        }
    }

    /// <summary>
    /// The limit grows with the level: if two disciplines require the current level or less, the
    /// player may own InitialCount + 2 creatures, and a slot is free while there are fewer.
    /// </summary>
    async Task<bool> HasFreeKorvuSlotAsync(TestPlayer player)
    {
        var level = await ReadLevelAsync(player);
        return (await ReadAllKorvuAsync(player)).Count < ActiveKorvuSlots.InitialCount
            + GameData.Disciplines.Values.Count(discipline => discipline.levelRequirement <= level);
    }

    async Task PlayMatchAsync(TestPlayer player, int korvuId, bool victory)
    {
        await player.CallAndGetTextAsync("SetGameStartTime");
        // The clock must move between the start and the result, since the server does not accept a
        // victory after a match that is too short.
        server.Time.Now += TimeSpan.FromMinutes(8);
        var result = await player.ReportResultAsync(korvuId, victory);
        // A creature given as a reward still needs a discipline, so the simulation selects the
        // starting one that the reward names.
        foreach (var reward in result.rewardUnlockData!.unlockRewards)
            if (reward.korvuItem is { } korvuItem)
                await player.CallFunctionAsync<SelectDisciplineResultData>("DisciplineSelection",
                    new SelectDisciplineRequestData
                    {
                        korvuID = korvuItem.newKorvuData.kavomariID,
                        disciplineID = korvuItem.startingDisciplineIndex,
                    });
        // Sent after the result, once the server knows of the match that causes this progress. A
        // lost match reports 0 victories.
        await ReportQuestProgressAsync(player, new(QuestProgressPerMatch)
        {
            [QuestTrackedStat.GamesWon] = victory ? 1 : 0,
            [QuestTrackedStat.WinasRaderidaz] = victory ? 1 : 0,
            [QuestTrackedStat.PlayasRaderidaz] = 1,
        });
    }

    static Task ReportQuestProgressAsync(TestPlayer player, Dictionary<QuestTrackedStat, int> progress) =>
        player.CallFunctionAsync<AllTrackedQuestData>("UpdateQuestData", new UpdatedQuestData
        {
            updatedStatData = progress.ToDictionary(entry => (int)entry.Key, entry => entry.Value),
        });

    static async Task ClaimQuestRewardsAsync(TestPlayer player)
    {
        // The quests are read once, so a quest that becomes complete through one of these claims
        // waits for the next day.
        var quests = (await player.CallFunctionAsync<AllTrackedQuestData>("GetQuestData", "")).allQuests.Values
            .SelectMany(questGroup => questGroup.allActiveQuests.Values);
        // The claimed flag is checked first, so quest data is needed only for quests that are not
        // yet claimed.
        foreach (var quest in quests.Where(quest => !quest.claimed
            && quest.currentAmount >= quest.playfabQuestData!.requiredAmount))
            await player.CallFunctionAsync<ClaimQuestResultData>("ClaimQuestReward", quest.playfabQuestData!.questID);
    }

    /// <summary>
    /// Joins the chests of all creatures into one list, so the callers treat them as a single
    /// queue.
    /// </summary>
    static async Task<List<TrackedChest>> ReadChestsAsync(TestPlayer player) =>
        [.. (await player.ReadAsync<AllTrackedChestData>(UserDataKeys.ChestData)).allKorvuChestsData.Values
            .SelectMany(korvuChests => korvuChests.allChests)];

    async Task<int> OpenReadyChestsAsync(TestPlayer player)
    {
        // A default timer means that unlocking has not started. Without the first check, such a
        // chest would look ready, because the default date lies before any current time.
        var readyChests = (await ReadChestsAsync(player)).Where(chest => chest.unlockTimer != default
            && chest.unlockTimer <= server.Time.Now).ToList();
        foreach (var chest in readyChests)
            await player.CallFunctionAsync<List<RewardData>>("UnlockChest", chest);
        await ReportQuestProgressAsync(player, new() { [QuestTrackedStat.ChestsOpened] = readyChests.Count });
        return readyChests.Count;
    }

    static async Task StartUnlockingNextChestAsync(TestPlayer player)
    {
        var chests = await ReadChestsAsync(player);
        // All is true for an empty list, so the count must be checked before chests[0] is read. A
        // chest whose timer is set keeps the others waiting.
        if (chests.Count > 0 && chests.All(chest => chest.unlockTimer == default))
            await player.CallFunctionAsync<DateTime>("StartUnlockingChest", chests[0]);
    }

    static async Task<int> BuyAndOpenPacksAsync(TestPlayer player)
    {
        // Serves as both the limit and the price sent to the server: 250 Zozove buy two packs and
        // leave 50.
        const int packPrice = 100;
        while (await player.GetBalanceAsync(VirtualCurrencies.Zozove) >= packPrice)
            await player.CallAsync(
                new PurchaseItem("Shop", "sc_korvu_cardpack1", VirtualCurrencies.Zozove, packPrice));
        // Counts the remaining uses in the inventory instead of the purchases, so packs from
        // rewards are opened too. Every item with uses is taken for a pack.
        var packCount = (await player.CallAsync(new GetInventory())).Items.Sum(item => item.RemainingUses ?? 0);
        for (var i = 0; i < packCount; i++)
            await player.CallFunctionAsync<List<RewardData>>("OpenCardPack",
                new OpenPackRequest { packItemID = "sc_korvu_cardpack", amount = 1 });
        await ReportQuestProgressAsync(player, new() { [QuestTrackedStat.OpenCardPacks] = packCount });
        return packCount;
    }

    async Task DismantleAndCraftCardsAsync(TestPlayer player)
    {
        var usableSetIds = GetUsableCardSetIds(await ReadAllKorvuAsync(player));
        // Only standard copies up to Rare in sets that no creature can use are given up. Gold
        // cards and higher rarities stay.
        var uselessCards = (await player.ReadCardsAsync()).allInventoryCards
            .Where(card => card.countStandard > 0 && !usableSetIds.Contains(GameData.Cards[card.itemId].cardSetID)
                && GameData.Cards[card.itemId].cardRarityID <= (int)CardRarityEnum.Rare)
            .ToList();
        // The two lists belong together by index: a card with three standard copies has the amount
        // 3 at its position, so all three go.
        if (uselessCards.Count > 0)
            await player.CallFunctionAsync<DismantleCardsResultData>("DismantleCards",
                new CardCraftingData(
                    uselessCards.ConvertAll(card => new CardIDData(
                        card.itemId, _isGold: false, card.itemInstanceId, _isBaseDisciplineCard: false)),
                    uselessCards.ConvertAll(card => card.countStandard)));

        // Read again, because dismantling has changed the collection. A card owned only in gold
        // counts as owned.
        var ownedCardIds = (await player.ReadCardsAsync()).allInventoryCards.Select(card => card.itemId).ToHashSet();
        // Missing cards of the discipline are wanted in any rarity and come first, as true sorts
        // before false in descending order. From other usable sets, only Epic cards are wanted.
        var wantedCards = GameData.Cards.Values
            .Where(card => usableSetIds.Contains(card.cardSetID) && !ownedCardIds.Contains(card.currentId))
            .Where(card => card.cardSetID == (int)Discipline || card.cardRarityID == (int)CardRarityEnum.Epic)
            .OrderByDescending(card => card.cardSetID == (int)Discipline);
        // The balance is read before each card because crafting spends it. A card that is too
        // expensive is skipped, so a cheaper one further on can still be crafted.
        foreach (var card in wantedCards)
            if (await player.GetBalanceAsync(VirtualCurrencies.Essence)
                >= GameData.ForgingPrices[card.cardRarityID].forgingCost)
                await player.CallFunctionAsync<CraftCardsResultData>("CraftCards", new CardCraftingData(
                    [new CardIDData(card.currentId, _isGold: false, "", _isBaseDisciplineCard: false)],
                    _cardAmounts: [1]));
    }

    /// <summary>
    /// Leaves out possessions that are no gain for the player, such as standard cards that none of the player's Korvu
    /// can use.
    /// </summary>
    async Task<List<string>> DescribePossessionsAsync(TestPlayer player)
    {
        var allKorvu = await ReadAllKorvuAsync(player);
        var usableSetIds = GetUsableCardSetIds(allKorvu);
        var cards = (await player.ReadCardsAsync()).allInventoryCards.Select(ownedCard =>
            (ownedCard, data: GameData.Cards[ownedCard.itemId])).ToList();
        string DescribeCard(PlayfabCardData card)
        {
            // If no local card has this ID, the name stays empty and only the rarity is shown.
            var name = GameTables.Shipped.CardData.localCards
                .Find(localCard => localCard.currentID == card.currentId)?.name;
            return $"{name} ({(CardRarityEnum)card.cardRarityID})";
        }
        // One card can give several texts: an Epic card of a usable set with two standard copies
        // and one gold copy appears as gold, as owned and as a second copy. A third copy adds no
        // text, nor does a second Common one.
        return
        [
            .. allKorvu.Select(korvu => $"a creature of {(DisciplineEnum)korvu.diciplineID}"),
            .. cards.Where(card => card.ownedCard.countGold > 0).Select(card => $"gold {DescribeCard(card.data)}"),
            .. cards.Where(card => usableSetIds.Contains(card.data.cardSetID)).Select(card => DescribeCard(card.data)),
            .. cards.Where(card => usableSetIds.Contains(card.data.cardSetID) && card.ownedCard.countStandard > 1
                && card.data.cardRarityID > (int)CardRarityEnum.Common)
                .Select(card => $"a second {DescribeCard(card.data)}"),
        ];
    }

    /// <summary>
    /// The creatures are stored under several keys, so all collections are read and merged.
    /// </summary>
    static async Task<List<KavomariCharacterPlayfabData>> ReadAllKorvuAsync(TestPlayer player)
    {
        var allKorvu = new List<KavomariCharacterPlayfabData>();
        foreach (var key in UserDataKeys.GetAllCollectionKeys())
            allKorvu.AddRange((await player.ReadAsync<Dictionary<int, KavomariCharacterPlayfabData>>(key)).Values);
        return allKorvu;
    }

    /// <summary>
    /// Discipline IDs and card set IDs share the same numbers, so a creature can use the sets of
    /// its attributes and of its own discipline.
    /// </summary>
    static HashSet<int> GetUsableCardSetIds(List<KavomariCharacterPlayfabData> allKorvu) =>
        allKorvu.SelectMany(korvu => korvu.kavomariAttributes.Append(korvu.diciplineID)).ToHashSet();

    /// <summary>
    /// Counts inventory entries, not copies, so the comparison with TotalCount relies on one entry
    /// per card.
    /// </summary>
    async Task<(int OwnedCount, int TotalCount)> CountDisciplineCardsAsync(TestPlayer player)
    {
        var disciplineCardIds = GameData.Cards.Values.Where(card => card.cardSetID == (int)Discipline)
            .Select(card => card.currentId).ToList();
        return ((await player.ReadCardsAsync()).allInventoryCards.Count(card =>
            disciplineCardIds.Contains(card.itemId)), disciplineCardIds.Count);
    }

    static async Task<int> ReadLevelAsync(TestPlayer player) =>
        (await player.ReadAsync<UserCoreData>(UserDataKeys.UserDataKey)).playerExperienceData.playerLevel;
}
