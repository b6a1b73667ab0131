using Korvu.Server.Content;
using static Korvu.Records.Backend.PlayfabDataClasses;
using static Korvu.Records.GameEnums;

namespace Korvu.Server.Tests;

/// <summary>
/// Checks that the game cannot report more quest progress than the player can have made. Texts such as "1 4 0" contain
/// the progress of each quest.
/// </summary>
public sealed class QuestReportTests : IClassFixture<TestServer>
{
    const int HugeAmount = 1_000_000;

    readonly TestServer server;

    public QuestReportTests(TestServer server)
    {
        this.server = server;
        server.Options.DeveloperFunctions = false;
    }

    [Fact]
    public async Task Quest_progress_counts_only_if_the_server_knows_its_cause()
    {
        var player = await CreatePlayerAsync(QuestTrackedStat.GamesPlayed, QuestTrackedStat.DamageDealt,
            QuestTrackedStat.OpenCardPacks, QuestTrackedStat.DefeatDojoMasterAI);
        Assert.Equal("0 0 0 0", await ReportHugeProgressAsync(player));
        await player.RunAsync<List<RewardData>>("OpenCardPack",
            new OpenPackRequest { packItemID = "sc_korvu_cardpack", amount = 1 });
        Assert.Equal("0 0 1 0", await ReportHugeProgressAsync(player));

        // In a match of three seconds, a player cannot win or make much progress.
        await player.RunAsync("SetGameStartTime");
        server.Time.Now += TimeSpan.FromSeconds(3);
        await player.ReportMatchAsync(1, victory: true);
        Assert.Equal("1 4 1 0", await ReportHugeProgressAsync(player));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task Quest_progress_counts_once_whether_it_is_reported_before_or_after_the_result(bool isBeforeResult)
    {
        var player = await CreatePlayerAsync(QuestTrackedStat.GamesPlayed, QuestTrackedStat.CardsPlayed,
            QuestTrackedStat.DefeatRaderidazDisciplineAI, QuestTrackedStat.DefeatDojoMasterAI);
        await player.RunAsync("SetGameStartTime");
        server.Time.Now += TimeSpan.FromMinutes(8);
        if (isBeforeResult)
            Assert.Equal("0 0 0 0", await ReportHugeProgressAsync(player));
        await player.ReportMatchAsync(1, victory: true);

        var progress = isBeforeResult ? await ReadProgressAsync(player) : await ReportHugeProgressAsync(player);
        // The last two quests are about different opponents. A match has only one, so only one quest can count.
        Assert.Contains(progress, new[] { "1 20 1 0", "1 20 0 1" });
    }

    [Fact]
    public async Task The_tutorial_counts_as_one_match_that_was_played_and_won()
    {
        var player = await CreatePlayerAsync(QuestTrackedStat.GamesPlayed, QuestTrackedStat.GamesWon,
            QuestTrackedStat.DefeatRaderidazDisciplineAI);
        foreach (var checkpoint in (int[])[1, 2, 1, 2, 4])
            await player.RunAsync("UpdatePlayerStatistics",
                new PlayerStatisticsData([new()
                {
                    StatisticName = Korvu.Records.Backend.UserStatisticKeys.FTUECheckpointKey, Value = checkpoint,
                }]));
        Assert.Equal("1 1 0", await ReportHugeProgressAsync(player));
    }

    /// <summary>Creates a player who has a card pack, and quests that count these statistics.</summary>
    async Task<TestPlayer> CreatePlayerAsync(params QuestTrackedStat[] stats)
    {
        var quests = server.Host.Services.GetRequiredService<GameData>().Quests;
        var player = await server.NewPlayerAsync();
        server.Options.DeveloperFunctions = true;
        await player.GrantAsync(VirtualCurrencies.Zozove, 100);
        await player.RunAndGetResultAsync("UpdateQuestsDebug",
            new UpdateQuestDataDebug(
                stats.ToDictionary(stat => (int)stat,
                    stat => quests.First(quest => quest.trackedStat == (int)stat).questID), []));
        server.Options.DeveloperFunctions = false;
        await player.CallAsync(
            new Korvu.Records.Calls.PurchaseItem("Shop", "sc_korvu_cardpack1", VirtualCurrencies.Zozove, 100));
        return player;
    }

    static async Task<string> ReportHugeProgressAsync(TestPlayer player)
    {
        var quests = await player.RunAsync<AllTrackedQuestData>("GetQuestData", "");
        var stats = quests.allQuests[QuestTypes.Daily].allActiveQuests.Keys;
        return FormatProgress(await player.RunAsync<AllTrackedQuestData>("UpdateQuestData",
            new UpdatedQuestData { updatedStatData = stats.ToDictionary(stat => stat, _ => HugeAmount) }));
    }

    static async Task<string> ReadProgressAsync(TestPlayer player) =>
        FormatProgress(await player.RunAsync<AllTrackedQuestData>("GetQuestData", ""));

    static string FormatProgress(AllTrackedQuestData quests) =>
        string.Join(" ",
            quests.allQuests[QuestTypes.Daily].allActiveQuests.Values.Select(quest => quest.currentAmount));
}
