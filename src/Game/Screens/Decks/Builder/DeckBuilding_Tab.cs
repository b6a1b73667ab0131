/*
 * Represents one tab of the deck builder, either a hanging cloth with a badge for new cards or an
 * existing button. AddClothTab builds the cloth and then relies on AddToButton, which by itself
 * makes a tab without cloth and badge. A click doesn't change the tab: it goes with the tab's
 * state to the callback from Init, and DeckBuilding_TabManager decides and calls SetActive.
 */
namespace Korvu.Game.Screens.Decks;

public sealed class DeckBuilding_Tab : Component
{
    Button m_button = null!;
    ArtworkImage? cloth;
    UILocLabelTextMesh? newCardCountLabel;
    bool m_isActive;
    Action<DeckBuilding_TabManager.TabType, bool>? m_onPressAction;

    public bool IsActive => m_isActive;

    public DeckBuilding_TabManager.TabType Type { get; private set; }

    internal static void AddClothTab(SceneObject rod, DeckBuilding_TabManager.TabType type, string icon,
        LocID name, float x, float width)
    {
        var cloth = rod.AddCloth(Palette.Turquoise);
        cloth.Area.Place(new(0, 1), new(x, -10), new(width, 80));
        // The icon spans 18 to 62 units from the left edge, and the name starts at 68 to stay
        // clear of it.
        cloth.Object.AddIcon(icon).Area.SetAnchorsAndMargins(default, new(0, 1), left: 18,
            bottom: 10, right: -62, top: 24);
        var nameLabel = cloth.Object.AddLabel(name, TextStyle.Caption with { Size = 36 });
        nameLabel.Area.Fill(left: 68, bottom: 6, right: 14, top: 20);
        var tab = AddToButton(cloth.Object.Add<Button>(), type);
        (tab.cloth, tab.newCardCountLabel) = (cloth, cloth.Object.AddTextInBadge("0"));
        tab.newCardCountLabel.ParentArea.Place(Vector2.Zero, new(14, 10), new(50, 50), pivot: new(0.5f));
        // Has to follow the assignment of the label, because a missing label is ignored. The count
        // of 0 hides the badge.
        tab.ShowNumberOfNewCards(0);
    }

    internal static DeckBuilding_Tab AddToButton(Button button, DeckBuilding_TabManager.TabType type) =>
        button.Object.Add<DeckBuilding_Tab>(tab =>
        {
            (tab.m_button, tab.Type) = (button, type);
            button.OnClick += tab.OnButtonClick;
        });

    public void Init(Action<DeckBuilding_TabManager.TabType, bool> onPressAction) => m_onPressAction = onPressAction;

    public void SetActive(bool isActive)
    {
        m_isActive = m_button.IsSelected = isActive;
        if (cloth is null)
            return;
        cloth.Artwork = new ClothSheet(isActive ? Palette.Amber : Palette.Turquoise);
        cloth.Area.SizeDelta = cloth.Area.SizeDelta with { Y = isActive ? 98 : 80 };
    }

    /// <summary>
    /// The label's parent is the badge, so a count of 0 hides the badge as well as the number.
    /// </summary>
    public void ShowNumberOfNewCards(int count)
    {
        newCardCountLabel?.SetTextDirectly($"{count}");
        newCardCountLabel?.Object.Parent!.SetActive(count > 0);
    }

    public void SetButtonInteractable(bool interactable) => m_button.IsInteractable = interactable;

    /// <summary>
    /// Passes on whether the tab was open before the click. Before Init, a click does nothing.
    /// </summary>
    public void OnButtonClick() => m_onPressAction?.Invoke(Type, m_isActive);
}
