/*
 * Follows a match from SetGameStartTime to the reported result and checks statistics, experience
 * and level rewards. The clock is moved by hand between the two calls, because the server derives
 * the experience from the time elapsed. All tests share the server and its clock, but each has its
 * own player and creature.
 */
using Korvu.Server.Content;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Tests;

public sealed class MatchTests(TestServer server) : IClassFixture<TestServer>
{
    [Fact]
    public async Task A_match_that_is_reported_twice_counts_once()
    {
        var player = await server.NewPlayerAsync();
        var creatureId = await player.CreateCreatureAsync();

        await player.RunAsync("SetGameStartTime");
        server.Time.Now += TimeSpan.FromMinutes(8);
        // The first report closes the match. The second finds none open, so it repeats the
        // statistics and brings no chest.
        var first = await player.ReportMatchAsync(creatureId, victory: true);
        var second = await player.ReportMatchAsync(creatureId, victory: true);

        Assert.Equal((1, 1, 1), GetStatistics(first));
        // Eight minutes at 10 experience each.
        Assert.Equal(80, first.playerStats!.playerExperienceData.playerLastExperienceGain);
        Assert.NotNull(first.chestReward);
        Assert.Equal((1, 1, 1), GetStatistics(second));
        Assert.Null(second.chestReward);
    }

    [Fact]
    public async Task An_unfinished_match_counts_as_lost_and_the_player_learns_it_once()
    {
        var player = await server.NewPlayerAsync();
        var creatureId = await player.CreateCreatureAsync();

        await player.RunAsync("SetGameStartTime");
        // After a day without a report, the server treats the match as lost when CheckUserData is
        // called.
        server.Time.Now += TimeSpan.FromDays(1);
        Assert.True(await LearnsOfDefeatAsync());
        Assert.False(await LearnsOfDefeatAsync());
        // One match played, none won and no streak: the late report of a win does not replace the
        // defeat.
        Assert.Equal((1, 0, 0), GetStatistics(await player.ReportMatchAsync(creatureId, victory: true)));

        async Task<bool> LearnsOfDefeatAsync() =>
            RecordJson.Read<BrokenInternetData>(await player.RunAsync("CheckUserData")).disconnectedDuringGame;
    }

    [Fact]
    public async Task A_player_who_gains_several_levels_gets_their_rewards_in_order()
    {
        var player = await server.NewPlayerAsync();
        var creatureId = await player.CreateCreatureAsync();
        // The player will gain the levels 2 to 5, which have these rewards.
        var levels = server.Host.Services.GetRequiredService<GameData>().ExperienceRules.xpSystemLevelInfo;
        // Level 1 is row 0, so rows 1 to 4 hold the rewards of levels 2 to 5.
        Assert.Equal([XPRewardType.Chest, XPRewardType.SingleCardFoil, XPRewardType.Chest, XPRewardType.Discipline],
            levels[1..5].Select(row => (XPRewardType)row.rewardType));
        // Must come before the report. The match gives 25 × 10 = 250 experience, and the boost
        // adds 250 more at one point each, so the gain is 500 and 750 points remain.
        await player.GrantAsync(VirtualCurrencies.XPBoost, 1000);

        await player.RunAsync("SetGameStartTime");
        server.Time.Now += TimeSpan.FromHours(10);
        var result = await player.ReportMatchAsync(creatureId, victory: false);

        // At most 25 minutes of a match give experience. The boost doubles it.
        Assert.Equal((5, 500, 750),
            (result.playerStats!.playerExperienceData.playerLevel,
                result.playerStats.playerExperienceData.playerLastExperienceGain,
                result.playerStats.playerExperienceData.playerRestedExperience));
        // Level by level: Zozove for 2, Zozove and a card for 3, Zozove for 4, Zozove and a Korvu
        // for 5. The chests of levels 2 and 4 are listed separately.
        Assert.Equal(
            [
                RewardTypes.Zozove, RewardTypes.Zozove, RewardTypes.Card, RewardTypes.Zozove, RewardTypes.Zozove,
                RewardTypes.Korvu,
            ],
            result.rewardUnlockData!.unlockRewards.Select(reward => (RewardTypes)reward.rewardType));
        Assert.Equal(2, result.rewardUnlockData.chestUnlockRewards.Count);
        Assert.All(result.rewardUnlockData.chestUnlockRewards,
            chest => Assert.Equal((int)RewardTypes.Card, chest[1].rewardType));

        // The new creature has a discipline, and the player cannot choose another one.
        var newCreature = result.rewardUnlockData.unlockRewards[^1].korvuItem!.newKorvuData;
        // The discipline is set while creation is still incomplete, so DisciplineSelection has yet
        // to be called for it.
        Assert.Equal((90, false), (newCreature.diciplineID, newCreature.hasCompletedKorvuCreation));
        await player.AssertRefusedAsync("DisciplineSelection",
            new SelectDisciplineRequestData { korvuID = newCreature.kavomariID, disciplineID = 88 });
        // Accepted because it names the discipline the creature already has. It also shows that
        // the refused choice did no harm.
        await player.RunAsync<SelectDisciplineResultData>("DisciplineSelection",
            new SelectDisciplineRequestData { korvuID = newCreature.kavomariID, disciplineID = 90 });
    }

    /// <summary>
    /// The expected tuples above are in this order: played, won, streak.
    /// </summary>
    static (int Played, int Won, int Streak) GetStatistics(EndMatchResultsData result) =>
        (result.playerStats!.playerStatsData.gamesPlayed, result.playerStats.playerStatsData.gamesWon,
            result.playerStats.playerStatsData.victoryStreak);
}
