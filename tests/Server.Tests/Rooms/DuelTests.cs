using Dapper;
using Korvu.Server.Storage;
using Varnkit;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Tests.Rooms;

/// <summary>Checks that the server decides correctly who has won a match between players.</summary>
public sealed class DuelTests(TestServer server) : IClassFixture<TestServer>
{
    static readonly TimeSpan MatchLength = TimeSpan.FromMinutes(8);

    static readonly (int Played, int Won, int Rank) NoMatch = (0, 0, 0), OneDefeat = (1, 0, 0), OneVictory = (1, 1, 1);

    /// <summary>
    /// Lists of recipients with which an event never reaches the opponent: nobody, an unknown player, an event number
    /// that is already used, an event number that is too high, and the same player twice.
    /// </summary>
    public static TheoryData<Recipient[]> WrongRecipients =>
        [[], [new(99, 2)], [new(2, 0)], [new(2, 50)], [new(2, 0), new(2, 4)]];

    /// <summary>What is wrong with a cheating referee's message about a turn.</summary>
    public enum Lie { TurnIsOver, UnreadableMessage, LowerLife, ShortTurn, RepeatedStart, WrongPlayer }

    public static TheoryData<Lie> Lies => [.. Enum.GetValues<Lie>()];

    /// <summary>The step of a match that a player delays.</summary>
    public enum DelayedStep { StartingHand, StartOfTurn, EndOfTurn }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_defeated_player_loses_whatever_his_device_reports(bool sendsReport) =>
        TestThread.Run(async thread =>
        {
            var duel = await Duel.StartAsync(thread, () => server.Host.Address);
            var (winner, loser) = await duel.PlayToEndAsync();
            await duel.SendEndGameAsync(winner);
            if (sendsReport)
                Assert.Equal(OneDefeat, GetStatistics(await loser.ReportResultAsync(victory: true)));

            var result = await winner.Player.ReportMatchAsync(await winner.Player.CreateCreatureAsync(), victory: true);
            Assert.Equal(OneVictory, GetStatistics(result));
            Assert.NotNull(result.chestReward);
            Assert.Equal([OneVictory, OneDefeat], [await GetStatisticsAsync(winner), await GetStatisticsAsync(loser)]);
        });

    [Fact]
    public void A_referee_who_claims_a_false_victory_loses() => TestThread.Run(async thread =>
    {
        var duel = await Duel.StartAsync(thread, () => server.Host.Address);
        Send(NetworkProtocol.ClientPlayerResign, new PlayerResignMessage { photonId = duel.Opponent.ViewId });
        Send(NetworkProtocol.EndGame, new EndGameMessage { winnerPlayerIndex = duel.Referee.ViewId });

        await duel.Opponent.Device.WaitForAsync("1 left");
        Assert.DoesNotContain(duel.Opponent.Device.Events, data => data.Code == NetworkProtocol.EndGame);
        Assert.Equal(OneDefeat, GetStatistics(await duel.Referee.ReportResultAsync(victory: true)));
        Assert.Equal(OneVictory, GetStatistics(await duel.Opponent.ReportResultAsync(victory: false)));

        void Send(byte code, SeralizedMessage message) =>
            duel.Referee.Device.Client.SendEvent(code, message.SeralizeData(), ReceiverGroup.All);
    });

    [Fact]
    public void A_winner_who_leaves_before_the_result_is_announced_still_wins() => TestThread.Run(async thread =>
    {
        var duel = await Duel.StartAsync(thread, () => server.Host.Address);
        var (winner, loser) = await duel.PlayToEndAsync();
        winner.Device.Client.LeaveRoom();
        await winner.Device.WaitForAsync("left");
        Assert.Equal([OneVictory, OneDefeat], [await GetStatisticsAsync(winner), await GetStatisticsAsync(loser)]);
    });

    [Theory]
    [MemberData(nameof(Lies))]
    public void A_referee_who_lies_about_a_turn_loses(Lie lie) => TestThread.Run(async thread =>
    {
        var duel = await Duel.StartAsync(thread, () => server.Host.Address);
        if (duel.ActiveSide == duel.Opponent)
            await duel.EndTurnAsync();
        await duel.EndTurnAsync(isNextTurnAnnounced: lie is Lie.TurnIsOver or Lie.RepeatedStart);
        var startTurn = duel.CreateStartTurnMessage(duel.Opponent);
        var life = startTurn.player.stats.First(stat => stat.statId == (int)GameEnums.PlayerStatsEnum.Life);
        life.baseValue -= lie == Lie.LowerLife ? 1 : 0;
        startTurn.turnDuration = lie == Lie.ShortTurn ? 1 : startTurn.turnDuration;
        startTurn.activePlayer = lie == Lie.WrongPlayer ? duel.Referee.ViewId : startTurn.activePlayer;
        var opponentId = duel.Opponent.ViewId;
        object?[] message = lie switch
        {
            Lie.TurnIsOver => new EndTurnMessage { viewID = opponentId, activePlayer = opponentId }.SeralizeData()!,
            Lie.UnreadableMessage => [opponentId, opponentId, startTurn.turn, null, null, startTurn.turnDuration],
            _ => startTurn.SeralizeData()!,
        };
        duel.Referee.Device.Client.SendEvent(lie == Lie.TurnIsOver ? NetworkProtocol.EndTurn
            : NetworkProtocol.StartTurn, message);

        await duel.Opponent.Device.WaitForAsync("1 left");
        Assert.Equal([OneDefeat, OneVictory],
            [await GetStatisticsAsync(duel.Referee), await GetStatisticsAsync(duel.Opponent)]);
    });

    [Theory]
    [InlineData(DelayedStep.StartingHand, 89, false)]
    [InlineData(DelayedStep.StartingHand, 91, true)]
    [InlineData(DelayedStep.StartOfTurn, 59, false)]
    [InlineData(DelayedStep.StartOfTurn, 61, true)]
    [InlineData(DelayedStep.EndOfTurn, 134, false)]
    [InlineData(DelayedStep.EndOfTurn, 136, true)]
    public void A_player_who_is_kept_waiting_too_long_may_leave_without_losing(
        DelayedStep delayedStep, int seconds, bool isTooLong) => TestThread.Run(async thread =>
    {
        var duel = await Duel.CreateAsync(thread, () => server.Host.Address);
        await duel.RegisterAsync();
        await duel.SendGameReadyAsync();
        var slowPlayer = duel.Opponent;
        if (delayedStep == DelayedStep.StartingHand)
            await duel.ChooseHandAsync(duel.Referee);
        else
        {
            await duel.ChooseHandsAsync();
            await duel.SendStartGameAsync();
            await duel.StartTurnAsync();
            if (delayedStep == DelayedStep.StartOfTurn)
                await duel.EndTurnAsync(isNextTurnAnnounced: false);
            slowPlayer = delayedStep == DelayedStep.StartOfTurn ? duel.Referee : duel.ActiveSide;
        }
        server.Time.Now += TimeSpan.FromSeconds(seconds);
        var waitingPlayer = duel.Sides.First(side => side != slowPlayer);
        if (isTooLong)
            await thread.WaitUntilAsync(() =>
                waitingPlayer.Device.Client.Room!.Find(slowPlayer.ActorNumber)!.KeepsWaiting);
        waitingPlayer.Device.Client.LeaveRoom();
        await waitingPlayer.Device.WaitForAsync("left");

        Assert.Equal(isTooLong ? (OneDefeat, NoMatch) : (OneVictory, OneDefeat),
            (await GetStatisticsAsync(slowPlayer), await GetStatisticsAsync(waitingPlayer)));
    });

    [Theory]
    [MemberData(nameof(WrongRecipients))]
    public void A_referee_who_hides_a_turn_from_the_opponent_loses(Recipient[] recipients) =>
        TestThread.Run(async thread =>
        {
            var duel = await Duel.CreateAsync(thread, () => server.Host.Address);
            await duel.RegisterAsync();
            await duel.SendGameReadyAsync();
            await duel.ChooseHandsAsync();
            await duel.SendStartGameAsync();
            await duel.StartTurnAsync(isAnnounced: false);
            var turn = duel.CreateStartTurnMessage(duel.Opponent).SeralizeData()!;
            await using var cheater = await ModifiedClient.TakeSeatAsync(server.Host.Address, duel.Referee);
            await cheater.SendAsync(NetworkProtocol.StartTurn, turn, recipients);
            server.Time.Now += TimeSpan.FromSeconds(61);
            duel.Opponent.Device.Client.LeaveRoom();
            await duel.Opponent.Device.WaitForAsync("left");

            Assert.Equal([OneDefeat, NoMatch],
                [await GetStatisticsAsync(duel.Referee), await GetStatisticsAsync(duel.Opponent)]);
        });

    [Fact]
    public void A_player_can_act_only_in_his_own_turn() => TestThread.Run(async thread =>
    {
        var duel = await Duel.StartAsync(thread, () => server.Host.Address);
        if (duel.ActiveSide == duel.Opponent)
            await duel.EndTurnAsync();
        var eventCount = duel.Referee.Device.Events.Count;
        duel.Opponent.Device.Client.SendEvent(NetworkProtocol.StopTurn, receivers: ReceiverGroup.MasterClient);
        await thread.WaitUntilAsync(() => duel.Referee.Device.Events.Count > eventCount);
        // The server replaces the request by an empty event.
        Assert.Equal(0, duel.Referee.Device.Events[^1].Code);

        var (winner, loser) = await duel.PlayToEndAsync();
        await duel.SendEndGameAsync(winner);
        Assert.Equal([OneVictory, OneDefeat], [await GetStatisticsAsync(winner), await GetStatisticsAsync(loser)]);
    });

    [Fact]
    public void The_referee_learns_the_random_seeds_only_after_both_players_have_chosen_their_hands() =>
        TestThread.Run(async thread =>
        {
            var duel = await Duel.CreateAsync(thread, () => server.Host.Address);
            await duel.RegisterAsync();
            await duel.SendGameReadyAsync();
            await duel.ChooseHandAsync(duel.Referee);
            duel.Referee.Device.Client.DrawRandomNumbers(3);
            await duel.ChooseHandAsync(duel.Opponent);
            Assert.Single(duel.Referee.Device.RandomNumbers);
            // The client repeats its request until the server answers.
            await thread.WaitUntilAsync(() => duel.Referee.Device.RandomNumbers.Length == 3);
            var numbers = duel.Referee.Device.RandomNumbers;
            Assert.Equal(numbers[..1], await duel.GetFirstRandomNumbersAsync(1));
            Assert.Equal(numbers, await duel.GetFirstRandomNumbersAsync(3));
        });

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_match_that_the_server_cannot_replay_is_decided_by_the_reports_of_both_players(bool reportsAgree) =>
        TestThread.Run(async thread =>
        {
            var duel = await Duel.StartAsync(thread, () => server.Host.Address);
            // The stored match now seems to have begun on a server with other cards.
            object?[] numbersAndRulesHash = [0, 0, 0, "another hash"];
            await server.Host.Services.GetRequiredService<Database>().WriteAsync(connection => connection.ExecuteAsync(
                "UPDATE told_events SET content = @content WHERE sender = 0 AND room_id = @Name",
                new { content = Packed.Value(numbersAndRulesHash).Bytes, duel.Referee.Device.Client.Room!.Name }));
            var (winner, loser) = await duel.PlayToEndAsync();
            await duel.SendEndGameAsync(winner);

            Assert.Null((await winner.ReportResultAsync(victory: true)).rewardUnlockData);
            await loser.ReportResultAsync(victory: !reportsAgree);
            Assert.Equal(reportsAgree ? (OneVictory, OneDefeat) : (NoMatch, NoMatch),
                (await GetStatisticsAsync(winner), await GetStatisticsAsync(loser)));
        });

    [Fact]
    public void Matches_that_were_played_to_the_end_count_even_if_they_were_short() => TestThread.Run(async thread =>
    {
        var duel = await Duel.StartAsync(thread, () => server.Host.Address);
        for (var i = 0; i < 5; i++)
        {
            if (i > 0)
                await duel.StartMatchAsync();
            await duel.SendEndGameAsync((await duel.PlayToEndAsync()).Winner);
            server.Time.Now += TimeSpan.FromMinutes(1);
        }
        var refereeStatistics = await GetStatisticsAsync(duel.Referee);
        var opponentStatistics = await GetStatisticsAsync(duel.Opponent);
        Assert.Equal((5, 5), (refereeStatistics.Played, refereeStatistics.Won + opponentStatistics.Won));
    });

    [Fact]
    public void Wins_against_players_who_give_up_early_raise_the_rank_only_three_times_a_day() =>
        TestThread.Run(async thread =>
        {
            var duel = await Duel.StartAsync(thread, () => server.Host.Address);
            for (var i = 0; i < 24; i++)
            {
                if (i > 0)
                    await duel.StartMatchAsync();
                await duel.ResignAsync(duel.Opponent);
                server.Time.Now += TimeSpan.FromMinutes(1);
            }
            // Only three wins raise the rank. They add 1 + 2 + 2, because wins in a row count more.
            Assert.Equal((24, 24, 5), await GetStatisticsAsync(duel.Referee));
            Assert.Equal((24, 0, 0), await GetStatisticsAsync(duel.Opponent));

            await duel.StartMatchAsync();
            server.Time.Now += MatchLength;
            await duel.EndTurnAsync();
            await duel.ResignAsync(duel.Opponent);
            Assert.Equal((25, 25, 7), await GetStatisticsAsync(duel.Referee));
        });

    [Fact]
    public void A_player_who_leaves_loses_even_without_a_report() => TestThread.Run(async thread =>
    {
        var duel = await Duel.CreateAsync(thread, () => server.Host.Address);
        await duel.RegisterAsync();
        await duel.SendGameReadyAsync();
        duel.Referee.Device.Client.Disconnect();
        await duel.Opponent.Device.WaitForAsync("2 is master");

        Assert.Equal(OneVictory, GetStatistics(await duel.Opponent.ReportResultAsync(victory: true)));
        await duel.Referee.Player.SignInAsync();
        Assert.Equal(1, (await ReadCoreDataAsync(duel.Referee)).playerStatsData.gamesPlayed);
        Assert.True(await LearnsOfDefeatAsync(duel.Referee));
        Assert.False(await LearnsOfDefeatAsync(duel.Referee));
    });

    [Fact]
    public void A_player_who_leaves_before_the_match_has_begun_does_not_lose() => TestThread.Run(async thread =>
    {
        var duel = await Duel.CreateAsync(thread, () => server.Host.Address);
        await duel.RegisterAsync();
        duel.Opponent.Device.Client.LeaveRoom();
        await duel.Opponent.Device.WaitForAsync("left");
        Assert.Equal([NoMatch, NoMatch],
            [await GetStatisticsAsync(duel.Referee), await GetStatisticsAsync(duel.Opponent)]);
    });

    [Fact]
    public void A_player_who_restarts_the_game_loses_the_current_match() => TestThread.Run(async thread =>
    {
        using var proxy = new UnreliableProxy(server.Host.Address);
        var duel = await Duel.StartAsync(thread, () => server.Host.Address, refereeProxyAddress: () => proxy.Address);
        server.Time.Now += MatchLength;
        await duel.EndTurnAsync();
        proxy.Disconnect();
        Assert.False(await LearnsOfDefeatAsync(duel.Opponent));
        Assert.True(await LearnsOfDefeatAsync(duel.Referee));
        await duel.Opponent.Device.WaitForAsync("1 left");
        Assert.Equal(OneVictory, GetStatistics(await duel.Opponent.ReportResultAsync(victory: true)));
    });

    [Fact]
    public void A_player_who_joins_another_room_has_left_the_match() => TestThread.Run(async thread =>
    {
        var duel = await Duel.StartAsync(thread, () => server.Host.Address);
        var secondDevice = await server.ConnectAsync(thread, duel.Opponent.Player);
        secondDevice.Client.CreateRoom(new(Lobbies.Private, new()));
        await secondDevice.WaitForAsync("joined");

        await duel.Opponent.Device.WaitForAsync("left");
        await duel.Referee.Device.WaitForAsync("2 left");
        Assert.Equal([OneVictory, OneDefeat],
            [await GetStatisticsAsync(duel.Referee), await GetStatisticsAsync(duel.Opponent)]);
    });

    [Fact]
    public void A_player_who_has_reported_a_defeat_is_not_told_of_it_again() => TestThread.Run(async thread =>
    {
        var duel = await Duel.StartAsync(thread, () => server.Host.Address);
        await duel.ResignAsync(duel.Opponent);
        // With this request, the server counts the match before the player reports it.
        await GetStatisticsAsync(duel.Opponent);
        await duel.Opponent.ReportResultAsync(victory: false);
        Assert.False(await LearnsOfDefeatAsync(duel.Opponent));
    });

    static async Task<(int Played, int Won, int Rank)> GetStatisticsAsync(Duel.Side side) =>
        GetStatistics(RecordJson.Read<UserCoreData>(await side.Player.RunAsync("CheckRankedDisconnect")));

    /// <summary>
    /// Asks the server whether the player has lost a match that he could not finish. The game does this when it starts.
    /// </summary>
    static async Task<bool> LearnsOfDefeatAsync(Duel.Side side) =>
        RecordJson.Read<BrokenInternetData>(await side.Player.RunAsync("CheckUserData")).disconnectedDuringGame;

    static async Task<UserCoreData> ReadCoreDataAsync(Duel.Side side) =>
        await side.Player.ReadAsync<UserCoreData>(UserDataKeys.UserDataKey);

    static (int Played, int Won, int Rank) GetStatistics(EndMatchResultsData result) =>
        GetStatistics(result.playerStats!);

    static (int Played, int Won, int Rank) GetStatistics(UserCoreData player) =>
        (player.playerStatsData.gamesPlayed, player.playerStatsData.gamesWon, player.playerRankData.currentRank);
}
