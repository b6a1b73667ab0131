using Korvu.Game.Screens.Decks;

namespace Korvu.Game.Screens.Armoury;

/// <summary>Shows all cards of the game on pages with two rows.</summary>
public class Armory_CardDisplayManager : DeckBuilding_CardDragManagerBase
{
    public const int k_minCardsPerRow = 5, k_maxCardsPerRow = 6;

    const int Rows = 2;

    readonly CardCursor cursor = new();
    readonly List<Armory_Card> tiles = [];
    List<FullInventoryCard> m_currentCards = [];
    GridLayout m_cardsGridLayout = null!;
    RectTransform? m_rectTransform;
    SceneObject nothingFound = null!;
    UILocLabelTextMesh pageText = null!;
    Button next = null!, previous = null!;
    int m_cardPageIndex, m_totalNumPages, m_numCardsPerPage = k_minCardsPerRow * Rows;

    /// <summary>Raised with a card and the change in its number of copies.</summary>
    public event Action<CardIDData, int>? CardCraftingAction;

    public Armory_CardCraftingOverlay m_armoryCardInfoOverlay { get; set; } = null!;

    /// <summary>Card views that must be rendered before the page can be turned.</summary>
    public List<CardRenderUI> cardRenderers { get; } = [];

    /// <summary>The parent of the arrows that turn the pages.</summary>
    public SceneObject PageArrows { get; private set; } = null!;

    /// <summary>
    /// Whether the width of the window has changed so much that a page needs another number of columns.
    /// </summary>
    public bool NeedsOtherColumnCount => m_cardsGridLayout.ColumnCount != FittingColumns;

    int FittingColumns
    {
        get
        {
            var (cell, spacing) = (m_cardsGridLayout.CellSize.X, m_cardsGridLayout.Spacing.X);
            return (m_rectTransform ??= RectTransform.Of(Object)).Size.X >= k_maxCardsPerRow * cell
                + (k_maxCardsPerRow - 1) * spacing ? k_maxCardsPerRow : k_minCardsPerRow;
        }
    }

    protected override bool ShowsDetails => m_armoryCardInfoOverlay.IsShowing;

    public override void OnParentPanelShowCalled()
    {
        base.OnParentPanelShowCalled();
        m_rectTransform = RectTransform.Of(Object);
    }

    /// <summary>Updates the cards and stays on the current page.</summary>
    public void ReloadCurrentPage(Dictionary<CardFilterType, object?>? filters, CardSortingType sortingType) =>
        ShowCards(filters, sortingType, m_cardPageIndex);

    /// <summary>Updates the cards and goes to the first page.</summary>
    public void UpdateAndRefreshCards(Dictionary<CardFilterType, object?>? filters, CardSortingType sortingType) =>
        ShowCards(filters, sortingType, 0);

    public virtual List<FullInventoryCard> GetCardsToDisplay() =>
        CardService.instance.GetCatalogCardsAsInventoryCards();

    public void RefreshCards()
    {
        var firstIndex = m_cardPageIndex * m_numCardsPerPage;
        for (var i = 0; i < tiles.Count; i++)
        {
            var isShown = i < m_numCardsPerPage && firstIndex + i < m_currentCards.Count;
            if (isShown)
            {
                var (card, id) = (m_currentCards[firstIndex + i], m_currentCards[firstIndex + i].catalogCard.id);
                var amount = card.playfabInventoryCardData is not { } ownedCopies ? 0
                    : id.isGold ? ownedCopies.countGold : ownedCopies.countStandard;
                tiles[i].RefreshWithCardCraftingEffects(CardService.instance.GetUICardData(id), amount, amount);
            }
            tiles[i].Object.SetActive(isShown);
        }
        CardRenderer.Instance.UnloadAllRenders();
        nothingFound.SetActive(m_currentCards.Count == 0);
        pageText.SetTextDirectly(m_totalNumPages > 1 ? $"{m_cardPageIndex + 1} / {m_totalNumPages}" : "");
        pageText.Object.Parent!.SetActive(m_totalNumPages > 1);
        previous.Object.SetActive(m_cardPageIndex > 0);
        next.Object.SetActive(m_cardPageIndex < m_totalNumPages - 1);
    }

    public void GoToNextPage() => TurnPage(1);

    public void GoToPreviousPage() => TurnPage(-1);

    /// <summary>Handles the pointer. Call it in each frame in which nothing covers the cards.</summary>
    public void FollowPointer()
    {
        if (m_armoryCardInfoOverlay.IsShowing)
            return;
        cursor.Follow<Armory_Card>(World, tile => HitCard(tile, cursor.Position), _ => CursorUp(false, null));
        UpdateManager(cursor.m_isCursorDown, cursor.Position, false);
    }

    public override void ShowInfoOverlay(Deck? currentDeck)
    {
        m_armoryCardInfoOverlay.Show(m_selectedCard!, change =>
        {
            if (change != 0 && m_selectedCard?.UICardData is { } cardData)
                CardCraftingAction?.Invoke(
                    new CardIDData(cardData.Card.currentId.id, cardData.Card.currentId.isGold, "", false), change);
            Deselect();
        });
    }

    internal void AddParts()
    {
        Object.AddPlanks(Palette.Plum, isUpright: true).Area.Fill();
        foreach (var y in (ReadOnlySpan<float>)[-304, -654])
        {
            var rail =
                Object.AddPainting(new WoodBoard(Color.Parse("#5E6A90"))
                {
                    CornerRadius = 8, Thickness = 6, ShadowSize = 14,
                }, "Rail");
            rail.Area.FillPart(new(0, 1), Vector2.One, -8, y - 42, -8, -y);
        }
        var grid = Object.AddArea("Cards");
        grid.Fill(0, 0, 0, 6);
        m_cardsGridLayout = grid.Object.Add<GridLayout>(static layout =>
            (layout.CellSize, layout.ColumnCount, layout.Alignment) =
                (Armory_Card.CellSize, k_minCardsPerRow, new(0.5f, 1)));
        for (var i = 0; i < k_maxCardsPerRow * Rows; i++)
            tiles.Add(Armory_Card.AddTo(grid.Object));
        var noResults = Object.AddLabel(LocIDs.DeckBuilding_Filters_NoResults, TextStyle.Title);
        noResults.Area.Fill(120, 200, 120, 200);
        nothingFound = noResults.Object;
        PageArrows = Object.AddArea("Arrows").Object;
        RectTransform.Of(PageArrows).Fill();
        (previous, next) = (AddArrow(-1), AddArrow(1));
        var pageNumberPlate = Object.AddPlate(Tone.Plum);
        pageNumberPlate.Area.Place(Vector2.One, new(-2, 76), new(158, 52));
        pageText = pageNumberPlate.Object.AddText("", TextStyle.Caption with { Size = 31 });

        Button AddArrow(int side)
        {
            var arrow = PageArrows.AddArrowButton(side, TurnPage);
            arrow.Area.Place(new(side < 0 ? 0 : 1, 0.5f), new(-4 * side, 0), new(78, 88), new(0.5f));
            return arrow;
        }
    }

    void ShowCards(Dictionary<CardFilterType, object?>? filters, CardSortingType sortingType, int pageIndex)
    {
        (m_cardsGridLayout.ColumnCount, m_numCardsPerPage) = (FittingColumns, FittingColumns * Rows);
        m_currentCards = GetCardsToDisplay();
        if (filters is { Count: > 0 })
            m_currentCards = DeckBuilding_SortingManager.FilterCards(m_currentCards, filters);
        DeckBuilding_SortingManager.SortCards(m_currentCards, sortingType);
        m_totalNumPages = (m_currentCards.Count + m_numCardsPerPage - 1) / m_numCardsPerPage;
        m_cardPageIndex = Math.Clamp(pageIndex, 0, Math.Max(0, m_totalNumPages - 1));
        RefreshCards();
    }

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
