namespace Korvu.Game.Screens.Decks;

/// <summary>
/// The filters and the order that the player has chosen. It only raises an event after a change; the screen then gets
/// the cards from <see cref="DeckBuilding_SortingManager"/>.
/// </summary>
public sealed class DeckBuilding_CardFilterManager : Component
{
    /// <summary>This value stands for all costs from 7 on.</summary>
    public const int k_maxBarkCostFilter = 7;

    readonly Dictionary<CardFilterType, object?> m_currentFilters = [];
    DeckBuilding_CardFilter[] m_cardFilters = [];
    bool m_hasInitialised;

    /// <summary>Raised with the table itself, not with a copy.</summary>
    public event Action<Dictionary<CardFilterType, object?>>? OnCardFiltersChanged;

    /// <summary>The part of the filters that opens and closes.</summary>
    public SceneObject m_content { get; set; } = null!;

    /// <summary>The parent of all rows, including those outside <see cref="m_content"/>.</summary>
    public SceneObject m_filtersContainer { get; set; } = null!;

    public DeckBuilding_CardSorter m_cardSorter { get; set; } = null!;

    /// <summary>Whether the filters stay open when the screen is shown.</summary>
    public bool isCraftingMenu { get; set; }

    public Dictionary<CardFilterType, object?> CurrentFilters => m_currentFilters;

    public CardSortingType CurrentSortType => m_cardSorter.CurrentCardSortType;

    public bool FiltersShowing => m_content.IsActive;

    public void Init()
    {
        if (m_hasInitialised)
            return;
        m_hasInitialised = true;
        m_cardFilters = [.. m_filtersContainer.AllInChildren<DeckBuilding_CardFilter>(true)];
        foreach (var row in m_cardFilters)
            if (row is DeckBuilding_CardFilterSearch search)
                search.OnSearchAction += OnSearchFilterChanged;
            else
            {
                row.Init();
                row.OnTapElementAction += OnCardFilterChanged;
            }
        m_cardSorter.OnSortTypeChangedAction += _ => RaiseFiltersChanged();
    }

    public void OnParentPanelShowCalled()
    {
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

    /// <summary>Keeps the filter for cards that the player owns.</summary>
    public void ClearAllFilters()
    {
        foreach (var row in m_cardFilters)
            if (row.CurrentCardFilterType != CardFilterType.Owned)
                row.ClearAll();
        var onlyOwned = m_currentFilters.ContainsKey(CardFilterType.Owned);
        m_currentFilters.Clear();
        if (onlyOwned)
            m_currentFilters[CardFilterType.Owned] = null;
    }

    public void UpdateCardFilter(CardFilterType filterType, object? filterObject, bool updateUI)
    {
        m_currentFilters[filterType] = filterObject;
        if (updateUI)
            RaiseFiltersChanged();
    }

    public void RemoveCardFilter(CardFilterType filterType, bool updateUI)
    {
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

    void OnCardFilterChanged(CardFilterType filterType, int value, bool selected)
    {
        if (selected)
            UpdateCardFilter(filterType, ValueOf(filterType, value), updateUI: true);
        else
            RemoveCardFilter(filterType, updateUI: true);
    }

    static object? ValueOf(CardFilterType filterType, int value) => filterType switch
    {
        CardFilterType.CardSet => (CardSetSimpleEnum)value,
        CardFilterType.ManaCost => value + 1,
        CardFilterType.CardType => (CardTypesEnum)value,
        CardFilterType.Rarity => (CardRarityEnum)value,
        CardFilterType.Gold => value != 0,
        CardFilterType.Passive or CardFilterType.Trigger => value,
        _ => null,
    };

    void OnSearchFilterChanged(string text)
    {
        if (text.Length > 0)
            UpdateCardFilter(CardFilterType.SearchString, text, updateUI: true);
        else
            RemoveCardFilter(CardFilterType.SearchString, updateUI: true);
    }

    void RaiseFiltersChanged() => OnCardFiltersChanged?.Invoke(m_currentFilters);
}
