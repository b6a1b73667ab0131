using static Korvu.Records.Backend.PlayfabDataClasses;
using static Korvu.Records.GameEnums;

namespace Korvu.Server.Tests;

public sealed class QuestTests(TestServer server) : IClassFixture<TestServer>
{
    [Fact]
    public async Task Quests_change_at_midnight_of_the_players_own_time()
    {
        var player = await server.NewPlayerAsync();
        server.Time.Now = new(2026, 3, 4, 21, 0, 0, TimeSpan.Zero);
        await player.RunAndGetResultAsync("SetTimeZone",
            new PlayerTimeZoneDifference { timeDifference = TimeSpan.FromHours(-2) });

        var first = await player.RunAsync<AllTrackedQuestData>("GetQuestData", "");
        Assert.All(first.allQuests.Values, period => Assert.Equal(4, period.allActiveQuests.Count));
        Assert.Equal(new DateTime(2026, 3, 4, 22, 0, 0), first.allQuests[QuestTypes.Daily].refreshTime);
        Assert.Equal(new DateTime(2026, 3, 8, 22, 0, 0), first.allQuests[QuestTypes.Weekly].refreshTime);

        server.Time.Now += TimeSpan.FromHours(1);
        // Moving to a time zone where it is almost midnight must not bring new quests a second time that night.
        await player.RunAndGetResultAsync("SetTimeZone",
            new PlayerTimeZoneDifference { timeDifference = TimeSpan.FromHours(-1) });
        var second = await player.RunAsync<AllTrackedQuestData>("GetQuestData", "");
        Assert.Equal((2, 1),
            (second.allQuests[QuestTypes.Daily].iteration, second.allQuests[QuestTypes.Weekly].iteration));
        Assert.Equal(new DateTime(2026, 3, 5, 23, 0, 0), second.allQuests[QuestTypes.Daily].refreshTime);
    }

    [Fact]
    public async Task A_change_of_time_zone_brings_no_extra_weekly_quests()
    {
        var player = await server.NewPlayerAsync();
        server.Time.Now = new(2026, 3, 4, 12, 0, 0, TimeSpan.Zero);
        var quests = await player.RunAsync<AllTrackedQuestData>("GetQuestData", "");
        for (var hour = 0; hour < 14 * 24; hour += 2)
        {
            server.Time.Now += TimeSpan.FromHours(2);
            foreach (var difference in new[] { -14, 12, 0 })
            {
                await player.RunAndGetResultAsync("SetTimeZone",
                    new PlayerTimeZoneDifference { timeDifference = TimeSpan.FromHours(difference) });
                quests = await player.RunAsync<AllTrackedQuestData>("GetQuestData", "");
            }
        }
        // The first set of quests, and two new ones on Mondays.
        Assert.Equal(3, quests.allQuests[QuestTypes.Weekly].iteration);
        Assert.InRange(quests.allQuests[QuestTypes.Daily].iteration, 14, 18);
    }

    [Fact]
    public async Task No_quest_asks_for_a_locked_master_or_for_cards_that_the_player_lacks()
    {
        QuestTrackedStat[] open = [QuestTrackedStat.DefeatRaderidazDisciplineAI,
            QuestTrackedStat.DefeatTaekwonDojeDisciplineAI];
        for (var i = 0; i < 20; i++)
        {
            var quests = await (await server.NewPlayerAsync()).RunAsync<AllTrackedQuestData>("GetQuestData", "");
            Assert.All(quests.allQuests.Values.SelectMany(period => period.allActiveQuests.Keys)
                .Select(stat => (QuestTrackedStat)stat),
                stat => Assert.True(open.Contains(stat) || !$"{stat}".StartsWith("Defeat")
                    && !$"{stat}".StartsWith("PlayFightersWith"), $"{stat}"));
        }
    }

    [Fact]
    public async Task A_finished_quest_pays_once()
    {
        var player = await server.NewPlayerAsync();
        var quest = await FirstQuestAsync(player);
        var (id, stat) = (quest.playfabQuestData!.questID, quest.playfabQuestData.trackedStat);

        await player.AssertRefusedAsync("ClaimQuestReward", id);
        await player.AssertRefusedAsync("UpdateQuestData", CreateReport(stat, -1));
        var updated = await player.RunAsync<AllTrackedQuestData>("UpdateQuestData", CreateReport(stat, 1_000_000));
        Assert.Equal(quest.playfabQuestData.requiredAmount,
            updated.allQuests[QuestTypes.Daily].allActiveQuests[stat].currentAmount);

        var claimed = await player.RunAsync<ClaimQuestResultData>("ClaimQuestReward", id);
        Assert.Equal(quest.playfabQuestData.questReward.SimpleInt!.rewardValue,
            claimed.rewardData!.SimpleInt!.rewardValue);
        await player.AssertRefusedAsync("ClaimQuestReward", id);
    }

    [Fact]
    public async Task One_quest_a_day_can_be_changed()
    {
        var player = await server.NewPlayerAsync();
        var quest = await FirstQuestAsync(player);
        Task<RerollQuestResultData> RerollAsync(int id) =>
            player.RunAsync<RerollQuestResultData>("RerollQuest",
                new RerollQuestRequestData((int)QuestTypes.Daily, id, false));

        Assert.Equal(0, (await RerollAsync(-5)).state);
        var changed = await RerollAsync(quest.playfabQuestData!.questID);
        Assert.Equal(2, changed.state);
        Assert.NotEqual(quest.playfabQuestData.trackedStat, changed.questData!.playfabQuestData!.trackedStat);
        Assert.Equal(1, (await RerollAsync(changed.questData.playfabQuestData.questID)).state);

        server.Time.Now += TimeSpan.FromDays(1);
        quest = await FirstQuestAsync(player);
        Assert.Equal(2, (await RerollAsync(quest.playfabQuestData!.questID)).state);
    }

    static async Task<AllTrackedQuestData.TrackedQuestData> FirstQuestAsync(TestPlayer player) =>
        (await player.RunAsync<AllTrackedQuestData>("GetQuestData",
            "")).allQuests[QuestTypes.Daily].allActiveQuests.Values.First();

    static UpdatedQuestData CreateReport(int stat, int amount) => new() { updatedStatData = new() { [stat] = amount } };
}
