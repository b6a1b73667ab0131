/*
 * Holds the canvas and the lights that all methods of the painter share, and the helpers they
 * build on. A full-picture layer turns its colours into a shader with CreateVerticalGradient or
 * CreateRadialGradient and hands it to FillPicture, which paints it and returns the painter for
 * the next call.
 */
namespace Korvu.Arenas;

/// <summary>
/// Paints the 2D parts of an arena. Positions are in pixels of a 1920 x 1080 screen. The colour "#FFF3C0/55" has an
/// opacity of 55 percent.
/// </summary>
sealed partial class SceneryPainter(SKCanvas canvas, List<(SKPoint Position, float Size)> lights)
{
    const int Left = ArenaLayout.Left, Top = ArenaLayout.Top, Right = ArenaLayout.Right, Bottom = ArenaLayout.Bottom;

    static SKColor Hex(string text) => ArenaLayout.ParseColor(text);

    /// <summary>
    /// Takes ownership of the shader and disposes it after drawing, so callers must pass a new one
    /// each time. Dithering reduces visible bands in wide, slow gradients.
    /// </summary>
    SceneryPainter FillPicture(SKShader shader, SKBlendMode blendMode = SKBlendMode.SrcOver)
    {
        using var paint = new SKPaint
        {
            Shader = shader,
            BlendMode = blendMode,
            IsDither = true,
        };
        canvas.DrawRect(ArenaLayout.PictureArea, paint);
        shader.Dispose();
        return this;
    }

    public SceneryPainter VerticalGradient(float topY, float bottomY, params string[] colors) =>
        FillPicture(CreateVerticalGradient(topY, bottomY, ArenaLayout.ParseColors(colors)));

    /// <summary>
    /// The last colour continues beyond the radius, so it should be clear or black if the rest of
    /// the picture is to stay unchanged.
    /// </summary>
    public SceneryPainter Glow(float x, float y, float radius, params string[] colors) =>
        FillPicture(CreateRadialGradient(x, y, radius, ArenaLayout.ParseColors(colors)), SKBlendMode.Screen);

    /// <summary>
    /// The middle stays clear up to 744 pixels (0.6 * 1240) from (960, 500). The upper left corner
    /// of the screen is about 1082 away and gets some 68 percent of the effect.
    /// </summary>
    public SceneryPainter Vignette(string color) =>
        FillPicture(
            SKShader.CreateRadialGradient(
                new(960, 500), 1240, [Hex(color).WithOpacity(0), Hex(color).WithOpacity(0), Hex(color)], [0, 0.6f, 1],
                SKShaderTileMode.Clamp));

    public SceneryPainter Sky(float bottomY, params string[] colors) => VerticalGradient(0, bottomY, colors);

    public SceneryPainter Haze(float x, float y, float radius, string color, float opacity) =>
        FillPicture(CreateRadialGradient(x, y, radius, Hex(color).WithOpacity(opacity),
            Hex(color).WithOpacity(opacity * 0.4f), Hex(color).WithOpacity(0)));

    static SKShader CreateVerticalGradient(float topY, float bottomY, params SKColor[] colors) =>
        SKShader.CreateLinearGradient(new(0, topY), new(0, bottomY), colors, SKShaderTileMode.Clamp);

    static SKShader CreateRadialGradient(float x, float y, float radius, params SKColor[] colors) =>
        SKShader.CreateRadialGradient(new(x, y), radius, colors, SKShaderTileMode.Clamp);
}
