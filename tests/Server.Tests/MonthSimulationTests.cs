using Xunit.Abstractions;

namespace Korvu.Server.Tests;

/// <summary>
/// This command prints the player's progress for each day:
/// `dotnet test tests/Server.Tests --filter MonthSimulation -l "console;verbosity=detailed"`.
/// </summary>
public sealed class MonthSimulationTests(ITestOutputHelper output)
{
    [Fact]
    public async Task Players_with_two_matches_a_day_progress_steadily()
    {
        // A single month depends too much on chance.
        var months = await Task.WhenAll(Enumerable.Range(1, 4)
            .Select(static seed => Task.Run(() => MonthSimulation.RunAsync(seed))));
        foreach (var month in months)
            output.WriteLine(month.Report);
        Assert.InRange(months.Sum(static month => month.DaysWithoutNewPossessions), 0, 6);
        Assert.InRange(months.Average(static month => month.DayWithAllDisciplineCards), 15, 35);
    }
}
