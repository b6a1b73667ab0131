/*
 * Paints a raised wooden board, then a smaller paper sheet with an inner shadow that makes it look
 * sunken, and a rivet in each corner.
 */
using SkiaSharp;

namespace Korvu.Game.UI.Materials;

/// <summary>A lacquered board with a sheet of paper set into it.</summary>
sealed record FramedSheet(Color FrameColor, Color PaperColor) : Artwork
{
    public const float RimWidth = 20;

    /// <summary>
    /// These sizes must match those passed to DrawThickWood, or the shadow is given the wrong room.
    /// </summary>
    public override Vector4 Overhang => Overhangs.ForOutlineAndShadow(outlineWidth: 8, shadowSize: 34, edgeHeight: 14);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        canvas.DrawThickWood(area, radius: 40, FrameColor.ToSkia(), edgeHeight: 14, shadowSize: 34);
        using var sheet = Skia.RoundRect(SKRect.Inflate(area, -RimWidth, -RimWidth), radius: 24);
        canvas.DrawPaper(sheet, PaperColor.ToSkia(), outlineWidth: 5);
        canvas.DrawInnerShadow(sheet);
        // Only the rounded corners leave room here for rivets.
        foreach (var x in (ReadOnlySpan<float>)[area.Left + 19, area.Right - 19])
            foreach (var y in (ReadOnlySpan<float>)[area.Top + 19, area.Bottom - 19])
                canvas.DrawRivet(x, y);
    }
}
