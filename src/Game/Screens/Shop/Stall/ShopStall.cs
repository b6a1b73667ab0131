/*
 * Paints the scene in layers: sky and sun, two rows of hills with pagodas and a tree, then the
 * plank wall with its shade and warm lights. Each layer hides part of the earlier ones, so new
 * scenery for the distance must go before the wall. Most coordinates are fixed, and only the sky
 * and the wall's right edge use the area.
 */
using SkiaSharp;

namespace Korvu.Game.Screens.Shop;

/// <summary>The back wall of the shop, with the town beside it.</summary>
sealed record ShopStall : Artwork
{
    /// <summary>The distance from the left edge of the picture to the wall.</summary>
    const float Wall = 490;

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        using (var sky = Craft.Round(area, 0))
            canvas.Fill(sky, Craft.Of("#FF8FA0"), Craft.Of("#FFE2B4"));
        canvas.Glow(260, 520, 620, Craft.Of("#FFF6D0"), 0.9f);
        using (var sun = Craft.Circle(260, 500, 236))
            canvas.Fill(sun, Craft.Of("#FFFBE8"), Craft.Of("#FFE9B8"));
        Hills(canvas, 640, 130, Craft.Of("#FFB48E"));
        canvas.Icon("pagoda", Craft.At(124, 560), 210, Craft.Of("#F79A88"));
        canvas.Icon("pagoda", Craft.At(432, 600), 170, Craft.Of("#F79A88"));
        Hills(canvas, 720, 90, Craft.Of("#EE8080"));
        canvas.Icon("bonsai-tree", Craft.At(80, 650), 260, Craft.Of("#D85F74"));

        var back = new SKRect(Wall, 60, area.Right, 800);
        using (var wall = Craft.Round(back, 4))
            canvas.Planks(wall, Craft.Of("#B42A5C"), 110, upright: true, shadow: 20);
        // The shade fades with height over the wall: opacity is 0.7 down to y = 130, about 0.35 at
        // y = 275 and 0 from y = 420.
        using (var shader = SKShader.CreateLinearGradient(Craft.At(0, 130), Craft.At(0, 420),
            [Craft.Of("#5A1048").Fade(0.7f), Craft.Of("#5A1048").Fade(0)], SKShaderTileMode.Clamp))
        using (var dusk = new SKPaint { Shader = shader })
            canvas.DrawRect(back, dusk);
        using var restored = new SKAutoCanvasRestore(canvas);
        canvas.ClipRect(back);
        // With a right edge of 1600 the lights are centred at 660, 1180 and 1700. The last centre
        // is off the wall, and the clip cuts its light at the edge.
        for (var x = Wall + 170; x < area.Right + 200; x += 520)
            canvas.Glow(x, 500, 420, Craft.Of("#FF9A60"), 0.42f);
    }

    static void Hills(SKCanvas canvas, float y, float height, SKColor color)
    {
        using var hills = Brush.Path(path =>
        {
            path.MoveTo(0, 900);
            // The hills run up to 20 behind the wall, so no gap shows at its left edge. The y
            // value also shifts the first wave, which gives the two rows different shapes.
            for (var x = 0f; x <= Wall + 20; x += 20)
                path.LineTo(x, y - height * (0.5f + 0.3f * MathF.Sin(x / 110 + y) + 0.2f * MathF.Sin(x / 47)));
            path.LineTo(Wall + 20, 900);
            path.Close();
        });
        canvas.Fill(hills, color);
    }
}
