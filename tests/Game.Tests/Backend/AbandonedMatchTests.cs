/*
 * Plays one player's sessions against a private server to check what match results and quest
 * progress survive. Closing the first HeadlessGame and starting another with the same server and
 * device folder stands for a restart, so anything the second game knows comes from one of these
 * two.
 */
using Korvu.Game.Screens.Flow;
using Korvu.Game.Screens.Status;

namespace Korvu.Game.Tests.Backend;

/// <summary>Tests what happens after a player has closed the game during a match.</summary>
public sealed class AbandonedMatchTests : IDisposable
{
    readonly PrivateServer server = new();
    readonly string device = Directory.CreateTempSubdirectory("korvu-device-").FullName;

    /// <summary>
    /// Read anew at each access, so it belongs to the game that is running now and not to one that
    /// was closed.
    /// </summary>
    static UserPlayerHolder Player => ServerService.User.UserPlayerData;

    public void Dispose()
    {
        server.Dispose();
        Directory.Delete(device, recursive: true);
    }

    [Fact]
    public void A_returning_player_sees_what_the_abandoned_match_has_cost()
    {
        // The match is started but no result is sent before the game is disposed, which is what
        // makes it abandoned.
        using (var game = new HeadlessGame(server, device, hasCreature: true))
        {
            game.EnterMenu();
            game.Wait(ServerService.Server.ServerScript.ExecuteAzureFunctionAsync(
                AzureFunctionKeys.SetGameStartTime, false));
        }

        using (var game = new HeadlessGame(server, device))
        {
            game.PlayUntil(() => Service.Get<UIPanelService>()
                .GetPanel<PNL_AppInterruptionsPopup>().Object.IsActive, speed: 5);
            Assert.Equal(1, Player.userCoreData.playerStatsData.gamesPlayed);
            // The loss must be known on both sides, so the game's own data is compared with what
            // the server returns.
            Assert.Equal(game.Wait(PlayerSnapshot.FromServer()), PlayerSnapshot.FromGame());
        }
    }

    [Fact]
    public void A_victory_counts_even_if_its_first_report_was_lost()
    {
        using (var game = new HeadlessGame(server, device, hasCreature: true))
        {
            game.EnterMenu();
            game.Wait(Player.SetGameStartTime());
            (server.Faults.AffectedCall, server.Faults.Fault) = (AzureFunctionKeys.EndMatchResults, Fault.Unreachable);
            // The null result shows that the report did not arrive. Only this call is affected, so
            // the start of the match is already on the server.
            Assert.Null(game.Wait(Player.EndMatchResults(new() { victory = true })));
        }

        // The server must be reachable before the second game starts, because that game has to
        // deliver the victory.
        server.Faults.Fault = Fault.None;
        using (var game = new HeadlessGame(server, device))
        {
            game.PlayUntil(() => FSM_Hub.MenuIsReady, speed: 5);
            var statistics = Player.userCoreData.playerStatsData;
            // The victory must replace the loss for an abandoned match: (1, 0) would mean a loss,
            // and two games played would mean that the match was counted twice.
            Assert.Equal((1, 1), (statistics.gamesPlayed, statistics.gamesWon));
        }
    }

    [Fact]
    public void A_replaced_quest_counts_progress_at_once()
    {
        using var game = new HeadlessGame(server);
        static int[] GetActiveQuests() =>
            [.. Player.UserTrackedQuests.allQuests.Values.SelectMany(period => period.allActiveQuests.Keys)];
        var before = GetActiveQuests();
        QuestsService.instance.UpdateQuestData(before[0], 1);
        int[] newQuests;
        // A reroll can bring back a quest that was active before, which Except removes, so
        // rerolling goes on until an id is really new. The daily quest is read again each time
        // because the previous round has replaced it.
        do
        {
            var daily = Player.UserTrackedQuests.allQuests[QuestTypes.Daily].allActiveQuests.Values.First();
            game.Wait(Player.RerollQuest(new((int)QuestTypes.Daily,
                daily.playfabQuestData!.questID, forceReroll: true)));
            newQuests = [.. GetActiveQuests().Except(before)];
        }
        while (newQuests.Length == 0);

        QuestsService.instance.UpdateQuestData(newQuests[0], 1);
        game.Wait(QuestsService.instance.SendUpdatedTrackedQuestData());
        // The new quest was not among those that got progress earlier, so its amount must be
        // exactly 1, also after the data was sent.
        Assert.Equal(1,
            Player.UserTrackedQuests.allQuests[QuestTypes.Daily].allActiveQuests[newQuests[0]].currentAmount);
    }
}
