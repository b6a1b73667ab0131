using System.Diagnostics;
using Korvu.Rules.Simulation;

namespace Korvu.Benchmarks;

/// <summary>Whole random matches on one core, one copy each, with the cards of the game.</summary>
public class MatchSpeed : IBenchmark
{
    const int Rounds = 20;
    const int Matches = 1000;

    /// <summary>A busy machine slows some rounds down: the best tells of the code, the median of the machine.</summary>
    public string Run()
    {
        var cards = CardList.FromContent();
        for (var warmUp = 0; warmUp < 5; warmUp++) Play(cards);

        var allocated = GC.GetAllocatedBytesForCurrentThread();
        var speeds = Enumerable.Range(0, Rounds).Select(_ => Play(cards)).Order().ToList();
        var kilobytes = (GC.GetAllocatedBytesForCurrentThread() - allocated) / 1024 / Rounds / Matches;
        return $"{speeds[^1]:N0} matches a second at best, {speeds[Rounds / 2]:N0} in the median, {kilobytes} kB each";
    }

    static double Play(CardList cards)
    {
        var watch = Stopwatch.StartNew();
        for (var seed = 0; seed < Matches; seed++) new SimulatedMatch(cards, seed, Copies.RefereeOnly).Play();
        return Matches / watch.Elapsed.TotalSeconds;
    }
}
