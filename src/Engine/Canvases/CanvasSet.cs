namespace Korvu.Engine.Canvases;

/// <summary>The active canvases of a world, from the lowest to the highest.</summary>
public sealed class CanvasSet
{
    /// <summary>More than layouts are ever nested; two that contradict each other stop here until the next frame.</summary>
    const int MaxRounds = 10;

    readonly List<Canvas> canvases = [];
    internal CanvasSet(Stage stage) => stage.Overlay += DrawOverlays;

    internal IReadOnlyList<Canvas> All => canvases;

    internal List<LayoutComponent> Layouts { get; } = [];

    /// <summary>Sizes and sorts the canvases; before input looks for what it hits, and again before drawing.</summary>
    internal void Arrange()
    {
        for (var i = 0; i < canvases.Count; i++)
            canvases[i].Fit();
        ArrangeContents();
        // Few canvases in nearly the same order each time, and equals must keep theirs.
        for (var i = 1; i < canvases.Count; i++)
            for (var j = i; j > 0 && Canvas.Compare(canvases[j], canvases[j - 1]) < 0; j--)
                (canvases[j], canvases[j - 1]) = (canvases[j - 1], canvases[j]);
    }

    /// <summary>Collects what the canvases draw, once before each drawing.</summary>
    internal void Build()
    {
        Arrange();
        for (var i = 0; i < canvases.Count; i++)
            canvases[i].Build();
        Atlas.Upload();
    }

    internal void Add(Canvas canvas) => canvases.Add(canvas);

    internal void Remove(Canvas canvas) => canvases.Remove(canvas);

    /// <summary>One layout may resize what another one places, so they take turns until all are content.</summary>
    void ArrangeContents()
    {
        var changed = true;
        for (var round = 0; changed && round < MaxRounds; round++)
        {
            changed = false;
            for (var i = 0; i < Layouts.Count; i++)
                changed |= Layouts[i].WorkIfNeeded();
        }
    }

    void DrawOverlays(Painter painter)
    {
        for (var i = 0; i < canvases.Count; i++)
            if (canvases[i].IsOverlay)
                canvases[i].Draw(painter);
    }
}
