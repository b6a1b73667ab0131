/*
 * Paints the cloth, the paper on it and finally the two rods, which overlap opposite edges of the
 * cloth.
 */
using SkiaSharp;

namespace Korvu.Game.UI.Materials;

/// <summary>A sheet of paper on cloth between two rods.</summary>
sealed record PaperScroll(Color ClothColor, bool HasUprightRods = false) : Artwork
{
    /// <summary>
    /// Upright rods reach 24 inwards and level ones 22, so apart from their outlines they stay off
    /// the paper.
    /// </summary>
    public const float ClothRimWidth = 26;

    public Color RodColor { get; init; } = Palette.DarkLacquer;

    /// <summary>
    /// The added 30 makes room for the rods and knobs. Upright ones reach 16 + 24 = 40 above the
    /// area, and the top overhang is 8 + 14.4 + 30 = 52.4.
    /// </summary>
    public override Vector4 Overhang =>
        Overhangs.ForOutlineAndShadow(outlineWidth: 8, shadowSize: 36) + new Vector4(30);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        using (var cloth = Skia.RoundRect(area, 8))
            canvas.DrawCloth(cloth, ClothColor.ToSkia(), foldCount: 0, outlineWidth: 7, shadowSize: 36);
        using (var sheet = Skia.RoundRect(SKRect.Inflate(area, -ClothRimWidth, -ClothRimWidth), 6))
            canvas.DrawPaper(sheet, outlineWidth: 4);
        if (HasUprightRods)
            foreach (var x in (ReadOnlySpan<float>)[area.Left - 20, area.Right - 24])
                PaintRod(canvas, new(x, area.Top - 16, x + 44, area.Bottom + 16), isUpright: true);
        else
            foreach (var y in (ReadOnlySpan<float>)[area.Top - 18, area.Bottom - 22])
                PaintRod(canvas, new(area.Left - 10, y, area.Right + 10, y + 40), isUpright: false);
    }

    void PaintRod(SKCanvas canvas, SKRect rod, bool isUpright)
    {
        // The knobs come first because each extends 14 under the rod, which hides its inner end.
        foreach (var end in (ReadOnlySpan<float>)[0, 1])
            canvas.DrawKnob(isUpright ? SKRect.Create(rod.Left + 6, end == 0 ? rod.Top - 24 : rod.Bottom - 14, 32, 38)
                : SKRect.Create(end == 0 ? rod.Left - 18 : rod.Right - 14, rod.Top - 8, 32, 56));
        using var shape = Skia.RoundRect(rod, 16);
        canvas.DrawWood(shape, RodColor.ToSkia(), isUpright, outlineWidth: 7, shadowSize: 14);
    }
}
