using Korvu.Server.Economy;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Matches;

/// <summary>
/// Adds each match to the records of its players once: rank, statistics, experience, and a chest for the winner.
/// </summary>
public sealed class MatchResults(PlayerStore players, MatchStore matches, Experience experience, WonChests chests,
    ServerOptions options, TimeProvider time)
{
    const int GamesRemembered = 20;

    DateTime Now => time.GetUtcNow().UtcDateTime;

    /// <summary>
    /// Ends the player's match. The server knows by itself how a match between players ended. If there is no match, the
    /// player's record does not change.
    /// </summary>
    public async Task<EndMatchResultsData> ReportAsync(string playerId, EndMatchRequestData report)
    {
        var victory = report is { victory: true, playerDisconnected: false };
        var online = await FindAsync(playerId);
        if (online is [.., { Verdict: null } last])
        {
            await matches.HearAsync(playerId, last, victory);
            online = await FindAsync(playerId);
        }
        return await players.ChangeAsync(playerId, player =>
        {
            var isOnline = online.Count > 0 && !player.Milestones.HasCounted(online[^1].Started);
            var result = Count(player, online, report);
            if (!isOnline && player.GameStart.startTime is var start && start != default)
                // Nobody but the player knows how a match against the computer went, only how long it can have been.
                result =
                    End(player, report, GameModeType.Practice, victory && Now - start >= options.ShortestMatch, start,
                        Now);
            return result ?? new EndMatchResultsData { playerStats = player.Core };
        });
    }

    /// <summary>
    /// Adds the matches that ended while the player was away, and then calls <paramref name="then"/>. A match against
    /// the computer ends only when the game restarts, since it cannot be continued.
    /// </summary>
    public async Task<T> SettleAsync<T>(string playerId, Func<Player, T> then, bool startsAnew = false)
    {
        var online = await FindAsync(playerId);
        return await players.ChangeAsync(playerId, player =>
        {
            var losses = Losses();
            if (startsAnew && IsAlone(player, online))
                GiveUp(player);
            Count(player, online, new());
            player.Milestones.MissedAnEnd |= Losses() > losses;
            return then(player);

            int Losses() => player.Core.playerStatsData is var counts ? counts.gamesPlayed - counts.gamesWon : 0;
        });
    }

    /// <summary>The player's matches that may still have to be counted, and the last one before them.</summary>
    async Task<List<MatchPart>> FindAsync(string playerId) =>
        await matches.FindAsync(playerId, from: (await players.ReadAsync(playerId)).Milestones.LastMatch);

    /// <summary>Whether he began a match last that the rooms know nothing of.</summary>
    static bool IsAlone(Player player, List<MatchPart> online) =>
        player.GameStart.startTime is var start && start != default
        && (online.Count == 0 || online[^1].Ended is { } ended && Time(ended) < start);

    /// <summary>How long he played before he left, nobody knows.</summary>
    EndMatchResultsData GiveUp(Player player) =>
        End(player, new(), GameModeType.Practice, won: false, player.GameStart.startTime, player.GameStart.startTime);

    EndMatchResultsData? Count(Player player, List<MatchPart> online, EndMatchRequestData report)
    {
        EndMatchResultsData? result = null;
        var isNew = (MatchPart match) => match.Verdict != null && !player.Milestones.HasCounted(match.Started);
        foreach (var match in online.Where(isNew))
        {
            player.Milestones.MatchesAhead.Add(match.Started);
            var (start, end) = (Time(match.Started), Time(match.Ended!.Value));
            result = match.Verdict == MatchVerdict.Void
                // Whoever stayed to the end of a match that nobody won gets no less than the one who ran away.
                ? Repay(player, match.Mode, end - start)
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

        var result = Repay(player, mode, end - start, won);
        result.chestReward = won ? chests.GiveForWin(player, report.korvuID) : null;
        return result;
    }

    /// <summary>What the time alone brings, however it ended.</summary>
    EndMatchResultsData Repay(Player player, GameModeType mode, TimeSpan length, bool won = false)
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
