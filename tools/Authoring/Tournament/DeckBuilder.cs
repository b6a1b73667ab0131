using Korvu.Records.Content;
using static Korvu.Records.GameEnums;

namespace Korvu.Authoring.Tournament;

/// <summary>
/// Builds decks that the rules allow: of cards that belong to a creature's six traits and its discipline.
/// </summary>
class DeckBuilder(ContentFiles files, GameTables content)
{
    readonly ILookup<string, CardRow> cardsBySet = files.Cards.ToLookup(row => row.Value.set, row => row.Value);

    /// <summary>A random creature with the cards that every beginner of this discipline owns.</summary>
    public Contestant Begin(DisciplineEnum discipline, Random random)
    {
        var traits = Pick(content.KorvuLooks.korvuLocalData, random).GetTraitNames();
        var set = NameOf(discipline);
        var deck = cardsBySet[set].Where(card => card.starter)
            .SelectMany(card => Enumerable.Repeat(card.id, card.maxCopies));
        return new(set, discipline, [.. deck], PowersOf(traits).First());
    }

    /// <summary>A random creature with a random deck, in which there are cards for every turn.</summary>
    public Contestant Roll(DisciplineEnum discipline, Random random)
    {
        var traits = Pick(content.KorvuLooks.korvuLocalData, random).GetTraitNames().ToList();
        var set = NameOf(discipline);
        var pool = traits.Append(set)
            .SelectMany(name => cardsBySet[name])
            .SelectMany(card => Enumerable.Repeat(card, card.maxCopies))
            .ToArray();
        random.Shuffle(pool);

        var deck = new List<CardRow>();
        int[] mostOfCost = [2, 6, 9, 8, 6, 5, 4, 2, 1, 1, 1];
        foreach (var card in pool)
            if (deck.Count < content.MatchSettings.MaxNumCardsInDeck
                && deck.Count(other => other.cost == card.cost) < mostOfCost[card.cost])
                deck.Add(card);
        deck.AddRange(pool.Except(deck).Take(content.MatchSettings.MaxNumCardsInDeck - deck.Count));

        var powers = PowersOf(traits).ToArray();
        return new(set, discipline, [.. deck.Select(card => card.id)], Pick(powers, random));
    }

    static T Pick<T>(IReadOnlyList<T> from, Random random) => from[random.Next(from.Count)];

    string NameOf(DisciplineEnum discipline) =>
        content.CardSets.allCardSets.Find(set => set.currentId == (int)discipline)!.name;

    IEnumerable<KorvPower> PowersOf(IEnumerable<string> traits) => traits
        .Select(trait => files.Powers.Find(row => row.Value.grantedBy.Contains(trait)).Value)
        .OfType<PowerRow>()
        .Select(power => power.id)
        .Distinct();
}
