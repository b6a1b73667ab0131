using SkiaSharp;

namespace Korvu.Game.Screens.Rewards.Opening;

/// <summary>A town at night, behind the rewards.</summary>
sealed record RewardBackground : Artwork
{
    public const float GlowY = 460;

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        canvas.Fill(area, area.Top, area.Top + 900,
            [Skia.Hex("#1A0A4C"), Skia.Hex("#3A1286"), Skia.Hex("#6E28B4"), Skia.Hex("#C047B4"), Skia.Hex("#FF7E8E")],
            [0, 0.3f, 0.56f, 0.8f, 1]);
        var random = new Random(8);
        using (var star = new SKPaint { IsAntialias = true })
            for (var i = 0; i < 150; i++)
            {
                star.Color = Skia.Hex("#F0E4FF").WithOpacity(0.25f + random.NextSingle() * 0.65f);
                canvas.DrawCircle(area.Left + random.NextSingle() * area.Width, random.Next(560),
                    0.8f + random.NextSingle() * 1.9f, star);
            }
        PaintHouses(canvas, area, 800, 190, Skia.Hex("#8A34A4"), Skia.Hex("#6E2896"), windowColor: null, seed: 3);
        PaintHouses(canvas, area, 880, 260, Skia.Hex("#45208A"), Skia.Hex("#280F54"), Skia.Hex("#FFB84A"), seed: 5);
        canvas.DrawGlow(area.MidX, GlowY, 1100, Skia.Hex("#C03CD0"), 0.55f);
        canvas.DrawGlow(area.MidX, GlowY, 760, Skia.Hex("#FF7A3A"), 0.85f);
        canvas.DrawGlow(area.MidX, GlowY, 560, Skia.Hex("#FFD05A"), 0.95f);
    }

    /// <summary>Paints a row of houses with bushes in front of them.</summary>
    static void PaintHouses(SKCanvas canvas, SKRect area, float ground, float houseWidth, SKColor light, SKColor dark,
        SKColor? windowColor, int seed)
    {
        var random = new Random(seed);
        for (var x = area.Left - 40; x < area.Right + houseWidth;
            x += houseWidth * (0.8f + random.NextSingle() * 0.45f))
        {
            var floors = 1 + random.Next(3);
            for (var floor = 0; floor < floors; floor++)
            {
                var top = ground - (floor + 1) * houseWidth * 0.42f;
                var floorSize = houseWidth * 0.36f * (1 - floor * 0.2f);
                using (var wall =
                    Skia.RoundRect(Skia.Rect(x - floorSize * 0.76f, top, floorSize * 1.52f, houseWidth * 0.5f), 4))
                    canvas.Fill(wall, light, dark);
                using var roof = Skia.Path(path =>
                {
                    path.MoveTo(x - floorSize * 1.2f, top + 6);
                    path.QuadTo(Skia.Point(x - floorSize * 0.6f, top - 4),
                        Skia.Point(x - floorSize * 0.4f, top - houseWidth * 0.16f));
                    path.LineTo(x + floorSize * 0.4f, top - houseWidth * 0.16f);
                    path.QuadTo(Skia.Point(x + floorSize * 0.6f, top - 4),
                        Skia.Point(x + floorSize * 1.2f, top + 6));
                    path.Close();
                });
                canvas.Fill(roof, light.Lighten(0.16f), dark);
                if (windowColor is not { } color || random.Next(3) == 0)
                    continue;
                foreach (var side in (ReadOnlySpan<float>)[-0.36f, 0.36f])
                {
                    using var window = Skia.RoundRect(
                        Skia.Rect(x + side * floorSize - floorSize * 0.2f, top + houseWidth * 0.13f,
                            floorSize * 0.4f, houseWidth * 0.17f), 4);
                    canvas.Fill(window, color.Lighten(0.3f), color);
                }
            }
        }
        using var bushPaint = new SKPaint { IsAntialias = true, Color = dark };
        for (var x = area.Left; x < area.Right + 60; x += 46)
            canvas.DrawCircle(x, ground + 22, 34 + random.Next(16), bushPaint);
        canvas.DrawRect(area.Left, ground + 18, area.Width, 300, bushPaint);
    }
}
