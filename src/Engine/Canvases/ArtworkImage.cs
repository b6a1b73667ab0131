/*
 * Draws the picture that ArtworkCache painted for this rectangle's artwork, size and density. The
 * cache asks for the key, checks whether the present picture may stay, and otherwise passes one to
 * Show, while Draw uses whatever picture is set.
 */
namespace Korvu.Engine.Canvases;

/// <summary>Shows an artwork that is painted for the exact size of this rectangle.</summary>
public sealed class ArtworkImage : Graphic
{
    PaintedArtwork? picture;
    Vector2 previousSize;

    public ArtworkImage() => IsRaycastTarget = true;

    public Artwork? Artwork { get; set; }

    internal bool IsWaitingForPicture =>
        picture is null && Artwork is not null && RectTransform.Size is { X: >= 1, Y: >= 1 };

    protected internal override void Draw(QuadBatcher quads)
    {
        if (picture is null || Color.A <= 0)
            return;
        var overhang = picture.Key.Artwork.Overhang;
        // Shrinking by negative amounts enlarges the rectangle by the overhang, which the texture
        // contains too.
        quads.Add(picture.Material, RectTransform.Rect.Shrink(-overhang.X, -overhang.Y, -overhang.Z, -overhang.W),
            Vector2.Zero, Vector2.One, Color);
    }

    internal ArtworkKey? GetArtworkKey() => GetArtworkKey(Object.GetInParents<Canvas>()?.PixelsPerUnit ?? 1);

    internal ArtworkKey? GetArtworkKey(float pixelsPerUnit)
    {
        if (Artwork is null || RectTransform.Size is not { X: >= 1, Y: >= 1 } size)
            return null;
        return new ArtworkKey(Artwork, size, ArtworkCache.ChooseDensity(pixelsPerUnit));
    }

    /// <summary>
    /// Call this once per update, because it remembers the size. When the width goes from 100 to
    /// 120, the first call keeps the old picture, and the next call at 120 refuses it, so the exact
    /// size gets painted.
    /// </summary>
    internal bool CanKeepPicture(ArtworkKey key)
    {
        var isResizing = key.Size != previousSize;
        previousSize = key.Size;
        // While the size changes, the old picture is stretched.
        return picture is { IsUsable: true }
            && (picture.Key == key || (isResizing && picture.Key.Artwork == key.Artwork));
    }

    internal void Show(PaintedArtwork? next)
    {
        if (picture == next)
            return;
        picture?.EndUse();
        picture = next;
        picture?.StartUse();
    }

    protected override void OnEnable() => World.Canvases.ArtworkImages.Add(this);

    protected override void OnDisable()
    {
        World.Canvases.ArtworkImages.Remove(this);
        // Ends the use of the picture, so the cache may free its texture.
        Show(null);
    }
}
