namespace Korvu.Engine.Canvases;

/// <summary>The active canvases of a world, from the lowest to the highest.</summary>
public sealed class CanvasSet(Stage stage)
{
    /// <summary>More than layouts are ever nested; two that contradict each other stop here until the next frame.</summary>
    const int MaxRounds = 10;

    readonly List<Canvas> canvases = [];
    readonly HashSet<SheetKey> missingSheets = [];

    internal IReadOnlyList<Canvas> All => canvases;

    internal List<LayoutComponent> Layouts { get; } = [];

    internal List<Painting> Paintings { get; } = [];

    /// <summary>
    /// The uppermost camera, if it sees nothing but canvases of its own. These are drawn flat over the finished picture,
    /// since the smoothing that edges of shapes need would more than double the cost of every letter.
    /// </summary>
    internal Camera? FlatCamera { get; private set; }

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
        PaintedSheets.Serve(Paintings, missingSheets);
        FlatCamera = null;
        FlatCamera = FindFlatCamera();
        for (var i = 0; i < canvases.Count; i++)
            canvases[i].Build();
        Atlas.Upload();
    }

    /// <summary>Draws what lies over all cameras, in pixels from the lower left corner of the screen.</summary>
    internal void DrawOver(Painter painter)
    {
        for (var i = 0; i < canvases.Count; i++)
            canvases[i].DrawOver(painter);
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

    Camera? FindFlatCamera()
    {
        Camera? top = null;
        foreach (var camera in stage.Cameras)
            if (camera.Target is null && (top is null || camera.Depth >= top.Depth))
                top = camera;
        if (top is not { Orthographic: true })
            return null;
        foreach (var renderer in stage.Renderers)
            if (renderer.IsFor(top) && renderer is not Canvas { Root.Mode: CanvasMode.Camera })
                return null;
        return top;
    }
}
