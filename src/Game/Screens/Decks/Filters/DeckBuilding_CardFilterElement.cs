/*
 * Links a button to one option in a row of filters. A tap does not change the option directly:
 * OnTap reports it to the callback from Init, and the row answers by calling SetActive on its
 * options. Until Init has run, taps have no effect.
 */
namespace Korvu.Game.Screens.Decks;

/// <summary>One option of a card filter.</summary>
public sealed class DeckBuilding_CardFilterElement : Component
{
    Action<int, bool, int>? m_onTapAction;
    int m_index;
    bool m_isActive;

    /// <summary>The value of the option. If -1, the option's index in the row is used instead.</summary>
    public int m_id { get; set; } = -1;

    public Button Button { get; set; } = null!;

    /// <summary>Null if the button itself shows whether it is selected.</summary>
    public SceneObject? SelectionMark { get; set; }

    public bool IsActive => m_isActive;

    public void Init(int index, Action<int, bool, int> onTapAction)
    {
        (m_index, m_onTapAction) = (index, onTapAction);
        SetActive(false);
    }

    public void SetActive(bool isActive)
    {
        m_isActive = Button.IsSelected = isActive;
        SelectionMark?.SetActive(isActive);
    }

    /// <summary>
    /// Sends the state from before the tap. For example, a tap on the selected option at index 2
    /// sends true, and the row then switches every option off.
    /// </summary>
    public void OnTap() => m_onTapAction?.Invoke(m_index, m_isActive, m_id);

    internal static DeckBuilding_CardFilterElement AddTo(SceneObject row, LocID name, int id, Tone? tone = null)
    {
        // No click handler is given here, because AddToButton attaches OnTap.
        var button = row.AddCustomButton(tone ?? Tone.Plum, onClick: null, out var face, cornerRadius: 26, depth: 8);
        var label = face.AddLabel(name, TextStyle.Caption with { Size = 26 });
        label.TextMesh.SmallestFontSize = 18;
        label.Area.Fill(left: 9, bottom: 2, right: 9, top: 2);
        return AddToButton(button, id);
    }

    internal static DeckBuilding_CardFilterElement AddToButton(Button button, int id) =>
        button.Object.Add<DeckBuilding_CardFilterElement>(element =>
        {
            (element.Button, element.m_id, button.DoubleClickCountsOnce) = (button, id, true);
            button.OnClick += element.OnTap;
        });
}
