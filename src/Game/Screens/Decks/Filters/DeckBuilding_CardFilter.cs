namespace Korvu.Game.Screens.Decks;

/// <summary>A filter for cards. It is a row of options, and at most one of them is selected.</summary>
public class DeckBuilding_CardFilter : Component
{
    DeckBuilding_CardFilterElement[] m_cardFilterElements = [];

    /// <summary>
    /// Raised with the type of the filter, the tapped option, and whether it is selected now. The option is given by
    /// its id, or by its position if it has no id.
    /// </summary>
    public event Action<CardFilterType, int, bool>? OnTapElementAction;

    public CardFilterType CurrentCardFilterType { get; set; }

    /// <summary>The parent of the options.</summary>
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
        m_cardFilterElements = [.. m_filterElementsContainer.GetAllInChildren<DeckBuilding_CardFilterElement>(true)];
        for (var i = 0; i < m_cardFilterElements.Length; i++)
            m_cardFilterElements[i].Init(i, OnTapElement);
    }

    public virtual void ClearAll()
    {
        foreach (var element in m_cardFilterElements)
            element.SetActive(false);
    }
}
