using Korvu.Engine.Canvases;
using Korvu.Game.Collection;
using Korvu.Game.UI.Labels;
using Korvu.Game.UI.Widgets;

namespace Korvu.Game.Screens.Collection;

/// <summary>A floor plan of creatures: one room for each, of which only the visible ones exist.</summary>
public abstract class Kavomari_DisplayBase : Component
{
    protected List<FullKorvuItem> m_korvuInventoryItems = [];
    List<FullKorvuItem> m_filteredKorvuInventoryItems = [];
    CellLayout grid = null!;
    UILocLabelTextMesh m_noKorvusText = null!;

    public event Action<SimpleKorvuItem>? OnKorvuSelectedAction, OnKorvuRemovedAction, OnKorvuMovedToActiveAction;

    /// <summary>What the key of the chosen creature says.</summary>
    public abstract LocID retireButtonLocIdText { get; }

    /// <summary>How many rooms there are, also without somebody in them.</summary>
    protected virtual int Places => m_korvuInventoryItems.Count;

    /// <summary>Whether the chosen creature may do what the key says.</summary>
    public abstract bool ValidateInfoOverlayButton();

    public abstract void OnInfoOverlayButtonPressed(SimpleKorvuItem korvuItem);

    /// <summary>The creature to look at first.</summary>
    public SimpleKorvuItem? First => m_filteredKorvuInventoryItems.FirstOrDefault() is { } item ? new SimpleKorvuItem(item) : null;

    /// <summary>Shows those whom the player looks for. Free rooms are of no interest meanwhile.</summary>
    public void UpdateFilters(Dictionary<KorvuFilterSortingOption, object> currentFilters)
    {
        RefreshOwnedKorvuItems();
        m_filteredKorvuInventoryItems = KorvuFilters.Filter(m_korvuInventoryItems, currentFilters);
        grid.Count = currentFilters.Count > 0 ? m_filteredKorvuInventoryItems.Count : Places;
        m_noKorvusText.Set(m_korvuInventoryItems.Count == 0 ? LocIDs.Kavomari_Collection_EmptyCollection : LocIDs.DeckBuilding_Filters_NoResults);
        m_noKorvusText.Object.SetActive(grid.Count == 0);
    }

    internal void Furnish()
    {
        RectTransform.Of(Object).Fill();
        grid = Object.AddList(Kavomari_KorvuUI.Size, Kavomari_KorvuUI.AddTo, Fill, spacing: 14, padding: 10);
        m_noKorvusText = Object.AddLabel(LocIDs.Kavomari_Collection_EmptyCollection, TypeStyle.Title);
        m_noKorvusText.Area.Fill(120, 120, 120, 120);
    }

    protected abstract void RefreshOwnedKorvuItems();

    protected void Remove(SimpleKorvuItem korvu) => OnKorvuRemovedAction?.Invoke(korvu);

    protected void MoveToActive(SimpleKorvuItem korvu) => OnKorvuMovedToActiveAction?.Invoke(korvu);

    void Fill(Kavomari_KorvuUI room, int index) => room.Refresh(index < m_filteredKorvuInventoryItems.Count ? new SimpleKorvuItem(m_filteredKorvuInventoryItems[index]) : null,
        index >= KorvuService.instance.GetMaximumActiveKorvuCount(), korvu => OnKorvuSelectedAction?.Invoke(korvu));
}
