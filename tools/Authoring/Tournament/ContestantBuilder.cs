using Korvu.Records.Content;
using static Korvu.Records.GameEnums;

namespace Korvu.Authoring.Tournament;

/// <summary>
/// Creates simulated players with legal decks. A player may use the cards of his discipline and of his creature's six
/// traits.
/// </summary>
class ContestantBuilder(ContentFiles files, GameTables content)
{
    readonly ILookup<string, CardRow> cardsBySet = files.Cards.ToLookup(row => row.Value.set, row => row.Value);

    /// <summary>Creates a player with the starter deck of the discipline.</summary>
    public Contestant CreateBeginner(DisciplineEnum discipline, Random random)
    {
        var traits = Pick(content.KorvuLooks.korvuLocalData, random).GetTraitNames();
        var setName = GetCardSetName(discipline);
        var deck = cardsBySet[setName].Where(card => card.starter)
            .SelectMany(card => Enumerable.Repeat(card.id, card.maxCopies));
        return new(setName, discipline, [.. deck], FindPowers(traits).First());
    }

    /// <summary>Creates a player with a random deck that mixes cheap and expensive cards.</summary>
    public Contestant CreateWithRandomDeck(DisciplineEnum discipline, Random random)
    {
        var traits = Pick(content.KorvuLooks.korvuLocalData, random).GetTraitNames().ToList();
        var setName = GetCardSetName(discipline);
        var allowedCards = traits.Append(setName)
            .SelectMany(name => cardsBySet[name])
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

        var powers = FindPowers(traits).ToArray();
        return new(setName, discipline, [.. deck.Select(card => card.id)], Pick(powers, random));
    }

    static T Pick<T>(IReadOnlyList<T> items, Random random) => items[random.Next(items.Count)];

    string GetCardSetName(DisciplineEnum discipline) =>
        content.CardSets.allCardSets.Find(set => set.currentId == (int)discipline)!.name;

    IEnumerable<KorvPower> FindPowers(IEnumerable<string> traits) => traits
        .Select(trait => files.Powers.Find(row => row.Value.grantedBy.Contains(trait)).Value)
        .OfType<PowerRow>()
        .Select(power => power.id)
        .Distinct();
}
