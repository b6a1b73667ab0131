using System.Diagnostics;
using Korvu.Rules.Simulation;

namespace Korvu.Benchmarks;

/// <summary>Whole random matches on one core, one copy each, with the cards of the game.</summary>
public class MatchSpeed : IBenchmark
{
    public string Run()
    {
        var cards = CardList.FromContent();
        Play(cards, seconds: 2);
        return Play(cards, seconds: 5);
    }

    static string Play(CardList cards, int seconds)
    {
        var watch = Stopwatch.StartNew();
        var allocated = GC.GetAllocatedBytesForCurrentThread();
        int matches = 0, actions = 0;
        for (; watch.Elapsed.TotalSeconds < seconds; matches++)
            actions += new SimulatedMatch(cards, matches, Copies.RefereeOnly).Play().Actions;
        return $"{matches / watch.Elapsed.TotalSeconds:N0} matches a second, {actions / matches} actions and "
            + $"{(GC.GetAllocatedBytesForCurrentThread() - allocated) / matches / 1024:N0} kB each";
    }
}
