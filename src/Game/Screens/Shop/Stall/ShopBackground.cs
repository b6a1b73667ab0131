/*
 * Paints a sunset landscape on the left and a plank wall on the right, from the farthest layer to
 * the nearest. Only the sky and the right edge of the wall follow the given area. The other
 * positions are fixed numbers, so they fit an area that starts at (0, 0).
 */
using SkiaSharp;

namespace Korvu.Game.Screens.Shop;

sealed record ShopBackground : Artwork
{
    const float WallLeftX = 490;

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        using (var sky = Skia.RoundRect(area, 0))
            canvas.FillWithGradient(sky, Skia.Hex("#FF8FA0"), Skia.Hex("#FFE2B4"));
        canvas.DrawGlow(260, 520, 620, Skia.Hex("#FFF6D0"), strength: 0.9f);
        using (var sun = Skia.Circle(260, 500, 236))
            canvas.FillWithGradient(sun, Skia.Hex("#FFFBE8"), Skia.Hex("#FFE9B8"));
        PaintHills(canvas, valleyY: 640, height: 130, Skia.Hex("#FFB48E"));
        canvas.DrawIcon("pagoda", Skia.Point(124, 560), 210, Skia.Hex("#F79A88"));
        canvas.DrawIcon("pagoda", Skia.Point(432, 600), 170, Skia.Hex("#F79A88"));
        PaintHills(canvas, valleyY: 720, height: 90, Skia.Hex("#EE8080"));
        canvas.DrawIcon("bonsai-tree", Skia.Point(80, 650), 260, Skia.Hex("#D85F74"));

        var wallArea = new SKRect(WallLeftX, 60, area.Right, 800);
        using (var wall = Skia.RoundRect(wallArea, 4))
            canvas.DrawPlanks(wall, Skia.Hex("#B42A5C"), plankWidth: 110, upright: true, shadowSize: 20);
        // The shadow is strongest down to y = 130 and gone from y = 420, because the gradient is
        // clamped at both ends.
        using (var shadowGradient = SKShader.CreateLinearGradient(Skia.Point(0, 130), Skia.Point(0, 420),
            [Skia.Hex("#5A1048").WithOpacity(0.7f), Skia.Hex("#5A1048").WithOpacity(0)], SKShaderTileMode.Clamp))
        using (var shadowPaint = new SKPaint { Shader = shadowGradient })
            canvas.DrawRect(wallArea, shadowPaint);
        // This saves the canvas before the clip and restores it when the method ends, so the clip
        // does not reach later painting.
        using var restore = new SKAutoCanvasRestore(canvas);
        canvas.ClipRect(wallArea);
        // The loop goes 200 past the right edge, so a glow centred just outside still lights the
        // wall.
        for (var x = WallLeftX + 170; x < area.Right + 200; x += 520)
            canvas.DrawGlow(x, 500, 420, Skia.Hex("#FF9A60"), strength: 0.42f);
    }

    static void PaintHills(SKCanvas canvas, float valleyY, float height, SKColor color)
    {
        using var hills = Skia.Path(path =>
        {
            path.MoveTo(0, 900);
            // The factor stays between 0 and 1, so the ridge lies between valleyY - height and
            // valleyY, for example from 510 to 640.
            for (var x = 0f; x <= WallLeftX + 20; x += 20)
                path.LineTo(x, valleyY
                    - height * (0.5f + 0.3f * MathF.Sin(x / 110 + valleyY) + 0.2f * MathF.Sin(x / 47)));
            path.LineTo(WallLeftX + 20, 900);
            path.Close();
        });
        canvas.Fill(hills, color);
    }
}
