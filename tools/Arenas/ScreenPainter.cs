namespace Korvu.Arenas;

/// <summary>
/// Paints the parts of a picture that are not 3D models, such as sky, mist and light. Positions are in screen pixels.
/// Public methods return the painter, so that calls can be chained.
/// </summary>
sealed partial class ScreenPainter(SKCanvas canvas, List<(SKPoint Position, float Size)> lamps)
{
    const int Left = ArenaLayout.Left, Top = ArenaLayout.Top, Right = ArenaLayout.Right, Bottom = ArenaLayout.Bottom;

    static SKColor Hex(string text) => ArenaLayout.Hex(text);

    ScreenPainter FillPicture(SKShader shader, SKBlendMode mode = SKBlendMode.SrcOver)
    {
        using var paint = new SKPaint
        {
            Shader = shader,
            BlendMode = mode,
            IsDither = true,
        };
        canvas.DrawRect(ArenaLayout.PictureArea, paint);
        shader.Dispose();
        return this;
    }

    public ScreenPainter VerticalGradient(float from, float to, params string[] colors) =>
        FillPicture(SKShader.CreateLinearGradient(new(0, from), new(0, to), ArenaLayout.HexColors(colors),
            SKShaderTileMode.Clamp));

    /// <summary>Brightens what is already painted.</summary>
    public ScreenPainter Glow(float x, float y, float r, params string[] colors) =>
        FillPicture(SKShader.CreateRadialGradient(new(x, y), r, ArenaLayout.HexColors(colors), SKShaderTileMode.Clamp),
            SKBlendMode.Screen);

    public ScreenPainter Vignette(string color) =>
        FillPicture(
            SKShader.CreateRadialGradient(
                new(960, 500), 1240, [Hex(color).WithOpacity(0), Hex(color).WithOpacity(0), Hex(color)], [0, 0.6f, 1],
                SKShaderTileMode.Clamp));

    public ScreenPainter Sky(float bottom, params string[] colors) => VerticalGradient(0, bottom, colors);

    /// <summary>Adds a round patch of mist.</summary>
    public ScreenPainter Haze(float x, float y, float r, string color, float amount) =>
        FillPicture(CreateRadialShader(x, y, r, Hex(color).WithOpacity(amount), Hex(color).WithOpacity(amount * 0.4f),
            Hex(color).WithOpacity(0)));

    static SKShader CreateVerticalShader(float from, float to, params SKColor[] colors) =>
        SKShader.CreateLinearGradient(new(0, from), new(0, to), colors, SKShaderTileMode.Clamp);

    static SKShader CreateRadialShader(float x, float y, float r, params SKColor[] colors) =>
        SKShader.CreateRadialGradient(new(x, y), r, colors, SKShaderTileMode.Clamp);
}
