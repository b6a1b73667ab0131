/*
 * Checks that the server's counts stay right when progress is reported late, incompletely or after
 * a lost call. The tests about matches start a second HeadlessGame with the same server and device
 * folder, which stands for the player's return after the first game was disposed. The quest test
 * uses one game and sends progress that was collected both before and after a reroll.
 */
using Korvu.Game.Screens.Flow;
using Korvu.Game.Screens.Status;

namespace Korvu.Game.Tests.Backend;

public sealed class ProgressReportTests : IDisposable
{
    readonly TemporaryServer server = new();
    /// <summary>
    /// Shared by both games of a test, so that the second can find what the first one stored on the
    /// device.
    /// </summary>
    readonly string deviceFolder = Directory.CreateTempSubdirectory("korvu-device-").FullName;

    static UserPlayerHolder Player => ServerService.User.UserPlayerData;

    public void Dispose()
    {
        // The test's games are already disposed by their using statements, so the server can stop
        // before the device folder is deleted.
        server.Dispose();
        Directory.Delete(deviceFolder, recursive: true);
    }

    [Fact]
    public void A_returning_player_is_told_that_an_abandoned_match_counts_as_played()
    {
        using (var game = new HeadlessGame(server, deviceFolder, playerHasKorvu: true))
        {
            game.WaitForMainMenu();
            // Reports the start of a match, but not its end.
            game.Wait(ServerService.Server.ServerScript.ExecuteAzureFunctionAsync(
                AzureFunctionKeys.SetGameStartTime, _generatePlayStreamEvent: false));
        }

        using (var game = new HeadlessGame(server, deviceFolder))
        {
            game.PlayUntil(() => Service.Get<UIPanelService>()
                .GetPanel<PNL_AppInterruptionsPopup>().Object.IsActive, speed: 5);
            Assert.Equal(1, Player.userCoreData.playerStatsData.gamesPlayed);
            // Beyond the single count above, the rest of the described data must agree too, which
            // shows that the game has taken over the server's state.
            Assert.Equal(game.Wait(PlayerSnapshot.FromServer()), PlayerSnapshot.FromGame());
        }
    }

    [Fact]
    public void A_victory_counts_even_if_its_first_report_was_lost()
    {
        using (var game = new HeadlessGame(server, deviceFolder, playerHasKorvu: true))
        {
            game.WaitForMainMenu();
            // The start is reported before the fault is set, so the only report to get lost is the
            // one of the result.
            game.Wait(Player.ReportMatchStart());
            (server.Faults.AffectedCallName, server.Faults.Fault) = (AzureFunctionKeys.EndMatchResults, Fault.CallLost);
            // Null means that the game got no result for its report.
            Assert.Null(game.Wait(Player.EndMatchResults(new() { victory = true })));
        }

        server.Faults.Fault = Fault.None;
        using (var game = new HeadlessGame(server, deviceFolder))
        {
            game.PlayUntil(() => FSM_Hub.MenuIsReady, speed: 5);
            var statistics = Player.userCoreData.playerStatsData;
            // Expects one match and one win: 0 wins would mean that the lost report was never made
            // up for, and 2 matches that it was counted twice.
            Assert.Equal((1, 1), (statistics.gamesPlayed, statistics.gamesWon));
        }
    }

    [Fact]
    public void Progress_on_a_new_quest_counts_right_after_the_reroll()
    {
        using var game = new HeadlessGame(server);
        static int[] GetTrackedStatIds() =>
            [.. Player.UserTrackedQuests.allQuests.Values.SelectMany(quests => quests.allActiveQuests.Keys)];
        var oldStatIds = GetTrackedStatIds();
        // The game collects progress in a report and sends the report later. This call begins the report before the
        // new quest exists.
        QuestsService.instance.UpdateQuestData(oldStatIds[0], amount: 1);
        int[] newStatIds;
        // The new quest may track a statistic from the old list, in which case Except returns
        // nothing and the reroll is repeated. The test needs an id that the report begun above
        // cannot know.
        do
        {
            var dailyQuest = Player.UserTrackedQuests.allQuests[QuestTypes.Daily].allActiveQuests.Values.First();
            game.Wait(Player.RerollQuest(new((int)QuestTypes.Daily,
                dailyQuest.playfabQuestData!.questID, forceReroll: true)));
            newStatIds = [.. GetTrackedStatIds().Except(oldStatIds)];
        }
        while (newStatIds.Length == 0);

        QuestsService.instance.UpdateQuestData(newStatIds[0], amount: 1);
        game.Wait(QuestsService.instance.SendUpdatedTrackedQuestData());
        // The amount is 1 only if the progress made after the reroll was sent for the new quest.
        Assert.Equal(1,
            Player.UserTrackedQuests.allQuests[QuestTypes.Daily].allActiveQuests[newStatIds[0]].currentAmount);
    }
}
