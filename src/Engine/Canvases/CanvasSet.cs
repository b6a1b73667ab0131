using Korvu.Engine.Tasks;

namespace Korvu.Engine.Canvases;

/// <summary>The active canvases of a world, from the lowest to the highest.</summary>
public sealed class CanvasSet
{
    /// <summary>
    /// More than layouts are ever nested; two that contradict each other stop here until the next frame.
    /// </summary>
    const int MaxRounds = 10;

    /// <summary>In square units of a canvas.</summary>
    const float LargeArea = 300_000;

    readonly List<Canvas> canvases = [];
    readonly HashSet<SheetKey> missingSheets = [];
    Task? paintingAside;
    bool isPainting, isDrawn;

    internal IReadOnlyList<Canvas> All => canvases;

    internal List<LayoutComponent> Layouts { get; } = [];

    internal List<Painting> Paintings { get; } = [];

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

    /// <summary>
    /// Lets frames come while new pictures are being painted; until then their places are empty. For when something
    /// covers the screen: otherwise a frame waits for its pictures.
    /// </summary>
    public bool PaintsAside { get; set; }

    /// <summary>Ends when everything on the canvases has its picture, or will have it as soon as it is drawn.</summary>
    public async Task WhenPainted()
    {
        do
            await World.Current.MainThread.NextFrame();
        while (isPainting && PaintsAside);
    }

    /// <summary>
    /// Paints the pictures of what is still hidden beside the game, so that no frame has to wait for them when it is
    /// shown. Of paintings only the large ones: the others are painted within a frame.
    /// </summary>
    public void PaintAhead(SceneObject hidden)
    {
        // Without a window nobody looks.
        if (!isDrawn)
            return;
        var fineness = hidden.GetInParents<Canvas>()?.Root.PixelsPerUnit ?? 1;
        var sprites = hidden.AllInChildren<Image>(includeInactive: true)
            .Select(static image => image.Sprite).Distinct().ToArray();
        // Whoever is asked for his size first may have to add his rectangle.
        var paintings = hidden.AllInChildren<Painting>(includeInactive: true).ToArray()
            .Select(painting => painting.Wanted(fineness)).OfType<SheetKey>()
            .Where(static key => key.Size.X * key.Size.Y > LargeArea).Distinct().ToArray();
        Task.Run(() =>
        {
            foreach (var sprite in sprites)
                sprite.Region(fineness);
            PaintedSheets.PaintAhead(paintings);
        }).Forget();
    }

    /// <summary>Collects what the canvases draw, once before each drawing.</summary>
    internal void Build()
    {
        Arrange();
        isDrawn = true;
        isPainting = PaintedSheets.Serve(Paintings, missingSheets, ref paintingAside, PaintsAside);
        for (var i = 0; i < canvases.Count; i++)
            canvases[i].Build();
        Atlas.Upload();
    }

    /// <summary>Draws the groups that are fading, each as a picture of its own.</summary>
    internal void DrawLayers(Painter painter)
    {
        for (var i = 0; i < canvases.Count; i++)
            canvases[i].DrawLayers(painter);
    }

    /// <summary>Draws what lies over all cameras, in pixels from the lower left corner of the screen.</summary>
    internal void DrawOver(Painter painter)
    {
        for (var i = 0; i < canvases.Count; i++)
            if (canvases[i].IsOverlay)
                canvases[i].Draw(painter);
    }

    /// <summary>Whether the camera shows a canvas that fills its view.</summary>
    internal bool Fill(Camera camera)
    {
        for (var i = 0; i < canvases.Count; i++)
            if (canvases[i].Root is { Mode: CanvasMode.Camera } root && root.Camera == camera)
                return true;
        return false;
    }

    /// <summary>
    /// Whether one that lies over all cameras, or fills the view of this one, hides what the others see.
    /// </summary>
    internal bool Hide(Camera? flat)
    {
        for (var i = 0; i < canvases.Count; i++)
            if (canvases[i] is { HidesAll: true } canvas
                && (canvas.IsOverlay || (flat is not null && canvas.Root.Camera == flat)))
                return true;
        return false;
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
}
