/*
 * Holds the current sort order and steps through four orders as the player taps. A tap changes the
 * order, reports it through OnSortTypeChangedAction and then redraws the label and the arrow.
 */
namespace Korvu.Game.Screens.Decks;

/// <summary>The button that changes the order of the cards.</summary>
public sealed class DeckBuilding_CardSorter : Component
{
    public event Action<CardSortingType>? OnSortTypeChangedAction;

    public UILocLabelTextMesh m_sortTypeText { get; set; } = null!;

    public Image m_arrowImage { get; set; } = null!;

    public CardSortingType CurrentCardSortType { get; private set; } = new(CardFilterType.ManaCost, ascending: true);

    public void OnTap()
    {
        IncrementSortType();
        OnSortTypeChangedAction?.Invoke(CurrentCardSortType);
        UpdateUI();
    }

    /// <summary>
    /// The type changes only after a descending order: cost ascending, cost descending, rarity
    /// ascending, rarity descending, then cost ascending again.
    /// </summary>
    public void IncrementSortType()
    {
        var sorting = CurrentCardSortType;
        if (!sorting.ascending)
            sorting.sortType = sorting.sortType == CardFilterType.ManaCost ? CardFilterType.Rarity
                : CardFilterType.ManaCost;
        sorting.ascending = !sorting.ascending;
    }

    /// <summary>
    /// Doesn't raise OnSortTypeChangedAction, so a caller that sets the order here must sort the
    /// cards itself.
    /// </summary>
    public void SetSortType(CardSortingType sortType)
    {
        CurrentCardSortType = sortType;
        UpdateUI();
    }

    public void UpdateUI()
    {
        m_sortTypeText.Set(CurrentCardSortType.sortType == CardFilterType.ManaCost ? LocIDs.DeckBuilding_BarkPowerCost
            : LocIDs.DeckBuilding_Rarity);
        // Without a rotation, the arrow points down.
        m_arrowImage.Object.LocalAngles = new(0, 0, CurrentCardSortType.ascending ? 180 : 0);
    }

    protected override void OnEnable() => UpdateUI();
}
