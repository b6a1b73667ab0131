using SkiaSharp;

namespace Korvu.Game.UI.Materials;

/// <summary>Darkens everything outside a circle.</summary>
/// <param name="CenterY">The vertical position of the centre, from 0 at the top to 1 at the bottom.</param>
/// <param name="Strength">How dark the corners get, from 0 to 1.</param>
sealed record Vignette(float CenterY = 0.55f, float Strength = 0.78f) : Artwork
{
    static readonly SKColor Dark = Skia.Hex("#12052E");

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        var (center, radius) = (new SKPoint(area.MidX, area.Top + area.Height * CenterY), area.Width * 0.62f);
        using var shader = SKShader.CreateRadialGradient(center, radius,
            [Dark.WithOpacity(0), Dark.WithOpacity(0), Dark.WithOpacity(Strength * 0.45f), Dark.WithOpacity(Strength)],
            [0, 0.42f, 0.76f, 1],
            SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, IsDither = true };
        canvas.DrawRect(area, paint);
    }
}
