/*
 * Paints two decorations for the stage, each from the area it is given and without any state.
 * Valance hangs scalloped pieces of cloth side by side and covers their seams with tassels.
 * VersusStar lays a smaller cream star over a red one. Their random numbers have fixed seeds, so a
 * repaint gives the same picture.
 */
using SkiaSharp;

namespace Korvu.Game.Screens.Battle.PreBattle;

/// <summary>A short curtain along the top of a stage.</summary>
sealed record Valance(Color Color) : Artwork
{
    const int PieceCount = 7;

    public override Vector4 Overhang => new(10, 20, 10, 40);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        var pieceWidth = area.Width / PieceCount;
        for (var i = 0; i < PieceCount; i++)
        {
            var x = area.Left + i * pieceWidth;
            using var cloth = Skia.Path(path =>
            {
                // Each piece is 6 wider on both sides than its share, so neighbours overlap and no
                // gap opens at the seams. The curve's control point lies at 118, but the cloth
                // itself hangs down only to (26 + 118) / 2 = 72.
                path.MoveTo(x - 6, area.Top - 30);
                path.LineTo(x + pieceWidth + 6, area.Top - 30);
                path.LineTo(x + pieceWidth + 6, area.Top + 26);
                path.QuadTo(new(x + pieceWidth / 2, area.Top + 118), new(x - 6, area.Top + 26));
                path.Close();
            });
            canvas.DrawCloth(cloth, Color.ToSkia(), foldCount: 3, outlineWidth: 6, shadowSize: 18);
            using var hem = Skia.Path(path =>
            {
                path.MoveTo(x, area.Top + 22);
                path.QuadTo(new(x + pieceWidth / 2, area.Top + 108), new(x + pieceWidth, area.Top + 22));
            });
            // The wide dark stroke goes under the narrow brass one and leaves a rim of 4 on either
            // side of it.
            canvas.Stroke(hem, Skia.Ink, 17);
            canvas.Stroke(hem, Skia.Brass, 9);
        }
        // A loop of its own, so that no later piece of cloth covers a tassel. Starting at 1 leaves
        // out the outer ends: seven pieces have six seams.
        for (var i = 1; i < PieceCount; i++)
        {
            var x = area.Left + i * pieceWidth;
            using var tassel = Skia.Polygon(new(x - 12, area.Top + 34), new(x + 12, area.Top + 34),
                new(x + 17, area.Top + 82), new(x - 17, area.Top + 82));
            canvas.Stroke(tassel, Skia.Ink, 11);
            canvas.FillWithGradient(tassel, Skia.Hex("#FFD870"), Skia.Hex("#E08A2A"));
            canvas.DrawRivet(x, area.Top + 26, radius: 13);
        }
    }
}

/// <summary>The jagged star behind the word "VS" on the screen before a match.</summary>
sealed record VersusStar : Artwork
{
    public override Vector4 Overhang => new(30);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        // Only the width counts, so the area should be square.
        var radius = area.Width / 2;
        foreach (var (color, scale, seed) in (ReadOnlySpan<(SKColor, float, int)>)[(Skia.Hex("#E8402E"), 1, 4),
            (Skia.Cream, 0.72f, 7)])
        {
            var random = new Random(seed);
            var points = new SKPoint[36];
            for (var i = 0; i < points.Length; i++)
            {
                var (sine, cosine) = MathF.SinCos(i * MathF.Tau / points.Length);
                // Even points are tips of random length, from 0.84 to 1 of the radius, and odd
                // ones are notches at 0.66, which makes 18 spikes. The first tip points straight
                // up, and the rest follow clockwise.
                var pointRadius = radius * scale * (i % 2 == 0 ? 0.84f + random.NextSingle() * 0.16f : 0.66f);
                points[i] = new(area.MidX + sine * pointRadius, area.MidY - cosine * pointRadius);
            }
            using var star = Skia.Polygon(points);
            canvas.DrawShadow(star, size: 14);
            canvas.FillWithGradient(star, color.Lighten(0.1f), color.Darken(0.08f));
            Grain.Paper.Draw(canvas, star);
        }
    }
}
