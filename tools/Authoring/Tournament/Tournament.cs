using Korvu.Records.Content;
using static Korvu.Records.GameEnums;

namespace Korvu.Authoring.Tournament;

/// <summary>Plays matches between all disciplines (martial arts), and prints how often each one wins.</summary>
class Tournament(ContentFiles files)
{
    readonly GameTables content = new(files);

    public void Run(int matchesPerPair)
    {
        var cards = new MatchCards(content);
        var builder = new ContestantBuilder(files, content);
        var disciplines = Enum.GetValues<DisciplineEnum>();

        Console.WriteLine($"First decks, {matchesPerPair} matches for each pair of disciplines:");
        Report(Play(cards, disciplines, matchesPerPair, builder.CreateBeginner));
        Console.WriteLine($"Random legal decks, {matchesPerPair} matches for each pair of disciplines:");
        var results = Play(cards, disciplines, matchesPerPair, builder.CreateWithRandomDeck);
        Report(results);
        ReportCards(results);
    }

    /// <summary>Plays the matches of all pairs. Each discipline of a pair begins in half of the matches.</summary>
    static List<Result> Play(
        MatchCards cards, DisciplineEnum[] disciplines, int matchesPerPair,
        Func<DisciplineEnum, Random, Contestant> createContestant) =>
        (from firstIndex in Enumerable.Range(0, disciplines.Length)
         from secondIndex in Enumerable.Range(0, disciplines.Length)
         where firstIndex != secondIndex
         from matchIndex in Enumerable.Range(0, matchesPerPair / 2)
         select (firstIndex, secondIndex,
             seed: (firstIndex * disciplines.Length + secondIndex) * matchesPerPair + matchIndex))
        .AsParallel().AsOrdered().WithDegreeOfParallelism(Math.Max(1, Environment.ProcessorCount / 2))
        .Select(pair =>
        {
            var random = new Random(pair.seed);
            var first = createContestant(disciplines[pair.firstIndex], random);
            var second = createContestant(disciplines[pair.secondIndex], random);
            var match = new TournamentMatch(cards, first, second, pair.seed).Play();
            return new Result(first, second, match.WinnerIndex, match.TurnCount);
        })
        .ToList();

    static void Report(List<Result> results)
    {
        var endedMatches = results.FindAll(result => result.WinnerIndex is not null);
        foreach (var discipline in endedMatches.Select(result => result.First.Name).Distinct())
        {
            var disciplineMatches = endedMatches.FindAll(result =>
                result.First.Name == discipline || result.Second.Name == discipline);
            var wins = disciplineMatches.Count(result =>
                (result.WinnerIndex == 0 ? result.First : result.Second).Name == discipline);
            Console.WriteLine($"  {discipline,-20} wins {100.0 * wins / disciplineMatches.Count,5:0.0} of 100");
        }
        var turns = endedMatches.Select(result => (result.TurnCount + 1) / 2).Order().ToArray();
        var firstPlayerWinPercentage =
            100.0 * endedMatches.Count(result => result.WinnerIndex == 0) / endedMatches.Count;
        Console.WriteLine($"  who begins wins {firstPlayerWinPercentage:0.0} of 100");
        Console.WriteLine($"  turns of each player: {turns[turns.Length / 10]} to {turns[turns.Length * 9 / 10]} "
            + $"in 8 of 10 matches, {turns[turns.Length / 2]} in the middle");
        if (endedMatches.Count < results.Count)
            Console.WriteLine($"  {results.Count - endedMatches.Count} matches did not end");
        Console.WriteLine();
    }

    /// <summary>
    /// Prints the cards with which decks win most and least often, compared with all decks of the same discipline.
    /// </summary>
    void ReportCards(List<Result> results)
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
                .Select(cardId => (cardId, advantage: (deck.Won ? 100 : 0) - winPercentages[deck.Owner.Name])))
            .GroupBy(entry => entry.cardId)
            .Where(group => group.Count() >= decks.Length / 50)
            .Select(group => (
                name: files.Cards.Find(row => row.Value.id == group.Key)!.Value.name,
                advantage: group.Average(entry => entry.advantage)))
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
