using Korvu.Rules.Simulation;

namespace Korvu.Benchmarks;

/// <summary>
/// Whole matches on one core, one copy each, with the cards of the game. The players have made up their minds
/// beforehand, so that only the rules are measured.
/// </summary>
public class MatchSpeed : IBenchmark
{
    const int Rounds = 20;
    const int Matches = 1000;

    /// <summary>A busy machine slows some rounds down: the best tells of the code, the median of the machine.</summary>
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

    /// <summary>In processor time, since other programs want the core too.</summary>
    static double Play(CardList cards, List<MatchScript> scripts)
    {
        var start = System.Environment.CpuUsage.TotalTime;
        for (var seed = 0; seed < Matches; seed++) new SimulatedMatch(cards, scripts[seed], Copies.RefereeOnly).Play();
        return Matches / (System.Environment.CpuUsage.TotalTime - start).TotalSeconds;
    }
}
