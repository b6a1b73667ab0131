using Korvu.Engine.Tasks;

namespace Korvu.Engine.Canvases;

/// <summary>All active canvases, from back to front.</summary>
public sealed class CanvasSet
{
    /// <summary>
    /// The limit for repeated layout passes. Without it, two layouts that contradict each other would never finish.
    /// </summary>
    const int MaxLayoutPasses = 10;

    /// <summary>The largest area that can be painted within a frame, in square canvas units.</summary>
    const float MaxAreaWithinFrame = 300_000;

    readonly List<Canvas> canvases = [];
    readonly HashSet<ArtworkKey> missingArtworks = [];
    Task? paintingTask;
    bool isPainting, wasDrawn;

    internal IReadOnlyList<Canvas> All => canvases;

    internal List<LayoutComponent> Layouts { get; } = [];

    internal List<Painting> Paintings { get; } = [];

    /// <summary>
    /// Updates the size, the layouts and the order of the canvases. Called before input is processed and again before
    /// drawing.
    /// </summary>
    internal void Arrange()
    {
        for (var i = 0; i < canvases.Count; i++)
            canvases[i].Fit();
        ArrangeContents();
        // Insertion sort is fast here, because the order rarely changes.
        for (var i = 1; i < canvases.Count; i++)
            for (var j = i; j > 0 && Canvas.Compare(canvases[j], canvases[j - 1]) < 0; j--)
                (canvases[j], canvases[j - 1]) = (canvases[j - 1], canvases[j]);
    }

    /// <summary>
    /// Whether frames are drawn before all their pictures are painted. Missing pictures leave gaps, so use this only
    /// while something covers the screen.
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
    /// Paints the pictures of a hidden object in the background, so that the object appears without a delay. Small
    /// paintings are left out, because they can be painted within a frame.
    /// </summary>
    public void PaintHiddenObject(SceneObject hiddenObject)
    {
        // Without a window, nothing is drawn and no pictures are needed.
        if (!wasDrawn)
            return;
        var pixelsPerUnit = hiddenObject.GetInParents<Canvas>()?.Root.PixelsPerUnit ?? 1;
        var sprites = hiddenObject.GetAllInChildren<Image>(includeInactive: true)
            .Select(static image => image.Sprite).Distinct().ToArray();
        // All paintings are collected first, because GetArtworkKey may add a component to their objects.
        var artworkKeys = hiddenObject.GetAllInChildren<Painting>(includeInactive: true).ToArray()
            .Select(painting => painting.GetArtworkKey(pixelsPerUnit)).OfType<ArtworkKey>()
            .Where(static key => key.Size.X * key.Size.Y > MaxAreaWithinFrame).Distinct().ToArray();
        Task.Run(() =>
        {
            foreach (var sprite in sprites)
                sprite.GetRegion(pixelsPerUnit);
            ArtworkCache.PaintAhead(artworkKeys);
        }).Forget();
    }

    /// <summary>Collects everything that the canvases draw, once per frame.</summary>
    internal void Build()
    {
        Arrange();
        wasDrawn = true;
        isPainting = ArtworkCache.AssignPictures(Paintings, missingArtworks, ref paintingTask, PaintsInBackground);
        for (var i = 0; i < canvases.Count; i++)
            canvases[i].Build();
        Atlas.Upload();
    }

    /// <summary>Draws each group that fades as a single picture into its own texture.</summary>
    internal void DrawLayers(Painter painter)
    {
        for (var i = 0; i < canvases.Count; i++)
            canvases[i].DrawLayers(painter);
    }

    /// <summary>Draws the canvases that are above all cameras.</summary>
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
    /// Whether an opaque canvas covers the screen, so that the cameras behind it need not be drawn. Such a canvas is
    /// an overlay, or fills the view of <paramref name="canvasCamera"/>, which is drawn after all other cameras.
    /// </summary>
    internal bool HidesOtherCameras(Camera? canvasCamera)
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
