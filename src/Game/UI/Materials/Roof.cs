/*
 * Paints a curved wooden roof that narrows towards the top, and optionally covers it with tiles.
 * Paint builds the outline and hands it to DrawTiles, which clips the rows to it and then adds
 * round caps along the lower edge.
 */
using SkiaSharp;

namespace Korvu.Game.UI.Materials;

sealed record Roof(Color Color, bool IsTiled = false) : Artwork
{
    const float TileWidth = 46, ExtraTopOverhang = 24;

    public override Vector4 Overhang =>
        Overhangs.ForOutlineAndShadow(outlineWidth: 8, shadowSize: 16, edgeHeight: 4)
        + new Vector4(0, 0, 0, ExtraTopOverhang);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        // Both values shrink with small roofs: the inset reaches its limit of 44 at a width of
        // 550, the curve its 36 at a height of about 86.
        var (inset, curveHeight) = (MathF.Min(44, area.Width * 0.08f), MathF.Min(36, area.Height * 0.42f));
        var upperCornerY = area.Top + curveHeight * 0.7f;
        using var roof = Skia.Path(path =>
        {
            path.MoveTo(area.Left, area.Bottom);
            path.QuadTo(new(area.MidX, area.Bottom - curveHeight), new(area.Right, area.Bottom));
            path.LineTo(area.Right - inset, upperCornerY);
            path.QuadTo(new(area.MidX, upperCornerY - curveHeight), new(area.Left + inset, upperCornerY));
            path.Close();
        });
        canvas.DrawWood(roof, Color.ToSkia(), outlineWidth: 8, shadowSize: 16);
        if (IsTiled)
            DrawTiles(canvas, area, roof, curveHeight);
    }

    void DrawTiles(SKCanvas canvas, SKRect area, SKPath roof, float curveHeight)
    {
        var color = Color.ToSkia();
        // Rounding down spreads the tiles out: a width of 300 gives 6 columns, 50 apart. Below 46
        // there are none, and only the ridge is drawn.
        var columns = new (SKPoint Top, SKPoint Bottom)[(int)(area.Width / TileWidth)];
        for (var i = 0; i < columns.Length; i++)
        {
            var relativeX = (i + 0.5f) / columns.Length;
            var x = area.Left + area.Width * relativeX;
            // Follows the quadratic curve of the lower edge in Paint, which rises by half of
            // curveHeight in the middle. Change both together, or the caps leave the edge.
            var lowerEdgeY = area.Bottom - 2 * curveHeight * relativeX * (1 - relativeX);
            // The top moves 5% towards the middle, so the columns converge as the roof narrows. It
            // starts above the area, and the clip trims it.
            columns[i] = (new(float.Lerp(area.MidX, x, 0.95f), area.Top - 10), new(x, lowerEdgeY));
        }
        using (new SKAutoCanvasRestore(canvas))
        {
            canvas.ClipPath(roof, antialias: true);
            foreach (var (top, bottom) in columns)
            {
                using var gap = Skia.Line(new(top.X + TileWidth / 2, top.Y), new(bottom.X + TileWidth / 2, bottom.Y));
                canvas.Stroke(gap, color.Darken(0.55f), 9);
                using var highlight = Skia.Line(new(top.X - 5, top.Y), new(bottom.X - 5, bottom.Y));
                canvas.Stroke(highlight, color.Lighten(0.35f).WithOpacity(0.8f), 10);
            }
            using var ridge =
                Skia.Line(new(area.Left, area.Top + curveHeight * 0.55f),
                    new(area.MidX, area.Top + curveHeight * 0.2f),
                    new(area.Right, area.Top + curveHeight * 0.55f));
            canvas.Stroke(ridge, color.Darken(0.35f), 20);
        }
        // Drawn after the clip is restored, because the caps hang below the roof's edge.
        foreach (var (_, bottom) in columns)
        {
            using var cap = Skia.Circle(bottom.X, bottom.Y - 3, TileWidth * 0.36f);
            canvas.Stroke(cap, Skia.Ink, 7);
            canvas.FillWithGradient(cap, color.Lighten(0.3f), color.Darken(0.15f));
            using var center = Skia.Circle(bottom.X, bottom.Y - 3, TileWidth * 0.14f);
            canvas.Fill(center, color.Darken(0.35f));
        }
    }
}
