using Korvu.Server.Matches;
using Korvu.Server.Storage;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Tests.Rooms;

/// <summary>Who wins a match between players, whatever they say about it.</summary>
public sealed class DuelTests(TestServer server) : IClassFixture<TestServer>
{
    const byte EndGame = 3, StartTurn = 4;

    static readonly TimeSpan Match = TimeSpan.FromMinutes(8);

    static readonly (int, int, int) Untouched = (0, 0, 0), Lost = (1, 0, 0), Won = (1, 1, 1);

    /// <summary>How a changed game can seem to tell the other player something: to nobody, to nobody who is there, when he has long heard something else, or far too early.</summary>
    public static TheoryData<Recipient[]> Whispers => [[], [new(99, 2)], [new(2, 0)], [new(2, 50)]];

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_match_is_won_when_the_other_one_says_so_too_and_lost_by_both_when_they_differ(bool agree) => TestThread.Run(async thread =>
    {
        var duel = await Duel.StartAsync(thread, () => server.Game.Address);
        server.Time.Now += Match;
        await duel.EndAsync(winner: duel.Master, says: duel.Other);
        await duel.EndAsync(winner: duel.Master);

        var reports = await Task.WhenAll(duel.Master.ReportAsync(victory: true), duel.Other.ReportAsync(victory: !agree));

        Assert.Equal([agree ? Won : Lost, Lost], reports.Select(Counts));
        Assert.Equal(agree ? Won : Lost, Counts(await duel.Master.ReportAsync(victory: true)));
    });

    /// <summary>Nor can anybody wait for the next start of the server to take back his defeat.</summary>
    [Theory]
    [InlineData(1, true)]
    [InlineData(100, false)]
    public void Nobody_has_lied_who_may_not_have_heard_the_end_because_the_server_ended_too(int seconds, bool isBelieved) => TestThread.Run(async thread =>
    {
        var duel = await Duel.StartAsync(thread, () => server.Game.Address);
        server.Time.Now += Match;
        await duel.EndAsync(winner: duel.Master);
        server.Time.Now += TimeSpan.FromSeconds(seconds);
        var restarted = new MatchStore(server.Game.Services.GetRequiredService<Database>(), server.Options, server.Time);
        await restarted.HearAsync(duel.Other.Player.Id, victory: true);

        Assert.Equal(isBelieved ? (Won, Untouched) : (Lost, Lost), (await SettleAsync(duel.Master), await SettleAsync(duel.Other)));
    });

    [Fact]
    public void Whoever_keeps_silent_about_his_defeat_is_beaten_when_he_leaves() => TestThread.Run(async thread =>
    {
        var duel = await Duel.StartAsync(thread, () => server.Game.Address);
        server.Time.Now += Match;
        await duel.EndAsync(winner: duel.Master);
        duel.Master.Guest.Client.LeaveRoom();
        await duel.Other.Guest.HearsAsync("1 left");
        Assert.Equal(Untouched, await SettleAsync(duel.Master));

        duel.Other.Guest.Client.LeaveRoom();
        await duel.Other.Guest.HearsAsync("left");
        Assert.Equal([Won, Lost], [await SettleAsync(duel.Master), await SettleAsync(duel.Other)]);
    });

    [Theory]
    [MemberData(nameof(Whispers))]
    public void An_end_that_the_other_one_never_heard_of_is_none(Recipient[] whisper) => TestThread.Run(async thread =>
    {
        var duel = await Duel.StartAsync(thread, () => server.Game.Address);
        server.Time.Now += Match;
        object?[] ownVictory = [duel.Master.ViewId];
        await using var forger = await Forger.SitDownAsync(server.Game.Address, duel.Master);
        await forger.SayAsync(EndGame, ownVictory, whisper);
        await forger.LeaveAsync();

        Assert.Equal([Lost, Won], [Counts(await duel.Master.ReportAsync(victory: true)), Counts(await duel.Other.ReportAsync(victory: true))]);
    });

    [Theory]
    [MemberData(nameof(Whispers))]
    public void Whoever_is_dealt_no_turn_loses_nothing_by_leaving(Recipient[] whisper) => TestThread.Run(async thread =>
    {
        var duel = await Duel.MeetAsync(thread, () => server.Game.Address);
        await duel.RegisterAsync();
        var turn = duel.Turn(duel.Other, active: duel.Other);
        await using var forger = await Forger.SitDownAsync(server.Game.Address, duel.Master);
        await forger.SayAsync(StartTurn, turn, whisper);
        server.Time.Now += Match;
        duel.Other.Guest.Client.LeaveRoom();
        await duel.Other.Guest.HearsAsync("left");

        Assert.Equal([Untouched, Untouched], [await SettleAsync(duel.Master), await SettleAsync(duel.Other)]);
    });

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Nobody_has_to_wait_for_a_turn_that_never_ends(bool isMastersTurn) => TestThread.Run(async thread =>
    {
        var duel = await Duel.StartAsync(thread, () => server.Game.Address);
        server.Time.Now += Match;
        await duel.DealAsync(duel.Other);
        if (isMastersTurn)
            await duel.EndTurnAsync(duel.Other);
        server.Time.Now += Match;
        var (idle, patient) = isMastersTurn ? (duel.Master, duel.Other) : (duel.Other, duel.Master);
        patient.Guest.Client.LeaveRoom();
        await patient.Guest.HearsAsync("left");

        Assert.Equal([Lost, Untouched], [await SettleAsync(idle), await SettleAsync(patient)]);
    });

    [Fact]
    public void Nobody_wins_in_the_middle_of_a_match() => TestThread.Run(async thread =>
    {
        var duel = await Duel.StartAsync(thread, () => server.Game.Address);
        server.Time.Now += Match;
        await duel.Other.Player.RunAsync("SetGameStartTime");
        server.Time.Now += Match;

        Assert.Equal(Untouched, Counts(await duel.Other.ReportAsync(victory: true)));
        await duel.DealAsync(duel.Other);
        await duel.ResignAsync(duel.Other);
        Assert.Equal(Won, Counts(await duel.Master.ReportAsync(victory: true)));
        Assert.Equal(Lost, Counts(await duel.Other.ReportAsync(victory: true)));
    });

    [Fact]
    public void Whoever_leaves_has_lost_also_if_he_never_says_so() => TestThread.Run(async thread =>
    {
        var duel = await Duel.StartAsync(thread, () => server.Game.Address);
        await duel.Other.Player.ReportAsync(1, victory: false);
        Assert.Equal(1, (await CoreAsync(duel.Other)).playerStatsData.gamesPlayed);

        duel = await Duel.StartAsync(thread, () => server.Game.Address);
        server.Time.Now += Match;
        duel.Master.Guest.Client.Disconnect();
        await duel.Other.Guest.HearsAsync("2 is master");

        Assert.Equal(Won, Counts(await duel.Other.ReportAsync(victory: true)));
        await duel.Master.Player.SignInAgainAsync();
        Assert.Equal(1, (await CoreAsync(duel.Master)).playerStatsData.gamesPlayed);
        Assert.True(RecordJson.Read<BrokenInternetData>(await duel.Master.Player.RunAsync("CheckUserData")).disconnectedDuringGame);
        Assert.False(RecordJson.Read<BrokenInternetData>(await duel.Master.Player.RunAsync("CheckUserData")).disconnectedDuringGame);
    });

    [Fact]
    public void Whoever_starts_the_game_anew_has_lost_the_match_that_he_was_in() => TestThread.Run(async thread =>
    {
        using var cable = new Cable(server.Game.Address);
        var duel = await Duel.StartAsync(thread, () => server.Game.Address, mastersLine: () => cable.Address);
        server.Time.Now += Match;
        cable.PullOut();
        Assert.False(RecordJson.Read<BrokenInternetData>(await duel.Other.Player.RunAsync("CheckUserData")).disconnectedDuringGame);
        Assert.True(RecordJson.Read<BrokenInternetData>(await duel.Master.Player.RunAsync("CheckUserData")).disconnectedDuringGame);
        await duel.Other.Guest.HearsAsync("1 left");
        Assert.Equal(Won, Counts(await duel.Other.ReportAsync(victory: true)));
    });

    [Fact]
    public void Whoever_sits_down_elsewhere_has_left_his_match() => TestThread.Run(async thread =>
    {
        var duel = await Duel.StartAsync(thread, () => server.Game.Address);
        var elsewhere = await server.EnterAsync(thread, duel.Other.Player);
        elsewhere.Client.CreateRoom(new(Lobbies.Private, new()));
        await elsewhere.HearsAsync("joined");

        await duel.Other.Guest.HearsAsync("left");
        await duel.Master.Guest.HearsAsync("2 left");
        Assert.Equal([Won, Lost], [await SettleAsync(duel.Master), await SettleAsync(duel.Other)]);
    });

    [Fact]
    public void Giving_up_wins_at_any_time_but_not_again_and_again_for_the_same_two() => TestThread.Run(async thread =>
    {
        var duel = await Duel.StartAsync(thread, () => server.Game.Address);
        for (var i = 0; i < 6; i++)
        {
            if (i > 0)
            {
                await duel.RegisterAsync();
                await duel.DealAsync(duel.Master);
            }
            await duel.ResignAsync(duel.Other);
            server.Time.Now += TimeSpan.FromMinutes(1);
        }
        // Three in a row, which count for more.
        Assert.Equal((3, 3, 5), await SettleAsync(duel.Master));
        Assert.Equal((6, 0, 0), await SettleAsync(duel.Other));

        await duel.RegisterAsync();
        await duel.DealAsync(duel.Master);
        server.Time.Now += Match;
        await duel.DealAsync(duel.Other);
        await duel.ResignAsync(duel.Other);
        Assert.Equal((4, 4, 7), await SettleAsync(duel.Master));
    });

    [Fact]
    public void No_match_is_won_faster_than_one_can_be_played_unless_the_loser_gives_up() => TestThread.Run(async thread =>
    {
        var duel = await Duel.StartAsync(thread, () => server.Game.Address);
        await duel.EndAsync(winner: duel.Master);
        duel.Master.Guest.Client.LeaveRoom();
        await duel.Other.Guest.HearsAsync("1 left");
        Assert.Equal([Lost, Won], [await SettleAsync(duel.Master), await SettleAsync(duel.Other)]);
    });

    async Task<(int, int, int)> SettleAsync(Duel.Side side) => Counts(RecordJson.Read<UserCoreData>(await side.Player.RunAsync("CheckRankedDisconnect")));

    static async Task<UserCoreData> CoreAsync(Duel.Side side) => await side.Player.ReadAsync<UserCoreData>(UserDataKeys.UserDataKey);

    static (int Played, int Won, int Rank) Counts(EndMatchResultsData result) => Counts(result.playerStats!);

    static (int Played, int Won, int Rank) Counts(UserCoreData player) =>
        (player.playerStatsData.gamesPlayed, player.playerStatsData.gamesWon, player.playerRankData.currentRank);
}
