using Korvu.Records;
using Korvu.Records.Backend;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Tests.Rooms;

/// <summary>Who wins a match between players, whatever they say about it.</summary>
public sealed class DuelTests(TestServer server) : IClassFixture<TestServer>
{
    static readonly TimeSpan Match = TimeSpan.FromMinutes(8);

    [Theory]
    [InlineData(true, false)]
    [InlineData(true, true)]
    [InlineData(false, true)]
    [InlineData(false, false)]
    public void The_referees_word_counts_and_no_report_against_it(bool winnerClaims, bool loserClaims) => TestThread.Run(async thread =>
    {
        var duel = await Duel.StartAsync(thread, () => server.Game.Address);
        server.Time.Now += Match;
        await duel.EndAsync(winner: duel.Master, says: duel.Other);
        await duel.TurnAsync(othersLife: 3);
        await duel.EndAsync(winner: duel.Master);

        var lost = await duel.Other.ReportAsync(loserClaims);
        var won = await duel.Master.ReportAsync(winnerClaims);

        Assert.Equal((1, 1, 1), Counts(won));
        Assert.Equal((1, 0, 0), Counts(lost));
        Assert.Equal((1, 1, 1), Counts(await duel.Master.ReportAsync(victory: true)));
    });

    [Fact]
    public void Nobody_wins_in_the_middle_of_a_match() => TestThread.Run(async thread =>
    {
        var duel = await Duel.StartAsync(thread, () => server.Game.Address);
        server.Time.Now += Match;
        await duel.Other.Player.RunAsync("SetGameStartTime");
        server.Time.Now += Match;

        Assert.Equal((0, 0, 0), Counts(await duel.Other.ReportAsync(victory: true)));
        await duel.ResignAsync(duel.Other);
        Assert.Equal((1, 1, 1), Counts(await duel.Master.ReportAsync(victory: true)));
        Assert.Equal((1, 0, 0), Counts(await duel.Other.ReportAsync(victory: true)));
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

        Assert.Equal((1, 1, 1), Counts(await duel.Other.ReportAsync(victory: true)));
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
        Assert.Equal((1, 1, 1), Counts(await duel.Other.ReportAsync(victory: true)));
    });

    [Fact]
    public void No_match_is_won_faster_than_one_can_be_played_unless_the_loser_gives_up() => TestThread.Run(async thread =>
    {
        var duel = await Duel.StartAsync(thread, () => server.Game.Address);
        await duel.EndAsync(winner: duel.Other);
        Assert.Equal((0, 0, 0), Counts(await duel.Other.ReportAsync(victory: true)));

        duel = await Duel.StartAsync(thread, () => server.Game.Address);
        await duel.ResignAsync(duel.Other);
        Assert.Equal((1, 1, 1), Counts(await duel.Master.ReportAsync(victory: true)));
        Assert.Equal((1, 0, 0), Counts(await duel.Other.ReportAsync(victory: false)));
    });

    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, 1)]
    public void A_referee_who_says_too_early_that_he_has_won_can_be_contradicted(bool isContradicted, int wins) => TestThread.Run(async thread =>
    {
        var duel = await Duel.StartAsync(thread, () => server.Game.Address);
        server.Time.Now += Match;
        await duel.TurnAsync(othersLife: 19);
        await duel.EndAsync(winner: duel.Master);

        var reports = await Task.WhenAll(duel.Master.ReportAsync(victory: true), duel.Other.ReportAsync(isContradicted));

        Assert.Equal([wins, 0], reports.Select(report => report.playerStats!.playerStatsData.gamesWon));
        Assert.Equal([wins, wins], reports.Select(report => report.playerStats!.playerStatsData.gamesPlayed));
    });

    static async Task<UserCoreData> CoreAsync(Duel.Side side) => await side.Player.ReadAsync<UserCoreData>(UserDataKeys.UserDataKey);

    static (int Played, int Won, int Rank) Counts(EndMatchResultsData result) =>
        (result.playerStats!.playerStatsData.gamesPlayed, result.playerStats.playerStatsData.gamesWon, result.playerStats.playerRankData.currentRank);
}
