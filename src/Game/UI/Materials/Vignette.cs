/*
 * Lays a single radial gradient over the area, clear around the centre and darker outwards.
 */
using SkiaSharp;

namespace Korvu.Game.UI.Materials;

/// <summary>Darkens everything outside a circle.</summary>
/// <param name="CenterY">From 0 at the top to 1 at the bottom.</param>
sealed record Vignette(float CenterY = 0.55f, float MaxOpacity = 0.78f) : Artwork
{
    static readonly SKColor ShadowColor = Skia.Hex("#12052E");

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        var (center, radius) = (new SKPoint(area.MidX, area.Top + area.Height * CenterY), area.Width * 0.62f);
        // At a width of 1000 the radius is 620: clear up to about 260, then darkening to
        // MaxOpacity at 620. Clamp keeps that opacity all the way to the corners.
        using var shader = SKShader.CreateRadialGradient(center, radius,
            [ShadowColor.WithOpacity(0), ShadowColor.WithOpacity(0), ShadowColor.WithOpacity(MaxOpacity * 0.45f),
                ShadowColor.WithOpacity(MaxOpacity)],
            [0, 0.42f, 0.76f, 1],
            SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, IsDither = true };
        canvas.DrawRect(area, paint);
    }
}
