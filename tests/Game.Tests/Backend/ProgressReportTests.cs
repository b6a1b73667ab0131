using Korvu.Game.Screens.Flow;
using Korvu.Game.Screens.Status;

namespace Korvu.Game.Tests.Backend;

/// <summary>Tests that matches and quests count, even after a crash, a lost report or a reroll.</summary>
public sealed class ProgressReportTests : IDisposable
{
    readonly PrivateServer server = new();
    readonly string deviceFolder = Directory.CreateTempSubdirectory("korvu-device-").FullName;

    static UserPlayerHolder Player => ServerService.User.UserPlayerData;

    public void Dispose()
    {
        server.Dispose();
        Directory.Delete(deviceFolder, recursive: true);
    }

    [Fact]
    public void A_returning_player_is_told_that_the_abandoned_match_counts()
    {
        using (var game = new HeadlessGame(server, deviceFolder, hasCreature: true))
        {
            game.EnterMenuWithDeck();
            // The server now expects the result of a match, but the game ends without one.
            game.Wait(ServerService.Server.ServerScript.ExecuteAzureFunctionAsync(
                AzureFunctionKeys.SetGameStartTime, false));
        }

        using (var game = new HeadlessGame(server, deviceFolder))
        {
            game.PlayUntil(() => Service.Get<UIPanelService>()
                .GetPanel<PNL_AppInterruptionsPopup>().Object.IsActive, speed: 5);
            Assert.Equal(1, Player.userCoreData.playerStatsData.gamesPlayed);
            Assert.Equal(game.Wait(PlayerSnapshot.FromServer()), PlayerSnapshot.FromGame());
        }
    }

    [Fact]
    public void A_victory_counts_even_if_its_first_report_was_lost()
    {
        using (var game = new HeadlessGame(server, deviceFolder, hasCreature: true))
        {
            game.EnterMenuWithDeck();
            game.Wait(Player.SetGameStartTime());
            (server.Faults.AffectedCall, server.Faults.Fault) = (AzureFunctionKeys.EndMatchResults, Fault.Unreachable);
            Assert.Null(game.Wait(Player.EndMatchResults(new() { victory = true })));
        }

        server.Faults.Fault = Fault.None;
        using (var game = new HeadlessGame(server, deviceFolder))
        {
            game.PlayUntil(() => FSM_Hub.MenuIsReady, speed: 5);
            var statistics = Player.userCoreData.playerStatsData;
            Assert.Equal((1, 1), (statistics.gamesPlayed, statistics.gamesWon));
        }
    }

    [Fact]
    public void A_new_quest_after_a_reroll_counts_progress_at_once()
    {
        using var game = new HeadlessGame(server);
        // Each quest is identified by the statistic that it counts.
        static int[] GetQuestStatistics() =>
            [.. Player.UserTrackedQuests.allQuests.Values.SelectMany(period => period.allActiveQuests.Keys)];
        var oldStatistics = GetQuestStatistics();
        QuestsService.instance.UpdateQuestData(oldStatistics[0], 1);
        // The game has now prepared its next report to the server, which contains only the old quests.
        int[] newStatistics;
        do
        {
            var dailyQuest = Player.UserTrackedQuests.allQuests[QuestTypes.Daily].allActiveQuests.Values.First();
            game.Wait(Player.RerollQuest(new((int)QuestTypes.Daily,
                dailyQuest.playfabQuestData!.questID, forceReroll: true)));
            newStatistics = [.. GetQuestStatistics().Except(oldStatistics)];
        }
        while (newStatistics.Length == 0);

        QuestsService.instance.UpdateQuestData(newStatistics[0], 1);
        game.Wait(QuestsService.instance.SendUpdatedTrackedQuestData());
        Assert.Equal(1,
            Player.UserTrackedQuests.allQuests[QuestTypes.Daily].allActiveQuests[newStatistics[0]].currentAmount);
    }
}
