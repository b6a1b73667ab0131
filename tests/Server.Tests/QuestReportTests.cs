using Korvu.Server.Content;
using static Korvu.Records.Backend.PlayfabDataClasses;
using static Korvu.Records.GameEnums;

namespace Korvu.Server.Tests;

/// <summary>
/// Checks that the game cannot report more quest progress than the player can have made.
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
    public async Task Quest_progress_counts_only_what_the_server_has_seen()
    {
        var player = await CreatePlayerAsync(QuestTrackedStat.GamesPlayed, QuestTrackedStat.DamageDealt,
            QuestTrackedStat.OpenCardPacks, QuestTrackedStat.DefeatDojoMasterAI);
        Assert.Equal("0 0 0 0", await ReportHugeProgressAsync(player));
        await player.RunAsync<List<RewardData>>("OpenCardPack",
            new OpenPackRequest { packItemID = "sc_korvu_cardpack", amount = 1 });
        Assert.Equal("0 0 1 0", await ReportHugeProgressAsync(player));

        // A match of three seconds cannot have been won, and it allows only little progress.
        await player.RunAsync("SetGameStartTime");
        server.Time.Now += TimeSpan.FromSeconds(3);
        await player.ReportMatchAsync(1, victory: true);
        Assert.Equal("1 4 1 0", await ReportHugeProgressAsync(player));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task A_match_gives_its_rewards_once_whichever_report_arrives_first(bool isReportedFirst)
    {
        var player = await CreatePlayerAsync(QuestTrackedStat.GamesPlayed, QuestTrackedStat.CardsPlayed,
            QuestTrackedStat.DefeatRaderidazDisciplineAI, QuestTrackedStat.DefeatDojoMasterAI);
        await player.RunAsync("SetGameStartTime");
        server.Time.Now += TimeSpan.FromMinutes(8);
        if (isReportedFirst)
            Assert.Equal("0 0 0 0", await ReportHugeProgressAsync(player));
        await player.ReportMatchAsync(1, victory: true);

        var counted = isReportedFirst ? await ReadProgressAsync(player) : await ReportHugeProgressAsync(player);
        // A match has only one master, so only one of the two quests can count.
        Assert.Contains(counted, new[] { "1 20 1 0", "1 20 0 1" });
    }

    [Fact]
    public async Task The_first_match_is_played_and_won_like_any_other_and_only_once()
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

    /// <summary>Creates a player with these quests and a pack.</summary>
    async Task<TestPlayer> CreatePlayerAsync(params QuestTrackedStat[] stats)
    {
        var quests = server.Game.Services.GetRequiredService<GameData>().Quests;
        var player = await server.NewPlayerAsync();
        server.Options.DeveloperFunctions = true;
        await player.GrantAsync("KB", 100);
        await player.RunAndGetResultAsync("UpdateQuestsDebug",
            new UpdateQuestDataDebug(
                stats.ToDictionary(stat => (int)stat,
                    stat => quests.First(quest => quest.trackedStat == (int)stat).questID), []));
        server.Options.DeveloperFunctions = false;
        await player.CallAsync(new Korvu.Records.Calls.PurchaseItem("Shop", "sc_korvu_cardpack1", "KB", 100));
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
