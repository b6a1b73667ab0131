namespace Quorvell.UIPanels;

/// <summary>What is known of a panel before it exists, and how it is made.</summary>
public sealed record UIPanelReference
{
    readonly Func<SceneObject, UIPanel> addPanel;

    UIPanelReference(PanelID id, Type type, Func<SceneObject, UIPanel> addPanel) => (PanelId, PanelType, this.addPanel) = (id, type, addPanel);

    public PanelID PanelId { get; }

    public Type PanelType { get; }

    public string Name => PanelType.Name;

    public IReadOnlyList<PanelTag> PanelTags { get; init; } = [];

    /// <summary>None for the canvas that most panels share.</summary>
    public UICanvasSettings? CustomCanvas { get; init; }

    /// <summary>Gives the panel a canvas to itself, at <see cref="SortingOrder"/>.</summary>
    public bool UseOwnCanvas { get; init; }

    public int SortingOrder { get; init; }

    /// <summary>Shows what only a player in a running game has, so it can be made nowhere else.</summary>
    public bool NeedsPlayer { get; init; }

    /// <summary>Makes the panel ready before the services that need it in their first phase.</summary>
    public bool InitialiseImmediately { get; init; }

    /// <summary>A panel that <paramref name="dress"/> furnishes with objects and wires to them.</summary>
    public static UIPanelReference Of<T>(PanelID id, Action<T> dress) where T : UIPanel, new() =>
        new(id, typeof(T), item => item.Add(dress));

    /// <summary>Makes the panel, inactive: it runs no hook of its own before it is first shown.</summary>
    internal UIPanel InstantiatePanel(SceneObject _parent)
    {
        var item = new SceneObject(Name, _parent, active: false) { Layer = Korvu.Game.Layers.UI };
        Korvu.Engine.Canvases.RectTransform.Of(item).Fill();
        var panel = addPanel(item);
        panel.Reference = this;
        return panel;
    }

    public override string ToString() => $"{Name} ({PanelId})";
}
