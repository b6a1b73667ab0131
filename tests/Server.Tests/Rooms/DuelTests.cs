using Dapper;
using Korvu.Server.Storage;
using Varnkit;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Tests.Rooms;

/// <summary>Who wins a match between players, whatever they say about it.</summary>
public sealed class DuelTests(TestServer server) : IClassFixture<TestServer>
{
    static readonly TimeSpan Match = TimeSpan.FromMinutes(8);

    static readonly (int, int, int) Untouched = (0, 0, 0), Lost = (1, 0, 0), Won = (1, 1, 1);

    /// <summary>
    /// Receivers by which a changed game only pretends to tell the other player something: none, a stranger, one who
    /// has already heard an event in that place, one for whom it is too early, and one who is named twice.
    /// </summary>
    public static TheoryData<Recipient[]> Whispers =>
        [[], [new(99, 2)], [new(2, 0)], [new(2, 50)], [new(2, 0), new(2, 4)]];

    /// <summary>What a referee may want the other player to believe of his turn.</summary>
    public enum Lie { IsOver, IsUnreadable, FindsHimWeak, IsShort, BeginsAgain, IsTheReferees }

    public static TheoryData<Lie> Lies => [.. Enum.GetValues<Lie>()];

    /// <summary>What a match may wait for in vain.</summary>
    public enum Delay { FirstCards, Turn, EndOfTurn }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_player_whose_hero_dies_loses_whatever_the_device_reports(bool isSilent) => TestThread.Run(async thread =>
    {
        var duel = await Duel.StartAsync(thread, () => server.Game.Address);
        var (winner, loser) = await duel.PlayAsync();
        await duel.EndAsync(winner);
        if (!isSilent)
            Assert.Equal(Lost, Counts(await loser.ReportAsync(victory: true)));

        var result = await winner.Player.ReportAsync(await winner.Player.RecruitAsync(), victory: true);
        Assert.Equal(Won, Counts(result));
        Assert.NotNull(result.chestReward);
        Assert.Equal([Won, Lost], [await SettleAsync(winner), await SettleAsync(loser)]);
    });

    [Fact]
    public void A_referee_has_lost_who_says_that_he_has_won() => TestThread.Run(async thread =>
    {
        var duel = await Duel.StartAsync(thread, () => server.Game.Address);
        Say(NetworkProtocol.ClientPlayerResign, new PlayerResignMessage { photonId = duel.Other.ViewId });
        Say(NetworkProtocol.EndGame, new EndGameMessage { winnerPlayerIndex = duel.Master.ViewId });

        await duel.Other.Guest.HearsAsync("1 left");
        Assert.DoesNotContain(duel.Other.Guest.Events, data => data.Code == NetworkProtocol.EndGame);
        Assert.Equal(Lost, Counts(await duel.Master.ReportAsync(victory: true)));
        Assert.Equal(Won, Counts(await duel.Other.ReportAsync(victory: false)));

        void Say(byte code, SeralizedMessage message) =>
            duel.Master.Guest.Client.Raise(code, message.SeralizeData(), ReceiverGroup.All);
    });

    [Fact]
    public void A_referee_who_has_fallen_has_lost_also_if_he_tells_nobody() => TestThread.Run(async thread =>
    {
        var duel = await Duel.StartAsync(thread, () => server.Game.Address);
        var (winner, loser) = await duel.PlayAsync();
        winner.Guest.Client.LeaveRoom();
        await winner.Guest.HearsAsync("left");
        Assert.Equal([Won, Lost], [await SettleAsync(winner), await SettleAsync(loser)]);
    });

    [Theory]
    [MemberData(nameof(Lies))]
    public void The_server_passes_on_only_true_turns(Lie lie) => TestThread.Run(async thread =>
    {
        var duel = await Duel.StartAsync(thread, () => server.Game.Address);
        if (duel.Active == duel.Other)
            await duel.EndTurnAsync();
        await duel.EndTurnAsync(isNextTold: lie is Lie.IsOver or Lie.BeginsAgain);
        var turn = duel.Turn(duel.Other);
        var stamina = turn.player.stats.First(stat => stat.statId == (int)GameEnums.PlayerStatsEnum.Life);
        stamina.baseValue -= lie == Lie.FindsHimWeak ? 1 : 0;
        turn.turnDuration = lie == Lie.IsShort ? 1 : turn.turnDuration;
        turn.activePlayer = lie == Lie.IsTheReferees ? duel.Master.ViewId : turn.activePlayer;
        var id = duel.Other.ViewId;
        object?[] told = lie switch
        {
            Lie.IsOver => new EndTurnMessage { viewID = id, activePlayer = id }.SeralizeData()!,
            Lie.IsUnreadable => [id, id, turn.turn, null, null, turn.turnDuration],
            _ => turn.SeralizeData()!,
        };
        duel.Master.Guest.Client.Raise(lie == Lie.IsOver ? NetworkProtocol.EndTurn : NetworkProtocol.StartTurn, told);

        await duel.Other.Guest.HearsAsync("1 left");
        Assert.Equal([Lost, Won], [await SettleAsync(duel.Master), await SettleAsync(duel.Other)]);
    });

    [Theory]
    [InlineData(Delay.FirstCards, 89, false)]
    [InlineData(Delay.FirstCards, 91, true)]
    [InlineData(Delay.Turn, 59, false)]
    [InlineData(Delay.Turn, 61, true)]
    [InlineData(Delay.EndOfTurn, 134, false)]
    [InlineData(Delay.EndOfTurn, 136, true)]
    public void A_player_who_waits_too_long_may_leave_without_losing(Delay delay, int seconds, bool mayGo) => TestThread.Run(async thread =>
    {
        var duel = await Duel.MeetAsync(thread, () => server.Game.Address);
        await duel.RegisterAsync();
        await duel.GetReadyAsync();
        var idle = duel.Other;
        if (delay == Delay.FirstCards)
            await duel.ChooseHandAsync(duel.Master);
        else
        {
            await duel.ChooseHandsAsync();
            await duel.StartGameAsync();
            await duel.StartTurnAsync();
            if (delay == Delay.Turn)
                await duel.EndTurnAsync(isNextTold: false);
            idle = delay == Delay.Turn ? duel.Master : duel.Active;
        }
        server.Time.Now += TimeSpan.FromSeconds(seconds);
        var patient = duel.Sides.First(side => side != idle);
        if (mayGo)
            await thread.UntilAsync(() => patient.Guest.Client.Room!.Find(idle.Actor)!.KeepsWaiting);
        patient.Guest.Client.LeaveRoom();
        await patient.Guest.HearsAsync("left");

        Assert.Equal(mayGo ? (Lost, Untouched) : (Won, Lost), (await SettleAsync(idle), await SettleAsync(patient)));
    });

    [Theory]
    [MemberData(nameof(Whispers))]
    public void A_turn_that_the_other_one_never_hears_of_is_none(Recipient[] whisper) => TestThread.Run(async thread =>
    {
        var duel = await Duel.MeetAsync(thread, () => server.Game.Address);
        await duel.RegisterAsync();
        await duel.GetReadyAsync();
        await duel.ChooseHandsAsync();
        await duel.StartGameAsync();
        await duel.StartTurnAsync(isTold: false);
        var turn = duel.Turn(duel.Other).SeralizeData()!;
        await using var forger = await Forger.SitDownAsync(server.Game.Address, duel.Master);
        await forger.SayAsync(NetworkProtocol.StartTurn, turn, whisper);
        server.Time.Now += TimeSpan.FromSeconds(61);
        duel.Other.Guest.Client.LeaveRoom();
        await duel.Other.Guest.HearsAsync("left");

        Assert.Equal([Lost, Untouched], [await SettleAsync(duel.Master), await SettleAsync(duel.Other)]);
    });

    [Fact]
    public void A_player_can_act_only_in_the_own_turn() => TestThread.Run(async thread =>
    {
        var duel = await Duel.StartAsync(thread, () => server.Game.Address);
        if (duel.Active == duel.Other)
            await duel.EndTurnAsync();
        var before = duel.Master.Guest.Events.Count;
        duel.Other.Guest.Client.Raise(NetworkProtocol.StopTurn, receivers: ReceiverGroup.MasterClient);
        await thread.UntilAsync(() => duel.Master.Guest.Events.Count > before);
        Assert.Equal(0, duel.Master.Guest.Events[^1].Code);

        // The match goes on as if he had said nothing.
        var (winner, loser) = await duel.PlayAsync();
        await duel.EndAsync(winner);
        Assert.Equal([Won, Lost], [await SettleAsync(winner), await SettleAsync(loser)]);
    });

    [Fact]
    public void The_referee_learns_the_order_of_the_decks_last_and_cannot_draw_twice() => TestThread.Run(async thread =>
    {
        var duel = await Duel.MeetAsync(thread, () => server.Game.Address);
        await duel.RegisterAsync();
        await duel.GetReadyAsync();
        await duel.ChooseHandAsync(duel.Master);
        duel.Master.Guest.Client.DrawRandomNumbers(3);
        await duel.ChooseHandAsync(duel.Other);
        Assert.Single(duel.Master.Guest.RandomNumbers);
        // He asks until he is answered.
        await thread.UntilAsync(() => duel.Master.Guest.RandomNumbers.Length == 3);
        var numbers = duel.Master.Guest.RandomNumbers;
        Assert.Equal(numbers[..1], await duel.DrawLotsAsync(1));
        Assert.Equal(numbers, await duel.DrawLotsAsync(3));
    });

    /// <summary>As where another server, with other cards, goes on with the match of one that has ended.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_match_that_the_server_cannot_follow_counts_as_both_say(bool agree) => TestThread.Run(async thread =>
    {
        var duel = await Duel.StartAsync(thread, () => server.Game.Address);
        object?[] numbers = [0, 0, 0, "another edition"];
        await server.Game.Services.GetRequiredService<Database>().WriteAsync(connection => connection.ExecuteAsync(
            "UPDATE told_events SET content = @content WHERE sender = 0 AND room_id = @Name",
            new { content = Packed.Value(numbers).Bytes, duel.Master.Guest.Client.Room!.Name }));
        var (winner, loser) = await duel.PlayAsync();
        await duel.EndAsync(winner);

        Assert.Null((await winner.ReportAsync(victory: true)).rewardUnlockData);
        await loser.ReportAsync(victory: !agree);
        Assert.Equal(agree ? (Won, Lost) : (Untouched, Untouched),
            (await SettleAsync(winner), await SettleAsync(loser)));
    });

    [Fact]
    public void Matches_that_were_played_count_however_quick_they_are() => TestThread.Run(async thread =>
    {
        var duel = await Duel.StartAsync(thread, () => server.Game.Address);
        for (var i = 0; i < 5; i++)
        {
            if (i > 0)
                await duel.StartAsync();
            await duel.EndAsync((await duel.PlayAsync()).Winner);
            server.Time.Now += TimeSpan.FromMinutes(1);
        }
        var (master, other) = (await SettleAsync(duel.Master), await SettleAsync(duel.Other));
        Assert.Equal((5, 5), (master.Played, master.Won + other.Won));
    });

    /// <summary>Also those that lie behind many others when the player comes back.</summary>
    [Fact]
    public void Early_gifts_count_but_raise_the_rank_only_three_times_a_day() => TestThread.Run(async thread =>
    {
        var duel = await Duel.StartAsync(thread, () => server.Game.Address);
        for (var i = 0; i < 24; i++)
        {
            if (i > 0)
                await duel.StartAsync();
            await duel.ResignAsync(duel.Other);
            server.Time.Now += TimeSpan.FromMinutes(1);
        }
        // Three in a row, which count for more.
        Assert.Equal((24, 24, 5), await SettleAsync(duel.Master));
        Assert.Equal((24, 0, 0), await SettleAsync(duel.Other));

        await duel.StartAsync();
        server.Time.Now += Match;
        await duel.EndTurnAsync();
        await duel.ResignAsync(duel.Other);
        Assert.Equal((25, 25, 7), await SettleAsync(duel.Master));
    });

    [Fact]
    public void A_player_who_leaves_loses_even_without_a_report() => TestThread.Run(async thread =>
    {
        var duel = await Duel.MeetAsync(thread, () => server.Game.Address);
        await duel.RegisterAsync();
        await duel.GetReadyAsync();
        duel.Master.Guest.Client.Disconnect();
        await duel.Other.Guest.HearsAsync("2 is master");

        Assert.Equal(Won, Counts(await duel.Other.ReportAsync(victory: true)));
        await duel.Master.Player.SignInAgainAsync();
        Assert.Equal(1, (await CoreAsync(duel.Master)).playerStatsData.gamesPlayed);
        Assert.True(await HasMissedAnEndAsync(duel.Master));
        Assert.False(await HasMissedAnEndAsync(duel.Master));
    });

    [Fact]
    public void Nothing_is_lost_before_both_know_who_begins() => TestThread.Run(async thread =>
    {
        var duel = await Duel.MeetAsync(thread, () => server.Game.Address);
        await duel.RegisterAsync();
        duel.Other.Guest.Client.LeaveRoom();
        await duel.Other.Guest.HearsAsync("left");
        Assert.Equal([Untouched, Untouched], [await SettleAsync(duel.Master), await SettleAsync(duel.Other)]);
    });

    [Fact]
    public void A_player_who_restarts_the_game_loses_the_present_match() => TestThread.Run(async thread =>
    {
        using var cable = new Cable(server.Game.Address);
        var duel = await Duel.StartAsync(thread, () => server.Game.Address, mastersLine: () => cable.Address);
        server.Time.Now += Match;
        await duel.EndTurnAsync();
        cable.PullOut();
        Assert.False(await HasMissedAnEndAsync(duel.Other));
        Assert.True(await HasMissedAnEndAsync(duel.Master));
        await duel.Other.Guest.HearsAsync("1 left");
        Assert.Equal(Won, Counts(await duel.Other.ReportAsync(victory: true)));
    });

    [Fact]
    public void A_player_who_joins_another_room_has_left_the_match() => TestThread.Run(async thread =>
    {
        var duel = await Duel.StartAsync(thread, () => server.Game.Address);
        var elsewhere = await server.EnterAsync(thread, duel.Other.Player);
        elsewhere.Client.CreateRoom(new(Lobbies.Private, new()));
        await elsewhere.HearsAsync("joined");

        await duel.Other.Guest.HearsAsync("left");
        await duel.Master.Guest.HearsAsync("2 left");
        Assert.Equal([Won, Lost], [await SettleAsync(duel.Master), await SettleAsync(duel.Other)]);
    });

    static async Task<(int Played, int Won, int Rank)> SettleAsync(Duel.Side side) =>
        Counts(RecordJson.Read<UserCoreData>(await side.Player.RunAsync("CheckRankedDisconnect")));

    static async Task<bool> HasMissedAnEndAsync(Duel.Side side) =>
        RecordJson.Read<BrokenInternetData>(await side.Player.RunAsync("CheckUserData")).disconnectedDuringGame;

    static async Task<UserCoreData> CoreAsync(Duel.Side side) =>
        await side.Player.ReadAsync<UserCoreData>(UserDataKeys.UserDataKey);

    static (int Played, int Won, int Rank) Counts(EndMatchResultsData result) => Counts(result.playerStats!);

    static (int Played, int Won, int Rank) Counts(UserCoreData player) =>
        (player.playerStatsData.gamesPlayed, player.playerStatsData.gamesWon, player.playerRankData.currentRank);
}
