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
        await SetTimeZoneAsync(player, hoursAheadOfUtc: 2);
        var quests = await GetQuestsAsync(player);
        Assert.All(quests.allQuests.Values, period => Assert.Equal(4, period.allActiveQuests.Count));
        Assert.Equal(new DateTime(2026, 3, 4, 22, 0, 0), quests.allQuests[QuestTypes.Daily].refreshTime);
        // 8 March is a Sunday.
        Assert.Equal(new DateTime(2026, 3, 8, 22, 0, 0), quests.allQuests[QuestTypes.Weekly].refreshTime);
    }

    [Fact]
    public async Task Changing_the_time_zone_after_midnight_does_not_bring_new_quests_again()
    {
        var player = await server.NewPlayerAsync();
        server.Time.Now = new(2026, 3, 4, 21, 0, 0, TimeSpan.Zero);
        await SetTimeZoneAsync(player, hoursAheadOfUtc: 2);
        await GetQuestsAsync(player);

        // Midnight at UTC+2 brings new daily quests.
        server.Time.Now += TimeSpan.FromHours(1);
        await SetTimeZoneAsync(player, hoursAheadOfUtc: 1);
        await GetQuestsAsync(player);
        // An hour later, midnight at UTC+1 brings no new quests.
        server.Time.Now += TimeSpan.FromHours(1);
        var quests = await GetQuestsAsync(player);
        Assert.Equal((2, 1),
            (quests.allQuests[QuestTypes.Daily].iteration, quests.allQuests[QuestTypes.Weekly].iteration));
        Assert.Equal(new DateTime(2026, 3, 5, 23, 0, 0), quests.allQuests[QuestTypes.Daily].refreshTime);
    }

    [Fact]
    public async Task Frequent_changes_of_time_zone_bring_hardly_any_extra_quests()
    {
        var player = await server.NewPlayerAsync();
        server.Time.Now = new(2026, 3, 4, 12, 0, 0, TimeSpan.Zero);
        var quests = await GetQuestsAsync(player);
        for (var hour = 0; hour < 14 * 24; hour += 2)
        {
            server.Time.Now += TimeSpan.FromHours(2);
            foreach (var hoursAheadOfUtc in new[] { 14, -12, 0 })
            {
                await SetTimeZoneAsync(player, hoursAheadOfUtc);
                quests = await GetQuestsAsync(player);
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
        var impossibleStats = Enum.GetValues<QuestTrackedStat>()
            .Where(stat => $"{stat}".StartsWith("Defeat") || $"{stat}".StartsWith("PlayFightersWith"))
            .Except([QuestTrackedStat.DefeatRaderidazDisciplineAI, QuestTrackedStat.DefeatTaekwonDojeDisciplineAI])
            .Select(stat => (int)stat).ToList();
        for (var i = 0; i < 20; i++)
        {
            var quests = await GetQuestsAsync(await server.NewPlayerAsync());
            Assert.Empty(quests.allQuests.Values.SelectMany(period => period.allActiveQuests.Keys)
                .Intersect(impossibleStats));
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
        var time = new ManualTime();
        var quests = new QuestBoard(server.Host.Services.GetRequiredService<ContentLookup>(),
            new Random(Seed: 1), time);
        for (var i = 0; i < 50; i++)
        {
            var player = new Player("", version: 0, createdMilliseconds: 0, new Dictionary<string, string>());
            time.Now = new(2026, 3, 4, 23, 0, 0, TimeSpan.Zero);
            var weeklyQuests = quests.Refresh(player).allQuests[QuestTypes.Weekly].allActiveQuests;
            // The server does this when a match ends.
            foreach (QuestTrackedStat stat in weeklyQuests.Keys)
                player.PendingQuestProgress.AddConfirmed(stat);

            time.Now += TimeSpan.FromHours(2);
            quests.Refresh(player);
            foreach (QuestTrackedStat stat in weeklyQuests.Keys)
                player.PendingQuestProgress.AddReported(stat, amount: 1);
            quests.Refresh(player);

            Assert.All(weeklyQuests.Values, quest => Assert.Equal(1, quest.currentAmount));
        }
    }

    static async Task<AllTrackedQuestData.TrackedQuestData> GetFirstDailyQuestAsync(TestPlayer player) =>
        (await GetQuestsAsync(player)).allQuests[QuestTypes.Daily].allActiveQuests.Values.First();

    static Task<AllTrackedQuestData> GetQuestsAsync(TestPlayer player) =>
        player.CallFunctionAsync<AllTrackedQuestData>("GetQuestData", "");

    static Task SetTimeZoneAsync(TestPlayer player, int hoursAheadOfUtc) =>
        player.CallAndGetResultAsync("SetTimeZone",
            new PlayerTimeZoneDifference { timeDifference = TimeSpan.FromHours(-hoursAheadOfUtc) });

    static UpdatedQuestData CreateReport(int stat, int amount) => new() { updatedStatData = new() { [stat] = amount } };
}
