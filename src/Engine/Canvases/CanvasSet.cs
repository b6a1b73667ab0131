/*
 * Keeps the registered canvases, layouts and artwork images, and gets them ready for drawing.
 * PrepareFrame takes them through a fixed order: arrange, assign pictures, build quads, upload the
 * atlas. The drawing methods then use the result, so they must run after it. PrepareScreenFrame
 * also records whether pictures were missing, which WaitUntilPainted reads after the next frame.
 */
using Korvu.Engine.Tasks;

namespace Korvu.Engine.Canvases;

/// <summary>All active canvases, from back to front.</summary>
public sealed class CanvasSet
{
    /// <summary>Without a limit, two layouts that contradict each other would never finish.</summary>
    const int MaxLayoutPasses = 10;

    /// <summary>
    /// Compared with the width times the height of an artwork key. The comparison is strict, so 600
    /// by 500 is still left out.
    /// </summary>
    const float MinAreaToPaintAhead = 300_000;

    readonly List<Canvas> canvases = [];
    Task? paintingTask;
    /// <summary>
    /// Set once the first frame has been arranged; until then PaintAhead does nothing.
    /// </summary>
    bool hasBeenDrawn;

    internal IReadOnlyList<Canvas> All => canvases;

    internal List<LayoutComponent> Layouts { get; } = [];

    internal List<ArtworkImage> ArtworkImages { get; } = [];

    internal void Arrange()
    {
        // Sizes come first because layouts depend on them, and the sort below needs the updated
        // order.
        for (var i = 0; i < canvases.Count; i++)
            canvases[i].UpdateSizeAndOrder();
        ArrangeLayouts();
        // Insertion sort is fast here, because the order rarely changes.
        for (var i = 1; i < canvases.Count; i++)
            for (var j = i; j > 0 && Canvas.CompareBackToFront(canvases[j], canvases[j - 1]) < 0; j--)
                (canvases[j], canvases[j - 1]) = (canvases[j - 1], canvases[j]);
    }

    /// <summary>
    /// Whether frames appear before all their pictures are painted. Missing pictures leave gaps, so use this only
    /// while something covers the screen.
    /// </summary>
    public bool PaintsAsync { get; set; }

    /// <summary>Whether the last frame on the screen had gaps.</summary>
    internal bool HasMissingPictures { get; private set; }

    public async Task WaitUntilPainted()
    {
        // Waits for at least one frame, because HasMissingPictures describes the last frame and
        // knows nothing of objects shown since.
        do
            await World.Current.MainThread.NextFrame();
        while (HasMissingPictures && PaintsAsync);
    }

    public void PaintAhead(SceneObject hiddenObject)
    {
        if (!hasBeenDrawn)
            return;
        var pixelsPerUnit = hiddenObject.GetInParents<Canvas>()?.Root.PixelsPerUnit ?? 1;
        var sprites = hiddenObject.GetAllInChildren<Image>(includeInactive: true)
            .Select(static image => image.Sprite).Distinct().ToArray();
        // ToArray must come before GetArtworkKey, which may add components to the objects.
        var artworkKeys = hiddenObject.GetAllInChildren<ArtworkImage>(includeInactive: true).ToArray()
            .Select(image => image.GetArtworkKey(pixelsPerUnit)).OfType<ArtworkKey>()
            .Where(static key => key.Size.X * key.Size.Y > MinAreaToPaintAhead).Distinct().ToArray();
        // The arrays were filled beforehand, so the task does not walk the scene while the game
        // changes it.
        Task.Run(() =>
        {
            foreach (var sprite in sprites)
                sprite.GetOrPaintRegion(pixelsPerUnit);
            ArtworkCache.PaintAhead(artworkKeys);
        }).Forget();
    }

    internal void PrepareScreenFrame() => HasMissingPictures = PrepareFrame();

    /// <summary>Returns whether pictures are missing.</summary>
    internal bool PrepareFrame()
    {
        Arrange();
        hasBeenDrawn = true;
        var hasMissingPictures = ArtworkCache.UpdateImages(ArtworkImages, ref paintingTask, PaintsAsync);
        for (var i = 0; i < canvases.Count; i++)
            canvases[i].BuildQuads();
        // Must follow BuildQuads, because Image.Draw may paint sprites that the atlas lacks.
        Atlas.UploadNewPictures();
        return hasMissingPictures;
    }

    internal void DrawFadingLayersToTextures(Painter painter)
    {
        for (var i = 0; i < canvases.Count; i++)
            canvases[i].DrawFadingLayersToTextures(painter);
    }

    internal void DrawOverlays(Painter painter)
    {
        for (var i = 0; i < canvases.Count; i++)
            if (canvases[i].IsOverlay)
                canvases[i].Draw(painter);
    }

    internal bool HasCanvasFor(Camera camera)
    {
        for (var i = 0; i < canvases.Count; i++)
            if (canvases[i].Root is { Mode: CanvasMode.Camera } root && root.Camera == camera)
                return true;
        return false;
    }

    internal bool CoversScreen(Camera? topCanvasCamera)
    {
        for (var i = 0; i < canvases.Count; i++)
            if (canvases[i] is { HidesEverythingBehind: true } canvas
                && (canvas.IsOverlay || canvas.Root.Camera == topCanvasCamera))
                return true;
        return false;
    }

    internal void Add(Canvas canvas) => canvases.Add(canvas);

    internal void Remove(Canvas canvas) => canvases.Remove(canvas);

    /// <summary>
    /// Repeats until a pass changes nothing, since one layout can resize a rectangle that an
    /// earlier one depends on. If layout 0 depends on layout 1, the first pass arranges both, the
    /// second only layout 0, and the third finds nothing to do.
    /// </summary>
    void ArrangeLayouts()
    {
        var hasChanged = true;
        for (var pass = 0; hasChanged && pass < MaxLayoutPasses; pass++)
        {
            hasChanged = false;
            // The operator |= does not short-circuit, so a change in one layout does not skip the
            // rest.
            for (var i = 0; i < Layouts.Count; i++)
                hasChanged |= Layouts[i].ArrangeIfNeeded();
        }
    }
}
