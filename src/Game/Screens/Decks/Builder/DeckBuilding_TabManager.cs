namespace Korvu.Game.Screens.Decks;

/// <summary>The tabs of the deck builder. The tab with the filters can be open together with another one.</summary>
public sealed class DeckBuilding_TabManager : Component
{
    DeckBuilding_Tab[] m_tabs = [];
    TabType m_currentMode;

    /// <summary>Raised with the pressed tab and whether it is now selected.</summary>
    public event Action<TabType, bool>? OnTabPressedAction;

    public enum TabType { DisciplineCards = 0, TraitCards = 1, KorvuPowers = 2, CardBacks = 3, CardFiltering = 4 }

    /// <summary>The selected tab, but never the one with the filters.</summary>
    public TabType CurrentMode => m_currentMode;

    /// <summary>Visible while filters hide some cards.</summary>
    public SceneObject m_filterTabIndicator { get; set; } = null!;

    DeckBuilding_Tab FilterTab => m_tabs[(int)TabType.CardFiltering];

    /// <summary>Finds the tabs among the children of this object.</summary>
    internal void CollectTabs()
    {
        m_tabs = [.. Object.GetAllInChildren<DeckBuilding_Tab>(true).OrderBy(tab => tab.Type)];
        foreach (var tab in m_tabs)
            tab.Init(OnTabPressed);
    }

    public void OnParentPanelShowCalled()
    {
        SetFilterTabIndicatorActive(false);
        FilterTab.SetActive(false);
    }

    public void OnTabPressed(TabType type, bool isCurrentlyActive)
    {
        if (type == TabType.CardFiltering)
            FilterTab.SetActive(!isCurrentlyActive);
        else if (isCurrentlyActive)
            return;
        else
            SelectTab(type);
        OnTabPressedAction?.Invoke(type, !isCurrentlyActive);
    }

    /// <summary>Deselects the tab with the filters after a card was added or removed.</summary>
    public void OnDeckChanged() => FilterTab.SetActive(false);

    public void SetFilterTabIndicatorActive(bool active) => m_filterTabIndicator.SetActive(active);

    public void ShowNewCardCount(TabType type, int count) => m_tabs[(int)type].ShowNewCardCount(count);

    void SelectTab(TabType type)
    {
        m_currentMode = type;
        foreach (var tab in m_tabs)
            if (tab.Type != TabType.CardFiltering)
                tab.SetActive(tab.Type == type);
        var hasFilters = type is TabType.DisciplineCards or TabType.TraitCards;
        if (!hasFilters)
            FilterTab.SetActive(false);
        FilterTab.SetButtonInteractable(hasFilters);
    }
}
