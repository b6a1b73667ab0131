using Korvu.Rules.Simulation;

namespace Korvu.Benchmarks;

/// <summary>Measures how many matches the rules can replay per second, on one core.</summary>
public class MatchSpeed : IBenchmark
{
    const int RoundCount = 20;
    const int MatchCount = 1000;

    /// <summary>If the best speed and the median differ much, the machine was busy.</summary>
    public string Run()
    {
        var cards = CardList.FromContent();
        var scripts = Enumerable.Range(0, MatchCount)
            .Select(seed => new SimulatedMatch(cards, seed, Copies.RefereeOnly).Play().Script).ToList();
        for (var warmUp = 0; warmUp < 5; warmUp++)
            MeasureReplays(cards, scripts);

        var bytesBefore = GC.GetAllocatedBytesForCurrentThread();
        var speeds = Enumerable.Range(0, RoundCount).Select(_ => MeasureReplays(cards, scripts)).Order().ToList();
        var allocatedBytes = GC.GetAllocatedBytesForCurrentThread() - bytesBefore;
        var kilobytesPerMatch = allocatedBytes / 1024 / RoundCount / MatchCount;
        return $"{speeds[^1]:N0} matches a second at best, {speeds[RoundCount / 2]:N0} in the median, "
            + $"{kilobytesPerMatch} kB each";
    }

    /// <summary>
    /// Returns the matches per second. Only processor time counts, because other programs use the core too.
    /// </summary>
    static double MeasureReplays(CardList cards, List<MatchScript> scripts)
    {
        var start = System.Environment.CpuUsage.TotalTime;
        foreach (var script in scripts)
            new SimulatedMatch(cards, script, Copies.RefereeOnly).Play();
        return MatchCount / (System.Environment.CpuUsage.TotalTime - start).TotalSeconds;
    }
}
