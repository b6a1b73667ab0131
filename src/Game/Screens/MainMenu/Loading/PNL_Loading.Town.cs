/*
 * Paints the pictures of the loading screen's town. PaintSkyline and PaintGate draw pictures that
 * appear once, while PaintHouses, PaintHedge and PaintRoad draw strips that ScrollingScenery
 * repeats side by side. These three therefore draw each shape at the positions from
 * GetWrappedPositions, which keeps the seam between two repeats invisible. The varied sizes and
 * places come from index arithmetic or a fixed random seed, so a strip looks the same each time it
 * is painted.
 */
using Korvu.Game.Screens.Results;
using SkiaSharp;

namespace Korvu.Game.Screens.MainMenu;

public sealed partial class PNL_Loading
{
    static void PaintSkyline(SKCanvas canvas, SKRect area)
    {
        using var sky = Skia.RoundRect(area, radius: 0);
        canvas.FillWithGradient(sky, Skia.Hex("#2F9CF0"), Skia.Hex("#FFE9C0"));
        foreach (var (relativeX, width, floors) in (ReadOnlySpan<(float, float, int)>)
            [(0.18f, 210, 3), (0.36f, 250, 2), (0.6f, 230, 4), (0.76f, 250, 2), (0.9f, 200, 3)])
            TheatreBackground.DrawHouse(canvas, area.Left + area.Width * relativeX, area.Top + 640, width, floors,
                Skia.Hex("#8CC8F0"), isLit: false);
        // The glow and the rays share one centre on the top edge and are drawn after the houses,
        // so their light also falls on the houses.
        var (sunX, sunY) = (area.Left + area.Width * 0.2f, area.Top);
        canvas.DrawGlow(sunX, sunY, radius: area.Width * 0.5f, Skia.Hex("#FFF8DC"), strength: 0.9f);
        canvas.DrawRays(sunX, sunY, radius: area.Width * 0.7f, Skia.Hex("#FFFBE8"),
            rayCount: 22, strength: 0.45f, endStrength: 0);
    }

    static void PaintHouses(SKCanvas canvas, SKRect area)
    {
        // The blur is much stronger horizontally than vertically, which suggests sideways speed.
        // It belongs to the layer, so it is applied to all houses together at Restore.
        using var motionBlur =
            new SKPaint { ImageFilter = SKImageFilter.CreateBlur(9, 2.5f, SKShaderTileMode.Repeat) };
        canvas.SaveLayer(motionBlur);
        string[] wallColors = ["#F2C9A0", "#E9B0A0", "#F6DDB0", "#D9B4C6"],
            roofColors = ["#6E7FB8", "#A8627E", "#5A9AA0", "#8A64A0"];
        // Six houses 320 apart fill the 1920-wide picture exactly, so the spacing also holds
        // across the seam. The last roof ends at 1610 + 322 = 1932, and its copy at -310 paints
        // the missing 12 units at the left edge.
        for (var i = 0; i < 6; i++)
            foreach (var x in GetWrappedPositions(i * 320 + 10, area.Width))
            {
                // The remainder varies the roof line without randomness: i = 1 gives 37 % 23 = 14,
                // so that wall starts at 0.48 of the height. The results lie between 0.34 and
                // 0.53.
                var top = area.Height * (0.34f + i * 37 % 23 / 100f);
                using var wall = Skia.RoundRect(new SKRect(x + 14, top, x + 296, area.Bottom), 6);
                canvas.FillWithGradient(wall, Skia.Hex(wallColors[i % 4]), Skia.Hex(wallColors[i % 4]).Darken(0.2f));
                for (var k = 0; k < 3; k++)
                {
                    using var window = Skia.RoundRect(SKRect.Create(x + 42 + k * 84, top + 62, 56, 76), 6);
                    canvas.FillWithGradient(window, Skia.Hex("#FFF2B8"), Skia.Hex("#FFC870"));
                }
                using var roof = Skia.Polygon(new(x - 12, top + 22), new(x + 46, top - 74), new(x + 264, top - 74),
                    new(x + 322, top + 22));
                canvas.FillWithGradient(roof, Skia.Hex(roofColors[i % 4]).Lighten(0.2f), Skia.Hex(roofColors[i % 4]));
            }
        canvas.Restore();
    }

    static void PaintHedge(SKCanvas canvas, SKRect area)
    {
        using var motionBlur =
            new SKPaint { ImageFilter = SKImageFilter.CreateBlur(12, 1.5f, SKShaderTileMode.Repeat) };
        canvas.SaveLayer(motionBlur);
        // 24 bushes 80 apart again add up to 1920, the width of the picture. A different count or
        // distance would leave a gap or a crowded spot at the seam.
        for (var i = 0; i < 24; i++)
            foreach (var x in GetWrappedPositions(i * 80, area.Width))
            {
                // Bushes 2, 9, 16 and 23 are in bloom.
                var isInBloom = i % 7 == 2;
                using var bush = Skia.Circle(x + 40, area.Height * (0.62f + i * 31 % 17 / 100f), 66 + i * 17 % 24);
                canvas.FillWithGradient(bush, Skia.Hex(isInBloom ? "#FFB8CC" : "#9CDE6A"),
                    Skia.Hex(isInBloom ? "#F08AA8" : "#4FAE5A"));
            }
        // Drawn after the bushes, so it covers them below 0.7 of the height.
        using var ground = Skia.RoundRect(SKRect.Create(0, area.Height * 0.7f, area.Width, area.Height), radius: 0);
        canvas.FillWithGradient(ground, Skia.Hex("#5DB85E"), Skia.Hex("#3F9A54"));
        canvas.Restore();
    }

    static void PaintRoad(SKCanvas canvas, SKRect area)
    {
        using var road = Skia.RoundRect(area, radius: 0);
        canvas.FillWithGradient(road, Skia.Hex("#FFE2A6"), Skia.Hex("#EFB97A"));
        // The fixed seed gives the same streaks on each painting. The order of the random calls
        // matters too, because another order would change the whole road.
        var random = new Random(3);
        for (var i = 0; i < 60; i++)
        {
            var (y, length) = (random.NextSingle() * area.Height, 80 + random.Next(260));
            // The random position is drawn once per streak, so its three copies stay exactly one
            // picture width apart.
            foreach (var x in GetWrappedPositions(random.Next(1920), area.Width))
            {
                using var streak = Skia.Line(new(x, y), new(x + length, y));
                // Streaks get thicker towards the bottom, from 4 at the top to 13 at a height of
                // 360, which makes them look nearer.
                canvas.Stroke(streak,
                    (i % 2 == 0 ? Skia.Hex("#FFF4D0") : Skia.Hex("#C98A52")).WithOpacity(0.45f),
                    width: 4 + y / 40);
            }
        }
    }

    static void PaintGate(SKCanvas canvas, SKRect area)
    {
        var (x, top, halfWidth) = (area.MidX, area.Top, area.Width / 2);
        using var gate = Skia.Path(path =>
        {
            foreach (var side in (ReadOnlySpan<int>)[-1, 1])
                path.AddRect(SKRect.Create(x + side * halfWidth * 0.6f - 11, top + 20, 22, area.Height - 20));
            path.AddRect(new SKRect(x - halfWidth * 0.86f, top + 46, x + halfWidth * 0.86f, top + 62));
            path.AddRect(new SKRect(x - 8, top + 20, x + 8, top + 50));
        });
        using var topBeam = Skia.Path(path =>
        {
            // The beam reaches 4 units past both sides and 6 above the area, so the painting
            // relies on the overhang with which it is added.
            path.MoveTo(x - halfWidth - 4, top - 6);
            path.QuadTo(new(x, top + 14), new(x + halfWidth + 4, top - 6));
            path.LineTo(x + halfWidth - 8, top + 24);
            path.QuadTo(new(x, top + 34), new(x - halfWidth + 8, top + 24));
            path.Close();
        });
        // The beam comes second so that it covers the tops of the posts. Each fill hides the inner
        // half of its 12-wide stroke and leaves an outline of 6.
        foreach (var part in (ReadOnlySpan<SKPath>)[gate, topBeam])
        {
            canvas.Stroke(part, Skia.Ink, width: 12);
            canvas.FillWithGradient(part, Skia.Hex("#FF8A5A"), Skia.Hex("#D8303F"));
        }
    }

    /// <summary>
    /// The picture repeats while it scrolls, so a shape that crosses one edge must continue at the opposite edge.
    /// </summary>
    static ReadOnlySpan<float> GetWrappedPositions(float x, float pictureWidth) =>
        new[] { x - pictureWidth, x, x + pictureWidth };
}
