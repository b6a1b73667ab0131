/*
 * Adds soft white ellipses to a canvas, each blended over the earlier ones, with the transform
 * restored so that calls chain.
 */
namespace Korvu.Arenas;

/// <summary>Paints the lit places of a dark arena in white.</summary>
sealed class LightMask(SKCanvas canvas)
{
    public LightMask Spot(float x, float y, float radius, float strength)
    {
        using var restored = new SKAutoCanvasRestore(canvas);
        canvas.Translate(x, y);
        // Flattens circle and gradient alike: a radius of 100 reaches 100 sideways but 56 up and
        // down.
        canvas.Scale(1, 0.56f);
        using var paint = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(
                default,
                radius,
                [SKColors.White.WithOpacity(strength), SKColors.White.WithOpacity(strength * 0.66f),
                    SKColors.White.WithOpacity(0)],
                SKShaderTileMode.Clamp),
        };
        canvas.DrawCircle(0, 0, radius, paint);
        return this;
    }
}
