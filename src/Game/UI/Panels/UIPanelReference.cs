/*
 * Pairs a panel's id, type and tags with a delegate that adds the panel component to an object.
 * Create captures the concrete type, and InstantiatePanel later builds the object without having
 * to know that type.
 */
namespace Quorvell.UIPanels;

/// <summary>Describes a panel and how to create it.</summary>
public sealed record UIPanelReference
{
    readonly Func<SceneObject, UIPanel> addPanel;

    /// <summary>
    /// Private, so that Create sets the type and the delegate from the same T and they cannot
    /// disagree.
    /// </summary>
    UIPanelReference(PanelID id, Type type, Func<SceneObject, UIPanel> addPanel) =>
        (PanelId, PanelType, this.addPanel) = (id, type, addPanel);

    public PanelID PanelId { get; }

    public Type PanelType { get; }

    public string Name => PanelType.Name;

    public IReadOnlyList<PanelTag> PanelTags { get; init; } = [];

    /// <summary>Currently unused.</summary>
    public UICanvasSettings? CustomCanvas { get; init; }

    /// <summary>Currently unused.</summary>
    public bool UseOwnCanvas { get; init; }

    /// <summary>Currently unused.</summary>
    public int SortingOrder { get; init; }

    public bool NeedsSignIn { get; init; }

    /// <summary>Currently unused.</summary>
    public bool InitialiseImmediately { get; init; }

    public static UIPanelReference Create<T>(PanelID id, Action<T> build) where T : UIPanel, new() =>
        new(id, typeof(T), panelObject => panelObject.Add(build));

    internal UIPanel InstantiatePanel(SceneObject _parent)
    {
        // The object starts inactive, so the panel stays invisible until Show activates it.
        var panelObject = new SceneObject(Name, _parent, active: false) { Layer = Korvu.Game.Layers.UI };
        Korvu.Engine.Canvases.RectTransform.Of(panelObject).Fill();
        // The build action runs in here, before Reference is set, so it must not read the panel's
        // id or tags.
        var panel = addPanel(panelObject);
        panel.Reference = this;
        return panel;
    }

    public override string ToString() => $"{Name} ({PanelId})";
}
