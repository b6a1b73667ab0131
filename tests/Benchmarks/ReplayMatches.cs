using Korvu.Game.Tests.Battle;
using Korvu.Records.Content;
using Korvu.Server.Matches;

namespace Korvu.Benchmarks;

/// <summary>
/// Measures the processor time that the server needs to check the matches of 2,000 players. The server replays a match
/// for each event from the referee and for each request from the other player.
/// </summary>
public sealed class ReplayMatches : IBenchmark
{
    const int MatchCount = 200, PlayerCount = 2000;
    const double MinutesPerMatch = 6;

    public string Run()
    {
        var rules = new MatchRules(GameTables.Shipped);
        new RecordedMatch(rules, seed: 0).Play();
        var (replays, turns, replayTime) = (0, 0, TimeSpan.Zero);
        for (var seed = 1; seed <= MatchCount; seed++)
        {
            var match = new RecordedMatch(rules, seed);
            match.Play();
            replays += match.ReplayCount;
            turns += match.TurnCount;
            replayTime += match.ReplayTime;
        }
        var millisecondsPerMatch = replayTime.TotalMilliseconds / MatchCount;
        var coreShare = millisecondsPerMatch * PlayerCount / 2 / (MinutesPerMatch * 60_000);
        return $"{millisecondsPerMatch:F1} ms of a core for a match of {turns / MatchCount} turns, "
            + $"replayed {replays / MatchCount} times; "
            + $"{coreShare:P1} of a core for {PlayerCount:N0} players in matches of {MinutesPerMatch} minutes";
    }
}
