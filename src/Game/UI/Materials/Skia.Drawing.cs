/*
 * Provides the basic colour and drawing helpers that the artworks build on. The colour methods
 * return new values, and the drawing methods create their paints and shaders for one call and
 * dispose them.
 */
using SkiaSharp;

namespace Korvu.Game.UI.Materials;

static partial class Skia
{
    /// <summary>
    /// The amount should be from 0 to 1, as the byte casts do not clamp. Alpha is mixed too, so
    /// Darken and Lighten make a translucent colour more opaque: alpha 128 mixed halfway with 255
    /// gives 191.
    /// </summary>
    public static SKColor Mix(this SKColor from, SKColor to, float amount) => new(
        (byte)(from.Red + (to.Red - from.Red) * amount), (byte)(from.Green + (to.Green - from.Green) * amount),
        (byte)(from.Blue + (to.Blue - from.Blue) * amount), (byte)(from.Alpha + (to.Alpha - from.Alpha) * amount));

    /// <summary>Makes a colour darker and more violet.</summary>
    public static SKColor Darken(this SKColor color, float amount) => color.Mix(new SKColor(52, 22, 74), amount);

    public static SKColor Lighten(this SKColor color, float amount) => color.Mix(new SKColor(255, 250, 226), amount);

    /// <summary>
    /// Replaces the existing alpha instead of multiplying it; 0.5 gives 127.
    /// </summary>
    public static SKColor WithOpacity(this SKColor color, float alpha) => color.WithAlpha((byte)(alpha * 255));

    public static void Fill(this SKCanvas canvas, SKPath path, SKColor color)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = color };
        canvas.DrawPath(path, paint);
    }

    public static void FillWithGradient(this SKCanvas canvas, SKPath path, SKColor topColor, SKColor bottomColor)
    {
        // Skia draws a gradient from a bitmap ten times faster than one from SKShader.CreateLinearGradient. Only large
        // areas need the smoother CreateLinearGradient.
        const int steps = 64;
        using var gradient = new SKBitmap(new SKImageInfo(1, steps, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        for (var i = 0; i < steps; i++)
            gradient.SetPixel(0, i, topColor.Mix(bottomColor, (i + 0.5f) / steps));
        var bounds = path.Bounds;
        // Maps the 64 rows onto the height of the path, so each row covers 2 units of a path 128
        // high. Clamping extends the single column sideways.
        var stretchToBounds = new SKMatrix(1, 0, 0, 0, bounds.Height / steps, bounds.Top, 0, 0, 1);
        using var shader = gradient.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, stretchToBounds);
        using var paint = new SKPaint { IsAntialias = true, Shader = shader };
        canvas.DrawPath(path, paint);
    }

    /// <summary>
    /// The gradient's ends are canvas coordinates independent of the area, so several areas can
    /// show parts of one gradient. Dithering hides bands.
    /// </summary>
    public static void FillWithGradient(this SKCanvas canvas, SKRect area, float gradientTop, float gradientBottom,
        SKColor[] colors, float[] stops)
    {
        using var shader = SKShader.CreateLinearGradient(new(0, gradientTop), new(0, gradientBottom), colors, stops,
            SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, IsDither = true };
        canvas.DrawRect(area, paint);
    }

    /// <summary>
    /// The stroke is centred on the path. Artworks often stroke first and fill afterwards, which
    /// leaves only the outer half visible.
    /// </summary>
    public static void Stroke(this SKCanvas canvas, SKPath path, SKColor color, float width)
    {
        using var paint = new SKPaint
        {
            IsAntialias = true, Color = color, Style = SKPaintStyle.Stroke,
            StrokeWidth = width, StrokeJoin = SKStrokeJoin.Round, StrokeCap = SKStrokeCap.Round,
        };
        canvas.DrawPath(path, paint);
    }

    public static void DrawIcon(this SKCanvas canvas, string name, SKPoint center, float size,
        SKColor color, float degrees = 0)
    {
        // An unknown name draws nothing.
        if (!Icons.TryGet(name, out var path))
            return;
        using var restore = new SKAutoCanvasRestore(canvas);
        canvas.Translate(center.X, center.Y);
        canvas.RotateDegrees(degrees);
        canvas.Scale(size / Icons.Size);
        // The last transform applies to the path first: the icon's centre moves to the origin, so
        // that scaling and rotation keep it in place.
        canvas.Translate(-Icons.Size / 2f, -Icons.Size / 2f);
        canvas.Fill(path, color);
    }

    /// <summary>
    /// The caller owns the returned path and must dispose it.
    /// </summary>
    public static SKPath Path(Action<SKPathBuilder> buildPath)
    {
        using var builder = new SKPathBuilder();
        buildPath(builder);
        return builder.Detach();
    }
}
