using Korvu.Engine.Inputs;
using Korvu.Engine.Tweens;

namespace Korvu.Game.Screens.Collection;

/// <summary>
/// A house with the player's creatures. Each floor has three rooms, and two floors are visible. It scrolls by whole
/// floors, so that no room is ever cut off.
/// </summary>
public abstract class Kavomari_DisplayBase : Component
{
    const int FloorsInView = 2;

    const float m_rowScrollLerpTime = 0.4f;

    protected List<FullKorvuItem> m_korvuInventoryItems = [];

    /// <summary>The lower of the two visible floors, counted from the bottom.</summary>
    int m_currentKorvuRowIndex;

    CellLayout m_korvuUIRows = null!;
    ScrollButtons m_scrollRowIndicators = null!;
    UILocLabelTextMesh m_noKorvusText = null!;
    int shownRoomCount;

    public event Action<SimpleKorvuItem>? OnKorvuSelectedAction;

    /// <summary>Raised when the player asks for the change. <see cref="PNL_Kavomari"/> then makes it.</summary>
    public event Action<SimpleKorvuItem>? OnKorvuRemovedAction, OnKorvuMovedToActiveAction;

    /// <summary>The text of the button below the selected creature.</summary>
    public abstract LocID retireButtonLocIdText { get; }

    public SimpleKorvuItem? FirstCreature =>
        m_filteredKorvuInventoryItems.FirstOrDefault() is { } item ? new SimpleKorvuItem(item) : null;

    protected List<FullKorvuItem> m_filteredKorvuInventoryItems { get; private set; } = [];

    /// <summary>The number of rooms, including empty ones.</summary>
    protected virtual int TotalRooms => m_korvuInventoryItems.Count;

    /// <summary>The upper visible floor, counted from the top.</summary>
    protected int TopFloorInView => HighestScrollIndex - m_currentKorvuRowIndex;

    int HighestScrollIndex => Math.Max(0, m_korvuUIRows.Count - FloorsInView);

    /// <summary>Whether the button below the selected creature can be used.</summary>
    public abstract bool ValidateInfoOverlayButton();

    public abstract void OnInfoOverlayButtonPressed(SimpleKorvuItem korvuItem);

    /// <summary>Shows the creatures that match the filters. Empty rooms are hidden while a filter is active.</summary>
    public void UpdateFilters(Dictionary<KorvuFilterSortingOption, object> currentFilters)
    {
        RefreshOwnedKorvuItems();
        m_filteredKorvuInventoryItems = KorvuFilters.Filter(m_korvuInventoryItems, currentFilters);
        shownRoomCount = currentFilters.Count > 0 ? m_filteredKorvuInventoryItems.Count : TotalRooms;
        m_korvuUIRows.Count = (shownRoomCount + Kavomari_KorvuUIRow.RoomsPerFloor - 1)
            / Kavomari_KorvuUIRow.RoomsPerFloor;
        m_noKorvusText.Set(m_korvuInventoryItems.Count == 0 ? LocIDs.Kavomari_Collection_EmptyCollection
            : LocIDs.DeckBuilding_Filters_NoResults);
        m_noKorvusText.Object.SetActive(shownRoomCount == 0);
        ScrollToRow(HighestScrollIndex, atOnce: true);
    }

    public void UI_ScrollToTop() => ScrollToRow(HighestScrollIndex);

    public void UI_ScrollToBottom() => ScrollToRow(0);

    internal void AddParts()
    {
        RectTransform.Of(Object).Fill();
        var floors = Object.AddArea("Floors");
        floors.Fill(0, 0, ScrollButtons.Width);
        m_korvuUIRows = floors.Object.AddList(new(0, Kavomari_KorvuUI.Size.Y), Kavomari_KorvuUIRow.AddTo, FillFloor,
            spacing: 14, padding: 13, hasScrollBar: false);
        var view = m_korvuUIRows.Object.Parent!;
        // The invisible image receives drags that start between two rooms.
        view.Add<Image>(static dragArea => dragArea.Color = Color.Clear);
        view.Add<Kavomari_KorvuDisplayScrollRect>(scrollInput =>
        {
            scrollInput.OnBeginDragEvent += OnBeginScrollerDrag;
            scrollInput.OnWheelEvent += notches => ScrollToRow(m_currentKorvuRowIndex + Math.Sign(notches));
        });
        m_scrollRowIndicators = ScrollButtons.AddTo(Object, UI_ScrollToTop, UI_ScrollToBottom);
        m_noKorvusText = Object.AddLabel(LocIDs.Kavomari_Collection_EmptyCollection, TextStyle.Title);
        m_noKorvusText.Area.Fill(120, 120, 120, 120);
    }

    protected abstract void RefreshOwnedKorvuItems();

    /// <summary>Called when the house starts to scroll, and again when it stops.</summary>
    protected virtual void OnRowIndexChanged(bool isMoving) { }

    /// <summary>The moving picture of the creatures on a floor. Null if the rooms show still portraits.</summary>
    protected virtual RenderTexture? GetPicture(int floor) => null;

    protected void Remove(SimpleKorvuItem korvu) => OnKorvuRemovedAction?.Invoke(korvu);

    protected void MoveToActive(SimpleKorvuItem korvu) => OnKorvuMovedToActiveAction?.Invoke(korvu);

    /// <summary>Dragging upwards scrolls down, as on a touch screen.</summary>
    void OnBeginScrollerDrag(PointerEvent eventData) =>
        ScrollToRow(m_currentKorvuRowIndex + (eventData.Position.Y > eventData.PressPosition.Y ? -1 : 1));

    void ScrollToRow(int rowIndex, bool atOnce = false)
    {
        rowIndex = Math.Clamp(rowIndex, 0, HighestScrollIndex);
        if (rowIndex != m_currentKorvuRowIndex || atOnce)
        {
            m_currentKorvuRowIndex = rowIndex;
            DoScrollToCurrentRow(atOnce);
        }
    }

    void DoScrollToCurrentRow(bool atOnce)
    {
        var view = m_korvuUIRows.Object.GetInParents<ScrollView>()!;
        var scrollPosition = HighestScrollIndex == 0 ? 0 : TopFloorInView / (float)HighestScrollIndex;
        Object.KillTweens();
        OnRowIndexChanged(isMoving: !atOnce);
        m_scrollRowIndicators.Show(m_currentKorvuRowIndex, HighestScrollIndex);
        if (atOnce)
            view.NormalizedPosition = new(0, scrollPosition);
        else
            Tween.Start(Object, m_rowScrollLerpTime, () =>
            {
                var from = view.NormalizedPosition.Y;
                return amount => view.NormalizedPosition = new(0, from + (scrollPosition - from) * amount);
            }).Then(() => OnRowIndexChanged(isMoving: false));
    }

    void FillFloor(Kavomari_KorvuUIRow row, int floor)
    {
        row.Init(GetPicture(floor));
        for (var i = 0; i < Kavomari_KorvuUIRow.RoomsPerFloor; i++)
        {
            var index = floor * Kavomari_KorvuUIRow.RoomsPerFloor + i;
            if (index < shownRoomCount)
                row.Refresh(i, index < m_filteredKorvuInventoryItems.Count
                    ? new SimpleKorvuItem(m_filteredKorvuInventoryItems[index]) : null,
                    index >= KorvuService.instance.GetMaximumActiveKorvuCount(),
                    korvu => OnKorvuSelectedAction?.Invoke(korvu));
            else
                row.Hide(i);
        }
    }
}
