using Korvu.Engine.Inputs;
using Korvu.Engine.Tweens;

namespace Korvu.Game.Screens.Collection;

/// <summary>A house with the player's Korvu, which scrolls by whole floors.</summary>
public abstract class Kavomari_DisplayBase : Component
{
    const int VisibleFloorCount = 2;

    const float m_rowScrollLerpTime = 0.4f;

    protected List<FullKorvuItem> m_korvuInventoryItems = [];

    /// <summary>The number of floors below the visible ones.</summary>
    int m_currentKorvuRowIndex;

    CellLayout m_korvuUIRows = null!;
    ScrollButtons m_scrollRowIndicators = null!;
    UILocLabelTextMesh m_noKorvusText = null!;

    /// <summary>Includes empty rooms. While filters are set, counts only the rooms of matching Korvu.</summary>
    int roomCount;

    public event Action<SimpleKorvuItem>? OnKorvuSelectedAction;

    /// <summary>Asks the subscriber to send an active Korvu to rest.</summary>
    public event Action<SimpleKorvuItem>? OnKorvuRemovedAction;

    public event Action<SimpleKorvuItem>? OnKorvuMovedToActiveAction;

    /// <summary>
    /// The text of the button that sends the selected Korvu to rest or makes a resting Korvu active again.
    /// </summary>
    public abstract LocID retireButtonLocIdText { get; }

    public SimpleKorvuItem? FirstKorvu =>
        m_filteredKorvuInventoryItems.FirstOrDefault() is { } item ? new SimpleKorvuItem(item) : null;

    protected List<FullKorvuItem> m_filteredKorvuInventoryItems { get; private set; } = [];

    protected virtual int TotalRoomCount => m_korvuInventoryItems.Count;

    /// <summary>The index of the upper visible floor. Floor 0 is at the top of the house.</summary>
    protected int UpperVisibleFloor => MaxFloorsBelow - m_currentKorvuRowIndex;

    int MaxFloorsBelow => Math.Max(0, m_korvuUIRows.Count - VisibleFloorCount);

    public abstract bool ValidateInfoOverlayButton();

    public abstract void OnInfoOverlayButtonPressed(SimpleKorvuItem korvuItem);

    public void UpdateFilters(Dictionary<KorvuFilterSortingOption, object> currentFilters)
    {
        RefreshOwnedKorvuItems();
        m_filteredKorvuInventoryItems = KorvuFilters.Filter(m_korvuInventoryItems, currentFilters);
        roomCount = currentFilters.Count > 0 ? m_filteredKorvuInventoryItems.Count : TotalRoomCount;
        m_korvuUIRows.Count = (roomCount + Kavomari_KorvuUIRow.RoomsPerFloor - 1)
            / Kavomari_KorvuUIRow.RoomsPerFloor;
        m_noKorvusText.Set(m_korvuInventoryItems.Count == 0 ? LocIDs.Kavomari_Collection_EmptyCollection
            : LocIDs.DeckBuilding_Filters_NoResults);
        m_noKorvusText.Object.SetActive(roomCount == 0);
        ScrollTo(MaxFloorsBelow, atOnce: true);
    }

    public void UI_ScrollToTop() => ScrollTo(MaxFloorsBelow);

    public void UI_ScrollToBottom() => ScrollTo(floorsBelow: 0);

    internal void AddParts()
    {
        RectTransform.Of(Object).Fill();
        var floors = Object.AddArea("Floors");
        floors.Fill(left: 0, bottom: 0, right: ScrollButtons.Width);
        m_korvuUIRows = floors.Object.AddList(cellSize: new(0, Kavomari_KorvuUI.Size.Y), Kavomari_KorvuUIRow.AddTo,
            FillFloor, spacing: 14, padding: 13, hasScrollBar: false);
        var scrollViewObject = m_korvuUIRows.Object.Parent!;
        // The invisible image receives drags that start between two rooms.
        scrollViewObject.Add<Image>(static dragArea => dragArea.Color = Color.Clear);
        scrollViewObject.Add<Kavomari_KorvuDisplayScrollRect>(scrollInput =>
        {
            scrollInput.OnBeginDragEvent += OnBeginScrollerDrag;
            scrollInput.OnWheelEvent += notches => ScrollTo(m_currentKorvuRowIndex + Math.Sign(notches));
        });
        m_scrollRowIndicators = ScrollButtons.AddTo(Object, UI_ScrollToTop, UI_ScrollToBottom);
        m_noKorvusText = Object.AddLabel(LocIDs.Kavomari_Collection_EmptyCollection, TextStyle.Title);
        m_noKorvusText.Area.Fill(left: 120, bottom: 120, right: 120, top: 120);
    }

    protected abstract void RefreshOwnedKorvuItems();

    /// <summary>Called when the house starts to scroll and when it stops.</summary>
    protected virtual void OnRowIndexChanged(bool isMoving) { }

    /// <summary>Returns null if the portraits on the floor are not animated.</summary>
    protected virtual RenderTexture? GetAnimatedPicture(int floor) => null;

    protected void Remove(SimpleKorvuItem korvu) => OnKorvuRemovedAction?.Invoke(korvu);

    protected void MoveToActive(SimpleKorvuItem korvu) => OnKorvuMovedToActiveAction?.Invoke(korvu);

    /// <summary>Dragging upwards scrolls down, as on a touch screen.</summary>
    void OnBeginScrollerDrag(PointerEvent eventData) =>
        ScrollTo(m_currentKorvuRowIndex + (eventData.Position.Y > eventData.PressPosition.Y ? -1 : 1));

    void ScrollTo(int floorsBelow, bool atOnce = false)
    {
        floorsBelow = Math.Clamp(floorsBelow, 0, MaxFloorsBelow);
        if (floorsBelow != m_currentKorvuRowIndex || atOnce)
        {
            m_currentKorvuRowIndex = floorsBelow;
            DoScrollToCurrentRow(atOnce);
        }
    }

    void DoScrollToCurrentRow(bool atOnce)
    {
        var scrollView = m_korvuUIRows.Object.GetInParents<ScrollView>()!;
        var targetPosition = MaxFloorsBelow == 0 ? 0 : UpperVisibleFloor / (float)MaxFloorsBelow;
        Object.KillTweens();
        OnRowIndexChanged(isMoving: !atOnce);
        m_scrollRowIndicators.Show(m_currentKorvuRowIndex, MaxFloorsBelow);
        if (atOnce)
            scrollView.ScrolledFraction = new(0, targetPosition);
        else
            Tween.Start(Object, m_rowScrollLerpTime, () =>
            {
                var startPosition = scrollView.ScrolledFraction.Y;
                return progress => scrollView.ScrolledFraction =
                    new(0, startPosition + (targetPosition - startPosition) * progress);
            }).Then(() => OnRowIndexChanged(isMoving: false));
    }

    void FillFloor(Kavomari_KorvuUIRow row, int floor)
    {
        row.Init(GetAnimatedPicture(floor));
        for (var i = 0; i < Kavomari_KorvuUIRow.RoomsPerFloor; i++)
        {
            var roomIndex = floor * Kavomari_KorvuUIRow.RoomsPerFloor + i;
            if (roomIndex < roomCount)
                row.Refresh(i, roomIndex < m_filteredKorvuInventoryItems.Count
                    ? new SimpleKorvuItem(m_filteredKorvuInventoryItems[roomIndex]) : null,
                    isLocked: roomIndex >= KorvuService.instance.GetMaximumActiveKorvuCount(),
                    korvu => OnKorvuSelectedAction?.Invoke(korvu));
            else
                row.Hide(i);
        }
    }
}
