using Korvu.Engine.Inputs;
using Korvu.Engine.Tweens;

namespace Korvu.Game.Screens.Collection;

/// <summary>The floors of a house, of which the window shows two. It moves by whole floors, so that no room is ever cut.</summary>
public abstract class Kavomari_DisplayBase : Component
{
    const int FloorsInView = 2;

    const float m_rowScrollLerpTime = 0.4f;

    protected List<FullKorvuItem> m_korvuInventoryItems = [];

    /// <summary>Counts from the bottom, as stairs do.</summary>
    int m_currentKorvuRowIndex;

    CellLayout m_korvuUIRows = null!;
    Stairs m_scrollRowIndicators = null!;
    UILocLabelTextMesh m_noKorvusText = null!;
    int places;

    public event Action<SimpleKorvuItem>? OnKorvuSelectedAction, OnKorvuRemovedAction, OnKorvuMovedToActiveAction;

    /// <summary>What the key of the chosen creature says.</summary>
    public abstract LocID retireButtonLocIdText { get; }

    /// <summary>The creature to look at first.</summary>
    public SimpleKorvuItem? First => m_filteredKorvuInventoryItems.FirstOrDefault() is { } item ? new SimpleKorvuItem(item) : null;

    protected List<FullKorvuItem> m_filteredKorvuInventoryItems { get; private set; } = [];

    /// <summary>How many rooms there are, also without somebody in them.</summary>
    protected virtual int Places => m_korvuInventoryItems.Count;

    /// <summary>The floor at the upper edge of the window.</summary>
    protected int FirstInView => TopIndex - m_currentKorvuRowIndex;

    int TopIndex => Math.Max(0, m_korvuUIRows.Count - FloorsInView);

    /// <summary>Whether the chosen creature may do what the key says.</summary>
    public abstract bool ValidateInfoOverlayButton();

    public abstract void OnInfoOverlayButtonPressed(SimpleKorvuItem korvuItem);

    /// <summary>Shows those whom the player looks for. Free rooms are of no interest meanwhile.</summary>
    public void UpdateFilters(Dictionary<KorvuFilterSortingOption, object> currentFilters)
    {
        RefreshOwnedKorvuItems();
        m_filteredKorvuInventoryItems = KorvuFilters.Filter(m_korvuInventoryItems, currentFilters);
        places = currentFilters.Count > 0 ? m_filteredKorvuInventoryItems.Count : Places;
        m_korvuUIRows.Count = (places + Kavomari_KorvuUIRow.Rooms - 1) / Kavomari_KorvuUIRow.Rooms;
        m_noKorvusText.Set(m_korvuInventoryItems.Count == 0 ? LocIDs.Kavomari_Collection_EmptyCollection : LocIDs.DeckBuilding_Filters_NoResults);
        m_noKorvusText.Object.SetActive(places == 0);
        GoTo(TopIndex, atOnce: true);
    }

    public void UI_ScrollToTop() => GoTo(TopIndex);

    public void UI_ScrollToBottom() => GoTo(0);

    internal void Furnish()
    {
        RectTransform.Of(Object).Fill();
        var floors = Object.AddArea("Floors");
        floors.Fill(0, 0, Stairs.Width);
        m_korvuUIRows = floors.Object.AddList(new(0, Kavomari_KorvuUI.Size.Y), Kavomari_KorvuUIRow.AddTo, Fill, spacing: 14, padding: 13, hasBar: false);
        var view = m_korvuUIRows.Object.Parent!;
        // Also between the rooms.
        view.Add<Image>(static touch => touch.Color = Color.Clear);
        view.Add<Kavomari_KorvuDisplayScrollRect>(window =>
        {
            window.OnBeginDragEvent += OnBeginScrollerDrag;
            window.OnWheelEvent += notches => GoTo(m_currentKorvuRowIndex + Math.Sign(notches));
        });
        m_scrollRowIndicators = Stairs.AddTo(Object, UI_ScrollToTop, UI_ScrollToBottom);
        m_noKorvusText = Object.AddLabel(LocIDs.Kavomari_Collection_EmptyCollection, TypeStyle.Title);
        m_noKorvusText.Area.Fill(120, 120, 120, 120);
    }

    protected abstract void RefreshOwnedKorvuItems();

    /// <summary>Hears that the window goes to other floors, and when it has arrived.</summary>
    protected virtual void OnRowIndexChanged(bool isMoving) { }

    /// <summary>The picture of those who live on a floor, where they are there themselves.</summary>
    protected virtual RenderTexture? PictureOf(int floor) => null;

    protected void Remove(SimpleKorvuItem korvu) => OnKorvuRemovedAction?.Invoke(korvu);

    protected void MoveToActive(SimpleKorvuItem korvu) => OnKorvuMovedToActiveAction?.Invoke(korvu);

    /// <summary>The floors follow the finger: up shows what is below.</summary>
    void OnBeginScrollerDrag(PointerEvent eventData) => GoTo(m_currentKorvuRowIndex + (eventData.Position.Y > eventData.PressPosition.Y ? -1 : 1));

    void GoTo(int rowIndex, bool atOnce = false)
    {
        rowIndex = Math.Clamp(rowIndex, 0, TopIndex);
        if (rowIndex != m_currentKorvuRowIndex || atOnce)
        {
            m_currentKorvuRowIndex = rowIndex;
            DoScrollToCurrentRow(atOnce);
        }
    }

    void DoScrollToCurrentRow(bool atOnce)
    {
        var view = m_korvuUIRows.Object.GetInParents<ScrollView>()!;
        var place = TopIndex == 0 ? 0 : FirstInView / (float)TopIndex;
        Object.KillTweens();
        OnRowIndexChanged(isMoving: !atOnce);
        m_scrollRowIndicators.Show(m_currentKorvuRowIndex, TopIndex);
        if (atOnce)
            view.NormalizedPosition = new(0, place);
        else
            Tween.Of(Object, m_rowScrollLerpTime, () =>
            {
                var from = view.NormalizedPosition.Y;
                return amount => view.NormalizedPosition = new(0, from + (place - from) * amount);
            }).Then(() => OnRowIndexChanged(isMoving: false));
    }

    void Fill(Kavomari_KorvuUIRow row, int floor)
    {
        row.Init(PictureOf(floor));
        for (var i = 0; i < Kavomari_KorvuUIRow.Rooms; i++)
        {
            var index = floor * Kavomari_KorvuUIRow.Rooms + i;
            if (index < places)
                row.Refresh(i, index < m_filteredKorvuInventoryItems.Count ? new SimpleKorvuItem(m_filteredKorvuInventoryItems[index]) : null,
                    index >= KorvuService.instance.GetMaximumActiveKorvuCount(), korvu => OnKorvuSelectedAction?.Invoke(korvu));
            else
                row.Hide(i);
        }
    }
}
