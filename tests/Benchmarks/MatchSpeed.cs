using Korvu.Rules.Simulation;

namespace Korvu.Benchmarks;

/// <summary>
/// Measures how fast the rules are. Replays matches with the game's cards on one core, so no time is spent on
/// decisions.
/// </summary>
public class MatchSpeed : IBenchmark
{
    const int Rounds = 20;
    const int Matches = 1000;

    /// <summary>Returns the best round and the median. If they differ much, the machine was busy.</summary>
    public string Run()
    {
        var cards = CardList.FromContent();
        var scripts = Enumerable.Range(0, Matches)
            .Select(seed => new SimulatedMatch(cards, seed, Copies.RefereeOnly).Play().Script).ToList();
        for (var warmUp = 0; warmUp < 5; warmUp++)
            Play(cards, scripts);

        var allocated = GC.GetAllocatedBytesForCurrentThread();
        var speeds = Enumerable.Range(0, Rounds).Select(_ => Play(cards, scripts)).Order().ToList();
        var kilobytes = (GC.GetAllocatedBytesForCurrentThread() - allocated) / 1024 / Rounds / Matches;
        return $"{speeds[^1]:N0} matches a second at best, {speeds[Rounds / 2]:N0} in the median, {kilobytes} kB each";
    }

    /// <summary>Returns the matches per second of processor time, because other programs use the core too.</summary>
    static double Play(CardList cards, List<MatchScript> scripts)
    {
        var start = System.Environment.CpuUsage.TotalTime;
        foreach (var script in scripts)
            new SimulatedMatch(cards, script, Copies.RefereeOnly).Play();
        return Matches / (System.Environment.CpuUsage.TotalTime - start).TotalSeconds;
    }
}
