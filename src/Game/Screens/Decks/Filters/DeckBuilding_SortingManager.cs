namespace Korvu.Game.Screens.Decks;

/// <summary>Filters and sorts lists of cards for all screens.</summary>
public static class DeckBuilding_SortingManager
{
    /// <summary>Returns the cards that match all filters, in their original order.</summary>
    public static List<FullInventoryCard> FilterCards(List<FullInventoryCard> unfilteredCards,
        Dictionary<CardFilterType, object?> filters)
    {
        IEnumerable<FullInventoryCard> cards = unfilteredCards;
        foreach (var (type, value) in filters)
            if (CreateTest(type, value) is { } passes)
                cards = cards.Where(passes);
        return [.. cards];
    }

    public static void SortCards(List<FullInventoryCard> cards, CardSortingType sortingType)
    {
        if (sortingType.sortType is not (CardFilterType.ManaCost or CardFilterType.Rarity))
            return;
        var direction = sortingType.ascending ? 1 : -1;
        // The sort is stable, so that a gold card stays beside its standard card.
        var sorted = cards.OrderBy(card => direction * SortKeyOf(card)).ToList();
        cards.Clear();
        cards.AddRange(sorted);

        int SortKeyOf(FullInventoryCard card) => CardDataOf(card) is not { } cardData ? 0
            : sortingType.sortType == CardFilterType.ManaCost ? cardData.ManaCost : cardData.Rarity?.currentId ?? 0;
    }

    /// <summary>Returns null if the value does not restrict the cards.</summary>
    static Func<FullInventoryCard, bool>? CreateTest(CardFilterType type, object? value) => type switch
    {
        CardFilterType.SpecifiedKorvuDisciplineAndTraits => SetsOf(value) is { } sets
            ? card => sets.Contains(card.catalogCard.card.cardSetID) : null,
        CardFilterType.CardSet => CardSetKindsOf(value) is { } kinds
            ? TestCardData(cardData => cardData.Set is { } set && kinds.Contains(set.cardSetSimpleEnum)) : null,
        CardFilterType.SpecifiedTraitType => value is string { Length: > 0 } trait
            ? TestCardData(cardData => cardData.Set?.type == trait) : null,
        CardFilterType.ManaCost => value is int cost and >= 0
            ? TestCardData(cardData => cost < DeckBuilding_CardFilterManager.k_maxBarkCostFilter
                ? cardData.ManaCost == cost
                : cardData.ManaCost >= cost)
            : null,
        CardFilterType.CardType => value is CardTypesEnum kind and >= 0
            ? TestCardData(cardData => cardData.Type?.cardTypeEnum == kind) : null,
        CardFilterType.SearchString => value is string { Length: > 0 } words
            ? TestCardData(cardData => ContainsText(cardData, words)) : null,
        CardFilterType.Rarity => value is CardRarityEnum rarity and >= 0
            ? TestCardData(cardData => cardData.Rarity?.rarityType == rarity) : null,
        CardFilterType.Gold => TestCardData(cardData => cardData.Card.currentId.isGold == value is true),
        CardFilterType.Owned => card => CardDataOf(card) is { } cardData && card.playfabInventoryCardData is { } owned
            && (cardData.Card.currentId.isGold ? owned.countGold : owned.countStandard) > 0,
        CardFilterType.Passive => value is int passive and > 0
            ? card => card.catalogCard.card.keywords.Exists(keyword => keyword.passiveId == passive)
            : null,
        CardFilterType.Trigger => value is int trigger and > 0
            ? card => card.catalogCard.card.abilityData.Exists(ability => ability.triggerID == trigger)
            : null,
        _ => null,
    };

    static Func<FullInventoryCard, bool> TestCardData(Func<UI_CardData, bool> passes) =>
        card => CardDataOf(card) is { } cardData && passes(cardData);

    static UI_CardData? CardDataOf(FullInventoryCard card) =>
        CardService.instance.GetUICardData(card.catalogCard.card.currentId);

    static List<CardSetSimpleEnum>? CardSetKindsOf(object? value) => value switch
    {
        List<CardSetSimpleEnum> kinds => kinds,
        CardSetSimpleEnum kind => [kind],
        _ => null,
    };

    /// <summary>The ids of the card sets that a creature can use.</summary>
    static List<int>? SetsOf(object? creature)
    {
        switch (creature)
        {
            case FullKorvuItem owned:
                return [.. owned.playfabData.kavomariAttributes, owned.playfabData.diciplineID];
            case SimpleKorvuItem item:
                Log.Info("Filtering out for a simple korvu item " + item.disciplineID);
                var look = item.localData;
                return
                [
                    .. new[] { look.fur, look.eyes, look.mouth, look.clothes, look.headwear, look.accessory }
                        .Select(KorvuService.instance.GetCardSetIDFromTrait),
                    item.disciplineID,
                ];
            default:
                return null;
        }
    }

    /// <summary>Searches the texts on the card in the current language.</summary>
    static bool ContainsText(UI_CardData cardData, string words)
    {
        var id = cardData.Card.currentId.id;
        return Has(KorvuStringGenerator.GetCardName(id)) || Has(KorvuStringGenerator.GetCardDesc(id))
            || cardData.Keywords.Exists(keyword => Has(KorvuStringGenerator.GetPassiveName(keyword.currentId)));

        bool Has(string text) => text.Contains(words, StringComparison.OrdinalIgnoreCase);
    }
}
