using Korvu.Records.Content;
using static Korvu.Records.GameEnums;

namespace Korvu.Authoring.Tournament;

/// <summary>Lets newcomers with their first deck fight everybody whom the computer plays, and says how hard each one is for them.</summary>
class Newcomer(ContentFiles files)
{
    readonly GameTables content = new(files);

    public void Run(int matches)
    {
        Console.WriteLine($"Newcomers with their first deck against the computer, {matches} matches each:");
        foreach (var (_, master) in files.Masters)
            Report(master.name, matches, (_, _) => new(master.name, master.discipline, master.deck, master.power, IsComputer: true));
        // Those who are no masters use the player's power.
        Report("Anybody else", matches, (newcomer, seed) =>
        {
            var other = files.Opponents[seed % files.Opponents.Count].Value;
            return new(other.name, other.discipline, other.deck, newcomer.Power, IsComputer: true);
        });
    }

    void Report(string name, int matches, Func<Contestant, int, Contestant> meet)
    {
        var cards = new MatchCards(content);
        var builder = new DeckBuilder(files, content);
        var open = files.Disciplines.Where(row => row.Value.levelRequirement <= 1).Select(row => (DisciplineEnum)row.Value.id).ToArray();
        var results = Enumerable.Range(0, matches).AsParallel().WithDegreeOfParallelism(Math.Max(1, Environment.ProcessorCount / 2)).Select(seed =>
        {
            var newcomer = builder.Begin(open[seed / 2 % open.Length], new Random(seed));
            var opponent = meet(newcomer, seed);
            var seat = seed % 2;
            var match = (seat == 0 ? new TournamentMatch(cards, newcomer, opponent, seed) : new TournamentMatch(cards, opponent, newcomer, seed)).Play();
            return (HasWon: match.Winner == seat, Lost: match.StaminaLost[seat], Idle: match.LongestRest[1 - seat], match.Turns);
        }).ToArray();
        Console.WriteLine($"  {name,-20} is beaten in {100.0 * results.Count(result => result.HasWon) / matches,4:0.0} of 100, "
            + $"takes {results.Average(result => result.Lost),4:0.0} Stamina, none in {100.0 * results.Count(result => result.Lost == 0) / matches,4:0.0} of 100, "
            + $"in {results.Average(result => (result.Turns + 1) / 2),4:0.0} turns, "
            + $"and sits idle for two turns in a row in {100.0 * results.Count(result => result.Idle == 2) / matches,4:0.0}, for more in {100.0 * results.Count(result => result.Idle > 2) / matches,4:0.0}");
    }
}
