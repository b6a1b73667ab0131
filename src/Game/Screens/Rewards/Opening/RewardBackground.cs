/*
 * Paints a night sky with stars, two rows of houses and three glows, from back to front. Later
 * layers cover earlier ones, so the order of the calls in Paint is what puts the darker row in
 * front and the light over both. Random generators with fixed seeds choose the stars and houses,
 * so the picture is the same at each painting. The heights of stars, ground and glow count from y
 * = 0, so they fit the sky where the area's top is 0.
 */
using SkiaSharp;

namespace Korvu.Game.Screens.Rewards.Opening;

/// <summary>A town at night, behind the rewards.</summary>
sealed record RewardBackground : Artwork
{
    public const float GlowYFromTop = 460;

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        canvas.FillWithGradient(area, gradientTop: area.Top, gradientBottom: area.Top + 900,
            [Skia.Hex("#1A0A4C"), Skia.Hex("#3A1286"), Skia.Hex("#6E28B4"), Skia.Hex("#C047B4"), Skia.Hex("#FF7E8E")],
            [0, 0.3f, 0.56f, 0.8f, 1]);
        var random = new Random(8);
        using (var starPaint = new SKPaint { IsAntialias = true })
            for (var i = 0; i < 150; i++)
            {
                // Each star takes four random numbers in turn, for opacity, x, y and radius.
                // Another draw in between would change the stars that follow.
                starPaint.Color = Skia.Hex("#F0E4FF").WithOpacity(0.25f + random.NextSingle() * 0.65f);
                canvas.DrawCircle(area.Left + random.NextSingle() * area.Width, random.Next(560),
                    0.8f + random.NextSingle() * 1.9f, starPaint);
            }
        PaintHousesAndBushes(canvas, area, groundY: 800, houseSize: 190, Skia.Hex("#8A34A4"), Skia.Hex("#6E2896"),
            windowColor: null, seed: 3);
        PaintHousesAndBushes(canvas, area, groundY: 880, houseSize: 260, Skia.Hex("#45208A"), Skia.Hex("#280F54"),
            windowColor: Skia.Hex("#FFB84A"), seed: 5);
        canvas.DrawGlow(area.MidX, GlowYFromTop, radius: 1100, Skia.Hex("#C03CD0"), strength: 0.55f);
        canvas.DrawGlow(area.MidX, GlowYFromTop, radius: 760, Skia.Hex("#FF7A3A"), strength: 0.85f);
        canvas.DrawGlow(area.MidX, GlowYFromTop, radius: 560, Skia.Hex("#FFD05A"), strength: 0.95f);
    }

    static void PaintHousesAndBushes(SKCanvas canvas, SKRect area, float groundY, float houseSize,
        SKColor topColor, SKColor bottomColor, SKColor? windowColor, int seed)
    {
        var random = new Random(seed);
        for (var x = area.Left - 40; x < area.Right + houseSize;
            x += houseSize * (0.8f + random.NextSingle() * 0.45f))
        {
            var floorCount = 1 + random.Next(3);
            for (var floor = 0; floor < floorCount; floor++)
            {
                // With a house size of 190 and the ground at 800, the floors have their tops at
                // about 720, 640 and 561. A wall is 0.5 sizes high but a floor only 0.42, so it
                // overlaps the roof below.
                var top = groundY - (floor + 1) * houseSize * 0.42f;
                var windowWidth = houseSize * 0.144f * (1 - floor * 0.2f);
                using (var wall =
                    Skia.RoundRect(Skia.Rect(x - windowWidth * 1.9f, top, windowWidth * 3.8f, houseSize * 0.5f), 4))
                    canvas.FillWithGradient(wall, topColor, bottomColor);
                using var roof = Skia.Path(path =>
                {
                    path.MoveTo(x - windowWidth * 3, top + 6);
                    path.QuadTo(Skia.Point(x - windowWidth * 1.5f, top - 4),
                        Skia.Point(x - windowWidth, top - houseSize * 0.16f));
                    path.LineTo(x + windowWidth, top - houseSize * 0.16f);
                    path.QuadTo(Skia.Point(x + windowWidth * 1.5f, top - 4), Skia.Point(x + windowWidth * 3, top + 6));
                    path.Close();
                });
                canvas.FillWithGradient(roof, topColor.Lighten(0.16f), bottomColor);
                // Without a window colour the random number is not drawn, because the first test
                // already decides. With one, a floor stays dark in one of three cases on average.
                if (windowColor is not { } color || random.Next(3) == 0)
                    continue;
                foreach (var windowLeft in (ReadOnlySpan<float>)[x - windowWidth * 1.4f, x + windowWidth * 0.4f])
                {
                    using var window = Skia.RoundRect(
                        Skia.Rect(windowLeft, top + houseSize * 0.13f, windowWidth, houseSize * 0.17f), 4);
                    canvas.FillWithGradient(window, color.Lighten(0.3f), color);
                }
            }
        }
        using var bushPaint = new SKPaint { IsAntialias = true, Color = bottomColor };
        // Circles 46 apart with a radius of at least 34 overlap, so the bushes form a line without
        // gaps.
        for (var x = area.Left; x < area.Right + 60; x += 46)
            canvas.DrawCircle(x, groundY + 22, 34 + random.Next(16), bushPaint);
        canvas.DrawRect(area.Left, groundY + 18, area.Width, 300, bushPaint);
    }
}
