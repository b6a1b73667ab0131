namespace Korvu.Game.Screens.Decks;

/// <summary>Which part of the deck builder is open. The filters open and close beside it.</summary>
public sealed class DeckBuilding_TabManager : Component
{
    DeckBuilding_Tab[] m_tabs = [];
    TabType m_currentMode;

    public event Action<TabType, bool>? OnTabPressedAction;

    public enum TabType { DisciplineCards = 0, TraitCards = 1, KorvuPowers = 2, CardBacks = 3, CardFiltering = 4 }

    /// <summary>The open part, whether or not the filters are open too.</summary>
    public TabType CurrentMode => m_currentMode;

    /// <summary>Tells that some cards are hidden.</summary>
    public SceneObject m_filterTabIndicator { get; set; } = null!;

    DeckBuilding_Tab FilterTab => m_tabs[(int)TabType.CardFiltering];

    /// <summary>Knows the tabs below its object from now on.</summary>
    internal void CollectTabs()
    {
        m_tabs = [.. Object.AllInChildren<DeckBuilding_Tab>(true).OrderBy(tab => tab.Type)];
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
            Open(type);
        OnTabPressedAction?.Invoke(type, !isCurrentlyActive);
    }

    /// <summary>A card has come or gone: the filters make room.</summary>
    public void OnDeckChanged() => FilterTab.SetActive(false);

    public void SetFilterTabIndicatorActive(bool active) => m_filterTabIndicator.SetActive(active);

    public void ShowNews(TabType type, int count) => m_tabs[(int)type].ShowNews(count);

    void Open(TabType type)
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
