using Korvu.Records.Content;
using static Korvu.Records.GameEnums;

namespace Korvu.Authoring.Tournament;

/// <summary>Creates simulated players with decks that the rules allow.</summary>
class ContestantBuilder(ContentFiles files, GameTables content)
{
    readonly ILookup<string, CardRow> cardsBySetName = files.Cards.ToLookup(row => row.Value.set, row => row.Value);

    public Contestant CreateWithStarterDeck(DisciplineEnum discipline, Random random)
    {
        var traitNames = PickRandom(content.KorvuLooks.korvuLocalData, random).GetTraitNames();
        var setName = GetCardSetName(discipline);
        var deck = cardsBySetName[setName].Where(card => card.starter)
            .SelectMany(card => Enumerable.Repeat(card.id, card.maxCopies));
        return new(setName, discipline, [.. deck], FindPowers(traitNames).First());
    }

    public Contestant CreateWithRandomDeck(DisciplineEnum discipline, Random random)
    {
        var traitNames = PickRandom(content.KorvuLooks.korvuLocalData, random).GetTraitNames().ToList();
        var setName = GetCardSetName(discipline);
        // The card set of a trait has the name of the trait.
        var allowedCards = traitNames.Append(setName)
            .SelectMany(name => cardsBySetName[name])
            .SelectMany(card => Enumerable.Repeat(card, card.maxCopies))
            .ToArray();
        random.Shuffle(allowedCards);

        var deck = new List<CardRow>();
        int[] maxCardsByCost = [2, 6, 9, 8, 6, 5, 4, 2, 1, 1, 1];
        foreach (var card in allowedCards)
            if (deck.Count < content.MatchSettings.MaxNumCardsInDeck
                && deck.Count(other => other.cost == card.cost) < maxCardsByCost[card.cost])
                deck.Add(card);
        deck.AddRange(allowedCards.Except(deck).Take(content.MatchSettings.MaxNumCardsInDeck - deck.Count));

        var powers = FindPowers(traitNames).ToArray();
        return new(setName, discipline, [.. deck.Select(card => card.id)], PickRandom(powers, random));
    }

    static T PickRandom<T>(IReadOnlyList<T> items, Random random) => items[random.Next(items.Count)];

    string GetCardSetName(DisciplineEnum discipline) =>
        content.CardSets.allCardSets.Find(set => set.currentId == (int)discipline)!.name;

    IEnumerable<KorvPower> FindPowers(IEnumerable<string> traitNames) => traitNames
        .Select(name => files.Powers.Find(row => row.Value.grantedBy.Contains(name)).Value)
        .OfType<PowerRow>()
        .Select(power => power.id)
        .Distinct();
}
