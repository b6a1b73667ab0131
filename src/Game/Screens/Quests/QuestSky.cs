/*
 * Paints the background in layers from far to near: sky, sun, clouds, two ranges of hills, houses
 * and trees. `Paint` sets the order and the positions, and the helper methods each draw one shape.
 * Later layers cover earlier ones, so the order of the calls matters. Many heights are fixed
 * numbers, whereas horizontal loops follow the width of the area.
 */
using SkiaSharp;

namespace Korvu.Game.Screens.Quests;

/// <summary>The background of the quest screen: a sky above the roofs of a town.</summary>
sealed record QuestSky : Artwork
{
    public override void Paint(SKCanvas canvas, SKRect area)
    {
        canvas.FillWithGradient(area, gradientTop: area.Top, gradientBottom: area.Bottom,
            [Skia.Hex("#1F86EA"), Skia.Hex("#4FB2F8"), Skia.Hex("#96DCFF"), Skia.Hex("#E4F7FF"), Skia.Hex("#FFF0CF")],
            [0, 0.25f, 0.5f, 0.75f, 1]);
        canvas.DrawGlow(area.Left + 320, 60, radius: 1000, Skia.Hex("#FFF8D8"), strength: 0.7f);
        canvas.DrawRays(area.Left + 320, 60, radius: 1500, Skia.Hex("#FFFBE6"), rayCount: 22, strength: 0.3f);
        foreach (var (x, y, size) in (ReadOnlySpan<(float, float, float)>)
            [(1700, 290, 420), (1070, 560, 360), (390, 720, 520), (1560, 700, 620)])
            PaintCloud(canvas, x, y, size);
        // The paler, higher range comes first, and the nearer one covers its foot.
        PaintHills(canvas, area, baseY: 920, height: 120, Skia.Hex("#A6DDF4"));
        PaintHills(canvas, area, baseY: 970, height: 70, Skia.Hex("#8FCDEB"));
        // The fixed seed gives the same town at each painting. Houses and trees draw from one
        // sequence, so an additional call to `Next` changes whatever is placed after it.
        var random = new Random(4);
        // Houses are 190 to 259 apart and 150 to 209 wide. The loop runs 200 past the right edge,
        // because a house is placed by its centre and one outside can still reach into the
        // picture.
        for (var x = area.Left; x < area.Right + 200; x += 190 + random.Next(70))
            PaintHouse(canvas, x, 1044 + random.Next(20), width: 150 + random.Next(60), wallBottom: area.Bottom);
        for (var x = area.Left + 90; x < area.Right; x += 236)
            PaintTree(canvas, x, 1050 + random.Next(24), size: 50);
    }

    static void PaintCloud(SKCanvas canvas, float x, float y, float size)
    {
        using var cloud = Skia.Path(path =>
        {
            // Offsets and radii are multiples of `size`. No circle reaches lower than 0.12 below
            // `y`, which is where the bar added next ends, so the cloud gets a flat underside.
            foreach (var (dx, dy, radius) in (ReadOnlySpan<(float, float, float)>)
                [(-0.36f, 0, 0.12f), (-0.2f, -0.07f, 0.17f), (0.02f, -0.12f, 0.22f),
                    (0.22f, -0.04f, 0.16f), (0.38f, 0.02f, 0.1f)])
                path.AddCircle(x + dx * size, y + dy * size, radius * size);
            path.AddRoundRect(new SKRoundRect(
                Skia.Rect(x - size * 0.46f, y, size * 0.94f, size * 0.12f), size * 0.06f));
        });
        canvas.FillWithGradient(cloud, SKColors.White, Skia.Hex("#CFEBFC"));
    }

    static void PaintHills(SKCanvas canvas, SKRect area, float baseY, float height, SKColor color)
    {
        using var hills = Skia.Path(path =>
        {
            path.MoveTo(area.Left, area.Bottom);
            // The two sines together vary by at most 0.5 around 0.5, so the hills stay between
            // `baseY - height` and `baseY`: 800 to 920 for the far range. Adding `baseY` inside
            // the sine gives the ranges different shapes.
            for (var x = area.Left; x <= area.Right; x += 20)
                path.LineTo(
                    x, baseY - height * (0.5f + 0.3f * MathF.Sin(x / 210 + baseY) + 0.2f * MathF.Sin(x / 87)));
            path.LineTo(area.Right, area.Bottom);
            path.Close();
        });
        canvas.FillWithGradient(hills, color.Lighten(0.2f), color);
    }

    static void PaintHouse(SKCanvas canvas, float x, float roofBottom, float width, float wallBottom)
    {
        // The wall starts 10 above the lower edge of the roof, which then covers the seam, and
        // ends 10 below `wallBottom`. A low roof still gets a wall of 120.
        using (var wall = Skia.RoundRect(
            Skia.Rect(x - width * 0.42f, roofBottom - 10, width * 0.84f, MathF.Max(120, wallBottom - roofBottom + 20)),
            4))
            canvas.FillWithGradient(wall, Skia.Hex("#FFF0DA"), Skia.Hex("#F3DCCB"));
        using var roof = Skia.Path(path =>
        {
            // The lower edge is 1.24 widths long and the ridge 0.52. The curves between them make
            // the eaves swing outwards.
            path.MoveTo(x - width * 0.62f, roofBottom);
            path.QuadTo(new(x - width * 0.36f, roofBottom - 10), new(x - width * 0.26f, roofBottom - width * 0.34f));
            path.LineTo(x + width * 0.26f, roofBottom - width * 0.34f);
            path.QuadTo(new(x + width * 0.36f, roofBottom - 10), new(x + width * 0.62f, roofBottom));
            path.Close();
        });
        canvas.FillWithGradient(roof, Skia.Hex("#6C96E6"), Skia.Hex("#3F66BC"));
        // Seven lines fan out from the ridge. The outermost go from 0.225 to 0.465 widths from the
        // centre, so they stay on the roof.
        for (var i = -3; i <= 3; i++)
        {
            using var tileEdge = Skia.Line(
                new(x + i * width * 0.075f, roofBottom - width * 0.33f), new(x + i * width * 0.155f, roofBottom - 3));
            canvas.Stroke(tileEdge, Skia.Hex("#2A4A98").WithOpacity(0.4f), 3);
        }
    }

    static void PaintTree(SKCanvas canvas, float x, float y, float size)
    {
        using var tree = Skia.Path(path =>
        {
            // The circles overlap in a single path, so one gradient covers the whole crown.
            foreach (var (dx, dy, radius) in (ReadOnlySpan<(float, float, float)>)
                [(-0.7f, 0.1f, 0.6f), (0, -0.35f, 0.8f), (0.75f, 0.05f, 0.62f), (0.1f, 0.35f, 0.7f)])
                path.AddCircle(x + dx * size, y + dy * size, radius * size);
        });
        canvas.FillWithGradient(tree, Skia.Hex("#FFD3E2"), Skia.Hex("#EC7FA6"));
    }
}
