using SkiaSharp;

namespace Korvu.Game.UI.Materials;

// Light and shadow.
static partial class Craft
{
    /// <summary>Draws the shadow of a shape onto the things behind it.</summary>
    public static void Cast(this SKCanvas canvas, SKPath path, float reach, float strength = 0.45f)
    {
        using var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, reach * 0.5f);
        using var paint = new SKPaint { IsAntialias = true, Color = Of("#2A0F33").Fade(strength), MaskFilter = soft };
        using var restored = new SKAutoCanvasRestore(canvas);
        canvas.Translate(reach * 0.4f, reach * 0.8f);
        canvas.DrawPath(path, paint);
    }

    public static void Glow(this SKCanvas canvas, float x, float y, float radius, SKColor color, float strength)
    {
        using var shader = SKShader.CreateRadialGradient(At(x, y), radius,
            [color.Fade(strength), color.Fade(strength * 0.45f), color.Fade(0)],
            [0, 0.4f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        canvas.DrawRect(x - radius, y - radius, radius * 2, radius * 2, paint);
    }

    /// <summary>Draws sun rays behind a picture.</summary>
    /// <param name="end">How strong the rays still are at their ends. Use 0 if the ends are visible.</param>
    public static void Rays(this SKCanvas canvas, float x, float y, float radius, SKColor light, int count = 14,
        float strength = 0.5f, float end = 0.3f)
    {
        using var shader = SKShader.CreateRadialGradient(At(x, y), radius,
            [light.Fade(strength), light.Fade(strength * end)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = shader };
        using var rays = Brush.Path(path =>
        {
            for (var i = 0; i < count; i++)
            {
                var angle = i * MathF.Tau / count + 0.08f;
                path.MoveTo(x, y);
                path.LineTo(x + MathF.Cos(angle) * radius, y + MathF.Sin(angle) * radius);
                path.LineTo(x + MathF.Cos(angle + 3.1f / count) * radius, y + MathF.Sin(angle + 3.1f / count) * radius);
                path.Close();
            }
        });
        canvas.DrawPath(rays, paint);
    }

    /// <summary>Draws a light upper edge and a dark lower edge inside the shape.</summary>
    public static void Edges(this SKCanvas canvas, SKPath shape, float width, SKColor light, SKColor dark)
    {
        using var restored = new SKAutoCanvasRestore(canvas);
        canvas.ClipPath(shape, antialias: true);
        canvas.Translate(0, -width * 0.5f);
        canvas.Stroke(shape, dark, width);
        canvas.Translate(0, width);
        canvas.Stroke(shape, light, width);
    }

    /// <summary>Draws a soft shadow along the inner edge, as if the shape were set into a frame.</summary>
    public static void Sunken(this SKCanvas canvas, SKPath shape, float width = 18, float strength = 0.4f)
    {
        using var restored = new SKAutoCanvasRestore(canvas);
        canvas.ClipPath(shape, antialias: true);
        canvas.Translate(width * 0.2f, width * 0.35f);
        canvas.SoftStroke(shape, Of("#5A2030").Fade(strength), width, width * 0.4f);
    }

    public static void SoftStroke(this SKCanvas canvas, SKPath shape, SKColor color, float width, float blur)
    {
        using var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur);
        using var paint = new SKPaint
        {
            IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = width, Color = color, MaskFilter = soft,
        };
        canvas.DrawPath(shape, paint);
    }
}
