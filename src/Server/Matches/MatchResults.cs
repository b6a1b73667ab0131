/*
 * Books finished matches into a player's record, whether the game reports them or they ended while
 * the player was away. Both public methods first look up the stored online matches and then change
 * the player in one ChangeAsync callback. There, AddDecidedMatches books online matches whose
 * verdict is known and not yet counted, while practice against the computer is recognised by a
 * start time kept on the player. Wins and losses go through AddMatch, which updates the statistics
 * and then calls GrantExperience; void matches go straight to GrantExperience. The player's
 * ServerNotes remember what is counted, so repeated calls do not book a match twice.
 */
using Korvu.Server.Economy;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Matches;

/// <summary>Updates a player's rank, statistics, experience and chests after matches.</summary>
public sealed class MatchResults(PlayerStore players, MatchStore matches, Experience experience, MatchChests chests,
    ServerOptions options, TimeProvider time)
{
    const int MaxRecentGames = 20;

    DateTime Now => time.GetUtcNow().UtcDateTime;

    public async Task<EndMatchResultsData> HandleReportAsync(string playerId, EndMatchRequestData report)
    {
        // A victory flag sent together with a disconnect is treated as no victory. For practice,
        // the match must also have lasted at least ShortestMatch to count as won.
        var reportsVictory = report is { victory: true, playerDisconnected: false };
        var onlineMatches = await FindOnlineMatchesAsync(playerId);
        if (onlineMatches is [.., { Verdict: null } lastMatch])
        {
            await matches.HandleReportAsync(playerId, lastMatch, reportsVictory: reportsVictory);
            // The report may have settled the match, but the list read earlier still holds the
            // null verdict, so it is read again.
            onlineMatches = await FindOnlineMatchesAsync(playerId);
        }
        return await players.ChangeAsync(playerId, player =>
        {
            player.ServerNotes.HasDefeatToAnnounce = false;
            // If the last online match is already counted, the report can only be about practice.
            var isReportAboutOnlineMatch =
                onlineMatches.Count > 0 && !player.ServerNotes.IsMatchCounted(onlineMatches[^1].Started);
            // Must run after the check above, because it marks matches as counted and the report
            // would then look like one about practice.
            var result = AddDecidedMatches(player, onlineMatches, report);
            if (!isReportAboutOnlineMatch && player.PracticeMatchStart.startTime is var start && start != default)
                result = AddMatch(player, report, GameModeType.Practice,
                    reportsVictory && Now - start >= options.ShortestMatch, start, Now);
            // Nothing was booked, for example because the opponent's report is still missing, so
            // the answer holds the current statistics without rewards.
            return result ?? new EndMatchResultsData { playerStats = player.Core };
        });
    }

    /// <param name="hasJustStartedProgram">
    /// If true, an unfinished match against the computer counts as lost. The player cannot continue that match.
    /// </param>
    public async Task<T> AddMatchesEndedWhileAwayAsync<T>(
        string playerId, Func<Player, T> getReturnValue, bool hasJustStartedProgram = false)
    {
        var onlineMatches = await FindOnlineMatchesAsync(playerId);
        return await players.ChangeAsync(playerId, player =>
        {
            var lossesBefore = CountLosses();
            // Has to come before AddDecidedMatches: booking a won or lost online match clears the
            // practice start time, and the lost practice would go unnoticed.
            if (hasJustStartedProgram && IsLastMatchUnfinishedPractice(player, onlineMatches))
                AddLostPractice(player);
            AddDecidedMatches(player, onlineMatches, report: new());
            // Losses are games played minus games won. One win and one loss raise the difference
            // by 1; a void match leaves it unchanged.
            var hasLostWhileAway = CountLosses() > lossesBefore;
            player.ServerNotes.HasDefeatToAnnounce |= hasLostWhileAway;
            return getReturnValue(player);

            int CountLosses() => player.Core.playerStatsData is var stats ? stats.gamesPlayed - stats.gamesWon : 0;
        });
    }

    /// <summary>Some of the returned matches may already be counted.</summary>
    async Task<List<StoredMatch>> FindOnlineMatchesAsync(string playerId)
    {
        var allCountedUntil = (await players.ReadAsync(playerId)).ServerNotes.AllMatchesCountedUntil;
        // The search includes matches that started exactly at this time, so the last counted match
        // is returned again and must be skipped by IsMatchCounted.
        return await matches.FindMatchesAsync(playerId, earliestStart: allCountedUntil);
    }

    /// <summary>
    /// Practice is the last match if no online match was found or the latest one ended before the
    /// practice began. An online match that has not ended makes this false.
    /// </summary>
    static bool IsLastMatchUnfinishedPractice(Player player, List<StoredMatch> onlineMatches) =>
        player.PracticeMatchStart.startTime is var start && start != default
        && (onlineMatches.Count == 0 || onlineMatches[^1].Ended is { } ended && ToDateTime(ended) < start);

    /// <summary>Gives no experience, because the server does not know how long the match lasted.</summary>
    EndMatchResultsData AddLostPractice(Player player) =>
        AddMatch(player, report: new(), GameModeType.Practice, won: false, player.PracticeMatchStart.startTime,
            player.PracticeMatchStart.startTime);

    /// <summary>
    /// Returns the result of the last match booked here, or null if there was none. The list must
    /// be ordered oldest first, since victory streaks and recent games depend on the order.
    /// </summary>
    EndMatchResultsData? AddDecidedMatches(Player player, List<StoredMatch> onlineMatches, EndMatchRequestData report)
    {
        EndMatchResultsData? result = null;
        var serverNotes = player.ServerNotes;
        foreach (var match in onlineMatches)
        {
            if (match.Verdict == null || serverNotes.IsMatchCounted(match.Started))
                continue;
            serverNotes.CountedMatchStarts.Add(match.Started);
            // A verdict is only stored for a match that has ended, so the end time is present
            // here.
            var (start, end) = (ToDateTime(match.Started), ToDateTime(match.Ended!.Value));
            result = match.Verdict == MatchVerdict.Void
                // Nobody has won this match, but both players get experience for it.
                ? GrantExperience(player, match.Mode, end - start)
                : AddMatch(player, match == onlineMatches[^1] ? report : new(), match.Mode,
                    match.Verdict == MatchVerdict.Won, start, end, match.ChangesRank);
        }
        // The time limit moves only when no match is undecided. If A and C are decided but B
        // between them is not, A and C are remembered by their starts and B is still found next
        // time. Once B is decided, the limit moves to C's start and the remembered starts can go.
        if (onlineMatches.Count > 0 && onlineMatches.TrueForAll(match => match.Verdict != null))
        {
            serverNotes.AllMatchesCountedUntil = onlineMatches[^1].Started;
            serverNotes.CountedMatchStarts.Clear();
        }
        return result;
    }

    EndMatchResultsData AddMatch(Player player, EndMatchRequestData report, GameModeType mode, bool won, DateTime start,
        DateTime end, bool changesRank = false)
    {
        // Booking a win or loss uses up the pending practice, so the same start time cannot be
        // booked again. Callers pass the start as a value, which this reset does not affect.
        player.PracticeMatchStart.startTime = default;
        var stats = player.Core.playerStatsData;
        stats.gamesPlayed++;
        stats.gamesWon += won ? 1 : 0;
        stats.victoryStreak = won ? stats.victoryStreak + 1 : 0;
        if (changesRank && won)
            player.Core.playerRankData.GameWon();
        else if (changesRank)
            player.Core.playerRankData.GameLost();
        AddRecentGame(player, report, mode, won, start, end);

        var result = GrantExperience(player, mode, end - start, won);
        result.chestReward = won ? chests.GiveForWin(player, report.korvuID) : null;
        return result;
    }

    /// <summary>Also allows the game to report quest progress for the match.</summary>
    EndMatchResultsData GrantExperience(Player player, GameModeType mode, TimeSpan length, bool won = false)
    {
        // A match of three minutes gives 1.5 if the shortest match is two minutes. Without a
        // minimum length, dividing a zero length by zero would give NaN, so the largest number is
        // used instead.
        var relativeLength = options.ShortestMatch > TimeSpan.Zero ? length / options.ShortestMatch : double.MaxValue;
        player.PendingQuestProgress.AllowQuestProgressForMatch(player.ActiveQuestStats, mode, won, relativeLength);
        var rewards = experience.Add(player, experience.CalculateForMatch(length, mode));
        return new() { rewardUnlockData = rewards, playerStats = player.Core };
    }

    static void AddRecentGame(
        Player player, EndMatchRequestData report, GameModeType mode, bool won, DateTime start, DateTime end)
    {
        var games = player.RecentGames;
        // The newest game goes first. An opponent name of more than 50 characters is replaced by
        // an empty one, not shortened.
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
        // Takes the first letter of each outcome, newest first: a win after a loss gives "WL". The
        // outcome texts must therefore keep different first letters.
        games.winloss = string.Concat(games.recentGames.Select(game => game.outcome[0]));
    }

    /// <summary>
    /// Comparing DateTime values ignores their kind, so these must be UTC like Now to be compared
    /// with practice start times.
    /// </summary>
    static DateTime ToDateTime(long unixMilliseconds) =>
        DateTimeOffset.FromUnixTimeMilliseconds(unixMilliseconds).UtcDateTime;
}
