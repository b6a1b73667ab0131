/*
 * Paints a sheet of cloth as a rounded rectangle or a pennant, with an optional seam. CreateShape
 * builds both the edge and the seam, so they match.
 */
using SkiaSharp;

namespace Korvu.Game.UI.Materials;

sealed record ClothSheet(Color Color) : Artwork
{
    public float CornerRadius { get; init; } = 8;

    public int FoldCount { get; init; } = 3;

    public bool HasSeam { get; init; } = true;

    public float ShadowSize { get; init; } = 14;

    /// <summary>
    /// With 0 the sheet is a rounded rectangle. Otherwise the sides end this far above the bottom
    /// and meet in a point at the middle, and CornerRadius has no effect.
    /// </summary>
    public float PennantTipLength { get; init; }

    public override Vector4 Overhang => Overhangs.ForOutlineAndShadow(outlineWidth: 7, ShadowSize);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        using var cloth = CreateShape(area);
        canvas.DrawCloth(cloth, Color.ToSkia(), FoldCount, outlineWidth: 6, ShadowSize);
        if (!HasSeam)
            return;
        using var seam = CreateShape(SKRect.Inflate(area, -11, -11));
        canvas.DrawSeam(seam, Color.ToSkia());
    }

    SKPath CreateShape(SKRect area) =>
        PennantTipLength == 0 ? Skia.RoundRect(area, CornerRadius)
        : Skia.Polygon(new(area.Left, area.Top), new(area.Right, area.Top),
            new(area.Right, area.Bottom - PennantTipLength), new(area.MidX, area.Bottom),
            new(area.Left, area.Bottom - PennantTipLength));
}
