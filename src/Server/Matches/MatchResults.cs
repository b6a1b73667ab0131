using Korvu.Server.Economy;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Matches;

/// <summary>
/// Updates a player's data after a match: rank, statistics, experience, and a chest for the winner. Each match counts
/// only once.
/// </summary>
public sealed class MatchResults(PlayerStore players, MatchStore matches, Experience experience, MatchChests chests,
    ServerOptions options, TimeProvider time)
{
    const int MaxRecentGames = 20;

    DateTime Now => time.GetUtcNow().UtcDateTime;

    /// <summary>
    /// Called when the player's game reports the end of a match. If the player was not in a match, the report earns
    /// nothing.
    /// </summary>
    public async Task<EndMatchResultsData> ReportAsync(string playerId, EndMatchRequestData report)
    {
        var reportsVictory = report is { victory: true, playerDisconnected: false };
        var onlineMatches = await FindOnlineMatchesAsync(playerId);
        if (onlineMatches is [.., { Verdict: null } lastMatch])
        {
            await matches.ReportAsync(playerId, lastMatch, reportsVictory);
            onlineMatches = await FindOnlineMatchesAsync(playerId);
        }
        return await players.ChangeAsync(playerId, player =>
        {
            // A player who reports a match has seen its end.
            player.Milestones.MissedAnEnd = false;
            var hasNewOnlineMatch = onlineMatches.Count > 0 && !player.Milestones.HasCounted(onlineMatches[^1].Started);
            var result = AddEndedMatches(player, onlineMatches, report);
            if (!hasNewOnlineMatch && player.PracticeStart.startTime is var start && start != default)
                // Only the player's game knows who has won a match against the computer. The server can only check that
                // the match was not too short for a win.
                result = AddMatch(player, report, GameModeType.Practice,
                    reportsVictory && Now - start >= options.ShortestMatch, start, Now);
            return result ?? new EndMatchResultsData { playerStats = player.Core };
        });
    }

    /// <summary>
    /// Adds the matches that ended while the player was away, and then returns what <paramref name="createResult"/>
    /// creates. After a restart of the game, an unfinished match against the computer counts as lost, because it cannot
    /// be continued.
    /// </summary>
    public async Task<T> AddMissedMatchesAsync<T>(string playerId, Func<Player, T> createResult, bool isRestart = false)
    {
        var onlineMatches = await FindOnlineMatchesAsync(playerId);
        return await players.ChangeAsync(playerId, player =>
        {
            var lossesBefore = CountLosses();
            if (isRestart && HasUnfinishedPractice(player, onlineMatches))
                AddLostPractice(player);
            AddEndedMatches(player, onlineMatches, new());
            player.Milestones.MissedAnEnd |= CountLosses() > lossesBefore;
            return createResult(player);

            int CountLosses() => player.Core.playerStatsData is var stats ? stats.gamesPlayed - stats.gamesWon : 0;
        });
    }

    /// <summary>Returns the player's last counted match against another player, and all later ones.</summary>
    async Task<List<StoredMatch>> FindOnlineMatchesAsync(string playerId) =>
        await matches.FindMatchesAsync(playerId, from: (await players.ReadAsync(playerId)).Milestones.LastMatch);

    /// <summary>Whether the player's last match was against the computer and has not ended.</summary>
    static bool HasUnfinishedPractice(Player player, List<StoredMatch> onlineMatches) =>
        player.PracticeStart.startTime is var start && start != default
        && (onlineMatches.Count == 0 || onlineMatches[^1].Ended is { } ended && ToDateTime(ended) < start);

    /// <summary>
    /// Counts an unfinished match against the computer as lost. The server does not know how long the player played, so
    /// the match gives no experience.
    /// </summary>
    EndMatchResultsData AddLostPractice(Player player) =>
        AddMatch(player, new(), GameModeType.Practice, won: false, player.PracticeStart.startTime,
            player.PracticeStart.startTime);

    /// <summary>
    /// Adds the matches that have a result and are not counted yet. Returns the rewards for the last one.
    /// </summary>
    EndMatchResultsData? AddEndedMatches(Player player, List<StoredMatch> onlineMatches, EndMatchRequestData report)
    {
        EndMatchResultsData? result = null;
        var isCountable = (StoredMatch match) => match.Verdict != null && !player.Milestones.HasCounted(match.Started);
        foreach (var match in onlineMatches.Where(isCountable))
        {
            // An earlier match may have no result yet, so LastMatch alone does not tell which matches are counted.
            player.Milestones.MatchesAhead.Add(match.Started);
            var (start, end) = (ToDateTime(match.Started), ToDateTime(match.Ended!.Value));
            result = match.Verdict == MatchVerdict.Void
                // Nobody has won this match, but both players get experience for the time that they spent in it.
                ? GrantProgress(player, match.Mode, end - start)
                : AddMatch(player, match == onlineMatches[^1] ? report : new(), match.Mode,
                    match.Verdict == MatchVerdict.Won,
                    start, end, match.ChangesRank);
        }
        if (onlineMatches.Count > 0 && onlineMatches.TrueForAll(match => match.Verdict != null))
        {
            player.Milestones.LastMatch = onlineMatches[^1].Started;
            player.Milestones.MatchesAhead.Clear();
        }
        return result;
    }

    EndMatchResultsData AddMatch(Player player, EndMatchRequestData report, GameModeType mode, bool won, DateTime start,
        DateTime end, bool changesRank = false)
    {
        player.PracticeStart.startTime = default;
        var stats = player.Core.playerStatsData;
        stats.gamesPlayed++;
        stats.gamesWon += won ? 1 : 0;
        stats.victoryStreak = won ? stats.victoryStreak + 1 : 0;
        if (changesRank && won)
            player.Core.playerRankData.GameWon();
        else if (changesRank)
            player.Core.playerRankData.GameLost();
        AddRecentGame(player, report, mode, won, start, end);

        var result = GrantProgress(player, mode, end - start, won);
        result.chestReward = won ? chests.GiveForWin(player, report.korvuID) : null;
        return result;
    }

    /// <summary>Grants the experience and the quest progress for a match.</summary>
    EndMatchResultsData GrantProgress(Player player, GameModeType mode, TimeSpan length, bool won = false)
    {
        player.QuestProgress.AddAcceptedFromMatch(player.CountedStatistics, mode, won,
            options.ShortestMatch > TimeSpan.Zero ? length / options.ShortestMatch : double.MaxValue);
        var rewards = experience.Add(player, experience.CalculateForMatch(length, mode));
        return new() { rewardUnlockData = rewards, playerStats = player.Core };
    }

    static void AddRecentGame(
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
        games.recentGames = [.. games.recentGames.Take(MaxRecentGames)];
        games.winloss = string.Concat(games.recentGames.Select(game => game.outcome[0]));
    }

    static DateTime ToDateTime(long milliseconds) => DateTimeOffset.FromUnixTimeMilliseconds(milliseconds).UtcDateTime;
}
