using System.Diagnostics;
using Korvu.Rules.Simulation;

namespace Korvu.Benchmarks;

/// <summary>
/// Plays 10,000 random matches on three copies each, and compares the copies after every action. Stops with the seed of
/// the match if they differ.
/// </summary>
public class MatchCopies : IBenchmark
{
    const int Matches = 10_000;

    public string Run()
    {
        var watch = Stopwatch.StartNew();
        CardList[] lists = [CardList.FromContent(), .. Enumerable.Range(1, 10).Select(GeneratedCards.Create)];
        var turns = 0;
        Parallel.For(0, Matches, seed =>
        {
            var match = new SimulatedMatch(lists[seed % lists.Length], seed, Copies.All).Play();
            Interlocked.Add(ref turns, match.Turns);
        });
        return $"{Matches:N0} matches of {turns / Matches} turns without a difference in "
            + $"{watch.Elapsed.TotalSeconds:N0} s";
    }
}
