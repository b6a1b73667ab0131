/*
 * Checks that quest progress follows what the server itself has seen, not what a client claims.
 * Each test creates a player with chosen daily quests and one unopened pack, performs some
 * actions, reports a huge amount for every active quest and compares the progress that the server
 * accepted. The tests share one server with its clock and options, but each has its own player.
 * The numbers in an expected text follow the order of the statistics passed to
 * CreatePlayerWithPackAndQuestsAsync.
 */
using Korvu.Server.Content;
using static Korvu.Records.Backend.PlayfabDataClasses;
using static Korvu.Records.GameEnums;

namespace Korvu.Server.Tests;

/// <summary>Expected values such as "1 4 0" list the player's progress in each quest.</summary>
public sealed class QuestReportTests : IClassFixture<TestServer>
{
    /// <summary>
    /// Far above what the tests' actions could cause, so a smaller result shows the server's own
    /// limit.
    /// </summary>
    const int HugeAmount = 1_000_000;

    readonly TestServer server;

    public QuestReportTests(TestServer server)
    {
        this.server = server;
        // Runs before each test, as xUnit creates a new instance for each, and resets the option
        // on the shared server.
        server.Options.DeveloperFunctions = false;
    }

    [Fact]
    public async Task Quest_progress_counts_only_if_the_server_knows_its_cause()
    {
        // The pack is bought but not opened, so the first report must give 0 even for packs.
        var player = await CreatePlayerWithPackAndQuestsAsync(QuestTrackedStat.GamesPlayed,
            QuestTrackedStat.DamageDealt, QuestTrackedStat.OpenCardPacks, QuestTrackedStat.DefeatDojoMasterAI);
        Assert.Equal("0 0 0 0", await ReportHugeProgressAsync(player));
        await player.CallFunctionAsync<List<RewardData>>("OpenCardPack",
            new OpenPackRequest { packItemID = "sc_korvu_cardpack", amount = 1 });
        // One opened pack allows one step, although the report claims a million.
        Assert.Equal("0 0 1 0", await ReportHugeProgressAsync(player));

        // A match of three seconds is too short for a victory or much damage.
        await player.CallAndGetTextAsync("SetGameStartTime");
        server.Time.Now += TimeSpan.FromSeconds(3);
        await player.ReportResultAsync(korvuId: 1, victory: true);
        // The short match counts as played and allows 4 damage, but its victory does not count.
        // The pack quest stays at 1, so the same pack is not counted again.
        Assert.Equal("1 4 1 0", await ReportHugeProgressAsync(player));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task Quest_progress_counts_once_if_reported_before_or_after_the_match_result(bool isReportedBefore)
    {
        var player = await CreatePlayerWithPackAndQuestsAsync(QuestTrackedStat.GamesPlayed,
            QuestTrackedStat.CardsPlayed, QuestTrackedStat.DefeatRaderidazDisciplineAI,
            QuestTrackedStat.DefeatDojoMasterAI);
        await player.CallAndGetTextAsync("SetGameStartTime");
        server.Time.Now += TimeSpan.FromMinutes(8);
        // Before the result, nothing may count yet. The server must remember this report, because
        // the early case only reads the progress afterwards.
        if (isReportedBefore)
            Assert.Equal("0 0 0 0", await ReportHugeProgressAsync(player));
        await player.ReportResultAsync(korvuId: 1, victory: true);

        var progress = isReportedBefore ? await ReadProgressAsync(player) : await ReportHugeProgressAsync(player);
        // The second quest only needs 20 played cards.
        // The server does not know which opponent has lost, so the victory may count for either of the last two
        // quests, but not for both.
        Assert.Contains(progress, new[] { "1 20 1 0", "1 20 0 1" });
    }

    [Fact]
    public async Task The_tutorial_counts_as_a_single_won_match()
    {
        var player = await CreatePlayerWithPackAndQuestsAsync(QuestTrackedStat.GamesPlayed, QuestTrackedStat.GamesWon,
            QuestTrackedStat.DefeatRaderidazDisciplineAI);
        // Players reach checkpoint 2 after the tutorial's match, and 4 at the end of the tutorial.
        int[] repeatedCheckpoints = [1, 2, 1, 2, 4];
        foreach (var checkpoint in repeatedCheckpoints)
            await player.CallAndGetTextAsync("UpdatePlayerStatistics",
                new PlayerStatisticsData([new()
                {
                    StatisticName = Korvu.Records.Backend.UserStatisticKeys.FTUECheckpointKey, Value = checkpoint,
                }]));
        Assert.Equal("1 1 0", await ReportHugeProgressAsync(player));
    }

    async Task<TestPlayer> CreatePlayerWithPackAndQuestsAsync(params QuestTrackedStat[] stats)
    {
        var quests = server.Host.Services.GetRequiredService<ContentLookup>().Quests;
        var player = await server.NewPlayerAsync();
        // Granting currency and choosing quests need the developer functions. They are switched
        // off again before the purchase, so the tests run under normal rules.
        server.Options.DeveloperFunctions = true;
        await player.GrantAsync(VirtualCurrencies.Zozove, 100);
        // Picks the first quest for each statistic. A statistic without a quest, or one given
        // twice, throws here.
        await player.CallAndGetResultAsync("UpdateQuestsDebug",
            new UpdateQuestDataDebug(
                stats.ToDictionary(stat => (int)stat,
                    stat => quests.First(quest => quest.trackedStat == (int)stat).questID), []));
        server.Options.DeveloperFunctions = false;
        // Spends exactly the 100 Zozove granted above.
        await player.CallAsync(
            new Korvu.Records.Calls.PurchaseItem("Shop", "sc_korvu_cardpack1", VirtualCurrencies.Zozove, 100));
        return player;
    }

    static async Task<string> ReportHugeProgressAsync(TestPlayer player)
    {
        // The keys of the active quests are the tracked statistics, so this reads which ones to
        // report. The answer to the update already holds the new progress.
        var quests = await player.CallFunctionAsync<AllTrackedQuestData>("GetQuestData", "");
        var stats = quests.allQuests[QuestTypes.Daily].allActiveQuests.Keys;
        return FormatProgress(await player.CallFunctionAsync<AllTrackedQuestData>("UpdateQuestData",
            new UpdatedQuestData { updatedStatData = stats.ToDictionary(stat => stat, _ => HugeAmount) }));
    }

    /// <summary>
    /// Sends no report, so it shows what earlier reports have achieved.
    /// </summary>
    static async Task<string> ReadProgressAsync(TestPlayer player) =>
        FormatProgress(await player.CallFunctionAsync<AllTrackedQuestData>("GetQuestData", ""));

    static string FormatProgress(AllTrackedQuestData quests) =>
        string.Join(" ",
            quests.allQuests[QuestTypes.Daily].allActiveQuests.Values.Select(quest => quest.currentAmount));
}
