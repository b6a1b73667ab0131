/*
 * Plays 10,000 seeded matches in parallel, so a difference between copies in one of them ends the
 * run with an exception instead of a result line.
 */
using System.Diagnostics;
using Korvu.Rules.Simulation;

namespace Korvu.Benchmarks;

/// <summary>Plays random matches, and throws if a player's copy differs from the referee's after an action.</summary>
public class MatchCopies : IBenchmark
{
    const int MatchCount = 10_000;

    public string Run()
    {
        var stopwatch = Stopwatch.StartNew();
        CardList[] cardLists = [CardList.FromContent(), .. Enumerable.Range(1, 10).Select(GeneratedCards.Create)];
        var turnCount = 0;
        Parallel.For(0, MatchCount, seed =>
        {
            // The seed also picks the card list: with eleven lists, seed 12 uses the one at index
            // 1.
            var match = new SimulatedMatch(cardLists[seed % cardLists.Length], seed, Copies.All).Play();
            Interlocked.Add(ref turnCount, match.CompletedTurnCount);
        });
        return $"{MatchCount:N0} matches of {turnCount / MatchCount} turns without a difference in "
            + $"{stopwatch.Elapsed.TotalSeconds:N0} s";
    }
}
