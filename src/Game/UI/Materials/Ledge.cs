/*
 * Paints horizontal planks and, over their upper end, a bright strip.
 */
using SkiaSharp;

namespace Korvu.Game.UI.Materials;

/// <summary>The front edge of a stage or a table.</summary>
sealed record Ledge : Artwork
{
    public override Vector4 Overhang => new(14);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        using var front = Skia.RoundRect(area, radius: 0);
        canvas.DrawPlanks(front, Palette.DarkLacquer.ToSkia(), plankWidth: 90, upright: false, outlineWidth: 0);
        using var topEdge = Skia.RoundRect(
            new SKRect(area.Left, area.Top - 4, area.Right, area.Top + 18), radius: 0);
        // Half of the stroke lies outside the strip, so ink reaches 4 + 6 = 10 above the area,
        // within the overhang of 14.
        canvas.Stroke(topEdge, Skia.Ink, 12);
        canvas.FillWithGradient(topEdge, Skia.Hex("#FFE0A0"), Skia.Hex("#D88A50"));
    }
}
