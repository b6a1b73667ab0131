using Korvu.Server.Content;
using Korvu.Server.Economy;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;
using static Korvu.Records.GameEnums;

namespace Korvu.Server.Tests;

public sealed class QuestTests(TestServer server) : IClassFixture<TestServer>
{
    // The values of RerollQuestResultData.state.
    const int CannotReroll = 0, AlreadyRerolledToday = 1, Rerolled = 2;

    [Fact]
    public async Task Quests_change_at_midnight_in_the_time_zone_of_the_player()
    {
        var player = await server.NewPlayerAsync();
        server.Time.Now = new(2026, 3, 4, 21, 0, 0, TimeSpan.Zero);
        // The difference is UTC minus local time, so the player's midnight is at 22:00 UTC.
        await player.CallAndGetResultAsync("SetTimeZone",
            new PlayerTimeZoneDifference { timeDifference = TimeSpan.FromHours(-2) });

        var firstQuests = await player.CallFunctionAsync<AllTrackedQuestData>("GetQuestData", "");
        Assert.All(firstQuests.allQuests.Values, period => Assert.Equal(4, period.allActiveQuests.Count));
        Assert.Equal(new DateTime(2026, 3, 4, 22, 0, 0), firstQuests.allQuests[QuestTypes.Daily].refreshTime);
        Assert.Equal(new DateTime(2026, 3, 8, 22, 0, 0), firstQuests.allQuests[QuestTypes.Weekly].refreshTime);
    }

    [Fact]
    public async Task Changing_the_time_zone_after_midnight_does_not_bring_new_quests_again()
    {
        var player = await server.NewPlayerAsync();
        server.Time.Now = new(2026, 3, 4, 21, 0, 0, TimeSpan.Zero);
        await player.CallAndGetResultAsync("SetTimeZone",
            new PlayerTimeZoneDifference { timeDifference = TimeSpan.FromHours(-2) });
        await player.CallFunctionAsync<AllTrackedQuestData>("GetQuestData", "");

        server.Time.Now += TimeSpan.FromHours(1);
        await player.CallAndGetResultAsync("SetTimeZone",
            new PlayerTimeZoneDifference { timeDifference = TimeSpan.FromHours(-1) });
        var quests = await player.CallFunctionAsync<AllTrackedQuestData>("GetQuestData", "");
        // Midnight at 22:00 UTC has brought new daily quests. In the new time zone, it is midnight again an hour later,
        // but that brings none.
        Assert.Equal((2, 1),
            (quests.allQuests[QuestTypes.Daily].iteration, quests.allQuests[QuestTypes.Weekly].iteration));
        Assert.Equal(new DateTime(2026, 3, 5, 23, 0, 0), quests.allQuests[QuestTypes.Daily].refreshTime);
    }

    [Fact]
    public async Task Frequent_changes_of_time_zone_bring_hardly_any_extra_quests()
    {
        var player = await server.NewPlayerAsync();
        server.Time.Now = new(2026, 3, 4, 12, 0, 0, TimeSpan.Zero);
        var quests = await player.CallFunctionAsync<AllTrackedQuestData>("GetQuestData", "");
        for (var hour = 0; hour < 14 * 24; hour += 2)
        {
            server.Time.Now += TimeSpan.FromHours(2);
            foreach (var utcMinusLocalHours in new[] { -14, 12, 0 })
            {
                await player.CallAndGetResultAsync("SetTimeZone",
                    new PlayerTimeZoneDifference { timeDifference = TimeSpan.FromHours(utcMinusLocalHours) });
                quests = await player.CallFunctionAsync<AllTrackedQuestData>("GetQuestData", "");
            }
        }
        // Weekly quests arrive at the start and on the two Mondays.
        Assert.Equal(3, quests.allQuests[QuestTypes.Weekly].iteration);
        // Daily quests stay for at least 20 hours.
        Assert.InRange(quests.allQuests[QuestTypes.Daily].iteration, 14, 18);
    }

    [Fact]
    public async Task No_quest_requires_a_locked_opponent_or_cards_that_the_player_lacks()
    {
        QuestTrackedStat[] unlockedOpponents = [QuestTrackedStat.DefeatRaderidazDisciplineAI,
            QuestTrackedStat.DefeatTaekwonDojeDisciplineAI];
        for (var i = 0; i < 20; i++)
        {
            var quests =
                await (await server.NewPlayerAsync()).CallFunctionAsync<AllTrackedQuestData>("GetQuestData", "");
            Assert.All(quests.allQuests.Values.SelectMany(period => period.allActiveQuests.Keys)
                .Select(stat => (QuestTrackedStat)stat),
                stat => Assert.True(unlockedOpponents.Contains(stat) || !$"{stat}".StartsWith("Defeat")
                    && !$"{stat}".StartsWith("PlayFightersWith"), $"{stat}"));
        }
    }

    [Fact]
    public async Task A_finished_quest_brings_its_reward_once()
    {
        var player = await server.NewPlayerAsync();
        var quest = await GetFirstDailyQuestAsync(player);
        var (questId, stat) = (quest.playfabQuestData!.questID, quest.playfabQuestData.trackedStat);

        await player.AssertRefusedAsync("ClaimQuestReward", questId);
        await player.AssertRefusedAsync("UpdateQuestData", CreateReport(stat, amount: -1));
        // The report counts without a match, because the test server enables DeveloperFunctions.
        var updatedQuests =
            await player.CallFunctionAsync<AllTrackedQuestData>("UpdateQuestData",
                CreateReport(stat, amount: 1_000_000));
        Assert.Equal(quest.playfabQuestData.requiredAmount,
            updatedQuests.allQuests[QuestTypes.Daily].allActiveQuests[stat].currentAmount);

        var claimResult = await player.CallFunctionAsync<ClaimQuestResultData>("ClaimQuestReward", questId);
        Assert.Equal(quest.playfabQuestData.questReward.SimpleInt!.rewardValue,
            claimResult.rewardData!.SimpleInt!.rewardValue);
        await player.AssertRefusedAsync("ClaimQuestReward", questId);
    }

    [Fact]
    public async Task One_daily_quest_can_be_rerolled_each_day()
    {
        var player = await server.NewPlayerAsync();
        var quest = await GetFirstDailyQuestAsync(player);
        Task<RerollQuestResultData> RerollAsync(int questId) =>
            player.CallFunctionAsync<RerollQuestResultData>("RerollQuest",
                new RerollQuestRequestData((int)QuestTypes.Daily, questId, forceReroll: false));

        Assert.Equal(CannotReroll, (await RerollAsync(questId: -5)).state);
        var replacement = await RerollAsync(quest.playfabQuestData!.questID);
        Assert.Equal(Rerolled, replacement.state);
        Assert.NotEqual(quest.playfabQuestData.trackedStat, replacement.questData!.playfabQuestData!.trackedStat);
        Assert.Equal(AlreadyRerolledToday,
            (await RerollAsync(replacement.questData.playfabQuestData.questID)).state);

        server.Time.Now += TimeSpan.FromDays(1);
        quest = await GetFirstDailyQuestAsync(player);
        Assert.Equal(Rerolled, (await RerollAsync(quest.playfabQuestData!.questID)).state);
    }

    [Fact]
    public void Weekly_quests_count_a_match_that_is_reported_after_midnight()
    {
        var time = new ManualTime { Now = new(2026, 3, 4, 23, 0, 0, TimeSpan.Zero) };
        var quests = new QuestBoard(server.Host.Services.GetRequiredService<ContentLookup>(),
            new Random(Seed: 1), time);
        for (var i = 0; i < 50; i++)
        {
            var player = new Player("", version: 0, createdMilliseconds: 0, new Dictionary<string, string>());
            time.Now = new(2026, 3, 4, 23, 0, 0, TimeSpan.Zero);
            var weeklyQuests = quests.Refresh(player).allQuests[QuestTypes.Weekly].allActiveQuests;
            var weeklyQuestStats = weeklyQuests.Keys;
            foreach (QuestTrackedStat stat in weeklyQuestStats)
                player.PendingQuestProgress.AllowGameToReport(stat);

            time.Now += TimeSpan.FromHours(2);
            quests.Refresh(player);
            foreach (QuestTrackedStat stat in weeklyQuestStats)
                player.PendingQuestProgress.AddReported(stat, amount: 1);
            quests.Refresh(player);

            Assert.All(weeklyQuests.Values, quest => Assert.Equal(1, quest.currentAmount));
        }
    }

    static async Task<AllTrackedQuestData.TrackedQuestData> GetFirstDailyQuestAsync(TestPlayer player) =>
        (await player.CallFunctionAsync<AllTrackedQuestData>("GetQuestData",
            "")).allQuests[QuestTypes.Daily].allActiveQuests.Values.First();

    static UpdatedQuestData CreateReport(int stat, int amount) => new() { updatedStatData = new() { [stat] = amount } };
}
