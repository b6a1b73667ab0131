using SkiaSharp;

namespace Korvu.Game.UI.Materials;

// Surfaces.
static partial class Skia
{
    /// <summary>Lacquered wood with a long grain, a light upper edge, a dark lower edge and an ink outline.</summary>
    public static void DrawWood(this SKCanvas canvas, SKPath shape, SKColor color, bool upright = false,
        float ink = 6, float shadow = 0)
    {
        DrawOutline(canvas, shape, ink, shadow);
        canvas.Fill(shape, color.Lighten(0.08f), color.Darken(0.24f));
        var (bounds, variant) = (shape.Bounds, VariantFor(shape));
        Grain.Wood.Draw(canvas, shape, upright, variant);
        var thickness = upright ? bounds.Width : bounds.Height;
        if (thickness < 130)
        {
            using var restored = new SKAutoCanvasRestore(canvas);
            canvas.ClipPath(shape, antialias: true);
            using var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, thickness * 0.07f);
            using var gleam = new SKPaint { Color = color.Lighten(0.75f).WithOpacity(0.34f), MaskFilter = soft };
            canvas.DrawRect(
                upright ? Rect(bounds.Left + thickness * 0.22f, bounds.Top, thickness * 0.16f, bounds.Height)
                : Rect(bounds.Left, bounds.Top + thickness * 0.2f, bounds.Width, thickness * 0.16f), gleam);
        }
        canvas.DrawBevel(shape, 5, color.Lighten(0.62f).WithOpacity(0.75f), color.Darken(0.6f).WithOpacity(0.8f));
    }

    /// <summary>A thick board, whose front edge shows below.</summary>
    public static void DrawThickWood(this SKCanvas canvas, SKRect area, float radius, SKColor color, float lip,
        float shadow = 26, float ink = 7)
    {
        using var foot = RoundRect(area.MovedBy(0, lip), radius);
        DrawOutline(canvas, foot, ink, shadow);
        canvas.Fill(foot, color.Darken(0.5f));
        using var face = RoundRect(area, radius);
        canvas.DrawWood(face, color, ink: ink);
    }

    /// <summary>Boards side by side, for large areas. The grain is subtle, so that it does not distract.</summary>
    public static void DrawPlanks(this SKCanvas canvas, SKPath shape, SKColor color, float breadth, bool upright,
        float ink = 8, float shadow = 0)
    {
        DrawOutline(canvas, shape, ink, shadow);
        canvas.Fill(shape, color.Lighten(0.1f), color.Darken(0.14f));
        var (bounds, random) = (shape.Bounds, new Random(VariantFor(shape)));
        var (across, along) = upright ? (bounds.Width, bounds.Height) : (bounds.Height, bounds.Width);
        using (new SKAutoCanvasRestore(canvas))
        {
            canvas.ClipPath(shape, antialias: true);
            for (var start = 0f; start < across; start += breadth)
            {
                using (var tint = new SKPaint
                {
                    Color = (random.Next(2) == 0 ? color.Lighten(0.4f)
                    : color.Darken(0.5f)).WithOpacity(0.05f + random.NextSingle() * 0.12f)
                })
                {
                    var (from, to) = (On(start, 0), On(start + breadth, along));
                    canvas.DrawRect(new SKRect(from.X, from.Y, to.X, to.Y), tint);
                }
                for (var i = 0; i < along / 130; i++)
                {
                    var (at, from, length) = (start + 12 + random.NextSingle() * (breadth - 24),
                        random.NextSingle() * along, 60 + random.NextSingle() * 150);
                    using var vein = Path(path =>
                    {
                        path.MoveTo(On(at, from));
                        path.QuadTo(On(at + 5, from + length / 2), On(at, from + length));
                    });
                    Groove(vein, 0.32f, 3.5f);
                }
                using var gap = Line(On(start, 0), On(start, along));
                Groove(gap, 0.7f, 5);
            }
        }
        canvas.DrawBevel(shape, 6, color.Lighten(0.7f).WithOpacity(0.7f), color.Darken(0.6f).WithOpacity(0.7f));

        SKPoint On(float a, float l) =>
            upright ? Point(bounds.Left + a, bounds.Top + l) : Point(bounds.Left + l, bounds.Top + a);

        void Groove(SKPath path, float strength, float width)
        {
            canvas.Stroke(path, color.Darken(0.5f).WithOpacity(strength), width);
            using var restored = new SKAutoCanvasRestore(canvas);
            canvas.Translate(upright ? width * 0.8f : 0, upright ? 0 : width * 0.8f);
            canvas.Stroke(path, color.Lighten(0.6f).WithOpacity(strength / 2), width / 2);
        }
    }

    /// <summary>Paper with fibres that gets slightly browner towards its edges.</summary>
    public static void DrawPaper(this SKCanvas canvas, SKPath shape, SKColor? tint = null,
        float ink = 6, float shadow = 0)
    {
        DrawOutline(canvas, shape, ink, shadow);
        var (color, brown, bounds, variant) = (tint ?? Cream, Hex("#C98A4E"), shape.Bounds, VariantFor(shape));
        canvas.Fill(shape, color.Lighten(0.4f), color.Mix(Hex("#EFC88C"), 0.35f));
        Grain.Paper.Draw(canvas, shape, variant: variant);
        using (new SKAutoCanvasRestore(canvas))
        {
            canvas.ClipPath(shape, antialias: true);
            var random = new Random(variant);
            using var fibre = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 1.4f };
            for (var i = 0; i < bounds.Width * bounds.Height / 3200; i++)
            {
                var (x, y, angle) = (bounds.Left + random.NextSingle() * bounds.Width,
                    bounds.Top + random.NextSingle() * bounds.Height, random.NextSingle() * MathF.Tau);
                fibre.Color = (i % 3 == 0 ? SKColors.White : brown).WithOpacity(0.14f + random.NextSingle() * 0.16f);
                using var hair = Path(path =>
                {
                    path.MoveTo(x, y);
                    path.QuadTo(Point(x + MathF.Cos(angle) * 12, y + MathF.Sin(angle) * 12),
                        Point(x + MathF.Cos(angle + 0.9f) * 24, y + MathF.Sin(angle + 0.9f) * 24));
                });
                canvas.DrawPath(hair, fibre);
            }
            canvas.StrokeBlurred(shape, brown.WithOpacity(0.34f), 26, 14);
        }
        canvas.DrawBevel(shape, 3.5f, SKColors.White.WithOpacity(0.9f), brown.WithOpacity(0.6f));
    }

    /// <summary>Dyed cloth with soft vertical folds.</summary>
    public static void DrawCloth(this SKCanvas canvas, SKPath shape, SKColor color, int folds = 3,
        float ink = 6, float shadow = 0)
    {
        DrawOutline(canvas, shape, ink, shadow);
        canvas.Fill(shape, color.Lighten(0.12f), color.Deepen(0.2f));
        var bounds = shape.Bounds;
        using (new SKAutoCanvasRestore(canvas))
        {
            canvas.ClipPath(shape, antialias: true);
            if (folds > 0)
            {
                var colors = Enumerable.Range(0, folds * 2 + 1)
                    .Select(i => i % 2 == 0 ? color.Deepen(0.8f).WithOpacity(0.3f)
                        : color.Lighten(0.45f).WithOpacity(0.4f)).ToArray();
                using var shader = SKShader.CreateLinearGradient(Point(bounds.Left, 0),
                    Point(bounds.Right, bounds.Height * 0.12f), colors, SKShaderTileMode.Clamp);
                using var fold = new SKPaint { Shader = shader };
                canvas.DrawRect(bounds, fold);
            }
            using var thread = new SKPaint { Color = SKColors.White.WithOpacity(0.05f) };
            for (var y = bounds.Top; y < bounds.Bottom; y += 4)
                canvas.DrawRect(bounds.Left, y, bounds.Width, 1.6f, thread);
            thread.Color = color.Deepen(1).WithOpacity(0.1f);
            for (var x = bounds.Left; x < bounds.Right; x += 4)
                canvas.DrawRect(x, bounds.Top, 1.6f, bounds.Height, thread);
        }
        canvas.DrawBevel(shape, 4, color.Lighten(0.7f).WithOpacity(0.6f), color.Deepen(0.9f).WithOpacity(0.6f));
    }

    /// <summary>Stitches along a line, in a lighter shade of the cloth.</summary>
    public static void DrawSeam(this SKCanvas canvas, SKPath line, SKColor cloth)
    {
        using var dashes = SKPathEffect.CreateDash([12, 10], 0);
        using var thread = new SKPaint
        {
            IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 3.4f, StrokeCap = SKStrokeCap.Round,
            Color = cloth.Lighten(0.7f).WithOpacity(0.85f), PathEffect = dashes,
        };
        canvas.DrawPath(line, thread);
    }

    static void DrawOutline(SKCanvas canvas, SKPath shape, float ink, float shadow)
    {
        if (shadow > 0)
            canvas.DrawShadow(shape, shadow, 0.5f);
        if (ink > 0)
            canvas.Stroke(shape, Ink, ink * 2);
    }

    /// <summary>
    /// Shapes of different sizes get different grains. Shapes of the same size always get the same one.
    /// </summary>
    static int VariantFor(SKPath shape) => (int)(shape.Bounds.Width * 7 + shape.Bounds.Height * 3) & 0xFF;
}
