/*
 * Checks that played matches, victories and quest progress are counted when a game is left in
 * mid-match or a report gets lost. Two of the tests run two HeadlessGame instances in turn on one
 * server and one device folder: the first leaves something unfinished, and the second plays the
 * returning player whose counts are checked. The quest test needs a single game and follows
 * progress across a reroll.
 */
using Korvu.Game.Screens.Flow;
using Korvu.Game.Screens.Status;

namespace Korvu.Game.Tests.Backend;

/// <summary>A player closes the game in the middle of a match.</summary>
public sealed class LeftMatchTests : IDisposable
{
    readonly PrivateServer server = new();
    readonly string device = Directory.CreateTempSubdirectory("korvu-device-").FullName;

    /// <summary>
    /// Looks the holder up on each use, so the second game of a test is not checked against an
    /// object kept from the first.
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
        using (var game = new HeadlessGame(server, device, hasCreature: true))
        {
            game.EnterMenu();
            game.Play(ServerService.Server.ServerScript.ExecuteAzureFunctionAsync(
                AzureFunctionKeys.SetGameStartTime, false));
        }

        // The second game gets the same server and device folder, which makes it a restart for the
        // same player.
        using (var game = new HeadlessGame(server, device))
        {
            game.PlayUntil(() => Service.Get<UIPanelService>()
                .GetPanel<PNL_AppInterruptionsPopup>().Object.IsActive, hurry: 5);
            Assert.Equal(1, Player.userCoreData.playerStatsData.gamesPlayed);
            // The server's data is fetched first, because arguments are evaluated from left to
            // right, and the game is described afterwards.
            Assert.Equal(game.Play(PlayerPicture.OfServer()), PlayerPicture.OfGame());
        }
    }

    [Fact]
    public void A_victory_counts_after_its_first_report_was_lost()
    {
        using (var game = new HeadlessGame(server, device, hasCreature: true))
        {
            game.EnterMenu();
            game.Play(Player.SetGameStartTime());
            (server.Faults.Call, server.Faults.Fault) = (AzureFunctionKeys.EndMatchResults, Fault.Unreachable);
            Assert.Null(game.Play(Player.EndMatchResults(new() { victory = true })));
        }

        // The fault has to end before the restart, or the second game could not deliver the
        // victory either.
        server.Faults.Fault = Fault.None;
        using (var game = new HeadlessGame(server, device))
        {
            game.PlayUntil(() => FSM_Hub.MenuIsReady, hurry: 5);
            var counts = Player.userCoreData.playerStatsData;
            Assert.Equal((1, 1), (counts.gamesPlayed, counts.gamesWon));
        }
    }

    [Fact]
    public void A_quest_replaced_after_an_abandoned_match_counts_at_once()
    {
        using var game = new HeadlessGame(server);
        static int[] Counted() =>
            [.. Player.UserTrackedQuests.allQuests.Values.SelectMany(period => period.allActiveQuests.Keys)];
        var before = Counted();
        QuestsService.instance.UpdateQuestData(before[0], 1);
        int[] taken;
        // A reroll can bring back a statistic that was tracked before. With 3 and 8 before, a
        // result of 3 and 8 leaves nothing new and repeats the loop, while 3 and 12 ends it with
        // 12.
        do
        {
            var daily = Player.UserTrackedQuests.allQuests[QuestTypes.Daily].allActiveQuests.Values.First();
            game.Play(Player.RerollQuest(new((int)QuestTypes.Daily,
                daily.playfabQuestData!.questID, forceReroll: true)));
            taken = [.. Counted().Except(before)];
        }
        while (taken.Length == 0);

        QuestsService.instance.UpdateQuestData(taken[0], 1);
        game.Play(QuestsService.instance.SendUpdatedTrackedQuestData());
        Assert.Equal(1, Player.UserTrackedQuests.allQuests[QuestTypes.Daily].allActiveQuests[taken[0]].currentAmount);
    }
}
