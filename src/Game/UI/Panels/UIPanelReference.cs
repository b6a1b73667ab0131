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

    /// <summary>Null for the canvas that most panels share.</summary>
    public UICanvasSettings? CustomCanvas { get; init; }

    /// <summary>Gives the panel its own canvas at <see cref="SortingOrder"/>.</summary>
    public bool UseOwnCanvas { get; init; }

    public int SortingOrder { get; init; }

    /// <summary>The panel shows data that only a signed-in player has, so tests and tools cannot create it.</summary>
    public bool NeedsPlayer { get; init; }

    /// <summary>
    /// Creates the panel while the panel service starts, for services that need it from the beginning.
    /// </summary>
    public bool InitialiseImmediately { get; init; }

    /// <summary>Describes a panel whose objects are built by <paramref name="build"/>.</summary>
    public static UIPanelReference Of<T>(PanelID id, Action<T> build) where T : UIPanel, new() =>
        new(id, typeof(T), panelObject => panelObject.Add(build));

    /// <summary>Creates the panel as an inactive object. None of its own methods run before it is shown.</summary>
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
