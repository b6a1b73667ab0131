namespace Korvu.Game.Screens.Decks;

/// <summary>A tab of the deck builder.</summary>
public sealed class DeckBuilding_Tab : Component
{
    Button m_button = null!;
    Painting? cloth;
    UILocLabelTextMesh? newCardCount;
    bool m_isActive;
    Action<DeckBuilding_TabManager.TabType, bool>? m_onPressAction;

    public bool IsActive => m_isActive;

    public DeckBuilding_TabManager.TabType Type { get; private set; }

    /// <summary>Adds a tab that looks like a cloth on a rod. The selected tab is longer.</summary>
    internal static void AddClothTab(SceneObject rod, DeckBuilding_TabManager.TabType type, string icon,
        LocID name, float x, float width)
    {
        var cloth = rod.AddCloth(Palette.Turquoise);
        cloth.Area.Place(new(0, 1), new(x, -10), new(width, 80));
        cloth.Object.AddIcon(icon).Area.FillPart(default, new(0, 1), 18, 10, -62, 24);
        cloth.Object.AddLabel(name, TextStyle.Caption with { Size = 36 }).Area.Fill(68, 6, 14, 20);
        var tab = AddToButton(cloth.Object.Add<Button>(), type);
        (tab.cloth, tab.newCardCount) = (cloth, cloth.Object.AddBadge("0"));
        // In the lower left corner, the number of new cards covers no text and is not covered by the rod.
        RectTransform.Of(tab.newCardCount.Object.Parent!).Place(Vector2.Zero, new(14, 10), new(50, 50), new(0.5f));
        tab.ShowNewCardCount(0);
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

    /// <summary>Shows how many cards of this tab are new.</summary>
    public void ShowNewCardCount(int count)
    {
        newCardCount?.SetTextDirectly($"{count}");
        newCardCount?.Object.Parent!.SetActive(count > 0);
    }

    public void SetButtonInteractable(bool interactable) => m_button.IsInteractable = interactable;

    public void OnButtonClick() => m_onPressAction?.Invoke(Type, m_isActive);
}
