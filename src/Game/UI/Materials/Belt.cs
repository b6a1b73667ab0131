/*
 * Paints a tied belt from back to front: back tail, band, front tail with stripes, knot and
 * finally the stars. The order matters, because the knot hides where the tails and the band meet.
 * Tails, stripes and knot lie at fixed distances from the upper left corner, while the stars share
 * the width that remains.
 */
using SkiaSharp;

namespace Korvu.Game.UI.Materials;

/// <summary>A belt that shows a player's rank.</summary>
sealed record Belt(Color Color, int StripeCount, int StarCount, int MaxStarCount = 4) : Artwork
{
    public override Vector4 Overhang => new(12, 70, 24, 16);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        var (color, x, y) = (Color.ToSkia(), area.Left, area.Top);
        using (var backTail =
            Skia.Polygon(new(x + 46, y + 26), new(x + 84, y + 16), new(x + 116, y + 76), new(x + 80, y + 92)))
            canvas.DrawCloth(backTail, color.Darken(0.12f), foldCount: 1, outlineWidth: 5);
        using (var band = Skia.RoundRect(area, 10))
            canvas.DrawCloth(band, color, foldCount: 4, outlineWidth: 5, shadowSize: 8);
        using (var frontTail =
            Skia.Polygon(new(x + 26, y + 20), new(x + 62, y + 26), new(x + 40, y + 94), new(x + 2, y + 82)))
            canvas.DrawCloth(frontTail, color, foldCount: 1, outlineWidth: 5, shadowSize: 6);
        // The sum of the channels is at most 765. Very light belts, such as white with 765, get a
        // darker stripe, because cream would hardly show on them.
        var stripeColor = color.Red + color.Green + color.Blue > 600 ? Skia.Hex("#C9892E") : Skia.Cream;
        for (var i = 0; i < StripeCount; i++)
        {
            // Each stripe lies 4 further left and 9 lower than the one before, which follows the
            // slant of the front tail.
            var (left, top) = (x + 24 - i * 4, y + 48 + i * 9);
            using var stripe = Skia.Polygon(new(left, top), new(left + 28, top + 5), new(left + 26, top + 10),
                new(left - 2, top + 5));
            canvas.Fill(stripe, stripeColor);
        }
        using (var knot = Skia.RoundRect(SKRect.Create(x + 22, y - 8, 62, area.Height + 14), 18))
            canvas.DrawCloth(knot, color.Lighten(0.08f), foldCount: 2, outlineWidth: 5, shadowSize: 6);
        // Keeps the stars clear of the knot, which ends at x + 84. With a width of 432 and four
        // places the spacing is 80, and the centres lie at 144, 224, 304 and 384 from the left.
        var starSpacing = (area.Width - 112) / MaxStarCount;
        // Places from StarCount onwards show a dark, slightly smaller star without an outline, so
        // the row always has MaxStarCount places.
        for (var i = 0; i < MaxStarCount; i++)
            if (i < StarCount)
                canvas.DrawOutlinedIcon("round-star", x + 104 + (i + 0.5f) * starSpacing, area.MidY, 40,
                    Skia.Hex("#FFF3A8"), Skia.Hex("#FFB92E"), outlineWidth: 4);
            else
                canvas.DrawOutlinedIcon("round-star", x + 104 + (i + 0.5f) * starSpacing, area.MidY, 38,
                    color.Darken(0.5f), color.Darken(0.6f), outlineWidth: 0);
    }
}
