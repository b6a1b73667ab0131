namespace Korvu.Game.Screens.Decks;

/// <summary>A filter for cards: a row of options, of which at most one is selected.</summary>
public class DeckBuilding_CardFilter : Component
{
    DeckBuilding_CardFilterElement[] m_cardFilterElements = [];

    /// <summary>
    /// The arguments are the type of the filter, the id of the tapped option (or its index if there is no id), and
    /// whether the option is now selected.
    /// </summary>
    public event Action<CardFilterType, int, bool>? OnTapElementAction;

    public CardFilterType CurrentCardFilterType { get; set; }

    public SceneObject m_filterElementsContainer { get; set; } = null!;

    /// <param name="isSelected">Whether the option was selected before the tap.</param>
    public virtual void OnTapElement(int index, bool isSelected, int id)
    {
        for (var i = 0; i < m_cardFilterElements.Length; i++)
            m_cardFilterElements[i].SetActive(i == index && !isSelected);
        OnTapElementAction?.Invoke(CurrentCardFilterType, id != -1 ? id : index, !isSelected);
    }

    public virtual void Init()
    {
        m_cardFilterElements =
            [.. m_filterElementsContainer.GetAllInChildren<DeckBuilding_CardFilterElement>(includeInactive: true)];
        for (var i = 0; i < m_cardFilterElements.Length; i++)
            m_cardFilterElements[i].Init(i, OnTapElement);
    }

    public virtual void ClearAll()
    {
        foreach (var element in m_cardFilterElements)
            element.SetActive(false);
    }
}
