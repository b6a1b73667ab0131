/*
 * Filters and sorts the card lists of the deck screens. FilterCards turns each filter into a
 * condition through CreateCondition and chains them, so a card must meet them all, while SortCards
 * reorders the list it is given. Most conditions and the sort keys read the card data that
 * GetCardData fetches from CardService.
 */
namespace Korvu.Game.Screens.Decks;

public static class DeckBuilding_SortingManager
{
    /// <summary>
    /// Returns a new list and leaves the given one as it is. A filter for which CreateCondition
    /// returns null is skipped, so it hides no cards.
    /// </summary>
    public static List<FullInventoryCard> FilterCards(List<FullInventoryCard> unfilteredCards,
        Dictionary<CardFilterType, object?> filters)
    {
        IEnumerable<FullInventoryCard> cards = unfilteredCards;
        foreach (var (type, value) in filters)
            if (CreateCondition(type, value) is { } condition)
                cards = cards.Where(condition);
        return [.. cards];
    }

    /// <summary>
    /// Sorts in place. For a type other than cost or rarity, the list keeps its order.
    /// </summary>
    public static void SortCards(List<FullInventoryCard> cards, CardSortingType sortingType)
    {
        if (sortingType.sortType is not (CardFilterType.ManaCost or CardFilterType.Rarity))
            return;
        // Negating the key reverses the order: costs 2 and 5 become -2 and -5, so 5 comes first.
        // Cards with equal keys still keep their order in the list.
        var direction = sortingType.ascending ? 1 : -1;
        // OrderBy is stable, so the gold and the standard version of a card stay together. List.Sort is not stable.
        var sorted = cards.OrderBy(card => direction * GetSortKey(card)).ToList();
        // The sorted copy must be complete before this, because a lazy query would read the
        // emptied list.
        cards.Clear();
        cards.AddRange(sorted);

        // A card without data, or without a rarity when sorting by rarity, counts as 0.
        int GetSortKey(FullInventoryCard card) => GetCardData(card) is not { } cardData ? 0
            : sortingType.sortType == CardFilterType.ManaCost ? cardData.ManaCost : cardData.Rarity?.currentId ?? 0;
    }

    /// <summary>
    /// Returns null if the value has the wrong type or is out of range, such as a cost of -1, which
    /// turns the filter off. Two filters work differently: Gold always gives a condition, and every
    /// value but true, even null, keeps only standard cards; Owned ignores its value and counts
    /// only copies of the card's own version, gold or standard. The highest cost also matches all
    /// cards above it.
    /// </summary>
    static Func<FullInventoryCard, bool>? CreateCondition(CardFilterType type, object? value) => type switch
    {
        CardFilterType.SpecifiedKorvuDisciplineAndTraits => GetUsableCardSetIds(value) is { } setIds
            ? card => setIds.Contains(card.catalogCard.card.cardSetID) : null,
        CardFilterType.CardSet => GetCardSetKinds(value) is { } kinds
            ? CreateCardDataCondition(cardData => cardData.Set is { } set
                && kinds.Contains(set.cardSetSimpleEnum)) : null,
        CardFilterType.SpecifiedTraitType => value is string { Length: > 0 } trait
            ? CreateCardDataCondition(cardData => cardData.Set?.type == trait) : null,
        CardFilterType.ManaCost => value is int cost and >= 0
            ? CreateCardDataCondition(cardData => cost < DeckBuilding_CardFilterManager.k_maxBarkCostFilter
                ? cardData.ManaCost == cost
                : cardData.ManaCost >= cost)
            : null,
        CardFilterType.CardType => value is CardTypesEnum cardType and >= 0
            ? CreateCardDataCondition(cardData => cardData.Type?.cardTypeEnum == cardType) : null,
        CardFilterType.SearchString => value is string { Length: > 0 } searchText
            ? CreateCardDataCondition(cardData => ContainsText(cardData, searchText)) : null,
        CardFilterType.Rarity => value is CardRarityEnum rarity and >= 0
            ? CreateCardDataCondition(cardData => cardData.Rarity?.rarityType == rarity) : null,
        CardFilterType.Gold => CreateCardDataCondition(cardData => cardData.Card.currentId.isGold == value is true),
        CardFilterType.Owned => card =>
            GetCardData(card) is { } cardData && card.playfabInventoryCardData is { } copies
            && (cardData.Card.currentId.isGold ? copies.countGold : copies.countStandard) > 0,
        CardFilterType.Passive => value is int passiveId and > 0
            ? card => card.catalogCard.card.keywords.Exists(keyword => keyword.passiveId == passiveId)
            : null,
        CardFilterType.Trigger => value is int triggerId and > 0
            ? card => card.catalogCard.card.abilityData.Exists(ability => ability.triggerID == triggerId)
            : null,
        _ => null,
    };

    /// <summary>
    /// A card without data fails the condition instead of causing an error in it.
    /// </summary>
    static Func<FullInventoryCard, bool> CreateCardDataCondition(Func<UI_CardData, bool> condition) =>
        card => GetCardData(card) is { } cardData && condition(cardData);

    static UI_CardData? GetCardData(FullInventoryCard card) =>
        CardService.instance.GetUICardData(card.catalogCard.card.currentId);

    /// <summary>
    /// Wraps a single kind in a list, so that the condition needs only one check for both forms.
    /// </summary>
    static List<CardSetSimpleEnum>? GetCardSetKinds(object? value) => value switch
    {
        List<CardSetSimpleEnum> kinds => kinds,
        CardSetSimpleEnum kind => [kind],
        _ => null,
    };

    /// <summary>
    /// Collects the card sets that a Korvu can use: those of its traits and that of its discipline.
    /// A full item stores the set ids of its traits, whereas a simple item needs a lookup for each
    /// of its six traits. Other values give null, so no card is filtered out.
    /// </summary>
    static List<int>? GetUsableCardSetIds(object? korvu)
    {
        switch (korvu)
        {
            case FullKorvuItem fullKorvu:
                return [.. fullKorvu.playfabData.kavomariAttributes, fullKorvu.playfabData.diciplineID];
            case SimpleKorvuItem simpleKorvu:
                Log.Info("Filtering out for a simple korvu item " + simpleKorvu.disciplineID);
                var traits = simpleKorvu.localData;
                return
                [
                    .. new[]
                    {
                        traits.fur, traits.eyes, traits.mouth, traits.clothes, traits.headwear, traits.accessory,
                    }.Select(KorvuService.instance.GetCardSetIDFromTrait),
                    simpleKorvu.disciplineID,
                ];
            default:
                return null;
        }
    }

    /// <summary>
    /// One match is enough, in the name, the description or the name of a keyword, and case doesn't
    /// matter: "fire" also finds a card that has "Fire" only in its description.
    /// </summary>
    static bool ContainsText(UI_CardData cardData, string searchText)
    {
        var cardId = cardData.Card.currentId.id;
        return Matches(KorvuStringGenerator.GetCardName(cardId)) || Matches(KorvuStringGenerator.GetCardDesc(cardId))
            || cardData.Keywords.Exists(keyword => Matches(KorvuStringGenerator.GetPassiveName(keyword.currentId)));

        bool Matches(string text) => text.Contains(searchText, StringComparison.OrdinalIgnoreCase);
    }
}
