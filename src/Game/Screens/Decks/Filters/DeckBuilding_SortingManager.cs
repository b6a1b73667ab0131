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
            if (TestFor(type, value) is { } passes)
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

        int SortKeyOf(FullInventoryCard card) => CardDataOf(card) is not { } face ? 0
            : sortingType.sortType == CardFilterType.ManaCost ? face.ManaCost : face.Rarity?.currentId ?? 0;
    }

    /// <summary>Returns null if the value does not restrict the cards.</summary>
    static Func<FullInventoryCard, bool>? TestFor(CardFilterType type, object? value) => type switch
    {
        CardFilterType.SpecifiedKorvuDisciplineAndTraits => SetsOf(value) is { } sets
            ? card => sets.Contains(card.catalogCard.card.cardSetID) : null,
        CardFilterType.CardSet => CardSetKindsOf(value) is { } kinds
            ? TestCardData(face => face.Set is { } set && kinds.Contains(set.cardSetSimpleEnum)) : null,
        CardFilterType.SpecifiedTraitType => value is string { Length: > 0 } trait
            ? TestCardData(face => face.Set?.type == trait) : null,
        CardFilterType.ManaCost => value is int cost and >= 0
            ? TestCardData(face => cost < DeckBuilding_CardFilterManager.k_maxBarkCostFilter ? face.ManaCost == cost
                : face.ManaCost >= cost)
            : null,
        CardFilterType.CardType => value is CardTypesEnum kind and >= 0
            ? TestCardData(face => face.Type?.cardTypeEnum == kind) : null,
        CardFilterType.SearchString => value is string { Length: > 0 } words
            ? TestCardData(face => ContainsText(face, words)) : null,
        CardFilterType.Rarity => value is CardRarityEnum rarity and >= 0
            ? TestCardData(face => face.Rarity?.rarityType == rarity) : null,
        CardFilterType.Gold => TestCardData(face => face.Card.currentId.isGold == value is true),
        CardFilterType.Owned => card => CardDataOf(card) is { } face && card.playfabInventoryCardData is { } owned
            && (face.Card.currentId.isGold ? owned.countGold : owned.countStandard) > 0,
        CardFilterType.Passive => value is int passive and > 0
            ? card => card.catalogCard.card.keywords.Exists(keyword => keyword.passiveId == passive)
            : null,
        CardFilterType.Trigger => value is int trigger and > 0
            ? card => card.catalogCard.card.abilityData.Exists(ability => ability.triggerID == trigger)
            : null,
        _ => null,
    };

    static Func<FullInventoryCard, bool> TestCardData(Func<UI_CardData, bool> passes) =>
        card => CardDataOf(card) is { } face && passes(face);

    static UI_CardData? CardDataOf(FullInventoryCard card) =>
        CardService.instance.GetUICardData(card.catalogCard.card.currentId);

    static List<CardSetSimpleEnum>? CardSetKindsOf(object? value) => value switch
    {
        List<CardSetSimpleEnum> several => several,
        CardSetSimpleEnum one => [one],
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
    static bool ContainsText(UI_CardData face, string words)
    {
        var id = face.Card.currentId.id;
        return Has(KorvuStringGenerator.GetCardName(id)) || Has(KorvuStringGenerator.GetCardDesc(id))
            || face.Keywords.Exists(keyword => Has(KorvuStringGenerator.GetPassiveName(keyword.currentId)));

        bool Has(string text) => text.Contains(words, StringComparison.OrdinalIgnoreCase);
    }
}
