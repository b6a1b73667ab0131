using Korvu.Records;
using Korvu.Records.Backend;
using Korvu.Server.Economy;
using Korvu.Server.Matches;
using Korvu.Server.Players;
using Newtonsoft.Json;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

/// <summary>Ends the match that was started, once, with experience, rank and a chest for the winner.</summary>
public sealed class EndMatchResults(PlayerStore players, OnlineMatches matches, Experience experience, WonChests chests, TimeProvider time) : CloudFunction
{
    const int GamesRemembered = 20;

    // The game reads the record whatever the outcome, so a report without a match gets the record as it stands.
    public override async Task<string> RunAsync(string playerId, string parameter)
    {
        EndMatchRequestData request;
        try
        {
            request = Request.Read<EndMatchRequestData>(parameter);
        }
        catch (JsonException)
        {
            request = new() { playerDisconnected = true };
        }
        var claimsVictory = request.victory && !request.playerDisconnected;
        var online = (await players.ReadAsync(playerId)).Milestones.OnlineMatch;
        var verdict = online is { IsOver: false } ? await matches.SettleAsync(playerId, online, claimsVictory)
            : claimsVictory ? MatchVerdict.Won : MatchVerdict.Lost;

        var result = await players.ChangeAsync(playerId, player =>
            player.GameStart.startTime == default ? new EndMatchResultsData { playerStats = player.Core } : End(player, request, verdict));
        return RecordJson.Write(new ResultsData { returningData = RecordJson.Write(result) });
    }

    EndMatchResultsData End(Player player, EndMatchRequestData request, MatchVerdict verdict)
    {
        var won = verdict == MatchVerdict.Won;
        var now = time.GetUtcNow().UtcDateTime;
        var start = player.GameStart.startTime;
        var online = player.Milestones.OnlineMatch is { IsOver: false } match ? match : null;
        var mode = online?.Mode ?? GameModeType.Practice;

        player.GameStart.startTime = default;
        player.RankedConnection.isConnectedToRankedGame = false;
        if (online != null)
            online.IsOver = true;
        if (verdict == MatchVerdict.Contested)
            player.Flag();

        var counts = player.Core.playerStatsData;
        counts.gamesPlayed++;
        counts.gamesWon += won ? 1 : 0;
        counts.victoryStreak = won ? counts.victoryStreak + 1 : 0;
        if (mode == GameModeType.Ranked && won)
            player.Core.playerRankData.GameWon();
        else if (mode == GameModeType.Ranked)
            player.Core.playerRankData.GameLost();
        Remember(player, request, mode, won, start, now);

        return new EndMatchResultsData
        {
            chestReward = won ? chests.Win(player, request.korvuID) : null,
            rewardUnlockData = experience.Add(player, experience.ForMatch(now - start, mode)),
            playerStats = player.Core,
        };
    }

    static void Remember(Player player, EndMatchRequestData request, GameModeType mode, bool won, DateTime start, DateTime end)
    {
        var games = player.RecentGames;
        games.recentGames.Insert(0, new()
        {
            korvId = request.korvuID,
            gameMode = mode.ToString(),
            opponentName = request.opponentName.Length <= 50 ? request.opponentName : "",
            outcome = won ? "Won" : "Lost",
            startTime = start,
            endTime = end,
        });
        games.recentGames = [.. games.recentGames.Take(GamesRemembered)];
        games.winloss = string.Concat(games.recentGames.Select(game => game.outcome[0]));
    }
}
