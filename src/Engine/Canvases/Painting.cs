namespace Korvu.Engine.Canvases;

/// <summary>
/// Shows an artwork that is painted for its exact size, so that textures are never stretched. While the size is
/// changing, the last picture is stretched. It is painted again when the size stays the same.
/// </summary>
public sealed class Painting : Graphic
{
    PaintedSheet? sheet;
    SheetKey wanted;

    public Painting() => RaycastTarget = true;

    public Artwork? Artwork { get; set; }

    /// <summary>Whether its first picture is still missing. Graphics above it wait for it.</summary>
    internal bool IsAwaited => sheet is null && Artwork is not null && RectTransform.Size is { X: >= 1, Y: >= 1 };

    protected internal override void Draw(QuadBatcher quads)
    {
        if (sheet is null || Color.A <= 0)
            return;
        var over = sheet.Key.Artwork.Overhang;
        quads.Add(sheet.Material, RectTransform.Rect.Shrink(-over.X, -over.Y, -over.Z, -over.W),
            Vector2.Zero, Vector2.One, Color);
    }

    /// <summary>The picture that it needs at its current size, or null.</summary>
    internal SheetKey? Wanted(float pixelsPerUnit) =>
        Artwork is not null && RectTransform.Size is { X: >= 1, Y: >= 1 } size
        ? new SheetKey(Artwork, size, PaintedSheets.Density(pixelsPerUnit)) : null;

    /// <summary>The picture that still has to be painted, or null.</summary>
    internal SheetKey? Missing()
    {
        if (Wanted(Object.GetInParents<Canvas>()?.PixelsPerUnit ?? 1) is not { } key)
        {
            Show(null);
            return null;
        }
        var isResting = key.Size == wanted.Size;
        wanted = key;
        if (sheet is { IsUsable: true } && (sheet.Key == key || (!isResting && sheet.Key.Artwork == Artwork)))
            return null;
        return key;
    }

    internal void Show(PaintedSheet? next)
    {
        if (sheet == next)
            return;
        sheet?.Leave();
        sheet = next;
        sheet?.Enter();
    }

    protected override void OnEnable() => World.Canvases.Paintings.Add(this);

    protected override void OnDisable()
    {
        World.Canvases.Paintings.Remove(this);
        Show(null);
    }
}
