using Korvu.Records.Content;
using static Korvu.Records.GameEnums;

namespace Korvu.Authoring.Tournament;

/// <summary>Plays matches between all disciplines, and prints how often each one wins.</summary>
class Tournament(ContentFiles files)
{
    readonly GameTables tables = new(files);

    public void Run(int matchesPerPair)
    {
        var cards = new CardCatalogue(tables);
        var builder = new ContestantBuilder(files, tables);
        var disciplines = Enum.GetValues<DisciplineEnum>();

        Console.WriteLine($"First decks, {matchesPerPair} matches for each pair of disciplines:");
        PrintWinRates(PlayMatches(cards, disciplines, matchesPerPair, builder.CreateWithStarterDeck));
        Console.WriteLine($"Random legal decks, {matchesPerPair} matches for each pair of disciplines:");
        var results = PlayMatches(cards, disciplines, matchesPerPair, builder.CreateWithRandomDeck);
        PrintWinRates(results);
        PrintBestAndWorstCards(results);
    }

    static List<Result> PlayMatches(
        CardCatalogue cards, DisciplineEnum[] disciplines, int matchesPerPair,
        Func<DisciplineEnum, Random, Contestant> createContestant) =>
        (from firstIndex in Enumerable.Range(0, disciplines.Length)
         from secondIndex in Enumerable.Range(0, disciplines.Length)
         where firstIndex != secondIndex
         // Each discipline of a pair begins in half of their matches.
         from matchIndex in Enumerable.Range(0, matchesPerPair / 2)
         select (firstIndex, secondIndex,
             seed: (firstIndex * disciplines.Length + secondIndex) * matchesPerPair + matchIndex))
        .AsParallel().AsOrdered().WithDegreeOfParallelism(Math.Max(1, Environment.ProcessorCount / 2))
        .Select(pairing =>
        {
            var random = new Random(pairing.seed);
            var first = createContestant(disciplines[pairing.firstIndex], random);
            var second = createContestant(disciplines[pairing.secondIndex], random);
            var match = new TournamentMatch(cards, first, second, pairing.seed).Play();
            return new Result(first, second, match.WinnerIndex, match.TurnCount);
        })
        .ToList();

    static void PrintWinRates(List<Result> results)
    {
        var endedMatches = results.FindAll(result => result.WinnerIndex is not null);
        // Each contestant has the name of its discipline.
        foreach (var disciplineName in endedMatches.Select(result => result.First.Name).Distinct())
        {
            var disciplineMatches = endedMatches.FindAll(result =>
                result.First.Name == disciplineName || result.Second.Name == disciplineName);
            var wins = disciplineMatches.Count(result =>
                (result.WinnerIndex == 0 ? result.First : result.Second).Name == disciplineName);
            Console.WriteLine($"  {disciplineName,-20} wins {100.0 * wins / disciplineMatches.Count,5:0.0} of 100");
        }
        var sortedRoundCounts = endedMatches.Select(result => (result.TurnCount + 1) / 2).Order().ToArray();
        var firstPlayerWinPercentage =
            100.0 * endedMatches.Count(result => result.WinnerIndex == 0) / endedMatches.Count;
        Console.WriteLine($"  who begins wins {firstPlayerWinPercentage:0.0} of 100");
        Console.WriteLine($"  turns of each player: {sortedRoundCounts[sortedRoundCounts.Length / 10]} to "
            + $"{sortedRoundCounts[sortedRoundCounts.Length * 9 / 10]} in 8 of 10 matches, "
            + $"{sortedRoundCounts[sortedRoundCounts.Length / 2]} in the middle");
        if (endedMatches.Count < results.Count)
            Console.WriteLine($"  {results.Count - endedMatches.Count} matches did not end");
        Console.WriteLine();
    }

    void PrintBestAndWorstCards(List<Result> results)
    {
        var decks = results.Where(result => result.WinnerIndex is not null)
            .SelectMany(result => new[]
            {
                (Owner: result.First, Won: result.WinnerIndex == 0),
                (Owner: result.Second, Won: result.WinnerIndex == 1),
            })
            .ToArray();
        var winPercentages = decks
            .GroupBy(deck => deck.Owner.Name)
            .ToDictionary(group => group.Key, group => group.Average(deck => deck.Won ? 100.0 : 0));
        var cards = decks
            .SelectMany(deck => deck.Owner.Deck.Distinct()
                .Select(cardId =>
                    (cardId, differenceFromAverage: (deck.Won ? 100 : 0) - winPercentages[deck.Owner.Name])))
            .GroupBy(entry => entry.cardId)
            .Where(group => group.Count() >= decks.Length / 50)
            .Select(group => (
                name: files.Cards.Find(row => row.Value.id == group.Key)!.Value.name,
                advantage: group.Average(entry => entry.differenceFromAverage)))
            .OrderByDescending(card => card.advantage)
            .ToArray();
        Console.WriteLine($"  decks win most often with   {FormatCards(cards)}");
        Console.WriteLine($"  decks win least often with  {FormatCards(cards.Reverse())}");
        Console.WriteLine();

        static string FormatCards(IEnumerable<(string Name, double Advantage)> cards) =>
            string.Join(", ", cards.Take(12).Select(card => $"{card.Name} {card.Advantage:+0.0;-0.0}"));
    }

    record Result(Contestant First, Contestant Second, int? WinnerIndex, int TurnCount);
}
