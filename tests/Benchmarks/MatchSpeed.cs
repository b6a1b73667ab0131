using Korvu.Rules.Simulation;

namespace Korvu.Benchmarks;

/// <summary>
/// Plays whole matches with the game's cards on one core, one copy each. All decisions are made beforehand, so only the
/// rules are measured.
/// </summary>
public class MatchSpeed : IBenchmark
{
    const int Rounds = 20;
    const int Matches = 1000;

    /// <summary>The best round shows how fast the code is, and the median how busy the machine was.</summary>
    public string Run()
    {
        var cards = CardList.FromContent();
        var scripts = Enumerable.Range(0, Matches)
            .Select(seed => new SimulatedMatch(cards, seed, Copies.RefereeOnly).Play().Script).ToList();
        for (var warmUp = 0; warmUp < 5; warmUp++) Play(cards, scripts);

        var allocated = GC.GetAllocatedBytesForCurrentThread();
        var speeds = Enumerable.Range(0, Rounds).Select(_ => Play(cards, scripts)).Order().ToList();
        var kilobytes = (GC.GetAllocatedBytesForCurrentThread() - allocated) / 1024 / Rounds / Matches;
        return $"{speeds[^1]:N0} matches a second at best, {speeds[Rounds / 2]:N0} in the median, {kilobytes} kB each";
    }

    /// <summary>Uses processor time, because other programs share the core.</summary>
    static double Play(CardList cards, List<MatchScript> scripts)
    {
        var start = System.Environment.CpuUsage.TotalTime;
        for (var seed = 0; seed < Matches; seed++) new SimulatedMatch(cards, scripts[seed], Copies.RefereeOnly).Play();
        return Matches / (System.Environment.CpuUsage.TotalTime - start).TotalSeconds;
    }
}
