/*
 * Plays 200 matches one after another, adds up the time that their replays took, and scales the
 * average to the assumed number of players.
 */
using Korvu.Game.Tests.Battle;
using Korvu.Records.Content;
using Korvu.Server.Matches;

namespace Korvu.Benchmarks;

/// <summary>
/// Measures the processor time that the server needs for the matches of 2,000 players. The server replays a match for
/// each event that it checks.
/// </summary>
public sealed class ReplayMatches : IBenchmark
{
    const int MeasuredMatchCount = 200, PlayerCount = 2000;
    const double MinutesPerMatch = 6;

    public string Run()
    {
        var rules = new GameRules(GameTables.Shipped);
        // Seed 0 only warms up the code and is left out of the sums; the measured seeds start at
        // 1.
        var warmUpMatch = new ServerCheckedMatch(rules, seed: 0);
        warmUpMatch.Play();
        var (replayCount, turnCount, replayTime) = (0, 0, TimeSpan.Zero);
        for (var seed = 1; seed <= MeasuredMatchCount; seed++)
        {
            var match = new ServerCheckedMatch(rules, seed);
            match.Play();
            replayCount += match.ReplayCount;
            turnCount += match.TurnCount;
            replayTime += match.TotalReplayTime;
        }
        var millisecondsPerMatch = replayTime.TotalMilliseconds / MeasuredMatchCount;
        // Two players share a match, so 1,000 matches run within six minutes. At 36 ms each, that
        // is 36,000 ms of work in 360,000 ms, or 10% of a core.
        var coreShare = millisecondsPerMatch * PlayerCount / 2 / (MinutesPerMatch * 60_000);
        return $"{millisecondsPerMatch:F1} ms of a core for a match of {turnCount / MeasuredMatchCount} turns, "
            + $"replayed {replayCount / MeasuredMatchCount} times; "
            + $"{coreShare:P1} of a core for {PlayerCount:N0} players in matches of {MinutesPerMatch} minutes";
    }
}
