using Korvu.Records.Content;
using static Korvu.Records.GameEnums;

namespace Korvu.Authoring.Tournament;

/// <summary>
/// Lets new players with a starter deck play against every master, and prints how difficult each master is.
/// </summary>
class NewcomerMatches(ContentFiles files)
{
    readonly GameTables content = new(files);

    public void Run(int matches)
    {
        Console.WriteLine($"Newcomers with their first deck against the computer, {matches} matches each:");
        foreach (var (_, master) in files.Masters)
            Report(new(master.name, master.discipline, master.deck, master.power, IsComputer: true), matches);
    }

    void Report(Contestant master, int matches)
    {
        var cards = new MatchCards(content);
        var builder = new DeckBuilder(files, content);
        var open = files.Disciplines.Where(row => row.Value.levelRequirement <= 1)
            .Select(row => (DisciplineEnum)row.Value.id).ToArray();
        var results = Enumerable.Range(0, matches)
            .AsParallel().WithDegreeOfParallelism(Math.Max(1, Environment.ProcessorCount / 2))
            .Select(seed =>
            {
                var newcomer = builder.CreateBeginner(open[seed / 2 % open.Length], new Random(seed));
                var seat = seed % 2;
                var (first, second) = seat == 0 ? (newcomer, master) : (master, newcomer);
                var match = new TournamentMatch(cards, first, second, seed).Play();
                return (HasWon: match.Winner == seat, Lost: match.StaminaLost[seat],
                    Idle: match.LongestInactivity[1 - seat], match.Turns);
            })
            .ToArray();

        var stamina = results.Average(result => result.Lost);
        var withoutDamage = Share(result => result.Lost == 0);
        var turns = results.Average(result => (result.Turns + 1) / 2);
        var (idleTwoTurns, idleLonger) = (Share(result => result.Idle == 2), Share(result => result.Idle > 2));
        Console.WriteLine($"  {master.Name,-20} is beaten in {Share(result => result.HasWon)} of 100, "
            + $"takes {stamina,4:0.0} Stamina, none in {withoutDamage} of 100, in {turns,4:0.0} turns, "
            + $"and sits idle for two turns in a row in {idleTwoTurns}, for more in {idleLonger}");

        string Share(Func<(bool HasWon, int Lost, int Idle, int Turns), bool> condition) =>
            $"{100.0 * results.Count(condition) / matches,4:0.0}";
    }
}
