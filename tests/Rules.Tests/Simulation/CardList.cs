using Korvu.Gameplay;
using Korvu.Records.Content;
using Korvu.Records.Tables;
using Varnkit;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Rules.Simulation;

/// <summary>The cards, powers and tables for simulated matches.</summary>
public class CardList
{
    const int DeckSize = 40;

    readonly Dictionary<CardID, FullCatalogCard> cardsById = [];
    readonly List<CardID[]> allowedCardsByKorvu;

    public readonly MatchTables tables;
    public readonly KorvuPowerPlayfabData[] powers;
    public readonly int manaCoinId;

    public CardList(
        MatchTables tables, List<PlayfabCardData> cards, List<KorvuPowerPlayfabData> powers, int manaCoinId,
        IEnumerable<int[]> setIdsByKorvu, List<LocalCardData>? localCards = null)
    {
        this.tables = tables;
        this.powers = [.. powers];
        this.manaCoinId = manaCoinId;
        foreach (var card in cards)
        {
            var cardType = tables.cardTypes.Find(row => row.currentId == card.cardTypeId);
            var localData = localCards?.Find(row => row.currentID == card.currentId) ?? new();
            foreach (var isGold in new[] { false, true })
            {
                var id = new CardID(card.currentId, isGold);
                cardsById[id] =
                    new FullCatalogCard(id, new Card(card, localData, cardType) { currentId = id }, card, localData);
            }
        }
        allowedCardsByKorvu = [.. setIdsByKorvu.Select(setIds => cards
            .Where(card => setIds.Contains(card.cardSetID))
            .SelectMany(card => Enumerable.Range(0, card.maxCopies)
                .Select(copyIndex => new CardID(card.currentId, _isGold: copyIndex == 1)))
            .ToArray())];
    }

    public static CardList FromContent()
    {
        var content = GameTables.Shipped;
        var setIdsByName = content.CardSets.allCardSets.ToDictionary(set => set.name, set => set.currentId);
        // A discipline has the same id as its card set.
        int[] GetSetIds(Korvu_LocalData look) =>
        [
            setIdsByName[look.fur], setIdsByName[look.eyes], setIdsByName[look.mouth], setIdsByName[look.clothes],
            setIdsByName[look.headwear], setIdsByName[look.accessory], look.disciplineID,
        ];
        // The first 500 of the 10,000 looks are enough: they contain all traits and disciplines.
        return new CardList(new MatchTables(content), content.CardRules, content.KorvPowers.playfabData,
            content.MatchSettings.ManaCoinCardID, content.KorvuLooks.korvuLocalData.Take(500).Select(GetSetIds),
            content.CardData.localCards);
    }

    public FullCatalogCard? Get(CardID id) => cardsById.GetValueOrDefault(id);

    public CardID[] CreateRandomDeck(MatchRandom random)
    {
        CardID[] cards = [.. allowedCardsByKorvu[random.Next(allowedCardsByKorvu.Count)]];
        for (var i = 0; i < DeckSize; i++)
        {
            var pickedIndex = i + random.Next(cards.Length - i);
            (cards[i], cards[pickedIndex]) = (cards[pickedIndex], cards[i]);
        }
        return cards[..DeckSize];
    }
}
