/*
 * Builds the night scene in layers: sky, stars, a pale row of houses, a darker row with lit
 * windows, and three glows of shrinking radius on top. Row does the work for both rows and takes
 * their ground, size, colours and seed. The seeds are constants, so repeated paintings agree, but
 * the order in which random numbers are drawn is part of the picture.
 */
using SkiaSharp;

namespace Korvu.Game.Screens.Rewards.Opening;

/// <summary>A town at night, behind the rewards.</summary>
sealed record RewardNight : Artwork
{
    /// <summary>The distance from the upper edge to the centre of the light.</summary>
    public const float LightHeight = 460;

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        canvas.Fill(area, area.Top, area.Top + 900,
            [Craft.Of("#1A0A4C"), Craft.Of("#3A1286"), Craft.Of("#6E28B4"), Craft.Of("#C047B4"), Craft.Of("#FF7E8E")],
            [0, 0.3f, 0.56f, 0.8f, 1]);
        var random = new Random(8);
        using (var star = new SKPaint { IsAntialias = true })
            for (var i = 0; i < 150; i++)
            {
                star.Color = Craft.Of("#F0E4FF").Fade(0.25f + random.NextSingle() * 0.65f);
                canvas.DrawCircle(area.Left + random.NextSingle() * area.Width, random.Next(560),
                    0.8f + random.NextSingle() * 1.9f, star);
            }
        Row(canvas, area, 800, 190, Craft.Of("#8A34A4"), Craft.Of("#6E2896"), null, 3);
        Row(canvas, area, 880, 260, Craft.Of("#45208A"), Craft.Of("#280F54"), Craft.Of("#FFB84A"), 5);
        canvas.Glow(area.MidX, LightHeight, 1100, Craft.Of("#C03CD0"), 0.55f);
        canvas.Glow(area.MidX, LightHeight, 760, Craft.Of("#FF7A3A"), 0.85f);
        canvas.Glow(area.MidX, LightHeight, 560, Craft.Of("#FFD05A"), 0.95f);
    }

    /// <summary>A row of houses with curved roofs.</summary>
    static void Row(SKCanvas canvas, SKRect area, float ground, float width, SKColor light, SKColor low,
        SKColor? windows, int seed)
    {
        var random = new Random(seed);
        // The row starts 40 units left of the area and runs on beyond its right edge. The step is
        // 0.8 to 1.25 widths, which is 208 to 325 for a width of 260.
        for (var x = area.Left - 40; x < area.Right + width; x += width * (0.8f + random.NextSingle() * 0.45f))
        {
            var (floors, half) = (1 + random.Next(3), width * 0.36f);
            for (var floor = 0; floor < floors; floor++)
            {
                // Each higher floor is narrower by a fifth of the lowest: for a width of 260, part
                // is about 94, 75 and 56.
                var (top, part) = (ground - (floor + 1) * width * 0.42f, half * (1 - floor * 0.2f));
                using (var wall = Craft.Round(Craft.Box(x - part * 0.76f, top, part * 1.52f, width * 0.5f), 4))
                    canvas.Fill(wall, light, low);
                using var roof = Brush.Path(path =>
                {
                    path.MoveTo(x - part * 1.2f, top + 6);
                    path.QuadTo(Craft.At(x - part * 0.6f, top - 4), Craft.At(x - part * 0.4f, top - width * 0.16f));
                    path.LineTo(x + part * 0.4f, top - width * 0.16f);
                    path.QuadTo(Craft.At(x + part * 0.6f, top - 4), Craft.At(x + part * 1.2f, top + 6));
                    path.Close();
                });
                canvas.Fill(roof, light.Light(0.16f), low);
                // Wall and roof are already painted here, so skipping leaves a dark floor and not
                // a missing one.
                if (windows is not { } lamp || random.Next(3) == 0)
                    continue;
                // The offsets are the centres of the windows. Each is 0.4 parts wide and so spans
                // 0.16 to 0.56 parts from the middle, inside the wall's 0.76.
                foreach (var side in (ReadOnlySpan<float>)[-0.36f, 0.36f])
                {
                    using var window = Craft.Round(
                        Craft.Box(x + side * part - part * 0.2f, top + width * 0.13f, part * 0.4f, width * 0.17f), 4);
                    canvas.Fill(window, lamp.Light(0.3f), lamp);
                }
            }
        }
        using var hedge = new SKPaint { IsAntialias = true, Color = low };
        for (var x = area.Left; x < area.Right + 60; x += 46)
            canvas.DrawCircle(x, ground + 22, 34 + random.Next(16), hedge);
        // Together with the circles, this covers the feet of the lowest walls, which end 0.08
        // widths below the ground.
        canvas.DrawRect(area.Left, ground + 18, area.Width, 300, hedge);
    }
}
