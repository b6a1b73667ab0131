namespace Korvu.Engine.Canvases;

/// <summary>
/// Shows an artwork painted for exactly the size it has, so that grain, fibres and seams never stretch. While the size
/// changes from frame to frame, the last picture stretches, and a new one is painted when the rectangle has come to
/// rest.
/// </summary>
public sealed class Painting : Graphic
{
    PaintedSheet? sheet;
    SheetKey wanted;

    public Painting() => RaycastTarget = true;

    public Artwork? Artwork { get; set; }

    /// <summary>Whether its first picture is still being painted. What lies on it would hang in the air.</summary>
    internal bool IsAwaited => sheet is null && Artwork is not null && RectTransform.Size is { X: >= 1, Y: >= 1 };

    protected internal override void Draw(QuadBatcher quads)
    {
        if (sheet is null || Color.A <= 0)
            return;
        var over = sheet.Key.Artwork.Overhang;
        quads.Add(sheet.Material, RectTransform.Rect.Shrink(-over.X, -over.Y, -over.Z, -over.W),
            Vector2.Zero, Vector2.One, Color);
    }

    /// <summary>What it shows at its present size; null for nothing.</summary>
    internal SheetKey? Wanted(float pixelsPerUnit) =>
        Artwork is not null && RectTransform.Size is { X: >= 1, Y: >= 1 } size
        ? new SheetKey(Artwork, size, PaintedSheets.Density(pixelsPerUnit)) : null;

    /// <summary>What is still to be painted for it, if anything.</summary>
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
