/*
 * Covers the whole of Sight.Area with gradients, one layer over another, so the order of calls in
 * a chain decides what hides what. Down, Glow, Vignette and Haze each build a shader and pass it
 * to Wash, which draws it and disposes it; Sky goes through Down. The gradients clamp, so the
 * first and last colors run on beyond the ends.
 */
namespace Korvu.Arenas;

/// <summary>
/// Paints flat things in screen pixels. Every method returns the easel, so that a description is a chain of calls.
/// </summary>
sealed partial class Easel(SKCanvas canvas, List<(SKPoint At, float Size)> lamps)
{
    const int Left = Sight.Left, Top = Sight.Top, Right = Sight.Right, Bottom = Sight.Bottom;

    static SKColor P(string text) => Sight.P(text);

    /// <summary>
    /// Takes ownership of the shader, so a caller must not use it again. With Screen, black or
    /// clear parts leave the picture as it is, so a Glow whose last color is neither lightens
    /// everything beyond its radius.
    /// </summary>
    Easel Wash(SKShader shader, SKBlendMode mode = SKBlendMode.SrcOver)
    {
        using var paint = new SKPaint
        {
            Shader = shader,
            BlendMode = mode,
            IsDither = true,
        };
        canvas.DrawRect(Sight.Area, paint);
        shader.Dispose();
        return this;
    }

    public Easel Down(float from, float to, params string[] colors) =>
        Wash(SKShader.CreateLinearGradient(new(0, from), new(0, to), Sight.All(colors), SKShaderTileMode.Clamp));

    /// <summary>Light that brightens what lies below.</summary>
    public Easel Glow(float x, float y, float r, params string[] colors) =>
        Wash(SKShader.CreateRadialGradient(new(x, y), r, Sight.All(colors), SKShaderTileMode.Clamp),
            SKBlendMode.Screen);

    /// <summary>
    /// Stays clear up to 0.6 of the radius, 744 pixels from the center, then rises to the full
    /// color at 1240.
    /// </summary>
    public Easel Vignette(string color) =>
        Wash(
            SKShader.CreateRadialGradient(
                new(960, 500), 1240, [P(color).WithOpacity(0), P(color).WithOpacity(0), P(color)], [0, 0.6f, 1],
                SKShaderTileMode.Clamp));

    public Easel Sky(float bottom, params string[] colors) => Down(0, bottom, colors);

    /// <summary>A bright mist that covers what lies below.</summary>
    public Easel Haze(float x, float y, float r, string color, float amount) =>
        Wash(Radial(x, y, r, P(color).WithOpacity(amount), P(color).WithOpacity(amount * 0.4f),
            P(color).WithOpacity(0)));

    static SKShader Vertical(float from, float to, params SKColor[] colors) =>
        SKShader.CreateLinearGradient(new(0, from), new(0, to), colors, SKShaderTileMode.Clamp);

    static SKShader Radial(float x, float y, float r, params SKColor[] colors) =>
        SKShader.CreateRadialGradient(new(x, y), r, colors, SKShaderTileMode.Clamp);
}
