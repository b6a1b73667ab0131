namespace Korvu.Arenas;

/// <summary>
/// Marks the lit places of a dark arena in white. An arena is dark if it has a <see cref="Arena.DimColor"/>.
/// </summary>
sealed class LightMask(SKCanvas canvas)
{
    /// <summary>A round spot of light on the ground. From the camera, it looks like an oval.</summary>
    public LightMask Spot(float x, float y, float r, float strength)
    {
        using var restored = new SKAutoCanvasRestore(canvas);
        canvas.Translate(x, y);
        canvas.Scale(1, 0.56f);
        using var paint = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(
                default,
                r,
                [SKColors.White.WithOpacity(strength), SKColors.White.WithOpacity(strength * 0.66f),
                    SKColors.White.WithOpacity(0)],
                SKShaderTileMode.Clamp),
        };
        canvas.DrawCircle(0, 0, r, paint);
        return this;
    }
}
