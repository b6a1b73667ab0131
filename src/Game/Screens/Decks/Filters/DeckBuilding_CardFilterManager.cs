/*
 * Collects the active card filters in one dictionary and passes it to listeners when the filters
 * or the sort order change. Init finds the filters and subscribes to them; a tap or a search text
 * then ends in UpdateCardFilter or RemoveCardFilter. OnParentPanelShowCalled prepares the manager
 * each time the panel opens: it runs Init, clears the filters and, outside the crafting menu,
 * closes the sheet.
 */
namespace Korvu.Game.Screens.Decks;

public sealed class DeckBuilding_CardFilterManager : Component
{
    /// <summary>A filter for this cost also shows all cards with a higher cost.</summary>
    public const int k_maxBarkCostFilter = 7;

    /// <summary>
    /// A filter is on if its key is present. The value can be null, as it is for Owned, so check
    /// for the key and not for the value.
    /// </summary>
    readonly Dictionary<CardFilterType, object?> m_currentFilters = [];
    DeckBuilding_CardFilter[] m_cardFilters = [];
    bool m_hasInitialised;

    /// <summary>Also raised when the sort order changes.</summary>
    public event Action<Dictionary<CardFilterType, object?>>? OnCardFiltersChanged;

    /// <summary>The sheet with most of the filters, which the player can open and close.</summary>
    public SceneObject m_content { get; set; } = null!;

    /// <summary>The parent of all filters, including those outside <see cref="m_content"/>.</summary>
    public SceneObject m_filtersContainer { get; set; } = null!;

    public DeckBuilding_CardSorter m_cardSorter { get; set; } = null!;

    public bool isCraftingMenu { get; set; }

    /// <summary>
    /// This is the live dictionary, which is also what the event passes on, so anyone who keeps it
    /// sees later changes.
    /// </summary>
    public Dictionary<CardFilterType, object?> CurrentFilters => m_currentFilters;

    public CardSortingType CurrentSortType => m_cardSorter.CurrentCardSortType;

    public bool FiltersShowing => m_content.IsActive;

    public void Init()
    {
        // A second run would subscribe again, and each tap would then be handled twice.
        if (m_hasInitialised)
            return;
        m_hasInitialised = true;
        m_cardFilters = [.. m_filtersContainer.GetAllInChildren<DeckBuilding_CardFilter>(includeInactive: true)];
        foreach (var filter in m_cardFilters)
            if (filter is DeckBuilding_CardFilterSearch search)
                search.OnSearchAction += OnSearchFilterChanged;
            else
            {
                filter.Init();
                filter.OnTapElementAction += OnCardFilterChanged;
            }
        m_cardSorter.OnSortTypeChangedAction += _ => RaiseFiltersChanged();
    }

    public void OnParentPanelShowCalled()
    {
        // Init must come first, because the filters to clear are unknown until it has run.
        Init();
        OnClearFiltersButtonPressed();
        if (!isCraftingMenu)
            ShowContent(false);
    }

    public void OnClearFiltersButtonPressed()
    {
        ClearAllFilters();
        RaiseFiltersChanged();
    }

    /// <summary>
    /// Clears everything except Owned, both in the rows and in the dictionary. For example,
    /// ManaCost and Owned together become Owned alone. It raises no event, so a caller that needs
    /// the list updated must use OnClearFiltersButtonPressed.
    /// </summary>
    public void ClearAllFilters()
    {
        foreach (var filter in m_cardFilters)
            if (filter.CurrentCardFilterType != CardFilterType.Owned)
                filter.ClearAll();
        var showsOnlyOwned = m_currentFilters.ContainsKey(CardFilterType.Owned);
        m_currentFilters.Clear();
        if (showsOnlyOwned)
            m_currentFilters[CardFilterType.Owned] = null;
    }

    /// <summary>
    /// Replaces any earlier value for the same type. With updateUI false, a caller can change
    /// several filters and raise the event once at the end.
    /// </summary>
    public void UpdateCardFilter(CardFilterType filterType, object? filterObject, bool updateUI)
    {
        m_currentFilters[filterType] = filterObject;
        if (updateUI)
            RaiseFiltersChanged();
    }

    public void RemoveCardFilter(CardFilterType filterType, bool updateUI)
    {
        // Removing a filter that is not set does nothing, but the event is still raised if
        // updateUI is true.
        m_currentFilters.Remove(filterType);
        if (updateUI)
            RaiseFiltersChanged();
    }

    public void ShowContent(bool show) => m_content.SetActive(show);

    public bool ToggleShowContent()
    {
        ShowContent(!m_content.IsActiveSelf);
        return m_content.IsActiveSelf;
    }

    void OnCardFilterChanged(CardFilterType filterType, int option, bool selected)
    {
        if (selected)
            UpdateCardFilter(filterType, GetFilterValue(filterType, option), updateUI: true);
        else
            RemoveCardFilter(filterType, updateUI: true);
    }

    /// <summary>
    /// Converts the number of an option to the value stored for its filter. For example, ManaCost
    /// option 6 becomes 7, which equals k_maxBarkCostFilter and so includes higher costs, and Gold
    /// option 0 becomes false. Types without a case get null, so only the presence of their key
    /// counts.
    /// </summary>
    static object? GetFilterValue(CardFilterType filterType, int option) => filterType switch
    {
        CardFilterType.CardSet => (CardSetSimpleEnum)option,
        // The options are numbered from 0, but the costs start at 1.
        CardFilterType.ManaCost => option + 1,
        CardFilterType.CardType => (CardTypesEnum)option,
        CardFilterType.Rarity => (CardRarityEnum)option,
        CardFilterType.Gold => option != 0,
        CardFilterType.Passive or CardFilterType.Trigger => option,
        _ => null,
    };

    void OnSearchFilterChanged(string text)
    {
        // An empty text takes the key out, so that no search filter stays active without a text.
        if (text.Length > 0)
            UpdateCardFilter(CardFilterType.SearchString, text, updateUI: true);
        else
            RemoveCardFilter(CardFilterType.SearchString, updateUI: true);
    }

    void RaiseFiltersChanged() => OnCardFiltersChanged?.Invoke(m_currentFilters);
}
