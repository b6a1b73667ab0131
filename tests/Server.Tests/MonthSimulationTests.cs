using Xunit.Abstractions;

namespace Korvu.Server.Tests;

/// <summary>
/// Checks how fast players get rewards. This command prints what each day brings:
/// `dotnet test tests/Server.Tests --filter MonthSimulation -l "console;verbosity=detailed"`.
/// </summary>
public sealed class MonthSimulationTests(ITestOutputHelper output)
{
    [Fact]
    public async Task Two_matches_a_day_bring_rewards_nearly_every_day_and_all_cards_of_a_discipline_in_a_month()
    {
        // A single month depends too much on chance.
        var months = await Task.WhenAll(Enumerable.Range(1, 4)
            .Select(static seed => Task.Run(() => MonthSimulation.RunAsync(seed))));
        foreach (var month in months)
            output.WriteLine(month.Report);
        Assert.InRange(months.Sum(static month => month.DaysWithoutGain), 0, 6);
        Assert.InRange(months.Average(static month => month.DisciplineCompleteDay), 15, 35);
    }
}
