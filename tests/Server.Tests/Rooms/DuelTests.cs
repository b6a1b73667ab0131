using Dapper;
using Korvu.Server.Storage;
using Varnkit;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Tests.Rooms;

/// <summary>Checks that the server itself finds out who has won a match between players.</summary>
public sealed class DuelTests(TestServer server) : IClassFixture<TestServer>
{
    static readonly TimeSpan MatchLength = TimeSpan.FromMinutes(8);

    static readonly (int, int, int) Untouched = (0, 0, 0), Lost = (1, 0, 0), Won = (1, 1, 1);

    /// <summary>
    /// Recipients with which a cheater's event never arrives: nobody, an unknown player, an event number that is
    /// already used, one that is too high, and the same player twice.
    /// </summary>
    public static TheoryData<Recipient[]> WrongRecipients =>
        [[], [new(99, 2)], [new(2, 0)], [new(2, 50)], [new(2, 0), new(2, 4)]];

    /// <summary>False messages about a turn that a cheating referee could send to the other player.</summary>
    public enum Lie { TurnIsOver, UnreadableMessage, LowerHealth, ShortTurn, RepeatedStart, WrongPlayer }

    public static TheoryData<Lie> Lies => [.. Enum.GetValues<Lie>()];

    /// <summary>The step of a match that a player delays.</summary>
    public enum Delay { StartingHand, StartOfTurn, EndOfTurn }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_player_whose_hero_dies_loses_whatever_the_device_reports(bool sendsReport) =>
        TestThread.Run(async thread =>
        {
            var duel = await Duel.StartAsync(thread, () => server.Game.Address);
            var (winner, loser) = await duel.PlayToEndAsync();
            await duel.SendEndGameAsync(winner);
            if (sendsReport)
                Assert.Equal(Lost, GetStatistics(await loser.ReportAsync(victory: true)));

            var result = await winner.Player.ReportMatchAsync(await winner.Player.CreateCreatureAsync(), victory: true);
            Assert.Equal(Won, GetStatistics(result));
            Assert.NotNull(result.chestReward);
            Assert.Equal([Won, Lost], [await GetStatisticsAsync(winner), await GetStatisticsAsync(loser)]);
        });

    [Fact]
    public void A_referee_who_claims_a_false_victory_loses() => TestThread.Run(async thread =>
    {
        var duel = await Duel.StartAsync(thread, () => server.Game.Address);
        Send(NetworkProtocol.ClientPlayerResign, new PlayerResignMessage { photonId = duel.Other.ViewId });
        Send(NetworkProtocol.EndGame, new EndGameMessage { winnerPlayerIndex = duel.Master.ViewId });

        await duel.Other.Guest.WaitForAsync("1 left");
        Assert.DoesNotContain(duel.Other.Guest.Events, data => data.Code == NetworkProtocol.EndGame);
        Assert.Equal(Lost, GetStatistics(await duel.Master.ReportAsync(victory: true)));
        Assert.Equal(Won, GetStatistics(await duel.Other.ReportAsync(victory: false)));

        void Send(byte code, SeralizedMessage message) =>
            duel.Master.Guest.Client.Raise(code, message.SeralizeData(), ReceiverGroup.All);
    });

    [Fact]
    public void A_referee_who_is_defeated_loses_even_if_the_game_does_not_report_it() => TestThread.Run(async thread =>
    {
        var duel = await Duel.StartAsync(thread, () => server.Game.Address);
        var (winner, loser) = await duel.PlayToEndAsync();
        winner.Guest.Client.LeaveRoom();
        await winner.Guest.WaitForAsync("left");
        Assert.Equal([Won, Lost], [await GetStatisticsAsync(winner), await GetStatisticsAsync(loser)]);
    });

    [Theory]
    [MemberData(nameof(Lies))]
    public void The_server_forwards_only_correct_messages_about_turns(Lie lie) => TestThread.Run(async thread =>
    {
        var duel = await Duel.StartAsync(thread, () => server.Game.Address);
        if (duel.Active == duel.Other)
            await duel.EndTurnAsync();
        await duel.EndTurnAsync(isNextTurnSent: lie is Lie.TurnIsOver or Lie.RepeatedStart);
        var turn = duel.CreateStartTurn(duel.Other);
        var health = turn.player.stats.First(stat => stat.statId == (int)GameEnums.PlayerStatsEnum.Life);
        health.baseValue -= lie == Lie.LowerHealth ? 1 : 0;
        turn.turnDuration = lie == Lie.ShortTurn ? 1 : turn.turnDuration;
        turn.activePlayer = lie == Lie.WrongPlayer ? duel.Master.ViewId : turn.activePlayer;
        var id = duel.Other.ViewId;
        object?[] message = lie switch
        {
            Lie.TurnIsOver => new EndTurnMessage { viewID = id, activePlayer = id }.SeralizeData()!,
            Lie.UnreadableMessage => [id, id, turn.turn, null, null, turn.turnDuration],
            _ => turn.SeralizeData()!,
        };
        duel.Master.Guest.Client.Raise(lie == Lie.TurnIsOver ? NetworkProtocol.EndTurn
            : NetworkProtocol.StartTurn, message);

        await duel.Other.Guest.WaitForAsync("1 left");
        Assert.Equal([Lost, Won], [await GetStatisticsAsync(duel.Master), await GetStatisticsAsync(duel.Other)]);
    });

    [Theory]
    [InlineData(Delay.StartingHand, 89, false)]
    [InlineData(Delay.StartingHand, 91, true)]
    [InlineData(Delay.StartOfTurn, 59, false)]
    [InlineData(Delay.StartOfTurn, 61, true)]
    [InlineData(Delay.EndOfTurn, 134, false)]
    [InlineData(Delay.EndOfTurn, 136, true)]
    public void A_player_who_waits_too_long_may_leave_without_losing(Delay delay, int seconds, bool mayLeave) =>
        TestThread.Run(async thread =>
    {
        var duel = await Duel.CreateAsync(thread, () => server.Game.Address);
        await duel.RegisterAsync();
        await duel.SendGameReadyAsync();
        var delaying = duel.Other;
        if (delay == Delay.StartingHand)
            await duel.ChooseHandAsync(duel.Master);
        else
        {
            await duel.ChooseHandsAsync();
            await duel.StartGameAsync();
            await duel.StartTurnAsync();
            if (delay == Delay.StartOfTurn)
                await duel.EndTurnAsync(isNextTurnSent: false);
            delaying = delay == Delay.StartOfTurn ? duel.Master : duel.Active;
        }
        server.Time.Now += TimeSpan.FromSeconds(seconds);
        var waiting = duel.Sides.First(side => side != delaying);
        if (mayLeave)
            await thread.WaitUntilAsync(() => waiting.Guest.Client.Room!.Find(delaying.ActorNumber)!.KeepsWaiting);
        waiting.Guest.Client.LeaveRoom();
        await waiting.Guest.WaitForAsync("left");

        Assert.Equal(mayLeave ? (Lost, Untouched) : (Won, Lost),
            (await GetStatisticsAsync(delaying), await GetStatisticsAsync(waiting)));
    });

    [Theory]
    [MemberData(nameof(WrongRecipients))]
    public void A_turn_that_the_opponent_is_not_told_of_does_not_count(Recipient[] recipients) =>
        TestThread.Run(async thread =>
        {
            var duel = await Duel.CreateAsync(thread, () => server.Game.Address);
            await duel.RegisterAsync();
            await duel.SendGameReadyAsync();
            await duel.ChooseHandsAsync();
            await duel.StartGameAsync();
            await duel.StartTurnAsync(isSent: false);
            var turn = duel.CreateStartTurn(duel.Other).SeralizeData()!;
            await using var cheater = await ModifiedClient.TakeSeatAsync(server.Game.Address, duel.Master);
            await cheater.SendAsync(NetworkProtocol.StartTurn, turn, recipients);
            server.Time.Now += TimeSpan.FromSeconds(61);
            duel.Other.Guest.Client.LeaveRoom();
            await duel.Other.Guest.WaitForAsync("left");

            Assert.Equal([Lost, Untouched],
                [await GetStatisticsAsync(duel.Master), await GetStatisticsAsync(duel.Other)]);
        });

    [Fact]
    public void A_player_can_act_only_in_his_own_turn() => TestThread.Run(async thread =>
    {
        var duel = await Duel.StartAsync(thread, () => server.Game.Address);
        if (duel.Active == duel.Other)
            await duel.EndTurnAsync();
        var before = duel.Master.Guest.Events.Count;
        duel.Other.Guest.Client.Raise(NetworkProtocol.StopTurn, receivers: ReceiverGroup.MasterClient);
        await thread.WaitUntilAsync(() => duel.Master.Guest.Events.Count > before);
        Assert.Equal(0, duel.Master.Guest.Events[^1].Code);

        // The request has no effect on the match.
        var (winner, loser) = await duel.PlayToEndAsync();
        await duel.SendEndGameAsync(winner);
        Assert.Equal([Won, Lost], [await GetStatisticsAsync(winner), await GetStatisticsAsync(loser)]);
    });

    [Fact]
    public void The_referee_gets_the_order_of_the_decks_only_after_both_starting_hands_are_chosen() =>
        TestThread.Run(async thread =>
        {
            var duel = await Duel.CreateAsync(thread, () => server.Game.Address);
            await duel.RegisterAsync();
            await duel.SendGameReadyAsync();
            await duel.ChooseHandAsync(duel.Master);
            duel.Master.Guest.Client.DrawRandomNumbers(3);
            await duel.ChooseHandAsync(duel.Other);
            Assert.Single(duel.Master.Guest.RandomNumbers);
            // The client repeats its request until the server answers.
            await thread.WaitUntilAsync(() => duel.Master.Guest.RandomNumbers.Length == 3);
            var numbers = duel.Master.Guest.RandomNumbers;
            Assert.Equal(numbers[..1], await duel.DrawRandomNumbersAsync(1));
            Assert.Equal(numbers, await duel.DrawRandomNumbersAsync(3));
        });

    /// <summary>This happens when a server with other cards takes over a match.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_match_that_the_server_cannot_replay_is_decided_by_the_reports_of_both_players(bool agree) =>
        TestThread.Run(async thread =>
        {
            var duel = await Duel.StartAsync(thread, () => server.Game.Address);
            object?[] numbers = [0, 0, 0, "another edition"];
            await server.Game.Services.GetRequiredService<Database>().WriteAsync(connection => connection.ExecuteAsync(
                "UPDATE told_events SET content = @content WHERE sender = 0 AND room_id = @Name",
                new { content = Packed.Value(numbers).Bytes, duel.Master.Guest.Client.Room!.Name }));
            var (winner, loser) = await duel.PlayToEndAsync();
            await duel.SendEndGameAsync(winner);

            Assert.Null((await winner.ReportAsync(victory: true)).rewardUnlockData);
            await loser.ReportAsync(victory: !agree);
            Assert.Equal(agree ? (Won, Lost) : (Untouched, Untouched),
                (await GetStatisticsAsync(winner), await GetStatisticsAsync(loser)));
        });

    [Fact]
    public void Matches_that_were_played_to_the_end_count_even_if_they_were_short() => TestThread.Run(async thread =>
    {
        var duel = await Duel.StartAsync(thread, () => server.Game.Address);
        for (var i = 0; i < 5; i++)
        {
            if (i > 0)
                await duel.StartAsync();
            await duel.SendEndGameAsync((await duel.PlayToEndAsync()).Winner);
            server.Time.Now += TimeSpan.FromMinutes(1);
        }
        var (master, other) = (await GetStatisticsAsync(duel.Master), await GetStatisticsAsync(duel.Other));
        Assert.Equal((5, 5), (master.Played, master.Won + other.Won));
    });

    [Fact]
    public void Wins_against_players_who_give_up_early_raise_the_rank_only_three_times_a_day() =>
        TestThread.Run(async thread =>
        {
            var duel = await Duel.StartAsync(thread, () => server.Game.Address);
            for (var i = 0; i < 24; i++)
            {
                if (i > 0)
                    await duel.StartAsync();
                await duel.ResignAsync(duel.Other);
                server.Time.Now += TimeSpan.FromMinutes(1);
            }
            // Wins in a row raise the rank faster.
            Assert.Equal((24, 24, 5), await GetStatisticsAsync(duel.Master));
            Assert.Equal((24, 0, 0), await GetStatisticsAsync(duel.Other));

            await duel.StartAsync();
            server.Time.Now += MatchLength;
            await duel.EndTurnAsync();
            await duel.ResignAsync(duel.Other);
            Assert.Equal((25, 25, 7), await GetStatisticsAsync(duel.Master));
        });

    [Fact]
    public void A_player_who_leaves_loses_even_without_a_report() => TestThread.Run(async thread =>
    {
        var duel = await Duel.CreateAsync(thread, () => server.Game.Address);
        await duel.RegisterAsync();
        await duel.SendGameReadyAsync();
        duel.Master.Guest.Client.Disconnect();
        await duel.Other.Guest.WaitForAsync("2 is master");

        Assert.Equal(Won, GetStatistics(await duel.Other.ReportAsync(victory: true)));
        await duel.Master.Player.SignInAgainAsync();
        Assert.Equal(1, (await ReadCoreDataAsync(duel.Master)).playerStatsData.gamesPlayed);
        Assert.True(await WasDisconnectedDuringGameAsync(duel.Master));
        Assert.False(await WasDisconnectedDuringGameAsync(duel.Master));
    });

    [Fact]
    public void A_player_who_leaves_before_the_match_has_begun_does_not_lose() => TestThread.Run(async thread =>
    {
        var duel = await Duel.CreateAsync(thread, () => server.Game.Address);
        await duel.RegisterAsync();
        duel.Other.Guest.Client.LeaveRoom();
        await duel.Other.Guest.WaitForAsync("left");
        Assert.Equal([Untouched, Untouched],
            [await GetStatisticsAsync(duel.Master), await GetStatisticsAsync(duel.Other)]);
    });

    [Fact]
    public void A_player_who_restarts_the_game_loses_the_current_match() => TestThread.Run(async thread =>
    {
        using var proxy = new UnreliableProxy(server.Game.Address);
        var duel = await Duel.StartAsync(thread, () => server.Game.Address, masterAddress: () => proxy.Address);
        server.Time.Now += MatchLength;
        await duel.EndTurnAsync();
        proxy.Disconnect();
        Assert.False(await WasDisconnectedDuringGameAsync(duel.Other));
        Assert.True(await WasDisconnectedDuringGameAsync(duel.Master));
        await duel.Other.Guest.WaitForAsync("1 left");
        Assert.Equal(Won, GetStatistics(await duel.Other.ReportAsync(victory: true)));
    });

    [Fact]
    public void A_player_who_joins_another_room_has_left_the_match() => TestThread.Run(async thread =>
    {
        var duel = await Duel.StartAsync(thread, () => server.Game.Address);
        var elsewhere = await server.ConnectAsync(thread, duel.Other.Player);
        elsewhere.Client.CreateRoom(new(Lobbies.Private, new()));
        await elsewhere.WaitForAsync("joined");

        await duel.Other.Guest.WaitForAsync("left");
        await duel.Master.Guest.WaitForAsync("2 left");
        Assert.Equal([Won, Lost], [await GetStatisticsAsync(duel.Master), await GetStatisticsAsync(duel.Other)]);
    });

    [Fact]
    public void A_defeat_is_not_reported_as_missed_after_a_later_report() => TestThread.Run(async thread =>
    {
        var duel = await Duel.StartAsync(thread, () => server.Game.Address);
        await duel.ResignAsync(duel.Other);
        await GetStatisticsAsync(duel.Other);
        await duel.Other.ReportAsync(victory: false);
        Assert.False(await WasDisconnectedDuringGameAsync(duel.Other));
    });

    static async Task<(int Played, int Won, int Rank)> GetStatisticsAsync(Duel.Side side) =>
        GetStatistics(RecordJson.Read<UserCoreData>(await side.Player.RunAsync("CheckRankedDisconnect")));

    static async Task<bool> WasDisconnectedDuringGameAsync(Duel.Side side) =>
        RecordJson.Read<BrokenInternetData>(await side.Player.RunAsync("CheckUserData")).disconnectedDuringGame;

    static async Task<UserCoreData> ReadCoreDataAsync(Duel.Side side) =>
        await side.Player.ReadAsync<UserCoreData>(UserDataKeys.UserDataKey);

    static (int Played, int Won, int Rank) GetStatistics(EndMatchResultsData result) =>
        GetStatistics(result.playerStats!);

    static (int Played, int Won, int Rank) GetStatistics(UserCoreData player) =>
        (player.playerStatsData.gamesPlayed, player.playerStatsData.gamesWon, player.playerRankData.currentRank);
}
