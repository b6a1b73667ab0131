using Korvu.Gameplay;
using Korvu.Records.Content;
using Korvu.Records.Tables;
using Varnkit;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Rules.Simulation;

/// <summary>
/// The cards, powers and tables for simulated matches. Each player has a creature, which decides which cards his deck
/// may contain.
/// </summary>
public class CardList
{
    const int DeckSize = 40;

    readonly Dictionary<CardID, FullCatalogCard> catalogue = [];

    /// <summary>For each creature, all copies of cards that its deck may contain.</summary>
    readonly List<CardID[]> cardsByCreature;

    public readonly MatchTables tables;
    public readonly KorvuPowerPlayfabData[] powers;

    /// <summary>The id of the additional card for the player who has the second turn.</summary>
    public readonly int manaCoinId;

    /// <param name="creatures">For each creature, the ids of the card sets that it may use.</param>
    public CardList(
        MatchTables tables, List<PlayfabCardData> cards, List<KorvuPowerPlayfabData> powers, int manaCoinId,
        IEnumerable<int[]> creatures, List<LocalCardData>? localCards = null)
    {
        this.tables = tables;
        this.powers = [.. powers];
        this.manaCoinId = manaCoinId;
        foreach (var data in cards)
        {
            var type = tables.cardTypes.Find(row => row.currentId == data.cardTypeId);
            var local = localCards?.Find(row => row.currentID == data.currentId) ?? new();
            foreach (var isGold in new[] { false, true })
            {
                var id = new CardID(data.currentId, isGold);
                catalogue[id] = new FullCatalogCard(id, new Card(data, local, type) { currentId = id }, data, local);
            }
        }
        // The second copy of each card is a gold card.
        cardsByCreature = [.. creatures.Select(setIds => cards
            .Where(card => setIds.Contains(card.cardSetID))
            .SelectMany(card => Enumerable.Range(0, card.maxCopies)
                .Select(copy => new CardID(card.currentId, copy == 1)))
            .ToArray())];
    }

    /// <summary>The cards that the game ships with.</summary>
    public static CardList FromContent()
    {
        var content = GameTables.Shipped;
        var setIdsByName = content.CardSets.allCardSets.ToDictionary(set => set.name, set => set.currentId);
        int[] GetSetIds(Korvu_LocalData look) =>
        [
            setIdsByName[look.fur], setIdsByName[look.eyes], setIdsByName[look.mouth], setIdsByName[look.clothes],
            setIdsByName[look.headwear], setIdsByName[look.accessory], look.disciplineID,
        ];
        return new CardList(new MatchTables(content), content.CardCatalogue, content.KorvPowers.playfabData,
            content.MatchSettings.ManaCoinCardID, content.KorvuLooks.korvuLocalData.Take(500).Select(GetSetIds),
            content.CardData.localCards);
    }

    public FullCatalogCard? Get(CardID id) => catalogue.GetValueOrDefault(id);

    /// <summary>Creates a random deck that one of the creatures may play.</summary>
    public CardID[] CreateDeck(MatchRandom random)
    {
        CardID[] cards = [.. cardsByCreature[random.Next(cardsByCreature.Count)]];
        for (var i = 0; i < DeckSize; i++)
        {
            var pickedIndex = i + random.Next(cards.Length - i);
            (cards[i], cards[pickedIndex]) = (cards[pickedIndex], cards[i]);
        }
        return cards[..DeckSize];
    }
}
