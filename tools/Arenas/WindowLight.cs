/*
 * Paints sunlight as patches of light, one for each pane in a grid of four columns and three rows
 * per window. The corners of a pane lie on the wall plane, slide along the ray down to the lit
 * height, and then go through toTexture to become canvas points. The same light can be painted on
 * surfaces of different heights by changing litSurfaceY and toTexture.
 */
namespace Korvu.Arenas;

/// <summary>Sunlight that falls through a row of windows onto the ground and the table.</summary>
/// <param name="RayDirection">Must point down and towards the viewer.</param>
sealed record WindowLight(float WallZ, float WallLeft, float WallRight, int WindowCount, float WindowBottom,
    float WindowTop, Vector3 RayDirection, string Color)
{
    public void Paint(SKCanvas canvas, float litSurfaceY, Func<float, float, SKPoint> toTexture,
        float opacityNearWall, float opacityNearViewer)
    {
        SKPoint ProjectToTexture(float x, float y)
        {
            // The factor is how many ray lengths it takes to sink from y to the surface. With y 5,
            // surface 1 and RayDirection.Y -2 it is 2, so the point lands at height 1. A
            // horizontal ray would divide by zero.
            var litPoint = new Vector3(x, y, WallZ) + RayDirection * ((y - litSurfaceY) / -RayDirection.Y);
            return toTexture(litPoint.X, litPoint.Z);
        }
        var color = ArenaLayout.ParseColor(Color);
        using var paint = new SKPaint
        {
            IsAntialias = true,
            BlendMode = SKBlendMode.ColorDodge,
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 2.5f),
            Shader = SKShader.CreateLinearGradient(
                new(0, toTexture(0, WallZ).Y), new(0, ProjectToTexture(0, WindowTop).Y),
                [color.WithOpacity(opacityNearWall), color.WithOpacity(opacityNearViewer)], [0.4f, 1],
                SKShaderTileMode.Clamp),
        };
        // Parts of a window that are lower than the lit surface do not shine on that surface.
        var shiningBottom = MathF.Max(WindowBottom, litSurfaceY + 0.05f);
        var windowWidth = (WallRight - WallLeft) / WindowCount;
        // The 0.3 keeps the frame even: a window 2.3 wide has panes 0.5 apart, and the last one
        // ends at 0.2 + 4 * 0.5 - 0.1 = 2.1, which leaves 0.2 on both sides.
        var (paneWidth, paneHeight) = ((windowWidth - 0.3f) / 4, (WindowTop - shiningBottom) / 3);
        for (var window = 0; window < WindowCount; window++)
            for (var column = 0; column < 4; column++)
                for (var row = 0; row < 3; row++)
                {
                    var left = WallLeft + window * windowWidth + 0.2f + column * paneWidth;
                    var bottom = shiningBottom + row * paneHeight;
                    var (right, top) = (left + paneWidth - 0.1f, bottom + paneHeight - 0.06f);
                    using var litArea = ArenaLayout.Polygon([
                        ProjectToTexture(left, bottom), ProjectToTexture(right, bottom),
                        ProjectToTexture(right, top), ProjectToTexture(left, top)]);
                    canvas.DrawPath(litArea, paint);
                }
    }
}
