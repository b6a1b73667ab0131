namespace Korvu.Game.Screens.Decks;

/// <summary>
/// The player's cards that the creature of the deck can use. Standard and gold copies are separate tiles.
/// </summary>
public sealed class DeckBuilding_CardDisplayManager : DeckBuilding_CardDragManagerBase
{
    public const int k_numCardsPerRow = 6;

    /// <summary>The cards on the shelves, in their order.</summary>
    readonly List<CardID> shownCards = [];

    List<FullInventoryCard> m_currentCards = [];
    GoldCardFilter m_currentGoldCardFilter = GoldCardFilter.None;
    Deck? shownDeck;

    public enum GoldCardFilter { None = -1, Standard = 0, Gold = 1 }

    /// <summary>Special values in place of a number of copies.</summary>
    public enum CardAmount { NoMoreCards = -1, DeckLimitReached = -2 }

    public List<FullInventoryCard> CurrentCards => m_currentCards;

    /// <summary>Creates tiles only for visible cards.</summary>
    public CellLayout Grid { get; set; } = null!;

    /// <summary>Shown if no card matches the filters.</summary>
    public SceneObject NothingFound { get; set; } = null!;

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
            // The list contains only standard cards, so the gold filter is applied to the tiles instead.
            var others = new Dictionary<CardFilterType, object?>(filters);
            if (others.Remove(CardFilterType.Gold, out var gold))
                m_currentGoldCardFilter = gold is true ? GoldCardFilter.Gold : GoldCardFilter.Standard;
            m_currentCards = DeckBuilding_SortingManager.FilterCards(m_currentCards, others);
        }
        DeckBuilding_SortingManager.SortCards(m_currentCards, sortingType);
        RefreshCards(currentDeck, -1);
        Grid.ScrollTo(0, atOnce: true);
    }

    /// <param name="singleCardToUpdateID">The only card to update, or -1 for all cards.</param>
    public void RefreshCards(Deck? currentDeck, int singleCardToUpdateID)
    {
        shownDeck = currentDeck;
        if (singleCardToUpdateID == -1)
        {
            shownCards.Clear();
            shownCards.AddRange(m_currentCards.SelectMany(Variants));
            Grid.Count = shownCards.Count;
            NothingFound.SetActive(shownCards.Count == 0);
            return;
        }
        for (var i = 0; i < shownCards.Count; i++)
            if (shownCards[i].id == singleCardToUpdateID
                && Grid.FindCell(i)?.GetInChildren<DeckBuilding_Card_Amounts>() is { } tile)
                FillTile(tile, i);
    }

    /// <summary>The number of copies that the player owns, or the reason why the deck takes no more of them.</summary>
    public int GetCardAmountToDisplay(Card card, int numOwned, Deck? currentDeck)
    {
        if (currentDeck is null)
            return numOwned;
        if (currentDeck.GetNumCardsOfID(card.currentId.id) == card.maxCopies)
            return (int)CardAmount.DeckLimitReached;
        var inDeck = currentDeck.cards.Find(entry => entry.id == card.currentId)?.amount ?? 0;
        return inDeck == numOwned ? (int)CardAmount.NoMoreCards : numOwned;
    }

    public void DisableUICards() => Grid.Count = 0;

    internal void FillTile(DeckBuilding_Card_Amounts tile, int index)
    {
        var id = shownCards[index];
        var owned = Cards.GetNumOwnedCards(id);
        if (Cards.GetUICardData(id) is { } cardData)
            tile.Refresh(cardData, GetCardAmountToDisplay(cardData.Card, owned, shownDeck), owned);
    }

    IEnumerable<CardID> Variants(FullInventoryCard item)
    {
        var (owned, id) = (item.playfabInventoryCardData!, item.catalogCard.card.currentId.id);
        if (owned.countStandard > 0 && m_currentGoldCardFilter != GoldCardFilter.Gold)
            yield return new CardID(id, false);
        if (owned.countGold > 0 && m_currentGoldCardFilter != GoldCardFilter.Standard)
            yield return new CardID(id, true);
    }
}
