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
    const int MatchCount = 200, PlayerCount = 2000;
    const double MinutesPerMatch = 6;

    public string Run()
    {
        var rules = new MatchRules(GameTables.Shipped);
        var warmUpMatch = new RecordedMatch(rules, seed: 0);
        warmUpMatch.Play();
        var (replayCount, turnCount, replayTime) = (0, 0, TimeSpan.Zero);
        for (var seed = 1; seed <= MatchCount; seed++)
        {
            var match = new RecordedMatch(rules, seed);
            match.Play();
            replayCount += match.ReplayCount;
            turnCount += match.TurnCount;
            replayTime += match.TotalReplayTime;
        }
        var millisecondsPerMatch = replayTime.TotalMilliseconds / MatchCount;
        var coreShare = millisecondsPerMatch * PlayerCount / 2 / (MinutesPerMatch * 60_000);
        return $"{millisecondsPerMatch:F1} ms of a core for a match of {turnCount / MatchCount} turns, "
            + $"replayed {replayCount / MatchCount} times; "
            + $"{coreShare:P1} of a core for {PlayerCount:N0} players in matches of {MinutesPerMatch} minutes";
    }
}
