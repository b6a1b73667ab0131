using SkiaSharp;

namespace Korvu.Game.UI.Materials;

/// <summary>
/// A belt that shows a player's rank. Each colour has several degrees, which are shown as stripes. The stars show the
/// progress to the next degree.
/// </summary>
/// <param name="StarsPerDegree">How many stars lead to the next degree.</param>
sealed record Belt(Color Color, int Degree, int Stars, int StarsPerDegree = 4) : Artwork
{
    /// <summary>The ends of the belt hang below the rectangle.</summary>
    public override Vector4 Overhang => new(12, 70, 24, 16);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        var (color, x, y) = (Color.ToSkia(), area.Left, area.Top);
        using (var tail =
            Skia.Polygon(new(x + 46, y + 26), new(x + 84, y + 16), new(x + 116, y + 76), new(x + 80, y + 92)))
            canvas.DrawCloth(tail, color.Darken(0.12f), 1, 5);
        using (var band = Skia.RoundRect(area, 10))
            canvas.DrawCloth(band, color, 4, 5, 8);
        using (var tail =
            Skia.Polygon(new(x + 26, y + 20), new(x + 62, y + 26), new(x + 40, y + 94), new(x + 2, y + 82)))
            canvas.DrawCloth(tail, color, 1, 5, 6);
        var stripeColor = color.Red + color.Green + color.Blue > 600 ? Skia.Hex("#C9892E") : Skia.Cream;
        for (var i = 0; i < Degree; i++)
        {
            var (left, top) = (x + 24 - i * 4, y + 48 + i * 9);
            using var stripe = Skia.Polygon(new(left, top), new(left + 28, top + 5), new(left + 26, top + 10),
                new(left - 2, top + 5));
            canvas.Fill(stripe, stripeColor);
        }
        using (var knot = Skia.RoundRect(SKRect.Create(x + 22, y - 8, 62, area.Height + 14), 18))
            canvas.DrawCloth(knot, color.Lighten(0.08f), 2, 5, 6);
        var step = (area.Width - 112) / StarsPerDegree;
        for (var i = 0; i < StarsPerDegree; i++)
            if (i < Stars)
                canvas.DrawOutlinedIcon("round-star", x + 104 + (i + 0.5f) * step, area.MidY, 40, Skia.Hex("#FFF3A8"),
                    Skia.Hex("#FFB92E"), 4);
            else
                canvas.DrawOutlinedIcon("round-star", x + 104 + (i + 0.5f) * step, area.MidY, 38,
                    color.Darken(0.5f), color.Darken(0.6f), 0);
    }
}
