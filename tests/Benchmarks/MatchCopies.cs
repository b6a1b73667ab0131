using System.Diagnostics;
using Korvu.Rules.Simulation;

namespace Korvu.Benchmarks;

/// <summary>
/// Plays 10,000 random matches. Each match has three copies: one for each player and one for the referee. They are
/// compared after every action. If they differ, the measurement stops and reports the seed of the match.
/// </summary>
public class MatchCopies : IBenchmark
{
    const int MatchCount = 10_000;

    public string Run()
    {
        var watch = Stopwatch.StartNew();
        CardList[] cardLists = [CardList.FromContent(), .. Enumerable.Range(1, 10).Select(GeneratedCards.Create)];
        var turns = 0;
        Parallel.For(0, MatchCount, seed =>
        {
            var match = new SimulatedMatch(cardLists[seed % cardLists.Length], seed, Copies.All).Play();
            Interlocked.Add(ref turns, match.TurnCount);
        });
        return $"{MatchCount:N0} matches of {turns / MatchCount} turns without a difference in "
            + $"{watch.Elapsed.TotalSeconds:N0} s";
    }
}
