namespace Korvu.Game.Screens.Decks;

/// <summary>
/// Shows the player's cards that the deck's creature can use. Standard and gold copies of a card have separate tiles.
/// </summary>
public sealed class DeckBuilding_CardDisplayManager : DeckBuilding_CardDragManagerBase
{
    public const int k_numCardsPerRow = 6;

    /// <summary>The card of each tile.</summary>
    readonly List<CardID> shownCardIds = [];

    List<FullInventoryCard> m_currentCards = [];
    GoldCardFilter m_currentGoldCardFilter = GoldCardFilter.None;
    Deck? shownDeck;

    public enum GoldCardFilter { None = -1, Standard = 0, Gold = 1 }

    /// <summary>Passed to a tile instead of the number of copies if no more can be added to the deck.</summary>
    public enum CardAmount { NoMoreCards = -1, DeckLimitReached = -2 }

    public List<FullInventoryCard> CurrentCards => m_currentCards;

    /// <summary>The grid of tiles. It creates a tile when its card scrolls into view.</summary>
    public CellLayout Grid { get; set; } = null!;

    /// <summary>Shown if no card matches the filters.</summary>
    public SceneObject NoResultsMessage { get; set; } = null!;

    static CardService Cards => CardService.instance;

    public void UpdateAndRefreshCards(Deck? currentDeck, Dictionary<CardFilterType, object?>? filters,
        CardSortingType sortingType)
    {
        var creature = currentDeck is null ? null
            : KorvuService.instance.GetFullKorvuItemFromInventory(currentDeck.kavomariID);
        m_currentCards = DeckBuilding_SortingManager.FilterCards(Cards.inventoryCards.allInventoryDataList,
            new() { [CardFilterType.SpecifiedKorvuDisciplineAndTraits] = creature });
        m_currentGoldCardFilter = GoldCardFilter.None;
        if (filters is { Count: > 0 })
        {
            // Standard and gold copies of a card share one entry, so GetVariantsToShow() applies the gold filter.
            var otherFilters = new Dictionary<CardFilterType, object?>(filters);
            if (otherFilters.Remove(CardFilterType.Gold, out var gold))
                m_currentGoldCardFilter = gold is true ? GoldCardFilter.Gold : GoldCardFilter.Standard;
            m_currentCards = DeckBuilding_SortingManager.FilterCards(m_currentCards, otherFilters);
        }
        DeckBuilding_SortingManager.SortCards(m_currentCards, sortingType);
        RefreshCards(currentDeck, -1);
        Grid.ScrollToCell(0, atOnce: true);
    }

    /// <param name="singleCardToUpdateID">The id of the only card to update, or -1 to update all cards.</param>
    public void RefreshCards(Deck? currentDeck, int singleCardToUpdateID)
    {
        shownDeck = currentDeck;
        if (singleCardToUpdateID == -1)
        {
            shownCardIds.Clear();
            shownCardIds.AddRange(m_currentCards.SelectMany(GetVariantsToShow));
            Grid.Count = shownCardIds.Count;
            NoResultsMessage.SetActive(shownCardIds.Count == 0);
            return;
        }
        for (var i = 0; i < shownCardIds.Count; i++)
            if (shownCardIds[i].id == singleCardToUpdateID
                && Grid.FindCell(i)?.GetInChildren<DeckBuilding_Card_Amounts>() is { } tile)
                FillTile(tile, i);
    }

    /// <summary>The number of copies that the player owns, or a <see cref="CardAmount"/>.</summary>
    public int GetCardAmountToDisplay(Card card, int numOwned, Deck? currentDeck)
    {
        if (currentDeck is null)
            return numOwned;
        if (currentDeck.GetNumCardsOfID(card.currentId.id) == card.maxCopies)
            return (int)CardAmount.DeckLimitReached;
        var countInDeck = currentDeck.cards.Find(entry => entry.id == card.currentId)?.amount ?? 0;
        return countInDeck == numOwned ? (int)CardAmount.NoMoreCards : numOwned;
    }

    public void DisableUICards() => Grid.Count = 0;

    internal void FillTile(DeckBuilding_Card_Amounts tile, int index)
    {
        var id = shownCardIds[index];
        var ownedCount = Cards.GetNumOwnedCards(id);
        if (Cards.GetUICardData(id) is { } cardData)
            tile.Refresh(cardData, GetCardAmountToDisplay(cardData.Card, ownedCount, shownDeck), ownedCount);
    }

    IEnumerable<CardID> GetVariantsToShow(FullInventoryCard item)
    {
        var (copies, id) = (item.playfabInventoryCardData!, item.catalogCard.card.currentId.id);
        if (copies.countStandard > 0 && m_currentGoldCardFilter != GoldCardFilter.Gold)
            yield return new CardID(id, false);
        if (copies.countGold > 0 && m_currentGoldCardFilter != GoldCardFilter.Standard)
            yield return new CardID(id, true);
    }
}
