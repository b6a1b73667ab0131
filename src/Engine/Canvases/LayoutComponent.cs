namespace Korvu.Engine.Canvases;

/// <summary>
/// Arranges rectangles automatically. It runs only when something relevant has changed, so that animations can move the
/// rectangles in between.
/// </summary>
public abstract class LayoutComponent : Component
{
    int seen;
    bool isMarked = true;

    public RectTransform RectTransform => RectTransform.Of(Object);

    /// <summary>Requests a new layout before the next frame.</summary>
    public void Mark() => isMarked = true;

    /// <summary>Updates this layout and all layouts below it immediately.</summary>
    public void Rebuild() => Rebuild(Object);

    /// <summary>Updates the layout if necessary. Returns whether it did.</summary>
    internal bool WorkIfNeeded()
    {
        if (!isMarked && seen == Dependencies())
            return false;
        Work();
        return true;
    }

    protected override void OnEnable()
    {
        Mark();
        World.Canvases.Layouts.Add(this);
    }

    protected override void OnDisable() => World.Canvases.Layouts.Remove(this);

    protected abstract void Arrange();

    /// <summary>A hash of everything that influences the layout.</summary>
    protected abstract int Dependencies();

    static void Rebuild(SceneObject at)
    {
        foreach (var child in at.Children)
            if (child.IsActive)
                Rebuild(child);
        foreach (var component in at.Components)
            if (component is LayoutComponent { IsActiveAndEnabled: true } layout)
                layout.Work();
    }

    void Work()
    {
        isMarked = false;
        Arrange();
        seen = Dependencies();
    }
}
