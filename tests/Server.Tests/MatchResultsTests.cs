/*
 * Checks what the server records and pays out when a match ends. A test starts a match with
 * SetGameStartTime, moves the server's clock forward and reports the result, so long matches take
 * no real time. The tests share this clock, so they move it by relative steps and never set it to
 * a fixed time. New players keep their statistics apart.
 */
using Korvu.Server.Content;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Tests;

public sealed class MatchResultsTests(TestServer server) : IClassFixture<TestServer>
{
    [Fact]
    public async Task A_match_that_is_reported_twice_counts_once()
    {
        var player = await server.NewPlayerAsync();
        var korvuId = await player.CreateKorvuAsync();

        await player.CallAndGetTextAsync("SetGameStartTime");
        // Eight minutes stay below the 25 that count at most, so the full 8 × 10 = 80 experience
        // is expected.
        server.Time.Now += TimeSpan.FromMinutes(8);
        var firstResult = await player.ReportResultAsync(korvuId, victory: true);
        // No new match was started, so this report must return the same statistics and no second
        // chest.
        var secondResult = await player.ReportResultAsync(korvuId, victory: true);

        Assert.Equal((Played: 1, Won: 1, VictoryStreak: 1), GetStatistics(firstResult));
        // Each minute of a match against the computer gives 10 experience.
        Assert.Equal(80, firstResult.playerStats!.playerExperienceData.playerLastExperienceGain);
        Assert.NotNull(firstResult.chestReward);
        Assert.Equal((Played: 1, Won: 1, VictoryStreak: 1), GetStatistics(secondResult));
        Assert.Null(secondResult.chestReward);
    }

    [Fact]
    public async Task After_an_abandoned_match_the_player_is_told_of_the_defeat_once_and_can_no_longer_report_a_win()
    {
        var player = await server.NewPlayerAsync();
        var korvuId = await player.CreateKorvuAsync();

        await player.CallAndGetTextAsync("SetGameStartTime");
        server.Time.Now += TimeSpan.FromDays(1);
        // The first check reports the defeat and also clears the notice, so the order of these two
        // calls matters.
        Assert.True(await IsToldOfDefeatAsync());
        Assert.False(await IsToldOfDefeatAsync());
        var lateResult = await player.ReportResultAsync(korvuId, victory: true);
        // The match already counts as played and lost, so the late win changes neither number.
        Assert.Equal((Played: 1, Won: 0, VictoryStreak: 0), GetStatistics(lateResult));

        async Task<bool> IsToldOfDefeatAsync() =>
            RecordJson.Read<BrokenInternetData>(await player.CallAndGetTextAsync("CheckUserData")).disconnectedDuringGame;
    }

    [Fact]
    public async Task A_player_who_gains_several_levels_gets_the_rewards_of_each_level_in_order()
    {
        // Row 0 belongs to level 1, so the range 1..5 covers levels 2 to 5. Checking the table
        // first makes a change of content fail here, rather than in the less obvious checks below.
        var levels = server.Host.Services.GetRequiredService<ContentLookup>().ExperienceRules.xpSystemLevelInfo;
        var rewardsOfLevels2To5 = levels[1..5].Select(row => (XPRewardType)row.rewardType);
        Assert.Equal([XPRewardType.Chest, XPRewardType.SingleCardFoil, XPRewardType.Chest, XPRewardType.Discipline],
            rewardsOfLevels2To5);

        var result = await ReachLevel5Async(await server.NewPlayerAsync());

        // Only 25 minutes of the match count. They give 250 experience. The boost adds another 250 experience, which
        // leaves 750 of the 1000 boost points.
        var experience = result.playerStats!.playerExperienceData;
        Assert.Equal((5, 500, 750),
            (experience.playerLevel, experience.playerLastExperienceGain, experience.playerRestedExperience));
        // Each level gives Zozove and then its own reward. The reward for XPRewardType.Discipline is a Korvu. Chests
        // are not in unlockRewards, but in chestUnlockRewards.
        Assert.Equal(
            [
                RewardTypes.Zozove, RewardTypes.Zozove, RewardTypes.Card, RewardTypes.Zozove, RewardTypes.Zozove,
                RewardTypes.Korvu,
            ],
            result.rewardUnlockData!.unlockRewards.Select(reward => (RewardTypes)reward.rewardType));
        // The chests belong to levels 2 and 4, for which the list above holds only Zozove. Level 3
        // adds the card and level 5 the Korvu.
        Assert.Equal(2, result.rewardUnlockData.chestUnlockRewards.Count);
        Assert.All(result.rewardUnlockData.chestUnlockRewards,
            chest => Assert.Equal((int)RewardTypes.Card, chest[1].rewardType));
    }

    [Fact]
    public async Task A_Korvu_from_a_level_reward_keeps_its_discipline()
    {
        var player = await server.NewPlayerAsync();
        var result = await ReachLevel5Async(player);

        // The Korvu belongs to level 5, the last level gained, so it is the last reward.
        var newKorvu = result.rewardUnlockData!.unlockRewards[^1].korvuItem!.newKorvuData;
        // The discipline is already set, but the Korvu remains unfinished until the player
        // confirms that same discipline.
        Assert.Equal(((int)GameEnums.DisciplineEnum.BiteThai, false),
            (newKorvu.diciplineID, newKorvu.hasCompletedKorvuCreation));
        await player.AssertRefusedAsync("DisciplineSelection", CreateRequest(GameEnums.DisciplineEnum.Raderidaz));
        await player.CallFunctionAsync<SelectDisciplineResultData>("DisciplineSelection",
            CreateRequest(GameEnums.DisciplineEnum.BiteThai));

        SelectDisciplineRequestData CreateRequest(GameEnums.DisciplineEnum discipline) =>
            new() { korvuID = newKorvu.kavomariID, disciplineID = (int)discipline };
    }

    /// <summary>
    /// Takes a new player from level 1 to level 5 with one lost match. The boost must be granted
    /// before the report, which is when experience is worked out. Ten hours is far beyond the 25
    /// minutes that count.
    /// </summary>
    async Task<EndMatchResultsData> ReachLevel5Async(TestPlayer player)
    {
        var korvuId = await player.CreateKorvuAsync();
        await player.GrantAsync(VirtualCurrencies.XPBoost, 1000);
        await player.CallAndGetTextAsync("SetGameStartTime");
        server.Time.Now += TimeSpan.FromHours(10);
        return await player.ReportResultAsync(korvuId, victory: false);
    }

    /// <summary>
    /// Gathers the three counters into a tuple, so that one assertion compares them all and a
    /// failure shows them together.
    /// </summary>
    static (int Played, int Won, int VictoryStreak) GetStatistics(EndMatchResultsData result) =>
        (result.playerStats!.playerStatsData.gamesPlayed, result.playerStats.playerStatsData.gamesWon,
            result.playerStats.playerStatsData.victoryStreak);
}
