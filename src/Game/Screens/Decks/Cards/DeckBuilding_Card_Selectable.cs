using Korvu.Audio;
using Korvu.Game.Collection;
using Quorvell.Events;

namespace Korvu.Game.Screens.Decks;

/// <summary>A card that the player takes or leaves by a tap.</summary>
public sealed class DeckBuilding_Card_Selectable : DeckBuilding_Card
{
    bool m_currentlySelected;

    public event Action<DeckBuilding_Card_Selectable>? OnTapAction;

    public SceneObject m_highlight { get; set; } = null!;

    public bool IsSelected => m_currentlySelected;

    public override void Refresh(UI_CardData? uiCardData, int amount, int numOwned)
    {
        if (uiCardData is null)
            return;
        base.Refresh(uiCardData, amount, numOwned);
        Select(false);
    }

    public void OnTap()
    {
        Select(!m_currentlySelected);
        OnTapAction?.Invoke(this);
        EventManager.Fire(this, new Au_In());
    }

    public void Deselect()
    {
        Select(false);
        EventManager.Fire(this, new Au_Out());
    }

    void Select(bool selected)
    {
        m_currentlySelected = selected;
        m_highlight.SetActive(selected);
    }
}
