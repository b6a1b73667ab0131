using SkiaSharp;

namespace Korvu.Game.Screens.Shop;

/// <summary>The background of the shop: a wooden wall, and hills with pagodas to its left.</summary>
sealed record ShopBackground : Artwork
{
    /// <summary>The distance from the left edge of the picture to the wall.</summary>
    const float WallLeft = 490;

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        using (var sky = Skia.RoundRect(area, 0))
            canvas.Fill(sky, Skia.Hex("#FF8FA0"), Skia.Hex("#FFE2B4"));
        canvas.DrawGlow(260, 520, 620, Skia.Hex("#FFF6D0"), 0.9f);
        using (var sun = Skia.Circle(260, 500, 236))
            canvas.Fill(sun, Skia.Hex("#FFFBE8"), Skia.Hex("#FFE9B8"));
        PaintHills(canvas, 640, 130, Skia.Hex("#FFB48E"));
        canvas.DrawIcon("pagoda", Skia.Point(124, 560), 210, Skia.Hex("#F79A88"));
        canvas.DrawIcon("pagoda", Skia.Point(432, 600), 170, Skia.Hex("#F79A88"));
        PaintHills(canvas, 720, 90, Skia.Hex("#EE8080"));
        canvas.DrawIcon("bonsai-tree", Skia.Point(80, 650), 260, Skia.Hex("#D85F74"));

        var wallArea = new SKRect(WallLeft, 60, area.Right, 800);
        using (var wall = Skia.RoundRect(wallArea, 4))
            canvas.DrawPlanks(wall, Skia.Hex("#B42A5C"), 110, upright: true, shadowSize: 20);
        using (var shader = SKShader.CreateLinearGradient(Skia.Point(0, 130), Skia.Point(0, 420),
            [Skia.Hex("#5A1048").WithOpacity(0.7f), Skia.Hex("#5A1048").WithOpacity(0)], SKShaderTileMode.Clamp))
        using (var shade = new SKPaint { Shader = shader })
            canvas.DrawRect(wallArea, shade);
        using var restore = new SKAutoCanvasRestore(canvas);
        canvas.ClipRect(wallArea);
        for (var x = WallLeft + 170; x < area.Right + 200; x += 520)
            canvas.DrawGlow(x, 500, 420, Skia.Hex("#FF9A60"), 0.42f);
    }

    static void PaintHills(SKCanvas canvas, float y, float height, SKColor color)
    {
        using var hills = Skia.Path(path =>
        {
            path.MoveTo(0, 900);
            for (var x = 0f; x <= WallLeft + 20; x += 20)
                path.LineTo(x, y - height * (0.5f + 0.3f * MathF.Sin(x / 110 + y) + 0.2f * MathF.Sin(x / 47)));
            path.LineTo(WallLeft + 20, 900);
            path.Close();
        });
        canvas.Fill(hills, color);
    }
}
