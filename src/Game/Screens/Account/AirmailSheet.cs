/*
 * Draws the letter from back to front: shadow, outline, paper, slanted stripes, bevel and finally
 * the writing area, which leaves the stripes visible only along the edge.
 */
using SkiaSharp;

namespace Korvu.Game.Screens.Account;

/// <summary>A sheet of paper with the red and blue edge of an airmail letter.</summary>
sealed record AirmailSheet : Artwork
{
    const float EdgeWidth = 26, StripeSpacing = 56;

    public override Vector4 Overhang => Overhangs.ForOutlineAndShadow(outlineWidth: 8, shadowSize: 34);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        using var sheet = Skia.RoundRect(area, 22);
        canvas.DrawShadow(sheet, size: 34, strength: 0.6f);
        // Drawn before the fill, which then covers whatever part of the outline lies inside the
        // sheet.
        canvas.Stroke(sheet, Skia.Ink, 15);
        canvas.Fill(sheet, Skia.Hex("#FFF6E2"));
        using (new SKAutoCanvasRestore(canvas))
        {
            canvas.ClipPath(sheet, antialias: true);
            var slantWidth = area.Height * 0.6f;
            // Stripes lean right by slantWidth, so the first starts that far left of the sheet to
            // cover its corner. For 400 by 200 the slant is 120, and ten stripes start below the
            // limit of 520.
            for (var i = 0; i * StripeSpacing < area.Width + slantWidth; i++)
            {
                var x = area.Left - slantWidth + i * StripeSpacing;
                using var stripe = Skia.Polygon(new(x, area.Bottom), new(x + StripeSpacing / 2, area.Bottom),
                    new(x + StripeSpacing / 2 + slantWidth, area.Top), new(x + slantWidth, area.Top));
                canvas.Fill(stripe, Skia.Hex(i % 2 == 0 ? "#E8485A" : "#3A86DE"));
            }
        }
        canvas.DrawBevel(sheet, width: 6, SKColors.White.WithOpacity(0.7f), Skia.Ink.WithOpacity(0.3f));
        using var writingArea = Skia.RoundRect(SKRect.Inflate(area, -EdgeWidth, -EdgeWidth), 12);
        canvas.DrawPaper(writingArea, outlineWidth: 5);
    }
}
