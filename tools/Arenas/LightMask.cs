namespace Korvu.Arenas;

/// <summary>Decides where an arena with a <see cref="Arena.DimColor"/> is lit: where the mask is white.</summary>
sealed class LightMask(SKCanvas canvas)
{
    /// <summary>A soft oval, because a round spot on the ground appears flattened.</summary>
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
