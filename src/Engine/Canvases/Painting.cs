namespace Korvu.Engine.Canvases;

/// <summary>
/// Shows an artwork that is painted for the exact size of this rectangle. While the size is changing, the old picture
/// is stretched. A new picture is painted when the size has stayed the same for a frame.
/// </summary>
public sealed class Painting : Graphic
{
    PaintedArtwork? picture;
    ArtworkKey lastKey;

    public Painting() => IsRaycastTarget = true;

    public Artwork? Artwork { get; set; }

    /// <summary>
    /// Whether the first picture is still missing. Until it is painted, the children of this object are not drawn
    /// either.
    /// </summary>
    internal bool IsUnpainted => picture is null && Artwork is not null && RectTransform.Size is { X: >= 1, Y: >= 1 };

    protected internal override void Draw(QuadBatcher quads)
    {
        if (picture is null || Color.A <= 0)
            return;
        var overhang = picture.Key.Artwork.Overhang;
        quads.Add(picture.Material, RectTransform.Rect.Shrink(-overhang.X, -overhang.Y, -overhang.Z, -overhang.W),
            Vector2.Zero, Vector2.One, Color);
    }

    /// <summary>The artwork at the current size. Null if there is nothing to paint.</summary>
    internal ArtworkKey? GetArtworkKey(float pixelsPerUnit)
    {
        if (Artwork is null || RectTransform.Size is not { X: >= 1, Y: >= 1 } size)
            return null;
        return new ArtworkKey(Artwork, size, ArtworkCache.ChooseDensity(pixelsPerUnit));
    }

    /// <summary>
    /// Returns the artwork that should be shown but is not shown yet, or null if there is none. If there is nothing to
    /// paint, removes the old picture.
    /// </summary>
    internal ArtworkKey? FindMissingArtwork()
    {
        if (GetArtworkKey(Object.GetInParents<Canvas>()?.PixelsPerUnit ?? 1) is not { } key)
        {
            Show(null);
            return null;
        }
        var keepsSize = key.Size == lastKey.Size;
        lastKey = key;
        if (picture is { IsUsable: true } && (picture.Key == key || (!keepsSize && picture.Key.Artwork == Artwork)))
            return null;
        return key;
    }

    internal void Show(PaintedArtwork? next)
    {
        if (picture == next)
            return;
        picture?.RemoveViewer();
        picture = next;
        picture?.AddViewer();
    }

    protected override void OnEnable() => World.Canvases.Paintings.Add(this);

    protected override void OnDisable()
    {
        World.Canvases.Paintings.Remove(this);
        Show(null);
    }
}
