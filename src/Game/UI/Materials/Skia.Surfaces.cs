using SkiaSharp;

namespace Korvu.Game.UI.Materials;

// Surfaces of wood, paper and cloth.
static partial class Skia
{
    /// <summary>Lacquered wood with a visible grain.</summary>
    public static void DrawWood(this SKCanvas canvas, SKPath shape, SKColor color, bool upright = false,
        float outlineWidth = 6, float shadowSize = 0)
    {
        DrawShadowAndOutline(canvas, shape, outlineWidth, shadowSize);
        canvas.Fill(shape, color.Lighten(0.08f), color.Darken(0.24f));
        var (bounds, variant) = (shape.Bounds, GetVariant(shape));
        Grain.Wood.Draw(canvas, shape, upright, variant);
        var thickness = upright ? bounds.Width : bounds.Height;
        if (thickness < 130)
        {
            using var restore = new SKAutoCanvasRestore(canvas);
            canvas.ClipPath(shape, antialias: true);
            using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, thickness * 0.07f);
            using var highlight = new SKPaint { Color = color.Lighten(0.75f).WithOpacity(0.34f), MaskFilter = blur };
            canvas.DrawRect(
                upright ? Rect(bounds.Left + thickness * 0.22f, bounds.Top, thickness * 0.16f, bounds.Height)
                : Rect(bounds.Left, bounds.Top + thickness * 0.2f, bounds.Width, thickness * 0.16f), highlight);
        }
        canvas.DrawBevel(shape, 5, color.Lighten(0.62f).WithOpacity(0.75f), color.Darken(0.6f).WithOpacity(0.8f));
    }

    /// <summary>A thick board. Its front edge is visible at the bottom.</summary>
    public static void DrawThickWood(this SKCanvas canvas, SKRect area, float radius, SKColor color, float edgeHeight,
        float shadowSize = 26, float outlineWidth = 7)
    {
        using var edge = RoundRect(area.MovedBy(0, edgeHeight), radius);
        DrawShadowAndOutline(canvas, edge, outlineWidth, shadowSize);
        canvas.Fill(edge, color.Darken(0.5f));
        using var face = RoundRect(area, radius);
        canvas.DrawWood(face, color, outlineWidth: outlineWidth);
    }

    /// <summary>Planks side by side, for large areas.</summary>
    public static void DrawPlanks(this SKCanvas canvas, SKPath shape, SKColor color, float plankWidth, bool upright,
        float outlineWidth = 8, float shadowSize = 0)
    {
        DrawShadowAndOutline(canvas, shape, outlineWidth, shadowSize);
        canvas.Fill(shape, color.Lighten(0.1f), color.Darken(0.14f));
        var (bounds, random) = (shape.Bounds, new Random(GetVariant(shape)));
        // Distances across the planks are called x, and distances along them y.
        var (width, length) = upright ? (bounds.Width, bounds.Height) : (bounds.Height, bounds.Width);
        using (new SKAutoCanvasRestore(canvas))
        {
            canvas.ClipPath(shape, antialias: true);
            for (var left = 0f; left < width; left += plankWidth)
            {
                var tint = random.Next(2) == 0 ? color.Lighten(0.4f) : color.Darken(0.5f);
                using (var paint = new SKPaint { Color = tint.WithOpacity(0.05f + random.NextSingle() * 0.12f) })
                {
                    var (start, end) = (PointAt(left, 0), PointAt(left + plankWidth, length));
                    canvas.DrawRect(new SKRect(start.X, start.Y, end.X, end.Y), paint);
                }
                for (var i = 0; i < length / 130; i++)
                {
                    var x = left + 12 + random.NextSingle() * (plankWidth - 24);
                    var (top, height) = (random.NextSingle() * length, 60 + random.NextSingle() * 150);
                    using var grainLine = Path(path =>
                    {
                        path.MoveTo(PointAt(x, top));
                        path.QuadTo(PointAt(x + 5, top + height / 2), PointAt(x, top + height));
                    });
                    DrawGroove(grainLine, 0.32f, 3.5f);
                }
                using var gap = Line(PointAt(left, 0), PointAt(left, length));
                DrawGroove(gap, 0.7f, 5);
            }
        }
        canvas.DrawBevel(shape, 6, color.Lighten(0.7f).WithOpacity(0.7f), color.Darken(0.6f).WithOpacity(0.7f));

        SKPoint PointAt(float x, float y) =>
            upright ? Point(bounds.Left + x, bounds.Top + y) : Point(bounds.Left + y, bounds.Top + x);

        void DrawGroove(SKPath path, float strength, float thickness)
        {
            canvas.Stroke(path, color.Darken(0.5f).WithOpacity(strength), thickness);
            using var restore = new SKAutoCanvasRestore(canvas);
            canvas.Translate(upright ? thickness * 0.8f : 0, upright ? 0 : thickness * 0.8f);
            canvas.Stroke(path, color.Lighten(0.6f).WithOpacity(strength / 2), thickness / 2);
        }
    }

    /// <summary>Paper with visible fibres and brownish edges.</summary>
    public static void DrawPaper(this SKCanvas canvas, SKPath shape, SKColor? tint = null,
        float outlineWidth = 6, float shadowSize = 0)
    {
        DrawShadowAndOutline(canvas, shape, outlineWidth, shadowSize);
        var (color, brown, bounds, variant) = (tint ?? Cream, Hex("#C98A4E"), shape.Bounds, GetVariant(shape));
        canvas.Fill(shape, color.Lighten(0.4f), color.Mix(Hex("#EFC88C"), 0.35f));
        Grain.Paper.Draw(canvas, shape, variant: variant);
        using (new SKAutoCanvasRestore(canvas))
        {
            canvas.ClipPath(shape, antialias: true);
            var random = new Random(variant);
            using var fibrePaint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 1.4f };
            for (var i = 0; i < bounds.Width * bounds.Height / 3200; i++)
            {
                var (x, y, angle) = (bounds.Left + random.NextSingle() * bounds.Width,
                    bounds.Top + random.NextSingle() * bounds.Height, random.NextSingle() * MathF.Tau);
                fibrePaint.Color =
                    (i % 3 == 0 ? SKColors.White : brown).WithOpacity(0.14f + random.NextSingle() * 0.16f);
                using var fibreLine = Path(path =>
                {
                    path.MoveTo(x, y);
                    path.QuadTo(Point(x + MathF.Cos(angle) * 12, y + MathF.Sin(angle) * 12),
                        Point(x + MathF.Cos(angle + 0.9f) * 24, y + MathF.Sin(angle + 0.9f) * 24));
                });
                canvas.DrawPath(fibreLine, fibrePaint);
            }
            canvas.StrokeBlurred(shape, brown.WithOpacity(0.34f), 26, 14);
        }
        canvas.DrawBevel(shape, 3.5f, SKColors.White.WithOpacity(0.9f), brown.WithOpacity(0.6f));
    }

    /// <summary>Dyed cloth with soft vertical folds.</summary>
    public static void DrawCloth(this SKCanvas canvas, SKPath shape, SKColor color, int foldCount = 3,
        float outlineWidth = 6, float shadowSize = 0)
    {
        DrawShadowAndOutline(canvas, shape, outlineWidth, shadowSize);
        canvas.Fill(shape, color.Lighten(0.12f), color.Deepen(0.2f));
        var bounds = shape.Bounds;
        using (new SKAutoCanvasRestore(canvas))
        {
            canvas.ClipPath(shape, antialias: true);
            if (foldCount > 0)
            {
                var colors = Enumerable.Range(0, foldCount * 2 + 1)
                    .Select(i => i % 2 == 0 ? color.Deepen(0.8f).WithOpacity(0.3f)
                        : color.Lighten(0.45f).WithOpacity(0.4f)).ToArray();
                using var shader = SKShader.CreateLinearGradient(Point(bounds.Left, 0),
                    Point(bounds.Right, bounds.Height * 0.12f), colors, SKShaderTileMode.Clamp);
                using var foldPaint = new SKPaint { Shader = shader };
                canvas.DrawRect(bounds, foldPaint);
            }
            using var threadPaint = new SKPaint { Color = SKColors.White.WithOpacity(0.05f) };
            for (var y = bounds.Top; y < bounds.Bottom; y += 4)
                canvas.DrawRect(bounds.Left, y, bounds.Width, 1.6f, threadPaint);
            threadPaint.Color = color.Deepen(1).WithOpacity(0.1f);
            for (var x = bounds.Left; x < bounds.Right; x += 4)
                canvas.DrawRect(x, bounds.Top, 1.6f, bounds.Height, threadPaint);
        }
        canvas.DrawBevel(shape, 4, color.Lighten(0.7f).WithOpacity(0.6f), color.Deepen(0.9f).WithOpacity(0.6f));
    }

    /// <summary>Stitches along a line, in a lighter shade of the cloth.</summary>
    public static void DrawSeam(this SKCanvas canvas, SKPath line, SKColor clothColor)
    {
        using var dashes = SKPathEffect.CreateDash([12, 10], 0);
        using var thread = new SKPaint
        {
            IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 3.4f, StrokeCap = SKStrokeCap.Round,
            Color = clothColor.Lighten(0.7f).WithOpacity(0.85f), PathEffect = dashes,
        };
        canvas.DrawPath(line, thread);
    }

    static void DrawShadowAndOutline(SKCanvas canvas, SKPath shape, float outlineWidth, float shadowSize)
    {
        if (shadowSize > 0)
            canvas.DrawShadow(shape, shadowSize, 0.5f);
        if (outlineWidth > 0)
            canvas.Stroke(shape, Ink, outlineWidth * 2);
    }

    /// <summary>Depends only on the size of the shape, so that the shape always looks the same.</summary>
    static int GetVariant(SKPath shape) => (int)(shape.Bounds.Width * 7 + shape.Bounds.Height * 3) & 0xFF;
}
