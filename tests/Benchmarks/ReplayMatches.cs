using Korvu.Game.Tests.Battle;
using Korvu.Records.Content;
using Korvu.Server.Matches;

namespace Korvu.Benchmarks;

/// <summary>
/// Measures the processor time that the server needs to check the matches of 2,000 players. It replays a match whenever
/// the referee sends a message about it, and whenever the other player sends a request.
/// </summary>
public sealed class ReplayMatches : IBenchmark
{
    const int Matches = 200, Players = 2000;
    const double MinutesPerMatch = 6;

    public string Run()
    {
        var rules = new MatchRules(GameTables.Shipped);
        new RecordedMatch(rules, seed: 0).Play();
        var (replays, turns, time) = (0, 0, TimeSpan.Zero);
        for (var seed = 1; seed <= Matches; seed++)
        {
            var match = new RecordedMatch(rules, seed);
            match.Play();
            (replays, turns, time) = (replays + match.ReplayCount, turns + match.Turns, time + match.ReplayTime);
        }
        var millisecondsPerMatch = time.TotalMilliseconds / Matches;
        var share = millisecondsPerMatch * Players / 2 / (MinutesPerMatch * 60_000);
        return $"{millisecondsPerMatch:F1} ms of a core for a match of {turns / Matches} turns, "
            + $"replayed {replays / Matches} times; "
            + $"{share:P1} of a core for {Players:N0} players in matches of {MinutesPerMatch} minutes";
    }
}
