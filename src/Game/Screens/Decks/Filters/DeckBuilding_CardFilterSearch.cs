/*
 * Turns a text field into a card search. Submitted text goes out through OnSearchAction, and the
 * clear button sends an empty string. The field's events are connected in OnEnable, so
 * m_inputField must be set before then.
 */
using Korvu.Engine.Text;

namespace Korvu.Game.Screens.Decks;

public sealed class DeckBuilding_CardFilterSearch : DeckBuilding_CardFilter
{
    public DeckBuilding_CardFilterSearch() => CurrentCardFilterType = CardFilterType.SearchString;

    public event Action<string>? OnSearchAction;

    public TextField m_inputField { get; set; } = null!;

    public int m_characterLimit { get; set; } = 15;

    /// <summary>
    /// With the limit at 15, a pasted text of 20 characters keeps its first 15. Writing it back
    /// without an event keeps this handler from being called again.
    /// </summary>
    public void OnTextUpdated(string text)
    {
        if (text.Length > m_characterLimit)
            m_inputField.SetTextWithoutEvent(text[..m_characterLimit]);
    }

    public void OnTextSubmit(string text)
    {
        if (text.Length > 0)
            OnSearchAction?.Invoke(text);
    }

    public void OnClearSearchButtonPressed()
    {
        ClearAll();
        OnSearchAction?.Invoke("");
    }

    public override void ClearAll() => m_inputField.SetTextWithoutEvent("");

    protected override void OnEnable()
    {
        m_inputField.OnChanged += OnTextUpdated;
        m_inputField.OnSubmitted += OnTextSubmit;
    }

    protected override void OnDisable()
    {
        m_inputField.OnChanged -= OnTextUpdated;
        m_inputField.OnSubmitted -= OnTextSubmit;
    }
}
