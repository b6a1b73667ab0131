/*
 * Turns the inventory into a filtered, sorted grid with a cell for each owned variant of a card.
 * UpdateAndRefreshCards chooses the cards and passes them to RefreshCards, which lists their
 * variants and sets the number of cells. FillTile then fills the tile of a cell by its index. When
 * only one card's amount has changed, RefreshCards can update its tiles alone, without a new list.
 */
namespace Korvu.Game.Screens.Decks;

/// <summary>Shows the player's cards that the deck's Korvu can use.</summary>
public sealed class DeckBuilding_CardDisplayManager : DeckBuilding_CardDragManagerBase
{
    public const int k_numCardsPerRow = 6;

    /// <summary>
    /// The position in this list is the cell's index in the grid. A card owned both as standard and
    /// as gold takes two entries.
    /// </summary>
    readonly List<CardID> shownCardIds = [];

    List<FullInventoryCard> m_currentCards = [];
    GoldCardFilter m_currentGoldCardFilter = GoldCardFilter.None;
    Deck? shownDeck;

    public enum GoldCardFilter { None = -1, Standard = 0, Gold = 1 }

    /// <summary>Why no more copies of a card can be added to the deck.</summary>
    public enum CardAmount { NoMoreCards = -1, DeckLimitReached = -2 }

    public List<FullInventoryCard> CurrentCards => m_currentCards;

    public CellLayout Grid { get; set; } = null!;

    public SceneObject NoResultsMessage { get; set; } = null!;

    static CardService Cards => CardService.instance;

    public void UpdateAndRefreshCards(Deck? currentDeck, Dictionary<CardFilterType, object?>? filters,
        CardSortingType sortingType)
    {
        var korvu = currentDeck is null ? null
            : KorvuService.instance.GetFullKorvuItemFromInventory(currentDeck.kavomariID);
        m_currentCards = DeckBuilding_SortingManager.FilterCards(Cards.inventoryCards.allInventoryDataList,
            new() { [CardFilterType.SpecifiedKorvuDisciplineAndTraits] = korvu });
        m_currentGoldCardFilter = GoldCardFilter.None;
        if (filters is { Count: > 0 })
        {
            // Works on a copy, so that removing the gold filter does not change the caller's
            // dictionary. Gold is handled apart because one inventory entry counts both variants;
            // GetVariantsToShow picks between them.
            var filtersExceptGold = new Dictionary<CardFilterType, object?>(filters);
            // True shows only gold cards and any other value only standard ones. Without this
            // filter, both appear.
            if (filtersExceptGold.Remove(CardFilterType.Gold, out var isGold))
                m_currentGoldCardFilter = isGold is true ? GoldCardFilter.Gold : GoldCardFilter.Standard;
            m_currentCards = DeckBuilding_SortingManager.FilterCards(m_currentCards, filtersExceptGold);
        }
        DeckBuilding_SortingManager.SortCards(m_currentCards, sortingType);
        RefreshCards(currentDeck, singleCardToUpdateID: -1);
        Grid.ScrollToCell(0, atOnce: true);
    }

    /// <param name="singleCardToUpdateID">-1 updates all cards.</param>
    public void RefreshCards(Deck? currentDeck, int singleCardToUpdateID)
    {
        // Stored first, because FillTile compares the amounts with this deck.
        shownDeck = currentDeck;
        if (singleCardToUpdateID == -1)
        {
            shownCardIds.Clear();
            shownCardIds.AddRange(m_currentCards.SelectMany(GetVariantsToShow));
            Grid.Count = shownCardIds.Count;
            NoResultsMessage.SetActive(shownCardIds.Count == 0);
            return;
        }
        // Does not stop at the first match, since the standard and the gold variant share the id.
        // Cells that the grid cannot find are skipped.
        for (var i = 0; i < shownCardIds.Count; i++)
            if (shownCardIds[i].id == singleCardToUpdateID
                && Grid.FindCell(i)?.GetInChildren<DeckBuilding_Card_Amounts>() is { } tile)
                FillTile(tile, i);
    }

    /// <summary>
    /// Returns the number owned, or a negative CardAmount if no copy can be added. With maxCopies
    /// 2, a deck with two copies gives -2, even if no more are owned, because the limit is checked
    /// first. With one copy owned and that one in the deck, the result is -1; with three owned and
    /// one in the deck, it is 3.
    /// </summary>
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

    /// <summary>
    /// The index must lie within shownCardIds. Without card data, the tile stays as it is.
    /// </summary>
    internal void FillTile(DeckBuilding_Card_Amounts tile, int index)
    {
        var id = shownCardIds[index];
        var numOwned = Cards.GetNumOwnedCards(id);
        if (Cards.GetUICardData(id) is { } cardData)
            tile.Refresh(cardData, GetCardAmountToDisplay(cardData.Card, numOwned, shownDeck), numOwned);
    }

    IEnumerable<CardID> GetVariantsToShow(FullInventoryCard card)
    {
        var (copies, id) = (card.playfabInventoryCardData!, card.catalogCard.card.currentId.id);
        if (copies.countStandard > 0 && m_currentGoldCardFilter != GoldCardFilter.Gold)
            yield return new CardID(id, _isGold: false);
        if (copies.countGold > 0 && m_currentGoldCardFilter != GoldCardFilter.Standard)
            yield return new CardID(id, _isGold: true);
    }
}
