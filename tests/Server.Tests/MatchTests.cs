using Korvu.Server.Content;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Tests;

public sealed class MatchTests(TestServer server) : IClassFixture<TestServer>
{
    [Fact]
    public async Task A_match_counts_once()
    {
        var player = await server.NewPlayerAsync();
        var creature = await player.CreateCreatureAsync();

        await player.RunAsync("SetGameStartTime");
        server.Time.Now += TimeSpan.FromMinutes(8);
        var first = await player.ReportMatchAsync(creature, victory: true);
        var second = await player.ReportMatchAsync(creature, victory: true);

        Assert.Equal((1, 1, 1), GetStatistics(first));
        Assert.Equal(80, first.playerStats!.playerExperienceData.playerLastExperienceGain);
        Assert.NotNull(first.chestReward);
        Assert.Equal((1, 1, 1), GetStatistics(second));
        Assert.Null(second.chestReward);
    }

    [Fact]
    public async Task An_unfinished_match_against_the_computer_is_lost_and_reported_once()
    {
        var player = await server.NewPlayerAsync();
        var creature = await player.CreateCreatureAsync();

        await player.RunAsync("SetGameStartTime");
        server.Time.Now += TimeSpan.FromDays(1);
        Assert.True(await IsReportedAsync());
        Assert.False(await IsReportedAsync());
        Assert.Equal((1, 0, 0), GetStatistics(await player.ReportMatchAsync(creature, victory: true)));

        async Task<bool> IsReportedAsync() =>
            RecordJson.Read<BrokenInternetData>(await player.RunAsync("CheckUserData")).disconnectedDuringGame;
    }

    [Fact]
    public async Task Levels_bring_their_rewards_in_the_order_that_the_game_reads()
    {
        var player = await server.NewPlayerAsync();
        var creature = await player.CreateCreatureAsync();
        // Level 2 brings a chest, level 3 a card, level 4 a chest, and level 5 a discipline with its creature.
        var table = server.Game.Services.GetRequiredService<GameData>().Levels.xpSystemLevelInfo;
        Assert.Equal([XPRewardType.Chest, XPRewardType.SingleCardFoil, XPRewardType.Chest, XPRewardType.Discipline],
            table[1..5].Select(row => (XPRewardType)row.rewardType));
        await player.GrantAsync(VirtualCurrencies.XPBoost, 1000);

        await player.RunAsync("SetGameStartTime");
        server.Time.Now += TimeSpan.FromHours(10);
        var result = await player.ReportMatchAsync(creature, victory: false);

        // At most 25 minutes count. The boost doubles them.
        Assert.Equal((5, 500, 750),
            (result.playerStats!.playerExperienceData.playerLevel,
                result.playerStats.playerExperienceData.playerLastExperienceGain,
                result.playerStats.playerExperienceData.playerRestedExperience));
        Assert.Equal([1, 1, 2, 1, 1, 6], result.rewardUnlockData!.unlockRewards.Select(reward => reward.rewardType));
        Assert.Equal(2, result.rewardUnlockData.chestUnlockRewards.Count);
        Assert.All(result.rewardUnlockData.chestUnlockRewards,
            chest => Assert.Equal((int)RewardTypes.Card, chest[1].rewardType));

        var newcomer = result.rewardUnlockData.unlockRewards[^1].korvuItem!.newKorvuData;
        Assert.Equal((90, false), (newcomer.diciplineID, newcomer.hasCompletedKorvuCreation));
        await player.AssertRefusedAsync("DisciplineSelection",
            new SelectDisciplineRequestData { korvuID = newcomer.kavomariID, disciplineID = 88 });
        await player.RunAsync<SelectDisciplineResultData>("DisciplineSelection",
            new SelectDisciplineRequestData { korvuID = newcomer.kavomariID, disciplineID = 90 });
    }

    static (int, int, int) GetStatistics(EndMatchResultsData result) =>
        (result.playerStats!.playerStatsData.gamesPlayed, result.playerStats.playerStatsData.gamesWon,
            result.playerStats.playerStatsData.victoryStreak);
}
