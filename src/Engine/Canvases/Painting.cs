namespace Korvu.Engine.Canvases;

/// <summary>
/// Shows an artwork that is painted for its exact size. While the size is changing, the old picture is stretched. A new
/// one is painted when the size stays the same for a frame.
/// </summary>
public sealed class Painting : Graphic
{
    PaintedArtwork? shown;
    ArtworkKey lastKey;

    public Painting() => RaycastTarget = true;

    public Artwork? Artwork { get; set; }

    /// <summary>
    /// Whether the first picture is still missing. Until it is painted, the children of this object are not drawn
    /// either.
    /// </summary>
    internal bool IsUnpainted => shown is null && Artwork is not null && RectTransform.Size is { X: >= 1, Y: >= 1 };

    protected internal override void Draw(QuadBatcher quads)
    {
        if (shown is null || Color.A <= 0)
            return;
        var overhang = shown.Key.Artwork.Overhang;
        quads.Add(shown.Material, RectTransform.Rect.Shrink(-overhang.X, -overhang.Y, -overhang.Z, -overhang.W),
            Vector2.Zero, Vector2.One, Color);
    }

    /// <summary>Describes the picture that the painting needs at its current size. Null if it needs none.</summary>
    internal ArtworkKey? KeyFor(float pixelsPerUnit)
    {
        if (Artwork is null || RectTransform.Size is not { X: >= 1, Y: >= 1 } size)
            return null;
        return new ArtworkKey(Artwork, size, ArtworkCache.ChooseDensity(pixelsPerUnit));
    }

    /// <summary>Describes the picture that still has to be painted. Null if there is none.</summary>
    internal ArtworkKey? MissingKey()
    {
        if (KeyFor(Object.GetInParents<Canvas>()?.PixelsPerUnit ?? 1) is not { } key)
        {
            Show(null);
            return null;
        }
        var keepsSize = key.Size == lastKey.Size;
        lastKey = key;
        if (shown is { IsUsable: true } && (shown.Key == key || (!keepsSize && shown.Key.Artwork == Artwork)))
            return null;
        return key;
    }

    internal void Show(PaintedArtwork? next)
    {
        if (shown == next)
            return;
        shown?.RemoveViewer();
        shown = next;
        shown?.AddViewer();
    }

    protected override void OnEnable() => World.Canvases.Paintings.Add(this);

    protected override void OnDisable()
    {
        World.Canvases.Paintings.Remove(this);
        Show(null);
    }
}
