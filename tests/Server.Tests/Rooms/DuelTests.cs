using Dapper;
using Korvu.Server.Storage;
using Varnkit;
using static Korvu.Records.Backend.PlayfabDataClasses;
using Statistics = (int MatchCount, int WinCount, int Rank);

namespace Korvu.Server.Tests.Rooms;

/// <summary>Checks that the server decides correctly who wins a match between two players.</summary>
public sealed class DuelTests(TestServer server) : IClassFixture<TestServer>
{
    const int RefereeActor = 1, OpponentActor = 2, UnknownActor = 99;

    static readonly TimeSpan LongMatchDuration = TimeSpan.FromMinutes(8);

    static readonly Statistics NoMatch = (0, 0, 0), OneDefeat = (1, 0, 0), OneVictory = (1, 1, 1);

    public enum Lie { MissingPlayers, LowerLife, ShortTurn, TurnStartedTwice, WrongActivePlayer }

    public static TheoryData<Lie> Lies => [.. Enum.GetValues<Lie>()];

    public enum DelayedStep { StartingHand, StartOfTurn, EndOfTurn }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_winner_gets_a_victory_and_a_chest_even_if_the_loser_claims_victory(bool loserClaimsVictory) =>
        TestThread.Run(async thread =>
        {
            var duel = await PlayerPair.CreateWithMatchAsync(thread, () => server.Host.Address);
            var (winner, loser) = await duel.PlayToEndAsync();
            await duel.SendEndGameAsync(winner);
            if (loserClaimsVictory)
                Assert.Equal(OneDefeat, GetStatistics(await loser.ReportResultAsync(victory: true)));

            // Only a Korvu can receive a chest.
            var korvuId = await winner.Player.CreateKorvuAsync();
            var result = await winner.Player.ReportResultAsync(korvuId, victory: true);
            Assert.Equal(OneVictory, GetStatistics(result));
            Assert.NotNull(result.chestReward);
            Assert.Equal([OneVictory, OneDefeat], await UpdateAndGetStatisticsAsync(winner, loser));
        });

    [Fact]
    public void A_referee_who_claims_a_false_victory_loses() => TestThread.Run(async thread =>
    {
        var duel = await PlayerPair.CreateWithMatchAsync(thread, () => server.Host.Address);
        Send(NetworkProtocol.ClientPlayerResign, new PlayerResignMessage { photonId = duel.Opponent.IdInMatch });
        Send(NetworkProtocol.EndGame, new EndGameMessage { winnerPlayerIndex = duel.Referee.IdInMatch });

        await duel.Opponent.Device.WaitForAsync($"{RefereeActor} left");
        Assert.DoesNotContain(duel.Opponent.Device.Events, data => data.Code == NetworkProtocol.EndGame);
        Assert.Equal(OneDefeat, GetStatistics(await duel.Referee.ReportResultAsync(victory: true)));
        Assert.Equal(OneVictory, GetStatistics(await duel.Opponent.ReportResultAsync(victory: false)));

        void Send(byte code, SeralizedMessage message) =>
            duel.Referee.Device.Client.SendEvent(code, message.SeralizeData(), ReceiverGroup.All);
    });

    [Fact]
    public void A_winner_who_leaves_before_the_result_is_announced_still_wins() => TestThread.Run(async thread =>
    {
        var duel = await PlayerPair.CreateWithMatchAsync(thread, () => server.Host.Address);
        var (winner, loser) = await duel.PlayToEndAsync();
        winner.Device.Client.LeaveRoom();
        await winner.Device.WaitForAsync("left");
        Assert.Equal([OneVictory, OneDefeat], await UpdateAndGetStatisticsAsync(winner, loser));
    });

    [Theory]
    [MemberData(nameof(Lies))]
    public void A_referee_who_lies_about_a_turn_loses(Lie lie) => TestThread.Run(async thread =>
    {
        var duel = await PlayerPair.CreateWithMatchAsync(thread, () => server.Host.Address);
        if (duel.ActiveSide == duel.Opponent)
            await duel.EndTurnAsync();
        await duel.EndTurnAsync(isNextTurnAnnounced: lie == Lie.TurnStartedTwice);
        var message = duel.CreateStartTurnMessage(receiver: duel.Opponent);
        if (lie == Lie.LowerLife)
            message.player.stats.First(stat => stat.statId == (int)GameEnums.PlayerStatsEnum.Life).baseValue--;
        if (lie == Lie.ShortTurn)
            message.turnDuration = 1;
        if (lie == Lie.WrongActivePlayer)
            message.activePlayer = duel.Referee.IdInMatch;
        var content = message.SeralizeData()!;
        if (lie == Lie.MissingPlayers)
            content[3] = content[4] = null;
        duel.Referee.Device.Client.SendEvent(NetworkProtocol.StartTurn, content);

        await duel.Opponent.Device.WaitForAsync($"{RefereeActor} left");
        Assert.Equal([OneDefeat, OneVictory], await UpdateAndGetStatisticsAsync(duel.Sides));
    });

    [Fact]
    public void A_referee_who_ends_the_opponents_turn_loses() => TestThread.Run(async thread =>
    {
        var duel = await PlayerPair.CreateWithMatchAsync(thread, () => server.Host.Address);
        if (duel.ActiveSide == duel.Referee)
            await duel.EndTurnAsync();
        var opponentId = duel.Opponent.IdInMatch;
        duel.Referee.Device.Client.SendEvent(NetworkProtocol.EndTurn,
            new EndTurnMessage { viewID = opponentId, activePlayer = opponentId }.SeralizeData());

        await duel.Opponent.Device.WaitForAsync($"{RefereeActor} left");
        Assert.Equal([OneDefeat, OneVictory], await UpdateAndGetStatisticsAsync(duel.Sides));
    });

    // Players have 30 seconds to choose a starting hand and 75 seconds for a turn, but the referee must start a turn at
    // once. The other player may leave a minute later.
    [Theory]
    [InlineData(DelayedStep.StartingHand, 30 + 59, false)]
    [InlineData(DelayedStep.StartingHand, 30 + 61, true)]
    [InlineData(DelayedStep.StartOfTurn, 59, false)]
    [InlineData(DelayedStep.StartOfTurn, 61, true)]
    [InlineData(DelayedStep.EndOfTurn, 75 + 59, false)]
    [InlineData(DelayedStep.EndOfTurn, 75 + 61, true)]
    public void A_player_who_is_kept_waiting_too_long_may_leave_without_losing(
        DelayedStep delayedStep, int waitingSeconds, bool isTooLong) => TestThread.Run(async thread =>
    {
        var duel = await PlayerPair.CreateInRoomAsync(thread, () => server.Host.Address);
        PlayerPair.Side slowPlayer;
        if (delayedStep == DelayedStep.StartingHand)
        {
            await duel.RegisterAsync();
            await duel.SendGameReadyAsync();
            await duel.ChooseHandAsync(duel.Referee);
            slowPlayer = duel.Opponent;
        }
        else
        {
            await duel.StartMatchAsync();
            slowPlayer = duel.ActiveSide;
        }
        if (delayedStep == DelayedStep.StartOfTurn)
        {
            await duel.EndTurnAsync(isNextTurnAnnounced: false);
            slowPlayer = duel.Referee;
        }
        server.Time.Now += TimeSpan.FromSeconds(waitingSeconds);
        var waitingPlayer = duel.Sides.First(side => side != slowPlayer);
        if (isTooLong)
            await thread.WaitUntilAsync(() =>
                waitingPlayer.Device.Client.Room!.Find(slowPlayer.ActorNumber)!.KeepsWaiting);
        waitingPlayer.Device.Client.LeaveRoom();
        await waitingPlayer.Device.WaitForAsync("left");

        Assert.Equal(isTooLong ? [OneDefeat, NoMatch] : [OneVictory, OneDefeat],
            await UpdateAndGetStatisticsAsync(slowPlayer, waitingPlayer));
    });

    // The opponent has received GameReady as event 0 and StartGame as event 1, so it expects the start of the turn as
    // event 2.
    public static TheoryData<Recipient[]> WrongRecipients =>
    [
        [],
        [new(UnknownActor, EventNumber: 2)],
        [new(OpponentActor, EventNumber: 0)],
        [new(OpponentActor, EventNumber: 50)],
        [new(OpponentActor, EventNumber: 0), new(OpponentActor, EventNumber: 4)],
    ];

    [Theory]
    [MemberData(nameof(WrongRecipients))]
    public void A_referee_who_hides_a_turn_from_the_opponent_loses(Recipient[] recipients) =>
        TestThread.Run(async thread =>
        {
            var duel = await PlayerPair.CreateInRoomAsync(thread, () => server.Host.Address);
            await duel.StartMatchAsync(isFirstTurnAnnounced: false);
            var startTurnContent = duel.CreateStartTurnMessage(receiver: duel.Opponent).SeralizeData()!;
            await using var cheater = await CheatingClient.TakeOverSeatAsync(server.Host.Address, duel.Referee);
            await cheater.SendAsync(NetworkProtocol.StartTurn, startTurnContent, recipients);
            server.Time.Now += TimeSpan.FromSeconds(61);
            duel.Opponent.Device.Client.LeaveRoom();
            await duel.Opponent.Device.WaitForAsync("left");

            Assert.Equal([OneDefeat, NoMatch], await UpdateAndGetStatisticsAsync(duel.Sides));
        });

    [Fact]
    public void An_action_out_of_turn_is_dropped_without_disturbing_the_match() => TestThread.Run(async thread =>
    {
        var duel = await PlayerPair.CreateWithMatchAsync(thread, () => server.Host.Address);
        if (duel.ActiveSide == duel.Opponent)
            await duel.EndTurnAsync();
        var eventCount = duel.Referee.Device.Events.Count;
        duel.Opponent.Device.Client.SendEvent(NetworkProtocol.StopTurn, receivers: ReceiverGroup.MasterClient);
        await thread.WaitUntilAsync(() => duel.Referee.Device.Events.Count > eventCount);
        // The server sends the referee an empty event instead of the action.
        const byte emptyEventCode = 0;
        Assert.Equal(emptyEventCode, duel.Referee.Device.Events[^1].Code);

        var (winner, loser) = await duel.PlayToEndAsync();
        await duel.SendEndGameAsync(winner);
        Assert.Equal([OneVictory, OneDefeat], await UpdateAndGetStatisticsAsync(winner, loser));
    });

    [Fact]
    public void The_referee_learns_the_random_numbers_only_after_both_players_have_chosen_their_hands() =>
        TestThread.Run(async thread =>
        {
            var duel = await PlayerPair.CreateInRoomAsync(thread, () => server.Host.Address);
            await duel.RegisterAsync();
            await duel.SendGameReadyAsync();
            await duel.ChooseHandAsync(duel.Referee);
            duel.Referee.Device.Client.RequestSeeds(3);
            await duel.ChooseHandAsync(duel.Opponent);
            // The request came before the opponent's choice, so the server ignored that request. The referee has only
            // the first number, which decides who begins.
            Assert.Single(duel.Referee.Device.Seeds);
            // The client repeats its request until the server answers.
            await thread.WaitUntilAsync(() => duel.Referee.Device.Seeds.Length == 3);
            var numbers = duel.Referee.Device.Seeds;
            Assert.Equal(numbers[..1], await duel.RequestFirstSeedsAsync(1));
            Assert.Equal(numbers, await duel.RequestFirstSeedsAsync(3));
        });

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_match_that_the_server_cannot_replay_is_decided_by_the_reports_of_both_players(bool reportsAgree) =>
        TestThread.Run(async thread =>
        {
            var duel = await PlayerPair.CreateWithMatchAsync(thread, () => server.Host.Address);
            // The table told_events records the match. The server cannot replay a match whose rules have another hash
            // than its own.
            object?[] seedsAndRulesHash = [0, 0, 0, "another hash"];
            await server.Host.Services.GetRequiredService<Database>().WriteAsync(connection => connection.ExecuteAsync(
                "UPDATE told_events SET content = @content WHERE sender = 0 AND room_id = @Name",
                new { content = PackedData.Value(seedsAndRulesHash).Bytes, duel.Referee.Device.Client.Room!.Name }));
            var (winner, loser) = await duel.PlayToEndAsync();
            await duel.SendEndGameAsync(winner);

            // Without the loser's report, the match is still undecided and brings no rewards.
            Assert.Null((await winner.ReportResultAsync(victory: true)).rewardUnlockData);
            await loser.ReportResultAsync(victory: !reportsAgree);
            Assert.Equal(reportsAgree ? [OneVictory, OneDefeat] : [NoMatch, NoMatch],
                await UpdateAndGetStatisticsAsync(winner, loser));
        });

    [Fact]
    public void Matches_that_were_played_to_the_end_count_even_if_they_were_short() => TestThread.Run(async thread =>
    {
        var duel = await PlayerPair.CreateWithMatchAsync(thread, () => server.Host.Address);
        const int matchCount = 5;
        for (var i = 0; i < matchCount; i++)
        {
            if (i > 0)
                await duel.StartMatchAsync();
            await duel.SendEndGameAsync((await duel.PlayToEndAsync()).Winner);
            server.Time.Now += TimeSpan.FromMinutes(1);
        }
        var statistics = await UpdateAndGetStatisticsAsync(duel.Sides);
        Assert.Equal((matchCount, matchCount),
            (statistics[0].MatchCount, statistics.Sum(player => player.WinCount)));
    });

    [Fact]
    public void Wins_against_players_who_give_up_early_raise_the_rank_only_three_times_a_day() =>
        TestThread.Run(async thread =>
        {
            var duel = await PlayerPair.CreateWithMatchAsync(thread, () => server.Host.Address);
            for (var i = 0; i < 24; i++)
            {
                if (i > 0)
                    await duel.StartMatchAsync();
                await duel.ResignAsync(duel.Opponent);
                server.Time.Now += TimeSpan.FromMinutes(1);
            }
            // Three wins raise the rank by 1 + 2 + 2, because wins in a row count more.
            Assert.Equal([(24, 24, 5), (24, 0, 0)], await UpdateAndGetStatisticsAsync(duel.Sides));

            await duel.StartMatchAsync();
            server.Time.Now += LongMatchDuration;
            await duel.EndTurnAsync();
            await duel.ResignAsync(duel.Opponent);
            Assert.Equal([(25, 25, 7)], await UpdateAndGetStatisticsAsync(duel.Referee));
        });

    [Fact]
    public void A_player_who_leaves_loses_and_is_told_of_the_defeat_once_at_the_next_start() =>
        TestThread.Run(async thread =>
        {
            var duel = await PlayerPair.CreateInRoomAsync(thread, () => server.Host.Address);
            await duel.RegisterAsync();
            await duel.SendGameReadyAsync();
            duel.Referee.Device.Client.Disconnect();
            await duel.Opponent.Device.WaitForAsync($"{OpponentActor} is master");

            Assert.Equal(OneVictory, GetStatistics(await duel.Opponent.ReportResultAsync(victory: true)));
            await duel.Referee.Player.SignInAsync();
            Assert.Equal(OneDefeat,
                GetStatistics(await duel.Referee.Player.ReadAsync<UserCoreData>(UserDataKeys.UserDataKey)));
            Assert.True(await OpenGameAndCheckDefeatNoticeAsync(duel.Referee));
            Assert.False(await OpenGameAndCheckDefeatNoticeAsync(duel.Referee));
        });

    [Fact]
    public void A_player_who_leaves_before_the_match_has_begun_does_not_lose() => TestThread.Run(async thread =>
    {
        var duel = await PlayerPair.CreateInRoomAsync(thread, () => server.Host.Address);
        await duel.RegisterAsync();
        duel.Opponent.Device.Client.LeaveRoom();
        await duel.Opponent.Device.WaitForAsync("left");
        Assert.Equal([NoMatch, NoMatch], await UpdateAndGetStatisticsAsync(duel.Sides));
    });

    [Fact]
    public void A_player_who_restarts_after_a_crash_loses_the_current_match() => TestThread.Run(async thread =>
    {
        using var proxy = new UnreliableProxy(server.Host.Address);
        var duel = await PlayerPair.CreateWithMatchAsync(thread, () => server.Host.Address,
            refereeProxyAddress: () => proxy.Address);
        server.Time.Now += LongMatchDuration;
        await duel.EndTurnAsync();
        proxy.BlockConnections();
        // The opponent's device is still connected, so opening the game a second time does not end the match.
        Assert.False(await OpenGameAndCheckDefeatNoticeAsync(duel.Opponent));
        Assert.True(await OpenGameAndCheckDefeatNoticeAsync(duel.Referee));
        await duel.Opponent.Device.WaitForAsync($"{RefereeActor} left");
        Assert.Equal(OneVictory, GetStatistics(await duel.Opponent.ReportResultAsync(victory: true)));
    });

    [Fact]
    public void A_player_who_joins_another_room_loses_the_current_match() => TestThread.Run(async thread =>
    {
        var duel = await PlayerPair.CreateWithMatchAsync(thread, () => server.Host.Address);
        var secondDevice = await server.ConnectAsync(thread, duel.Opponent.Player);
        secondDevice.Client.CreateRoom(new(Lobbies.Private, new()));
        await secondDevice.WaitForAsync("joined");

        await duel.Opponent.Device.WaitForAsync("left");
        await duel.Referee.Device.WaitForAsync($"{OpponentActor} left");
        Assert.Equal([OneVictory, OneDefeat], await UpdateAndGetStatisticsAsync(duel.Sides));
    });

    [Fact]
    public void A_player_who_has_reported_a_defeat_is_not_told_of_it_again() => TestThread.Run(async thread =>
    {
        var duel = await PlayerPair.CreateWithMatchAsync(thread, () => server.Host.Address);
        await duel.ResignAsync(duel.Opponent);
        // This request makes the server count the match before the player reports it.
        await UpdateAndGetStatisticsAsync(duel.Opponent);
        await duel.Opponent.ReportResultAsync(victory: false);
        Assert.False(await OpenGameAndCheckDefeatNoticeAsync(duel.Opponent));
    });

    static async Task<List<Statistics>> UpdateAndGetStatisticsAsync(params PlayerPair.Side[] sides)
    {
        var statistics = new List<Statistics>();
        foreach (var side in sides)
            statistics.Add(GetStatistics(RecordJson.Read<UserCoreData>(
                await side.Player.CallAndGetTextAsync("CheckRankedDisconnect"))));
        return statistics;
    }

    static async Task<bool> OpenGameAndCheckDefeatNoticeAsync(PlayerPair.Side side) =>
        RecordJson.Read<BrokenInternetData>(await side.Player.CallAndGetTextAsync("CheckUserData"))
            .disconnectedDuringGame;

    static Statistics GetStatistics(EndMatchResultsData result) => GetStatistics(result.playerStats!);

    static Statistics GetStatistics(UserCoreData player) =>
        (player.playerStatsData.gamesPlayed, player.playerStatsData.gamesWon, player.playerRankData.currentRank);
}
