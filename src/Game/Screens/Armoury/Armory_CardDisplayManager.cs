/*
 * Shows the card catalogue as pages of two rows and opens the crafting overlay for a tapped card.
 * AddParts creates a fixed set of tiles, which has to exist before anything is shown. ShowCards
 * fits the column count, then filters, sorts and pages the list, and RefreshCards fills the tiles
 * from the current page; TurnPage just moves the page index and refreshes. HandlePointer passes
 * presses and releases to the base class, and ShowInfoOverlay turns the overlay's result into a
 * CardCraftingAction event.
 */
using Korvu.Game.Screens.Decks;

namespace Korvu.Game.Screens.Armoury;

public class Armory_CardDisplayManager : DeckBuilding_CardDragManagerBase
{
    public const int k_minCardsPerRow = 5, k_maxCardsPerRow = 6;

    /// <summary>
    /// The two shelves in AddParts are placed by hand to match this number, so another row would
    /// also need another shelf.
    /// </summary>
    const int RowCount = 2;

    readonly CardCursor cursor = new();
    /// <summary>
    /// Created once for the widest layout and reused for each page; tiles without a card are
    /// switched off.
    /// </summary>
    readonly List<Armory_Card> tiles = [];
    /// <summary>
    /// The whole filtered and sorted list, not just the current page.
    /// </summary>
    List<FullInventoryCard> m_currentCards = [];
    GridLayout m_cardsGridLayout = null!;
    RectTransform? m_rectTransform;
    SceneObject noResultsText = null!;
    UILocLabelTextMesh pageNumberText = null!;
    Button nextButton = null!, previousButton = null!;
    int m_cardPageIndex, m_totalNumPages, m_numCardsPerPage = k_minCardsPerRow * RowCount;

    /// <summary>Asks to forge copies of a card (a positive number) or to scrap them (a negative one).</summary>
    public event Action<CardIDData, int>? CardCraftingAction;

    public Armory_CardCraftingOverlay m_armoryCardInfoOverlay { get; set; } = null!;

    /// <summary>Always empty, because the tiles of the armoury use <see cref="CompactCard"/>.</summary>
    public List<CardRenderUI> cardRenderers { get; } = [];

    public SceneObject PageArrows { get; private set; } = null!;

    /// <summary>
    /// Turns true when the available width has crossed the limit since the last layout. ShowCards
    /// sets the fitting count, so a reload turns it false again.
    /// </summary>
    public bool ColumnCountNeedsUpdate => m_cardsGridLayout.ColumnCount != FittingColumnCount;

    int FittingColumnCount
    {
        get
        {
            var (cellWidth, spacing) = (m_cardsGridLayout.CellSize.X, m_cardsGridLayout.Spacing.X);
            // Six cells have five gaps between them: cells of 200 with a spacing of 20 need 6 *
            // 200 + 5 * 20 = 1300. At 1299 the grid falls back to five columns.
            var longestRowWidth = k_maxCardsPerRow * cellWidth + (k_maxCardsPerRow - 1) * spacing;
            // Fetched on demand, because the column count can be asked for before
            // OnParentPanelShowCalled has run.
            var availableWidth = (m_rectTransform ??= RectTransform.Of(Object)).Size.X;
            return availableWidth >= longestRowWidth ? k_maxCardsPerRow : k_minCardsPerRow;
        }
    }

    protected override bool IsInfoOverlayShowing => m_armoryCardInfoOverlay.IsShowing;

    public override void OnParentPanelShowCalled()
    {
        base.OnParentPanelShowCalled();
        m_rectTransform = RectTransform.Of(Object);
    }

    /// <summary>
    /// Keeps the page index, which ShowCards clamps if the list has become shorter, for example
    /// after a filter hides cards.
    /// </summary>
    public void ReloadCurrentPage(Dictionary<CardFilterType, object?>? filters, CardSortingType sortingType) =>
        ShowCards(filters, sortingType, m_cardPageIndex);

    public void UpdateAndRefreshCards(Dictionary<CardFilterType, object?>? filters, CardSortingType sortingType) =>
        ShowCards(filters, sortingType, pageIndex: 0);

    /// <summary>
    /// Without filters, ShowCards sorts the returned list in place, so an override has to return a
    /// list that may be reordered.
    /// </summary>
    public virtual List<FullInventoryCard> GetCardsToDisplay() =>
        CardService.instance.GetCatalogCardsAsInventoryCards();

    /// <summary>
    /// Maps tile i to card firstCardIndex + i. With 20 cards and 12 per page, the second page
    /// starts at card 12, so tiles 0 to 7 are shown and the rest are hidden. With five columns,
    /// tiles 10 and 11 stay hidden too.
    /// </summary>
    public void RefreshCards()
    {
        var firstCardIndex = m_cardPageIndex * m_numCardsPerPage;
        for (var i = 0; i < tiles.Count; i++)
        {
            var isShown = i < m_numCardsPerPage && firstCardIndex + i < m_currentCards.Count;
            if (isShown)
            {
                var card = m_currentCards[firstCardIndex + i];
                var id = card.catalogCard.id;
                // A card without an inventory entry counts as 0 copies. Gold and standard copies
                // are counted separately, according to the id of the catalogue card.
                var amount = card.playfabInventoryCardData is not { } ownedCopies ? 0
                    : id.isGold ? ownedCopies.countGold : ownedCopies.countStandard;
                tiles[i].RefreshWithCardCraftingEffects(
                    CardService.instance.GetUICardData(id), amount, numOwned: amount);
            }
            tiles[i].Object.SetActive(isShown);
        }
        CardRenderer.Instance.UnloadAllRenders();
        noResultsText.SetActive(m_currentCards.Count == 0);
        pageNumberText.SetTextDirectly(m_totalNumPages > 1 ? $"{m_cardPageIndex + 1} / {m_totalNumPages}" : "");
        pageNumberText.Object.Parent!.SetActive(m_totalNumPages > 1);
        previousButton.Object.SetActive(m_cardPageIndex > 0);
        // With no results the page count is 0, and 0 < -1 is false, so this arrow is hidden as
        // well.
        nextButton.Object.SetActive(m_cardPageIndex < m_totalNumPages - 1);
    }

    public void GoToNextPage() => TurnPage(1);

    public void GoToPreviousPage() => TurnPage(-1);

    /// <summary>
    /// Ignores the pointer while the overlay is showing, which includes the short time after Hide,
    /// so the click that closes it can't select a tile behind it. Cards can be tapped but not
    /// dragged here.
    /// </summary>
    public void HandlePointer()
    {
        if (m_armoryCardInfoOverlay.IsShowing)
            return;
        cursor.Update<Armory_Card>(World, onCardPress: tile => HitCard(tile, cursor.Position),
            onRelease: _ => CursorUp(inDropZone: false, currentDeck: null));
        UpdateManager(cursor.m_isCursorDown, cursor.Position, allowCardDragging: false);
    }

    /// <summary>
    /// Needs a selected card. The overlay calls back with the net number of copies; zero raises no
    /// event and merely ends the selection. Deselect comes last because the event data is read from
    /// the selected card.
    /// </summary>
    public override void ShowInfoOverlay(Deck? currentDeck)
    {
        m_armoryCardInfoOverlay.Show(m_selectedCard!, copyCountChange =>
        {
            if (copyCountChange != 0 && m_selectedCard?.UICardData is { } cardData)
                CardCraftingAction?.Invoke(
                    new CardIDData(cardData.Card.currentId.id, cardData.Card.currentId.isGold,
                        _cardInstanceID: "", _isBaseDisciplineCard: false),
                    copyCountChange);
            Deselect();
        });
    }

    internal void AddParts()
    {
        Object.AddPlanks(Palette.Plum, isUpright: true).Area.Fill();
        const float shelfHeight = 42;
        // One shelf per row, 350 units apart; the distances are fixed and don't follow the cell
        // size of the grid.
        foreach (var distanceFromTop in (ReadOnlySpan<float>)[304, 654])
        {
            var shelf = Object.AddPainting(new WoodBoard(Color.Parse("#5E6A90"))
            {
                CornerRadius = 8, Thickness = 6, ShadowSize = 14,
            }, "Rail");
            shelf.Area.SetAnchorsAndMargins(new(0, 1), Vector2.One,
                left: -8, bottom: -distanceFromTop - shelfHeight, right: -8, top: distanceFromTop);
        }
        var grid = Object.AddArea("Cards");
        grid.Fill(0, 0, 0, 6);
        m_cardsGridLayout = grid.Object.Add<GridLayout>(static layout =>
            (layout.CellSize, layout.ColumnCount, layout.Alignment) =
                (Armory_Card.CellSize, k_minCardsPerRow, new(0.5f, 1)));
        // Makes 6 * 2 = 12 tiles, enough for either column count, so a change of width never has
        // to create more.
        for (var i = 0; i < k_maxCardsPerRow * RowCount; i++)
            tiles.Add(Armory_Card.AddTo(grid.Object));
        var noResultsLabel = Object.AddLabel(LocIDs.DeckBuilding_Filters_NoResults, TextStyle.Title);
        noResultsLabel.Area.Fill(120, 200, 120, 200);
        noResultsText = noResultsLabel.Object;
        PageArrows = Object.AddArea("Arrows").Object;
        RectTransform.Of(PageArrows).Fill();
        (previousButton, nextButton) = (AddArrow(-1), AddArrow(1));
        var pageNumberPlate = Object.AddPlate(Tone.Plum);
        pageNumberPlate.Area.Place(Vector2.One, new(-2, 76), new(158, 52));
        pageNumberText = pageNumberPlate.Object.AddText("", TextStyle.Caption with { Size = 31 });

        // The side doubles as the page step: -1 is the left arrow and goes back, 1 is the right
        // arrow and goes forward. Multiplying by -4 moves each arrow 4 units inwards.
        Button AddArrow(int side)
        {
            var arrow = PageArrows.AddArrowButton(side, TurnPage);
            arrow.Area.Place(new(side < 0 ? 0 : 1, 0.5f), new(-4 * side, 0), new(78, 88), new(0.5f));
            return arrow;
        }
    }

    void ShowCards(Dictionary<CardFilterType, object?>? filters, CardSortingType sortingType, int pageIndex)
    {
        (m_cardsGridLayout.ColumnCount, m_numCardsPerPage) = (FittingColumnCount, FittingColumnCount * RowCount);
        m_currentCards = GetCardsToDisplay();
        if (filters is { Count: > 0 })
            m_currentCards = DeckBuilding_SortingManager.FilterCards(m_currentCards, filters);
        DeckBuilding_SortingManager.SortCards(m_currentCards, sortingType);
        // Rounds up in whole numbers: 25 cards at 12 per page give (25 + 11) / 12 = 3 pages, and 0
        // cards give 0.
        m_totalNumPages = (m_currentCards.Count + m_numCardsPerPage - 1) / m_numCardsPerPage;
        // With no pages the last index would be -1, and Math.Clamp throws if the upper bound is
        // below the lower one, hence the inner Max.
        m_cardPageIndex = Math.Clamp(pageIndex, 0, Math.Max(0, m_totalNumPages - 1));
        RefreshCards();
    }

    /// <summary>
    /// A step past the first or last page is ignored without a sound. The list isn't fetched again,
    /// so paging keeps the filter and order of the last ShowCards call.
    /// </summary>
    void TurnPage(int step)
    {
        if (cardRenderers.Exists(static view => view.CurrentlyRendering) || m_cardPageIndex + step < 0
            || m_cardPageIndex + step >= m_totalNumPages)
            return;
        m_cardPageIndex += step;
        RefreshCards();
        Quorvell.Events.EventManager.Fire(this, new Korvu.Audio.Au_In());
    }
}
