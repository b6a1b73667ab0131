/*
 * Decides which tabs are open and tells listeners about presses. CollectTabs must run first, since
 * it gathers the child tabs and routes their clicks to OnTabPressed. SelectTab opens one ordinary
 * tab and closes the others, while the filter tab is toggled separately.
 */
namespace Korvu.Game.Screens.Decks;

/// <summary>The tabs of the deck builder. The filter tab can be open together with another tab.</summary>
public sealed class DeckBuilding_TabManager : Component
{
    DeckBuilding_Tab[] m_tabs = [];
    TabType m_currentMode;

    /// <summary>Raised with the pressed tab and whether that tab is open now.</summary>
    public event Action<TabType, bool>? OnTabPressedAction;

    public enum TabType { DisciplineCards = 0, TraitCards = 1, KorvuPowers = 2, CardBacks = 3, CardFiltering = 4 }

    /// <summary>The open tab, not counting the filter tab.</summary>
    public TabType CurrentMode => m_currentMode;

    public SceneObject m_filterTabIndicator { get; set; } = null!;

    DeckBuilding_Tab FilterTab => m_tabs[(int)TabType.CardFiltering];

    internal void CollectTabs()
    {
        // Sorting by Type makes each enum value the index of its tab, for example 4 for the filter
        // tab. This needs exactly one tab for each value; skipping an inactive one would shift
        // those after it.
        m_tabs = [.. Object.GetAllInChildren<DeckBuilding_Tab>(includeInactive: true).OrderBy(tab => tab.Type)];
        foreach (var tab in m_tabs)
            tab.Init(OnTabPressed);
    }

    public void OnParentPanelShowCalled()
    {
        SetFilterTabIndicatorActive(false);
        FilterTab.SetActive(false);
    }

    /// <summary>
    /// Pressing an ordinary tab that is already open raises no event. Otherwise the event comes
    /// after the change, so listeners already see the new CurrentMode.
    /// </summary>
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

    /// <summary>
    /// Raises no event, so the caller must hide the filter's content itself.
    /// </summary>
    public void OnDeckChanged() => FilterTab.SetActive(false);

    public void SetFilterTabIndicatorActive(bool active) => m_filterTabIndicator.SetActive(active);

    public void ShowNumberOfNewCards(TabType type, int count) => m_tabs[(int)type].ShowNumberOfNewCards(count);

    void SelectTab(TabType type)
    {
        m_currentMode = type;
        foreach (var tab in m_tabs)
            if (tab.Type != TabType.CardFiltering)
                tab.SetActive(tab.Type == type);
        // Switching between the two card tabs leaves an open filter tab open.
        var canFilter = type is TabType.DisciplineCards or TabType.TraitCards;
        if (!canFilter)
            FilterTab.SetActive(false);
        FilterTab.SetButtonInteractable(canFilter);
    }
}
