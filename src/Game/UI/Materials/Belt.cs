using SkiaSharp;

namespace Korvu.Game.UI.Materials;

/// <summary>
/// A belt that shows a rank: the stripes on its end count the degree, and the stars lead to the next degree.
/// </summary>
/// <param name="Places">How many stars a degree needs.</param>
sealed record Belt(Color Dye, int Degree, int Stars, int Places = 4) : Artwork
{
    /// <summary>The ends of the belt hang below the rectangle.</summary>
    public override Vector4 Overhang => new(12, 70, 24, 16);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        var (dye, x, y) = (Dye.ToSkia(), area.Left, area.Top);
        using (var tail =
            Craft.Polygon(new(x + 46, y + 26), new(x + 84, y + 16), new(x + 116, y + 76), new(x + 80, y + 92)))
            canvas.Cloth(tail, dye.Shade(0.12f), 1, 5);
        using (var band = Craft.Round(area, 10))
            canvas.Cloth(band, dye, 4, 5, 8);
        using (var tail =
            Craft.Polygon(new(x + 26, y + 20), new(x + 62, y + 26), new(x + 40, y + 94), new(x + 2, y + 82)))
            canvas.Cloth(tail, dye, 1, 5, 6);
        var mark = dye.Red + dye.Green + dye.Blue > 600 ? Craft.Of("#C9892E") : Craft.Cream;
        for (var i = 0; i < Degree; i++)
        {
            var (left, top) = (x + 24 - i * 4, y + 48 + i * 9);
            using var stripe = Craft.Polygon(new(left, top), new(left + 28, top + 5), new(left + 26, top + 10),
                new(left - 2, top + 5));
            canvas.Fill(stripe, mark);
        }
        using (var knot = Craft.Round(SKRect.Create(x + 22, y - 8, 62, area.Height + 14), 18))
            canvas.Cloth(knot, dye.Light(0.08f), 2, 5, 6);
        var step = (area.Width - 112) / Places;
        for (var i = 0; i < Places; i++)
            if (i < Stars)
                canvas.Sign("round-star", x + 104 + (i + 0.5f) * step, area.MidY, 40, Craft.Of("#FFF3A8"),
                    Craft.Of("#FFB92E"), 4);
            else
                canvas.Sign("round-star", x + 104 + (i + 0.5f) * step, area.MidY, 38,
                    dye.Shade(0.5f), dye.Shade(0.6f), 0);
    }
}
