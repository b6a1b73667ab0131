namespace Korvu.Engine.Canvases;

/// <summary>
/// Arranges rectangles automatically, but only when something relevant has changed. In the meantime, animations can
/// move the rectangles.
/// </summary>
public abstract class LayoutComponent : Component
{
    int arrangedHash;
    bool isRequested = true;

    public RectTransform RectTransform => RectTransform.Of(Object);

    /// <summary>Requests a new layout before the next frame.</summary>
    public void RequestLayout() => isRequested = true;

    /// <summary>Immediately updates this layout and the layouts of all child objects.</summary>
    public void Rebuild() => Rebuild(Object);

    /// <summary>Updates the layout if something relevant has changed. Returns whether it was updated.</summary>
    internal bool ArrangeIfNeeded()
    {
        if (!isRequested && arrangedHash == DependencyHash())
            return false;
        ArrangeNow();
        return true;
    }

    protected override void OnEnable()
    {
        RequestLayout();
        World.Canvases.Layouts.Add(this);
    }

    protected override void OnDisable() => World.Canvases.Layouts.Remove(this);

    protected abstract void Arrange();

    /// <summary>A hash of everything that influences the layout.</summary>
    protected abstract int DependencyHash();

    static void Rebuild(SceneObject node)
    {
        foreach (var child in node.Children)
            if (child.IsActive)
                Rebuild(child);
        foreach (var component in node.Components)
            if (component is LayoutComponent { IsActiveAndEnabled: true } layout)
                layout.ArrangeNow();
    }

    void ArrangeNow()
    {
        isRequested = false;
        Arrange();
        arrangedHash = DependencyHash();
    }
}
