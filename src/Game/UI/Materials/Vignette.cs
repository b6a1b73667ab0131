using SkiaSharp;

namespace Korvu.Game.UI.Materials;

/// <summary>A spotlight. Everything outside it gets darker.</summary>
/// <param name="Height">The centre of the light, from the top of the rectangle, from 0 to 1.</param>
/// <param name="Strength">How dark the corners get.</param>
sealed record Vignette(float Height = 0.55f, float Strength = 0.78f) : Artwork
{
    static readonly SKColor Dark = Skia.Hex("#12052E");

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        var (middle, radius) = (new SKPoint(area.MidX, area.Top + area.Height * Height), area.Width * 0.62f);
        using var shader = SKShader.CreateRadialGradient(middle, radius,
            [Dark.WithOpacity(0), Dark.WithOpacity(0), Dark.WithOpacity(Strength * 0.45f), Dark.WithOpacity(Strength)],
            [0, 0.42f, 0.76f, 1],
            SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, IsDither = true };
        canvas.DrawRect(area, paint);
    }
}
