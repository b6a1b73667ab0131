using Korvu.Server.Economy;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Matches;

/// <summary>
/// Adds each match once to its players' records: rank, statistics, experience, and a chest for the winner.
/// </summary>
public sealed class MatchResults(PlayerStore players, MatchStore matches, Experience experience, WonChests chests,
    ServerOptions options, TimeProvider time)
{
    const int GamesRemembered = 20;

    DateTime Now => time.GetUtcNow().UtcDateTime;

    /// <summary>
    /// Ends the player's match. The server decides by itself who has won a match between players. If the player was not
    /// in a match, his record does not change.
    /// </summary>
    public async Task<EndMatchResultsData> ReportAsync(string playerId, EndMatchRequestData report)
    {
        var victory = report is { victory: true, playerDisconnected: false };
        var online = await FindAsync(playerId);
        if (online is [.., { Verdict: null } last])
        {
            await matches.ReportAsync(playerId, last, victory);
            online = await FindAsync(playerId);
        }
        return await players.ChangeAsync(playerId, player =>
        {
            var isOnline = online.Count > 0 && !player.Milestones.HasCounted(online[^1].Started);
            var result = Count(player, online, report);
            if (!isOnline && player.GameStart.startTime is var start && start != default)
                // Only the player's game knows who has won a match against the computer. The server can only check that
                // the match was not too short for a win.
                result = End(player, report, GameModeType.Practice,
                    victory && Now - start >= options.ShortestMatch, start, Now);
            return result ?? new EndMatchResultsData { playerStats = player.Core };
        });
    }

    /// <summary>
    /// Adds the matches that ended while the player was away, and then calls <paramref name="then"/>. An unfinished
    /// match against the computer counts as lost after a restart of the game, because it cannot be continued.
    /// </summary>
    public async Task<T> SettleAsync<T>(string playerId, Func<Player, T> then, bool isRestart = false)
    {
        var online = await FindAsync(playerId);
        return await players.ChangeAsync(playerId, player =>
        {
            var losses = Losses();
            if (isRestart && HasUnfinishedPractice(player, online))
                GiveUp(player);
            Count(player, online, new());
            player.Milestones.MissedAnEnd |= Losses() > losses;
            return then(player);

            int Losses() => player.Core.playerStatsData is var counts ? counts.gamesPlayed - counts.gamesWon : 0;
        });
    }

    /// <summary>Returns the player's matches that may not be counted yet, and the last one that was counted.</summary>
    async Task<List<MatchPart>> FindAsync(string playerId) =>
        await matches.FindAsync(playerId, from: (await players.ReadAsync(playerId)).Milestones.LastMatch);

    /// <summary>Whether the player's last match was against the computer and has not ended.</summary>
    static bool HasUnfinishedPractice(Player player, List<MatchPart> online) =>
        player.GameStart.startTime is var start && start != default
        && (online.Count == 0 || online[^1].Ended is { } ended && Time(ended) < start);

    /// <summary>
    /// The server does not know how long the player played before he left, so the match counts as having no length.
    /// </summary>
    EndMatchResultsData GiveUp(Player player) =>
        End(player, new(), GameModeType.Practice, won: false, player.GameStart.startTime, player.GameStart.startTime);

    EndMatchResultsData? Count(Player player, List<MatchPart> online, EndMatchRequestData report)
    {
        EndMatchResultsData? result = null;
        var isUncounted = (MatchPart match) => match.Verdict != null && !player.Milestones.HasCounted(match.Started);
        foreach (var match in online.Where(isUncounted))
        {
            player.Milestones.MatchesAhead.Add(match.Started);
            var (start, end) = (Time(match.Started), Time(match.Ended!.Value));
            result = match.Verdict == MatchVerdict.Void
                // Nobody has won this match, but both players get experience for the time that they spent in it.
                ? RewardTime(player, match.Mode, end - start)
                : End(player, match == online[^1] ? report : new(), match.Mode, match.Verdict == MatchVerdict.Won,
                    start, end, match.MovesRank);
        }
        if (online.Count > 0 && online.TrueForAll(match => match.Verdict != null))
        {
            player.Milestones.LastMatch = online[^1].Started;
            player.Milestones.MatchesAhead.Clear();
        }
        return result;
    }

    EndMatchResultsData End(Player player, EndMatchRequestData report, GameModeType mode, bool won, DateTime start,
        DateTime end, bool movesRank = false)
    {
        player.GameStart.startTime = default;
        var counts = player.Core.playerStatsData;
        counts.gamesPlayed++;
        counts.gamesWon += won ? 1 : 0;
        counts.victoryStreak = won ? counts.victoryStreak + 1 : 0;
        if (movesRank && won)
            player.Core.playerRankData.GameWon();
        else if (movesRank)
            player.Core.playerRankData.GameLost();
        Remember(player, report, mode, won, start, end);

        var result = RewardTime(player, mode, end - start, won);
        result.chestReward = won ? chests.GiveForWin(player, report.korvuID) : null;
        return result;
    }

    /// <summary>Gives the player what he gets for the length of a match, whoever has won it.</summary>
    EndMatchResultsData RewardTime(Player player, GameModeType mode, TimeSpan length, bool won = false)
    {
        player.QuestProgress.AddMatch(player.CountedStatistics, mode, won,
            options.ShortestMatch > TimeSpan.Zero ? length / options.ShortestMatch : double.MaxValue);
        var rewards = experience.Add(player, experience.ForMatch(length, mode));
        return new() { rewardUnlockData = rewards, playerStats = player.Core };
    }

    static void Remember(
        Player player, EndMatchRequestData report, GameModeType mode, bool won, DateTime start, DateTime end)
    {
        var games = player.RecentGames;
        games.recentGames.Insert(0, new()
        {
            korvId = report.korvuID,
            gameMode = mode.ToString(),
            opponentName = report.opponentName.Length <= 50 ? report.opponentName : "",
            outcome = won ? "Won" : "Lost",
            startTime = start,
            endTime = end,
        });
        games.recentGames = [.. games.recentGames.Take(GamesRemembered)];
        games.winloss = string.Concat(games.recentGames.Select(game => game.outcome[0]));
    }

    static DateTime Time(long milliseconds) => DateTimeOffset.FromUnixTimeMilliseconds(milliseconds).UtcDateTime;
}
