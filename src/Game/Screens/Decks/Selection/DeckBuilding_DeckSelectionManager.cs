/*
 * Lists the player's Korvu with their decks and passes taps and name changes on as events.
 * DisplayDecks is the entry point: it hides all rows, refreshes and shows those that are needed,
 * sorts them and scrolls to the focused one. Rows are kept and used again, so the row list can
 * also contain hidden rows.
 */
namespace Korvu.Game.Screens.Decks;

/// <summary>A list of decks, with a row for each Korvu in the player's active slots.</summary>
public sealed class DeckBuilding_DeckSelectionManager : Component
{
    /// <summary>
    /// Kept in the order on the screen, which SortDecks renews.
    /// </summary>
    readonly List<DeckBuilding_KorvuDecksScrollItem> m_korvuDeckScrollItems = [];
    ScrollView m_korvuDecksScrollRect = null!;
    FocusType m_focusType;

    /// <summary>The number is the id of a Korvu. The deck is null if the player taps a place without a deck.</summary>
    public event Action<Deck?, int>? OnDeckSelectedAction;

    public event Action<string, int>? OnKorvuNameChangedAction;

    /// <summary>The row to which the list scrolls when it is displayed.</summary>
    public enum FocusType { SelectedDeck = 0, NewKorvu = 1 }

    public enum SortType { NumberOfDecks = 0, CurrentDeck = 1, KorvuUnlockDate = 2 }

    /// <summary>Whether to hide Korvu that have no valid deck.</summary>
    public bool mainmenuSelection { get; set; }

    public int RowCount => m_korvuDeckScrollItems.Count(static row => row.Object.IsActiveSelf);

    static CardService Cards => CardService.instance;

    internal static DeckBuilding_DeckSelectionManager AddTo(SceneObject parent) =>
        parent.Add<DeckBuilding_DeckSelectionManager>(list =>
        {
            list.m_korvuDecksScrollRect = parent.AddScrollView(padding: 0);
            list.m_korvuDecksScrollRect.Content!.Get<StackLayout>()!.Spacing = default;
        });

    public void DisplayDecks(List<Deck> decks, SortType sortType, bool allowEditing)
    {
        // Rows are hidden first, so that a Korvu that has left the active slots doesn't stay
        // visible.
        foreach (var row in m_korvuDeckScrollItems)
            row.Object.SetActive(false);
        foreach (var slot in ServerService.User.UserPlayerData.userKorvuSlotsData.allActiveSlots)
        {
            // Skips empty slots, and Korvu whose creation was interrupted.
            if (slot.korvuID < 1
                || KorvuService.instance.GetSimpleKorvuItemFromInventory(slot.korvuID)
                    is not { disciplineID: >= 0 } korvu)
                continue;
            var korvuDecks = decks.FindAll(deck => deck.kavomariID == korvu.korvuID);
            // One valid deck is enough to keep the Korvu, and its row then gets all its decks,
            // even the invalid ones.
            if (mainmenuSelection && !korvuDecks.Exists(deck => deck.IsValid(Cards)))
                continue;
            var row = GetOrCreateRow(korvu.localData.id);
            row.Refresh(korvu, korvuDecks, OnKorvuNameChanged, OnDeckTapped, allowEditing);
            row.Object.SetActive(true);
        }
        // Sorting comes before scrolling, because the scroll target depends on which visible row
        // is first or last.
        SortDecks(sortType);
        ScrollToFocus();
    }

    /// <summary>
    /// Only stores the choice. It takes effect at the next DisplayDecks, so call it before that.
    /// </summary>
    public void SetScrollerFocusType(FocusType focusType) => m_focusType = focusType;

    public void OnDeckTapped(Deck? deck, int korvuID) => OnDeckSelectedAction?.Invoke(deck, korvuID);

    /// <summary>
    /// Drops a null or empty name, so that listeners only get a name with text.
    /// </summary>
    public void OnKorvuNameChanged(string? korvuName, int korvuID)
    {
        if (!string.IsNullOrEmpty(korvuName))
            OnKorvuNameChangedAction?.Invoke(korvuName, korvuID);
    }

    /// <summary>Currently unused.</summary>
    public void OnDeckBuildingPanelShowCalled() { }

    DeckBuilding_KorvuDecksScrollItem GetOrCreateRow(int korvuID)
    {
        if (m_korvuDeckScrollItems.Find(row => row.KorvuID == korvuID) is { } existingRow)
            return existingRow;
        var newRow = DeckBuilding_KorvuDecksScrollItem.AddTo(m_korvuDecksScrollRect.Content!.Object, korvuID);
        m_korvuDeckScrollItems.Add(newRow);
        return newRow;
    }

    /// <summary>
    /// Sorts all rows, hidden ones included, and rows that compare as equal keep their order.
    /// CurrentDeck moves the Korvu of the current deck to the top. Without a current deck, or if
    /// any row lacks an unlock date when sorting by date, the previous order stays.
    /// </summary>
    void SortDecks(SortType sortType)
    {
        var currentKorvuId = sortType == SortType.CurrentDeck ? Cards.CurrentPlayerDeck?.kavomariID : null;
        List<DeckBuilding_KorvuDecksScrollItem> sortedRows = sortType switch
        {
            SortType.NumberOfDecks => [.. m_korvuDeckScrollItems.OrderByDescending(row => row.NumDecks)],
            SortType.CurrentDeck when currentKorvuId is not null =>
                [.. m_korvuDeckScrollItems.OrderByDescending(row => row.KorvuID == currentKorvuId)],
            SortType.KorvuUnlockDate when m_korvuDeckScrollItems.TrueForAll(
                row => KorvuService.instance.GetUnlockDate(row.KorvuID) is not null) =>
                [.. m_korvuDeckScrollItems.OrderBy(row => KorvuService.instance.GetUnlockDate(row.KorvuID))],
            _ => [.. m_korvuDeckScrollItems],
        };
        // The sorted rows are in a list of their own, so clearing this one doesn't lose them.
        m_korvuDeckScrollItems.Clear();
        m_korvuDeckScrollItems.AddRange(sortedRows);
        // The order of the objects has to follow the list, or the screen would keep the old order.
        for (var i = 0; i < sortedRows.Count; i++)
            sortedRows[i].Object.SiblingIndex = i;
    }

    void ScrollToFocus()
    {
        var visibleRows = m_korvuDeckScrollItems.FindAll(row => row.Object.IsActiveSelf);
        // NewKorvu takes the last visible row, which is the newest Korvu only if the rows are
        // sorted by unlock date.
        var targetRow = m_focusType == FocusType.NewKorvu ? visibleRows.LastOrDefault()
            : Cards.CurrentPlayerDeck is { } deck ? visibleRows.Find(row => row.KorvuID == deck.kavomariID) : null;
        // With no visible rows the target is null, so the first check also prevents reading the
        // first row of an empty list. A missing target scrolls to the start.
        if (targetRow is null || targetRow == visibleRows[0])
            m_korvuDecksScrollRect.ScrolledFraction = Vector2.Zero;
        else
            m_korvuDecksScrollRect.ScrollTo(RectTransform.Of(targetRow.Object), atOnce: true);
    }
}
