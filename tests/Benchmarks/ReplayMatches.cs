using Korvu.Game.Tests.Battle;
using Korvu.Records.Content;
using Korvu.Server.Matches;

namespace Korvu.Benchmarks;

/// <summary>
/// What it costs the server to follow the matches of 2,000 players. The server replays a match whenever the referee
/// says how it goes on, and whenever the other player asks for something.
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
            (replays, turns, time) = (replays + match.Replays, turns + match.Turns, time + match.Time);
        }
        var each = time.TotalMilliseconds / Matches;
        var share = each * Players / 2 / (MinutesPerMatch * 60_000);
        return $"{each:F1} ms of a core for a match of {turns / Matches} turns, replayed {replays / Matches} times; "
            + $"{share:P1} of a core for {Players:N0} players in matches of {MinutesPerMatch} minutes";
    }
}
