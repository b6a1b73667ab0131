using Korvu.Records;
using Korvu.Records.Backend;
using Korvu.Server.Content;
using Microsoft.Extensions.DependencyInjection;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Tests;

public sealed class MatchTests(TestServer server) : IClassFixture<TestServer>
{
    [Fact]
    public async Task A_match_counts_once()
    {
        var player = await server.NewPlayerAsync();
        var creature = await player.RecruitAsync();

        await player.RunAsync("SetGameStartTime");
        server.Time.Now += TimeSpan.FromMinutes(8);
        var first = await player.ReportAsync(creature, victory: true);
        var second = await player.ReportAsync(creature, victory: true);

        Assert.Equal((1, 1, 1), Counts(first));
        Assert.Equal(80, first.playerStats!.playerExperienceData.playerLastExperienceGain);
        Assert.NotNull(first.chestReward);
        Assert.Equal((1, 1, 1), Counts(second));
        Assert.Null(second.chestReward);
    }

    [Fact]
    public async Task Levels_bring_their_rewards_in_the_order_that_the_game_reads()
    {
        var player = await server.NewPlayerAsync();
        var creature = await player.RecruitAsync();
        // Level 2 is a chest, 3 a card, 4 a chest and 5 a discipline with its creature.
        var table = server.Game.Services.GetRequiredService<GameData>().Levels.xpSystemLevelInfo;
        Assert.Equal([XPRewardType.Chest, XPRewardType.SingleCardFoil, XPRewardType.Chest, XPRewardType.Discipline], table[1..5].Select(row => (XPRewardType)row.rewardType));
        await player.GrantAsync(VirtualCurrencies.XPBoost, 1000);

        await player.RunAsync("SetGameStartTime");
        server.Time.Now += TimeSpan.FromHours(10);
        var result = await player.ReportAsync(creature, victory: false);

        // 25 minutes count, doubled by the boost.
        Assert.Equal((5, 500, 750), (result.playerStats!.playerExperienceData.playerLevel, result.playerStats.playerExperienceData.playerLastExperienceGain, result.playerStats.playerExperienceData.playerRestedExperience));
        Assert.Equal([1, 1, 2, 1, 1, 6], result.rewardUnlockData!.unlockRewards.Select(reward => reward.rewardType));
        Assert.Equal(2, result.rewardUnlockData.chestUnlockRewards.Count);
        Assert.All(result.rewardUnlockData.chestUnlockRewards, chest => Assert.Equal((int)RewardTypes.Card, chest[1].rewardType));

        var newcomer = result.rewardUnlockData.unlockRewards[^1].korvuItem!.newKorvuData;
        Assert.Equal((90, false), (newcomer.diciplineID, newcomer.hasCompletedKorvuCreation));
        await player.AssertRefusedAsync("DisciplineSelection", new SelectDisciplineRequestData { korvuID = newcomer.kavomariID, disciplineID = 88 });
        await player.RunAsync<SelectDisciplineResultData>("DisciplineSelection", new SelectDisciplineRequestData { korvuID = newcomer.kavomariID, disciplineID = 90 });
    }

    [Theory]
    [InlineData(true, false, 1, 0)]
    [InlineData(false, true, 0, 1)]
    [InlineData(true, true, 0, 0)]
    [InlineData(false, false, 0, 0)]
    public async Task An_online_win_needs_the_other_side_not_to_claim_it(bool oneClaims, bool twoClaims, int oneRank, int twoRank)
    {
        var (one, two) = (await server.NewPlayerAsync(), await server.NewPlayerAsync());
        server.Rooms.Seat(one, two, GameModeType.Ranked);
        await Task.WhenAll(one.RunAsync("SetGameStartTime"), two.RunAsync("SetGameStartTime"));

        var results = await Task.WhenAll(one.ReportAsync(1, oneClaims), two.ReportAsync(1, twoClaims));

        Assert.Equal([oneRank, twoRank], results.Select(result => result.playerStats!.playerRankData.currentRank));
        var flagged = await one.CallAsync(new Records.Calls.GetStatistics([UserStatisticKeys.SuspiciousActivity]));
        Assert.Equal(oneClaims && twoClaims, flagged.Count > 0);
    }

    [Fact]
    public async Task Nobody_wins_a_match_that_the_other_side_did_not_start()
    {
        var (one, two) = (await server.NewPlayerAsync(), await server.NewPlayerAsync());
        server.Rooms.Seat(one, two, GameModeType.Unranked);
        await Task.WhenAll(one.RunAsync("SetGameStartTime"), two.RunAsync("SetGameStartTime"));
        await Task.WhenAll(one.ReportAsync(1, victory: false), two.ReportAsync(1, victory: true));

        Assert.Equal(0, (await one.PlayAsync(1, victory: true)).playerStats!.playerStatsData.gamesWon);
    }

    [Fact]
    public async Task Whoever_leaves_a_ranked_match_has_lost_it()
    {
        var (stays, leaves) = (await server.NewPlayerAsync(), await server.NewPlayerAsync());
        server.Rooms.Seat(stays, leaves, GameModeType.Ranked);
        foreach (var player in new[] { stays, leaves })
        {
            await player.RunAsync("SetGameStartTime");
            await player.RunAsync("StartedRankedGame", "");
        }
        server.Rooms.Leave(leaves);

        Assert.Equal(1, (await stays.ReportAsync(1, victory: true)).playerStats!.playerRankData.currentRank);
        Assert.Equal(1, RecordJson.Read<UserCoreData>(await leaves.RunAsync("CheckRankedDisconnect", "")).playerStatsData.gamesPlayed);
        Assert.True(RecordJson.Read<BrokenInternetData>(await leaves.RunAsync("CheckUserData")).disconnectedDuringGame);
        Assert.False(RecordJson.Read<BrokenInternetData>(await leaves.RunAsync("CheckUserData")).disconnectedDuringGame);

        await leaves.RunAsync("StartedRankedGame", "");
        await leaves.SignInAgainAsync();
        Assert.Equal(2, (await leaves.ReadAsync<UserCoreData>(UserDataKeys.UserDataKey)).playerStatsData.gamesPlayed);

        // Coming back with a claim is too late.
        Assert.Equal(0, (await leaves.ReportAsync(1, victory: true)).playerStats!.playerStatsData.gamesWon);
    }

    static (int, int, int) Counts(EndMatchResultsData result) =>
        (result.playerStats!.playerStatsData.gamesPlayed, result.playerStats.playerStatsData.gamesWon, result.playerStats.playerStatsData.victoryStreak);
}
