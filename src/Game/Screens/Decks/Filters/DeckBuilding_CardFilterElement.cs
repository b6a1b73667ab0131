namespace Korvu.Game.Screens.Decks;

/// <summary>An option in the row of a card filter.</summary>
public sealed class DeckBuilding_CardFilterElement : Component
{
    Action<int, bool, int>? m_onTapAction;
    int m_index;
    bool m_isActive;

    /// <summary>The value of the option, or -1 to use its position in the row.</summary>
    public int m_id { get; set; } = -1;

    public Button Button { get; set; } = null!;

    /// <summary>Visible while the option is selected. Null if the button itself shows the selection.</summary>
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

    public void OnTap() => m_onTapAction?.Invoke(m_index, m_isActive, m_id);

    /// <summary>Adds an option as a button with a text.</summary>
    internal static DeckBuilding_CardFilterElement AddTo(SceneObject row, LocID name, int id, Tone? tone = null)
    {
        var button = row.AddCustomButton(tone ?? Tone.Plum, null, out var content, radius: 26, depth: 8);
        var label = content.AddLabel(name, TextStyle.Caption with { Size = 26 });
        label.TextMesh.SmallestSize = 18;
        label.Area.Fill(9, 2, 9, 2);
        return AddToButton(button, id);
    }

    internal static DeckBuilding_CardFilterElement AddToButton(Button button, int id) =>
        button.Object.Add<DeckBuilding_CardFilterElement>(element =>
        {
            (element.Button, element.m_id, button.IsToggle) = (button, id, true);
            button.OnClick += element.OnTap;
        });
}
