namespace Korvu.Engine.Canvases;

/// <summary>
/// Shows an artwork that is painted for its exact size, so that textures are never stretched. While the size is
/// changing, the last picture is stretched. It is painted again when the size stays the same.
/// </summary>
public sealed class Painting : Graphic
{
    PaintedArtwork? shown;
    ArtworkKey lastKey;

    public Painting() => RaycastTarget = true;

    public Artwork? Artwork { get; set; }

    /// <summary>
    /// Whether the first picture is still missing. The children of this object are not drawn until then.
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

    /// <summary>The picture that the painting needs at its current size, or null.</summary>
    internal ArtworkKey? KeyFor(float pixelsPerUnit) =>
        Artwork is not null && RectTransform.Size is { X: >= 1, Y: >= 1 } size
        ? new ArtworkKey(Artwork, size, ArtworkCache.ChooseDensity(pixelsPerUnit)) : null;

    /// <summary>The picture that still has to be painted, or null.</summary>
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
