using SkiaSharp;

namespace Korvu.Game.UI.Materials;

/// <summary>
/// A curved roof: of wood for notice boards and stalls, of tiles for a house. Its eaves are the lower edge of the
/// rectangle.
/// </summary>
sealed record Roof(Color Color, bool IsTiled = false) : Artwork
{
    const float TileWidth = 46;

    public override Vector4 Overhang => Overhangs.ForShadow(8, 16, 4) + new Vector4(0, 0, 0, 24);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        var (slope, bow) = (MathF.Min(44, area.Width * 0.08f), MathF.Min(36, area.Height * 0.42f));
        using var roof = Skia.Path(path =>
        {
            path.MoveTo(area.Left, area.Bottom);
            path.QuadTo(new(area.MidX, area.Bottom - bow), new(area.Right, area.Bottom));
            path.LineTo(area.Right - slope, area.Top + bow * 0.7f);
            path.QuadTo(new(area.MidX, area.Top - bow * 0.3f), new(area.Left + slope, area.Top + bow * 0.7f));
            path.Close();
        });
        canvas.DrawWood(roof, Color.ToSkia(), ink: 8, shadow: 16);
        if (IsTiled)
            LayTiles(canvas, area, roof, bow);
    }

    /// <summary>Draws rows of round tiles from the ridge down, each with a cap at its end.</summary>
    void LayTiles(SKCanvas canvas, SKRect area, SKPath roof, float bow)
    {
        var dye = Color.ToSkia();
        using (new SKAutoCanvasRestore(canvas))
        {
            canvas.ClipPath(roof, antialias: true);
            ForEachRow((top, foot) =>
            {
                using var gap = Skia.Line(new(top.X + TileWidth / 2, top.Y), new(foot.X + TileWidth / 2, foot.Y));
                canvas.Stroke(gap, dye.Darken(0.55f), 9);
                using var back = Skia.Line(new(top.X - 5, top.Y), new(foot.X - 5, foot.Y));
                canvas.Stroke(back, dye.Lighten(0.35f).WithOpacity(0.8f), 10);
            });
            using var ridge = Skia.Line(new(area.Left, area.Top + bow * 0.55f), new(area.MidX, area.Top + bow * 0.2f),
                new(area.Right, area.Top + bow * 0.55f));
            canvas.Stroke(ridge, dye.Darken(0.35f), 20);
        }
        ForEachRow((_, foot) =>
        {
            using var cap = Skia.Circle(foot.X, foot.Y - 3, TileWidth * 0.36f);
            canvas.Stroke(cap, Skia.Ink, 7);
            canvas.Fill(cap, dye.Lighten(0.3f), dye.Darken(0.15f));
            using var heart = Skia.Circle(foot.X, foot.Y - 3, TileWidth * 0.14f);
            canvas.Fill(heart, dye.Darken(0.35f));
        });

        void ForEachRow(Action<SKPoint, SKPoint> lay)
        {
            var rows = (int)((area.Width - TileWidth) / TileWidth);
            for (var i = 0; i <= rows; i++)
            {
                var place = (i + 0.5f) / (rows + 1);
                var x = area.Left + area.Width * place;
                // Tiles end on the curve of the eaves.
                lay(new(float.Lerp(area.MidX, x, 0.95f), area.Top - 10),
                    new(x, area.Bottom - 4 * bow * place * (1 - place) * 0.5f));
            }
        }
    }
}
