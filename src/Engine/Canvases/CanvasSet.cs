using Korvu.Engine.Tasks;

namespace Korvu.Engine.Canvases;

/// <summary>All active canvases of a world, from back to front.</summary>
public sealed class CanvasSet
{
    /// <summary>
    /// The limit for repeated layout passes. If two layouts contradict each other, they continue in the next frame.
    /// </summary>
    const int MaxLayoutPasses = 10;

    /// <summary>The size from which a painting takes too long for a single frame, in square canvas units.</summary>
    const float LargeArea = 300_000;

    readonly List<Canvas> canvases = [];
    readonly HashSet<ArtworkKey> missingArtworks = [];
    Task? backgroundPainting;
    bool isPainting, wasDrawn;

    internal IReadOnlyList<Canvas> All => canvases;

    internal List<LayoutComponent> Layouts { get; } = [];

    internal List<Painting> Paintings { get; } = [];

    /// <summary>
    /// Updates the size and the order of the canvases. Called before input is processed and again before drawing.
    /// </summary>
    internal void Arrange()
    {
        for (var i = 0; i < canvases.Count; i++)
            canvases[i].Fit();
        ArrangeContents();
        // Insertion sort is fast here, because the order rarely changes. It also keeps the order of equal canvases.
        for (var i = 1; i < canvases.Count; i++)
            for (var j = i; j > 0 && Canvas.Compare(canvases[j], canvases[j - 1]) < 0; j--)
                (canvases[j], canvases[j - 1]) = (canvases[j - 1], canvases[j]);
    }

    /// <summary>
    /// Whether frames are drawn while new pictures are still being painted. Their places stay empty until then, so use
    /// this only while something covers the screen.
    /// </summary>
    public bool PaintsInBackground { get; set; }

    /// <summary>Completes when all pictures on the canvases are ready.</summary>
    public async Task WaitUntilPainted()
    {
        do
            await World.Current.MainThread.NextFrame();
        while (isPainting && PaintsInBackground);
    }

    /// <summary>
    /// Paints the pictures of a hidden object in the background, so that no frame has to wait when it is shown. Small
    /// paintings are left out, because they can be painted within a frame.
    /// </summary>
    public void PaintAhead(SceneObject hidden)
    {
        // Without a window nothing is drawn.
        if (!wasDrawn)
            return;
        var pixelsPerUnit = hidden.GetInParents<Canvas>()?.Root.PixelsPerUnit ?? 1;
        var sprites = hidden.AllInChildren<Image>(includeInactive: true)
            .Select(static image => image.Sprite).Distinct().ToArray();
        // KeyFor may add a component to the object, so all paintings are collected before the first call.
        var paintings = hidden.AllInChildren<Painting>(includeInactive: true).ToArray()
            .Select(painting => painting.KeyFor(pixelsPerUnit)).OfType<ArtworkKey>()
            .Where(static key => key.Size.X * key.Size.Y > LargeArea).Distinct().ToArray();
        Task.Run(() =>
        {
            foreach (var sprite in sprites)
                sprite.GetRegion(pixelsPerUnit);
            ArtworkCache.PaintAhead(paintings);
        }).Forget();
    }

    /// <summary>Collects everything that the canvases draw, once per frame.</summary>
    internal void Build()
    {
        Arrange();
        wasDrawn = true;
        isPainting =
            ArtworkCache.AssignPictures(Paintings, missingArtworks, ref backgroundPainting, PaintsInBackground);
        for (var i = 0; i < canvases.Count; i++)
            canvases[i].Build();
        Atlas.Upload();
    }

    /// <summary>Draws each group that fades as one into its own texture.</summary>
    internal void DrawLayers(Painter painter)
    {
        for (var i = 0; i < canvases.Count; i++)
            canvases[i].DrawLayers(painter);
    }

    /// <summary>Draws the canvases above all cameras, in pixels from the lower left corner of the screen.</summary>
    internal void DrawOverlays(Painter painter)
    {
        for (var i = 0; i < canvases.Count; i++)
            if (canvases[i].IsOverlay)
                canvases[i].Draw(painter);
    }

    /// <summary>Whether a canvas fills the view of this camera.</summary>
    internal bool FillsView(Camera camera)
    {
        for (var i = 0; i < canvases.Count; i++)
            if (canvases[i].Root is { Mode: CanvasMode.Camera } root && root.Camera == camera)
                return true;
        return false;
    }

    /// <summary>
    /// Whether a canvas covers the pictures of all cameras: either a canvas above the cameras, or one that fills the
    /// view of <paramref name="canvasCamera"/>.
    /// </summary>
    internal bool CoversView(Camera? canvasCamera)
    {
        for (var i = 0; i < canvases.Count; i++)
            if (canvases[i] is { CoversEverything: true } canvas
                && (canvas.IsOverlay || (canvasCamera is not null && canvas.Root.Camera == canvasCamera)))
                return true;
        return false;
    }

    internal void Add(Canvas canvas) => canvases.Add(canvas);

    internal void Remove(Canvas canvas) => canvases.Remove(canvas);

    /// <summary>Layouts can influence each other, so they are repeated until nothing changes.</summary>
    void ArrangeContents()
    {
        var changed = true;
        for (var pass = 0; changed && pass < MaxLayoutPasses; pass++)
        {
            changed = false;
            for (var i = 0; i < Layouts.Count; i++)
                changed |= Layouts[i].ArrangeIfNeeded();
        }
    }
}
