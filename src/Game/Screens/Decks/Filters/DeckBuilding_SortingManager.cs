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
            if (CreateCondition(type, value) is { } condition)
                cards = cards.Where(condition);
        return [.. cards];
    }

    public static void SortCards(List<FullInventoryCard> cards, CardSortingType sortingType)
    {
        if (sortingType.sortType is not (CardFilterType.ManaCost or CardFilterType.Rarity))
            return;
        var direction = sortingType.ascending ? 1 : -1;
        // OrderBy is stable, so the gold and the standard version of a card stay side by side.
        var sorted = cards.OrderBy(card => direction * SortKeyOf(card)).ToList();
        cards.Clear();
        cards.AddRange(sorted);

        int SortKeyOf(FullInventoryCard card) => CardDataOf(card) is not { } cardData ? 0
            : sortingType.sortType == CardFilterType.ManaCost ? cardData.ManaCost : cardData.Rarity?.currentId ?? 0;
    }

    /// <summary>Returns null if the filter accepts every card.</summary>
    static Func<FullInventoryCard, bool>? CreateCondition(CardFilterType type, object? value) => type switch
    {
        CardFilterType.SpecifiedKorvuDisciplineAndTraits => GetCardSetIds(value) is { } setIds
            ? card => setIds.Contains(card.catalogCard.card.cardSetID) : null,
        CardFilterType.CardSet => CardSetKindsOf(value) is { } kinds
            ? ByCardData(cardData => cardData.Set is { } set && kinds.Contains(set.cardSetSimpleEnum)) : null,
        CardFilterType.SpecifiedTraitType => value is string { Length: > 0 } trait
            ? ByCardData(cardData => cardData.Set?.type == trait) : null,
        CardFilterType.ManaCost => value is int cost and >= 0
            ? ByCardData(cardData => cost < DeckBuilding_CardFilterManager.k_maxBarkCostFilter
                ? cardData.ManaCost == cost
                : cardData.ManaCost >= cost)
            : null,
        CardFilterType.CardType => value is CardTypesEnum cardType and >= 0
            ? ByCardData(cardData => cardData.Type?.cardTypeEnum == cardType) : null,
        CardFilterType.SearchString => value is string { Length: > 0 } searchText
            ? ByCardData(cardData => ContainsText(cardData, searchText)) : null,
        CardFilterType.Rarity => value is CardRarityEnum rarity and >= 0
            ? ByCardData(cardData => cardData.Rarity?.rarityType == rarity) : null,
        CardFilterType.Gold => ByCardData(cardData => cardData.Card.currentId.isGold == value is true),
        CardFilterType.Owned => card => CardDataOf(card) is { } cardData && card.playfabInventoryCardData is { } copies
            && (cardData.Card.currentId.isGold ? copies.countGold : copies.countStandard) > 0,
        CardFilterType.Passive => value is int passive and > 0
            ? card => card.catalogCard.card.keywords.Exists(keyword => keyword.passiveId == passive)
            : null,
        CardFilterType.Trigger => value is int trigger and > 0
            ? card => card.catalogCard.card.abilityData.Exists(ability => ability.triggerID == trigger)
            : null,
        _ => null,
    };

    static Func<FullInventoryCard, bool> ByCardData(Func<UI_CardData, bool> condition) =>
        card => CardDataOf(card) is { } cardData && condition(cardData);

    static UI_CardData? CardDataOf(FullInventoryCard card) =>
        CardService.instance.GetUICardData(card.catalogCard.card.currentId);

    static List<CardSetSimpleEnum>? CardSetKindsOf(object? value) => value switch
    {
        List<CardSetSimpleEnum> kinds => kinds,
        CardSetSimpleEnum kind => [kind],
        _ => null,
    };

    /// <summary>Returns the ids of the card sets whose cards a creature can use.</summary>
    static List<int>? GetCardSetIds(object? creature)
    {
        switch (creature)
        {
            case FullKorvuItem ownedCreature:
                return [.. ownedCreature.playfabData.kavomariAttributes, ownedCreature.playfabData.diciplineID];
            case SimpleKorvuItem item:
                Log.Info("Filtering out for a simple korvu item " + item.disciplineID);
                var traits = item.localData;
                return
                [
                    .. new[]
                    {
                        traits.fur, traits.eyes, traits.mouth, traits.clothes, traits.headwear, traits.accessory,
                    }.Select(KorvuService.instance.GetCardSetIDFromTrait),
                    item.disciplineID,
                ];
            default:
                return null;
        }
    }

    /// <summary>Whether the name, the description or a keyword of the card contains the text.</summary>
    static bool ContainsText(UI_CardData cardData, string searchText)
    {
        var id = cardData.Card.currentId.id;
        return Matches(KorvuStringGenerator.GetCardName(id)) || Matches(KorvuStringGenerator.GetCardDesc(id))
            || cardData.Keywords.Exists(keyword => Matches(KorvuStringGenerator.GetPassiveName(keyword.currentId)));

        bool Matches(string text) => text.Contains(searchText, StringComparison.OrdinalIgnoreCase);
    }
}
