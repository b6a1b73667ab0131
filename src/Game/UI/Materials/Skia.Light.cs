/*
 * Adds light and shadow to shapes through blurred strokes, offsets and gradients that fade out.
 * Methods that clip or move the canvas restore it before they return, so callers can chain them
 * freely.
 */
using SkiaSharp;

namespace Korvu.Game.UI.Materials;

static partial class Skia
{
    /// <param name="size">About how far the shadow extends beyond the path.</param>
    public static void DrawShadow(this SKCanvas canvas, SKPath path, float size, float strength = 0.45f)
    {
        using var blurFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, size * 0.5f);
        using var paint = new SKPaint
        {
            IsAntialias = true, Color = Hex("#2A0F33").WithOpacity(strength), MaskFilter = blurFilter,
        };
        using var restore = new SKAutoCanvasRestore(canvas);
        // Light seems to come from the upper left: a size of 20 moves the shadow 8 to the right
        // and 16 down.
        canvas.Translate(size * 0.4f, size * 0.8f);
        canvas.DrawPath(path, paint);
    }

    public static void DrawGlow(this SKCanvas canvas, float x, float y, float radius, SKColor color, float strength)
    {
        // The opacity falls to 45% at two fifths of the radius and to zero at its end, so the
        // square drawn below shows no edges.
        using var shader = SKShader.CreateRadialGradient(Point(x, y), radius,
            [color.WithOpacity(strength), color.WithOpacity(strength * 0.45f), color.WithOpacity(0)],
            [0, 0.4f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        canvas.DrawRect(x - radius, y - radius, radius * 2, radius * 2, paint);
    }

    /// <param name="endStrength">The strength at the outer ends, as a fraction of <paramref name="strength"/>.</param>
    public static void DrawRays(this SKCanvas canvas, float x, float y, float radius,
        SKColor lightColor, int rayCount = 14, float strength = 0.5f, float endStrength = 0.3f)
    {
        using var shader = SKShader.CreateRadialGradient(Point(x, y), radius,
            [lightColor.WithOpacity(strength), lightColor.WithOpacity(strength * endStrength)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = shader };
        using var rays = Path(builder =>
        {
            for (var i = 0; i < rayCount; i++)
            {
                var startAngle = i * MathF.Tau / rayCount + 0.08f;
                // Each ray fills a little less than half of its share of the circle: with 14 rays,
                // 0.22 of 0.45 radians. The rest stays a gap.
                var endAngle = startAngle + 3.1f / rayCount;
                builder.MoveTo(x, y);
                builder.LineTo(x + MathF.Cos(startAngle) * radius, y + MathF.Sin(startAngle) * radius);
                builder.LineTo(x + MathF.Cos(endAngle) * radius, y + MathF.Sin(endAngle) * radius);
                builder.Close();
            }
        });
        canvas.DrawPath(rays, paint);
    }

    /// <summary>
    /// The clip keeps only what falls inside the shape. With a width of 4, the first stroke moves
    /// up by 2, so its whole width shows along the bottom and nothing at the top. The second ends
    /// up 2 below the original position and does the reverse.
    /// </summary>
    public static void DrawBevel(this SKCanvas canvas, SKPath shape, float width, SKColor topColor, SKColor bottomColor)
    {
        using var restore = new SKAutoCanvasRestore(canvas);
        canvas.ClipPath(shape, antialias: true);
        canvas.Translate(0, -width * 0.5f);
        canvas.Stroke(shape, bottomColor, width);
        canvas.Translate(0, width);
        canvas.Stroke(shape, topColor, width);
    }

    public static void DrawInnerShadow(this SKCanvas canvas, SKPath shape, float width = 18, float strength = 0.4f)
    {
        using var restore = new SKAutoCanvasRestore(canvas);
        canvas.ClipPath(shape, antialias: true);
        // Moves the stroke right and down, so the shadow is wider along the left and top edges.
        // The clip hides its outer part.
        canvas.Translate(width * 0.2f, width * 0.35f);
        canvas.StrokeBlurred(shape, Hex("#5A2030").WithOpacity(strength), width, width * 0.4f);
    }

    /// <summary>
    /// The blur spreads beyond the stroke on both sides, so a caller that wants it only inside must
    /// clip first, as DrawInnerShadow does.
    /// </summary>
    public static void StrokeBlurred(this SKCanvas canvas, SKPath shape, SKColor color, float width, float blurSigma)
    {
        using var blurFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blurSigma);
        using var paint = new SKPaint
        {
            IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = width, Color = color,
            MaskFilter = blurFilter,
        };
        canvas.DrawPath(shape, paint);
    }
}
