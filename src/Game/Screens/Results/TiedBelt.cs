/*
 * Paints a knotted belt from back to front, first two hanging tails, then the curved band and last
 * the knot, which hides where the tails meet. PaintPart gives each piece the same outline and
 * shading.
 */
using SkiaSharp;

namespace Korvu.Game.Screens.Results;

/// <summary>A white belt, to be tinted with the colour of a player's rank.</summary>
sealed record TiedBelt : Artwork
{
    public override Vector4 Overhang => new(16);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        canvas.Translate(area.MidX, area.Top);
        // A single factor from the width scales both directions, so the area's height has no
        // influence on the drawing.
        canvas.Scale(area.Width / 300);
        foreach (var (angle, length) in (ReadOnlySpan<(float, float)>)[(26, 128), (-22, 136)])
        {
            // Undoes the shift and rotation after each tail; otherwise the second angle would add
            // to the first.
            using var restore = new SKAutoCanvasRestore(canvas);
            canvas.Translate(0, 32);
            canvas.RotateDegrees(angle);
            using var tail = Skia.RoundRect(Skia.Rect(-22, 0, 44, length), radius: 5);
            PaintPart(tail, bottomShade: 0.4f);
        }
        using var band = Skia.Path(path =>
        {
            path.MoveTo(-140, 6);
            path.QuadTo(new(0, 36), new(140, 6));
            path.LineTo(140, 50);
            path.QuadTo(new(0, 82), new(-140, 50));
            path.Close();
        });
        PaintPart(band, bottomShade: 0.24f);
        using var knot = Skia.RoundRect(Skia.Rect(-36, 10, 72, 64), radius: 20);
        PaintPart(knot, bottomShade: 0.16f);

        void PaintPart(SKPath part, float bottomShade)
        {
            // The fill covers the inner half of this stroke, which leaves a 6 unit outline.
            canvas.Stroke(part, Skia.Ink, width: 12);
            canvas.FillWithGradient(part, SKColors.White, SKColors.White.Mix(new SKColor(150, 140, 160), bottomShade));
        }
    }
}
