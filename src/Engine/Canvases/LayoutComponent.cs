namespace Korvu.Engine.Canvases;

/// <summary>
/// Sizes or places rectangles by a rule. It works before the next drawing when something it depends on has changed,
/// and leaves everything alone in between, so that tweens can move what it has placed.
/// </summary>
public abstract class LayoutComponent : Component
{
    int seen;
    bool isMarked = true;

    public RectTransform RectTransform => RectTransform.Of(Object);

    /// <summary>Asks for new places before the next drawing.</summary>
    public void Mark() => isMarked = true;

    /// <summary>Finds new places now, for all layouts from this object down.</summary>
    public void Rebuild() => Rebuild(Object);

    /// <summary>Works if something has changed, and tells whether it did.</summary>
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

    /// <summary>A number that changes with whatever decides the places.</summary>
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
