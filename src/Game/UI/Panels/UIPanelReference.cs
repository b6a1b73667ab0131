namespace Quorvell.UIPanels;

/// <summary>Describes a panel and how to create it.</summary>
public sealed record UIPanelReference
{
    readonly Func<SceneObject, UIPanel> addPanel;

    UIPanelReference(PanelID id, Type type, Func<SceneObject, UIPanel> addPanel) =>
        (PanelId, PanelType, this.addPanel) = (id, type, addPanel);

    public PanelID PanelId { get; }

    public Type PanelType { get; }

    public string Name => PanelType.Name;

    public IReadOnlyList<PanelTag> PanelTags { get; init; } = [];

    /// <summary>The settings of the panel's canvas. Null for the default settings.</summary>
    public UICanvasSettings? CustomCanvas { get; init; }

    /// <summary>
    /// Whether the panel has a canvas to itself, at <see cref="SortingOrder"/>. Otherwise, panels with equal canvas
    /// settings share one.
    /// </summary>
    public bool UseOwnCanvas { get; init; }

    public int SortingOrder { get; init; }

    /// <summary>Whether the panel needs a signed-in player. Tools without a player leave the panel out.</summary>
    public bool NeedsPlayer { get; init; }

    /// <summary>Initialises the panel while the panel service starts, because other services need it early.</summary>
    public bool InitialiseImmediately { get; init; }

    /// <summary>Describes a panel whose objects are built by <paramref name="build"/>.</summary>
    public static UIPanelReference Create<T>(PanelID id, Action<T> build) where T : UIPanel, new() =>
        new(id, typeof(T), panelObject => panelObject.Add(build));

    internal UIPanel InstantiatePanel(SceneObject _parent)
    {
        var panelObject = new SceneObject(Name, _parent, active: false) { Layer = Korvu.Game.Layers.UI };
        Korvu.Engine.Canvases.RectTransform.Of(panelObject).Fill();
        var panel = addPanel(panelObject);
        panel.Reference = this;
        return panel;
    }

    public override string ToString() => $"{Name} ({PanelId})";
}
