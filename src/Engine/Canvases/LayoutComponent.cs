namespace Korvu.Engine.Canvases;

/// <summary>
/// Arranges the rectangles of its object and of the object's children, but only when necessary, so that animations can
/// move them in the meantime.
/// </summary>
public abstract class LayoutComponent : Component
{
    int lastDependencyHash;
    bool isLayoutRequested = true;

    public RectTransform RectTransform => RectTransform.Of(Object);

    public void RequestLayout() => isLayoutRequested = true;

    public void ArrangeWithNestedLayouts() => ArrangeTree(Object);

    internal bool ArrangeIfNeeded()
    {
        if (!isLayoutRequested && lastDependencyHash == GetDependencyHash())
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
    protected abstract int GetDependencyHash();

    static void ArrangeTree(SceneObject root)
    {
        foreach (var child in root.Children)
            if (child.IsActive)
                ArrangeTree(child);
        foreach (var component in root.Components)
            if (component is LayoutComponent { IsActiveAndEnabled: true } layout)
                layout.ArrangeNow();
    }

    void ArrangeNow()
    {
        isLayoutRequested = false;
        Arrange();
        lastDependencyHash = GetDependencyHash();
    }
}
