using Korvu.Records.Content;
using static Korvu.Records.GameEnums;

namespace Korvu.Authoring.Tournament;

/// <summary>
/// Lets new players with a starter deck play against every master, which is a computer opponent. Prints how difficult
/// each master is.
/// </summary>
class NewcomerMatches(ContentFiles files)
{
    readonly GameTables content = new(files);

    public void Run(int matchCount)
    {
        Console.WriteLine($"Newcomers with their first deck against the computer, {matchCount} matches each:");
        foreach (var (_, master) in files.Masters)
            PlayAgainst(new(master.name, master.discipline, master.deck, master.power, IsComputer: true), matchCount);
    }

    void PlayAgainst(Contestant master, int matchCount)
    {
        var cards = new MatchCards(content);
        var builder = new ContestantBuilder(files, content);
        var unlockedDisciplines = files.Disciplines.Where(row => row.Value.levelRequirement <= 1)
            .Select(row => (DisciplineEnum)row.Value.id).ToArray();
        var results = Enumerable.Range(0, matchCount)
            .AsParallel().WithDegreeOfParallelism(Math.Max(1, Environment.ProcessorCount / 2))
            .Select(seed =>
            {
                var discipline = unlockedDisciplines[seed / 2 % unlockedDisciplines.Length];
                var newcomer = builder.CreateBeginner(discipline, new Random(seed));
                var seat = seed % 2;
                var (first, second) = seat == 0 ? (newcomer, master) : (master, newcomer);
                var match = new TournamentMatch(cards, first, second, seed).Play();
                return (HasWon: match.WinnerIndex == seat, LifeLost: match.LifeLost[seat],
                    MasterIdleStreak: match.LongestInactivity[1 - seat], Turns: match.TurnCount);
            })
            .ToArray();

        var lifeLost = results.Average(result => result.LifeLost);
        var percentWithoutDamage = GetPercentage(result => result.LifeLost == 0);
        var turns = results.Average(result => (result.Turns + 1) / 2);
        var percentIdleTwoTurns = GetPercentage(result => result.MasterIdleStreak == 2);
        var percentIdleLonger = GetPercentage(result => result.MasterIdleStreak > 2);
        Console.WriteLine($"  {master.Name,-20} is beaten in {GetPercentage(result => result.HasWon)} of 100, "
            + $"takes {lifeLost,4:0.0} Stamina, none in {percentWithoutDamage} of 100, in {turns,4:0.0} turns, "
            + $"and sits idle for two turns in a row in {percentIdleTwoTurns}, for more in {percentIdleLonger}");

        string GetPercentage(Func<(bool HasWon, int LifeLost, int MasterIdleStreak, int Turns), bool> condition) =>
            $"{100.0 * results.Count(condition) / matchCount,4:0.0}";
    }
}
