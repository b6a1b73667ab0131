/*
 * Plays 1,000 matches once to get their recordings, then measures only the replay of these. Five
 * unmeasured rounds let the runtime compile and optimise the code first. Then 20 measured rounds
 * give the speeds and the allocated memory.
 */
using Korvu.Rules.Simulation;

namespace Korvu.Benchmarks;

/// <summary>Measures how many matches the rules can replay per second, on one core.</summary>
public class MatchSpeed : IBenchmark
{
    const int MeasurementCount = 20;
    const int MatchCount = 1000;

    public string Run()
    {
        var cards = CardList.FromContent();
        var recordings = Enumerable.Range(0, MatchCount)
            .Select(seed => new SimulatedMatch(cards, seed, Copies.RefereeOnly).Play().Recording).ToList();
        for (var warmUpRound = 0; warmUpRound < 5; warmUpRound++)
            MeasureReplaysPerSecond(cards, recordings);

        var allocatedBytesBefore = GC.GetAllocatedBytesForCurrentThread();
        // ToList runs the measurements here; a lazy query would run them only after the allocated
        // bytes had been read. The ascending order puts the best speed last.
        var replaysPerSecond = Enumerable.Range(0, MeasurementCount)
            .Select(_ => MeasureReplaysPerSecond(cards, recordings)).Order().ToList();
        var allocatedBytes = GC.GetAllocatedBytesForCurrentThread() - allocatedBytesBefore;
        // Whole-number division rounds down: 4,096,000,000 bytes give 4,000,000 kB, 200,000 a
        // round and 200 a match.
        var kilobytesPerMatch = allocatedBytes / 1024 / MeasurementCount / MatchCount;
        return $"{replaysPerSecond[^1]:N0} matches a second at best, "
            + $"{replaysPerSecond[MeasurementCount / 2]:N0} in the median, {kilobytesPerMatch} kB each";
    }

    /// <summary>Only processor time counts, because other programs may run at the same time.</summary>
    static double MeasureReplaysPerSecond(CardList cards, List<MatchRecording> recordings)
    {
        var processorTimeBefore = System.Environment.CpuUsage.TotalTime;
        foreach (var recording in recordings)
            new SimulatedMatch(cards, recording, Copies.RefereeOnly).Play();
        return MatchCount / (System.Environment.CpuUsage.TotalTime - processorTimeBefore).TotalSeconds;
    }
}
