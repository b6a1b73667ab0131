using Korvu.Records.Content;
using static Korvu.Records.GameEnums;

namespace Korvu.Authoring.Tournament;

/// <summary>
/// Measures how difficult each computer master is for newcomers, who have a starter deck and play like a
/// <see cref="SensiblePlayer"/>.
/// </summary>
class NewcomerMatches(ContentFiles files)
{
    readonly GameTables tables = new(files);

    public void Run(int matchesPerMaster)
    {
        Console.WriteLine($"Newcomers with their first deck against the computer, {matchesPerMaster} matches each:");
        foreach (var (_, master) in files.Masters)
            PlayAgainst(
                new(master.name, master.discipline, master.deck, master.power, PlaysLikeComputerOpponent: true),
                matchesPerMaster);
    }

    void PlayAgainst(Contestant master, int matchCount)
    {
        var cards = new CardCatalogue(tables);
        var builder = new ContestantBuilder(files, tables);
        var unlockedDisciplines = files.Disciplines.Where(row => row.Value.levelRequirement <= 1)
            .Select(row => (DisciplineEnum)row.Value.id).ToArray();
        var results = Enumerable.Range(0, matchCount)
            .AsParallel().WithDegreeOfParallelism(Math.Max(1, Environment.ProcessorCount / 2))
            .Select(seed =>
            {
                var discipline = unlockedDisciplines[seed / 2 % unlockedDisciplines.Length];
                var newcomer = builder.CreateWithStarterDeck(discipline, new Random(seed));
                var newcomerIndex = seed % 2;
                var (first, second) = newcomerIndex == 0 ? (newcomer, master) : (master, newcomer);
                var match = new TournamentMatch(cards, first, second, seed).Play();
                return (HasWon: match.WinnerIndex == newcomerIndex, LifeLost: match.LifeLost[newcomerIndex],
                    MasterIdleTurnsInARow: match.MostIdleTurnsInARow[1 - newcomerIndex],
                    TotalTurns: match.TurnCount);
            })
            .ToArray();

        var averageLifeLost = results.Average(result => result.LifeLost);
        var percentWithoutDamage = FormatPercentage(result => result.LifeLost == 0);
        var averageTurnsPerPlayer = results.Average(result => (result.TotalTurns + 1) / 2);
        var percentIdleTwoTurns = FormatPercentage(result => result.MasterIdleTurnsInARow == 2);
        var percentIdleLonger = FormatPercentage(result => result.MasterIdleTurnsInARow > 2);
        // The texts call Life "Stamina".
        Console.WriteLine($"  {master.Name,-20} is beaten in {FormatPercentage(result => result.HasWon)} of 100, "
            + $"takes {averageLifeLost,4:0.0} Stamina, none in {percentWithoutDamage} of 100, "
            + $"in {averageTurnsPerPlayer,4:0.0} turns, "
            + $"and sits idle for two turns in a row in {percentIdleTwoTurns}, for more in {percentIdleLonger}");

        string FormatPercentage(
            Func<(bool HasWon, int LifeLost, int MasterIdleTurnsInARow, int TotalTurns), bool> condition) =>
            $"{100.0 * results.Count(condition) / matchCount,4:0.0}";
    }
}
