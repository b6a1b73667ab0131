using Korvu.Records.Content;
using static Korvu.Records.GameEnums;

namespace Korvu.Authoring.Tournament;

/// <summary>Builds decks as the rules allow them: cards of the creature's six traits and its discipline.</summary>
class DeckBuilder(ContentFiles files, GameTables content)
{
    readonly ILookup<string, CardRow> cardsBySet = files.Cards.ToLookup(row => row.Value.set, row => row.Value);

    /// <summary>A random creature with a random legal deck that has something to do in every turn.</summary>
    public Contestant Roll(DisciplineEnum discipline, Random random)
    {
        var look = content.KorvuLooks.korvuLocalData[random.Next(content.KorvuLooks.korvuLocalData.Count)];
        var traits = look.GetTraitNames().ToList();
        var set = content.CardSets.allCardSets.Find(set => set.currentId == (int)discipline)!.name;
        var pool = traits.Append(set)
            .SelectMany(name => cardsBySet[name])
            .SelectMany(card => Enumerable.Repeat(card, card.maxCopies))
            .ToArray();
        random.Shuffle(pool);

        var deck = new List<CardRow>();
        int[] mostOfCost = [2, 6, 9, 8, 6, 5, 4, 2, 1, 1, 1];
        foreach (var card in pool)
            if (deck.Count < content.MatchSettings.MaxNumCardsInDeck && deck.Count(other => other.cost == card.cost) < mostOfCost[card.cost])
                deck.Add(card);
        deck.AddRange(pool.Except(deck).Take(content.MatchSettings.MaxNumCardsInDeck - deck.Count));

        var powers = files.Powers.Select(row => row.Value).Where(power => power.grantedBy.Intersect(traits).Any()).Select(power => power.id).ToArray();
        return new(set, discipline, [.. deck.Select(card => card.id)], powers[random.Next(powers.Length)]);
    }
}
