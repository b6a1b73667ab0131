/*
 * Paints shapes as wood, planks, paper or cloth. These methods share one sequence: Outline puts
 * shadow and ink behind the shape, a gradient fills it, clipped details give it texture, and Edges
 * adds the light and dark rims last. Wood, Planks and Paper take their variation from Variant,
 * which depends only on the size of the shape, so repainting gives the same picture.
 */
using SkiaSharp;

namespace Korvu.Game.UI.Materials;

// Surfaces.
static partial class Craft
{
    /// <summary>Lacquered wood with a long grain, a light upper edge, a dark lower edge and an ink outline.</summary>
    public static void Wood(this SKCanvas canvas, SKPath shape, SKColor color, bool upright = false,
        float ink = 6, float shadow = 0)
    {
        Outline(canvas, shape, ink, shadow);
        canvas.Fill(shape, color.Light(0.08f), color.Shade(0.24f));
        // Variant turns the size into a number from 0 to 255. A shape of 100 by 50 gives 700 + 150
        // = 850, of which the lowest eight bits are 82.
        var (bounds, variant) = (shape.Bounds, Variant(shape));
        Grain.Wood.Lay(canvas, shape, upright, variant);
        var thickness = upright ? bounds.Width : bounds.Height;
        // Only narrow pieces get a blurred gleam along the grain. On a board that is 100 high it
        // covers 20 to 36 from the top, with a blur of 7.
        if (thickness < 130)
        {
            using var restored = new SKAutoCanvasRestore(canvas);
            canvas.ClipPath(shape, antialias: true);
            using var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, thickness * 0.07f);
            using var gleam = new SKPaint { Color = color.Light(0.75f).Fade(0.34f), MaskFilter = soft };
            canvas.DrawRect(upright ? Box(bounds.Left + thickness * 0.22f, bounds.Top, thickness * 0.16f, bounds.Height)
                : Box(bounds.Left, bounds.Top + thickness * 0.2f, bounds.Width, thickness * 0.16f), gleam);
        }
        canvas.Edges(shape, 5, color.Light(0.62f).Fade(0.75f), color.Shade(0.6f).Fade(0.8f));
    }

    /// <summary>A thick board, whose front edge shows below.</summary>
    public static void ThickWood(this SKCanvas canvas, SKRect area, float radius, SKColor color, float lip,
        float shadow = 26, float ink = 7)
    {
        // The foot has the same shape as the face but lies lower by the lip, so the face hides all
        // of it except a front edge of that height. Only the foot casts a shadow, because a second
        // one from the face would darken the lip.
        using var foot = Round(area.Moved(0, lip), radius);
        Outline(canvas, foot, ink, shadow);
        canvas.Fill(foot, color.Shade(0.5f));
        using var face = Round(area, radius);
        canvas.Wood(face, color, ink: ink);
    }

    /// <summary>Boards side by side, for large areas. The grain is subtle, so that it does not distract.</summary>
    public static void Planks(this SKCanvas canvas, SKPath shape, SKColor color, float breadth, bool upright,
        float ink = 8, float shadow = 0)
    {
        Outline(canvas, shape, ink, shadow);
        canvas.Fill(shape, color.Light(0.1f), color.Shade(0.14f));
        // The seed makes the planks repeatable. The tints and veins draw from one sequence, so an
        // additional call to random changes everything that follows it.
        var (bounds, random) = (shape.Bounds, new Random(Variant(shape)));
        // Across runs over the breadth of the planks and along follows their length, so the code
        // below needs no separate case for upright planks.
        var (across, along) = upright ? (bounds.Width, bounds.Height) : (bounds.Height, bounds.Width);
        using (new SKAutoCanvasRestore(canvas))
        {
            canvas.ClipPath(shape, antialias: true);
            // The last plank may be wider than the space that is left. The clip cuts it off.
            for (var start = 0f; start < across; start += breadth)
            {
                using (var tint = new SKPaint
                {
                    Color = (random.Next(2) == 0 ? color.Light(0.4f)
                    : color.Shade(0.5f)).Fade(0.05f + random.NextSingle() * 0.12f)
                })
                {
                    var (from, to) = (On(start, 0), On(start + breadth, along));
                    canvas.DrawRect(new SKRect(from.X, from.Y, to.X, to.Y), tint);
                }
                // One vein for each started 130 of length: 400 / 130 is about 3.1, which gives
                // four veins. They keep 12 away from the sides of the plank if it is at least 24
                // broad, and the clip cuts those that run past its end.
                for (var i = 0; i < along / 130; i++)
                {
                    var (at, from, length) = (start + 12 + random.NextSingle() * (breadth - 24),
                        random.NextSingle() * along, 60 + random.NextSingle() * 150);
                    using var vein = Brush.Path(path =>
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
        canvas.Edges(shape, 6, color.Light(0.7f).Fade(0.7f), color.Shade(0.6f).Fade(0.7f));

        // Turns a distance across and along the planks into a point on the canvas. For upright
        // planks across is horizontal, otherwise it is vertical.
        SKPoint On(float a, float l) =>
            upright ? At(bounds.Left + a, bounds.Top + l) : At(bounds.Left + l, bounds.Top + a);

        // Draws a dark line and then a lighter one of half the width beside it, to the right or
        // below. This looks carved, because the far side of a groove catches the light from the
        // upper left.
        void Groove(SKPath path, float strength, float width)
        {
            canvas.Stroke(path, color.Shade(0.5f).Fade(strength), width);
            using var restored = new SKAutoCanvasRestore(canvas);
            canvas.Translate(upright ? width * 0.8f : 0, upright ? 0 : width * 0.8f);
            canvas.Stroke(path, color.Light(0.6f).Fade(strength / 2), width / 2);
        }
    }

    /// <summary>Paper with fibres that gets slightly browner towards its edges.</summary>
    public static void Paper(this SKCanvas canvas, SKPath shape, SKColor? tint = null, float ink = 6, float shadow = 0)
    {
        Outline(canvas, shape, ink, shadow);
        var (color, brown, bounds, variant) = (tint ?? Cream, Of("#C98A4E"), shape.Bounds, Variant(shape));
        canvas.Fill(shape, color.Light(0.4f), color.Mix(Of("#EFC88C"), 0.35f));
        Grain.Paper.Lay(canvas, shape, variant: variant);
        using (new SKAutoCanvasRestore(canvas))
        {
            canvas.ClipPath(shape, antialias: true);
            var random = new Random(variant);
            using var fibre = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 1.4f };
            // One fibre per 3200 square units, so a sheet of 400 by 320 gets 40. Every third one
            // is white and the others are brown.
            for (var i = 0; i < bounds.Width * bounds.Height / 3200; i++)
            {
                var (x, y, angle) = (bounds.Left + random.NextSingle() * bounds.Width,
                    bounds.Top + random.NextSingle() * bounds.Height, random.NextSingle() * MathF.Tau);
                fibre.Color = (i % 3 == 0 ? SKColors.White : brown).Fade(0.14f + random.NextSingle() * 0.16f);
                using var hair = Brush.Path(path =>
                {
                    path.MoveTo(x, y);
                    path.QuadTo(At(x + MathF.Cos(angle) * 12, y + MathF.Sin(angle) * 12),
                        At(x + MathF.Cos(angle + 0.9f) * 24, y + MathF.Sin(angle + 0.9f) * 24));
                });
                canvas.DrawPath(hair, fibre);
            }
            // The stroke is centred on the edge and the clip is still active, so only its inner
            // half shows as a browner rim.
            canvas.SoftStroke(shape, brown.Fade(0.34f), 26, 14);
        }
        canvas.Edges(shape, 3.5f, SKColors.White.Fade(0.9f), brown.Fade(0.6f));
    }

    /// <summary>Dyed cloth with soft vertical folds.</summary>
    public static void Cloth(this SKCanvas canvas, SKPath shape, SKColor color, int folds = 3,
        float ink = 6, float shadow = 0)
    {
        Outline(canvas, shape, ink, shadow);
        canvas.Fill(shape, color.Light(0.12f), color.Deepen(0.2f));
        var bounds = shape.Bounds;
        using (new SKAutoCanvasRestore(canvas))
        {
            canvas.ClipPath(shape, antialias: true);
            if (folds > 0)
            {
                // Dark and light colours alternate. The odd count makes both ends dark: 3 folds
                // give 7 colours, of which 3 are light.
                var colors = Enumerable.Range(0, folds * 2 + 1)
                    .Select(i => i % 2 == 0 ? color.Deepen(0.8f).Fade(0.3f) : color.Light(0.45f).Fade(0.4f)).ToArray();
                // The end point is offset vertically from the start by the gradient's tilt, so the
                // folds are not exactly parallel to the sides.
                using var shader = SKShader.CreateLinearGradient(At(bounds.Left, 0),
                    At(bounds.Right, bounds.Height * 0.12f), colors, SKShaderTileMode.Clamp);
                using var fold = new SKPaint { Shader = shader };
                canvas.DrawRect(bounds, fold);
            }
            // Faint light rows and dark columns, 1.6 wide and 4 apart, look like a weave.
            using var thread = new SKPaint { Color = SKColors.White.Fade(0.05f) };
            for (var y = bounds.Top; y < bounds.Bottom; y += 4)
                canvas.DrawRect(bounds.Left, y, bounds.Width, 1.6f, thread);
            thread.Color = color.Deepen(1).Fade(0.1f);
            for (var x = bounds.Left; x < bounds.Right; x += 4)
                canvas.DrawRect(x, bounds.Top, 1.6f, bounds.Height, thread);
        }
        canvas.Edges(shape, 4, color.Light(0.7f).Fade(0.6f), color.Deepen(0.9f).Fade(0.6f));
    }

    /// <summary>Stitches along a line, in a lighter shade of the cloth.</summary>
    public static void Seam(this SKCanvas canvas, SKPath line, SKColor cloth)
    {
        // The round caps lengthen each dash by half the stroke width at both ends, so 12 and 10
        // appear as stitches of 15.4 with gaps of 6.6.
        using var dashes = SKPathEffect.CreateDash([12, 10], 0);
        using var thread = new SKPaint
        {
            IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 3.4f, StrokeCap = SKStrokeCap.Round,
            Color = cloth.Light(0.7f).Fade(0.85f), PathEffect = dashes,
        };
        canvas.DrawPath(line, thread);
    }

    /// <summary>
    /// Has to run before the shape is filled. The stroke is centred on the edge and the fill covers
    /// its inner half, so it is twice as wide as the ink that stays visible: 6 needs a stroke of
    /// 12. A shadow or ink of 0 is left out.
    /// </summary>
    static void Outline(SKCanvas canvas, SKPath shape, float ink, float shadow)
    {
        if (shadow > 0)
            canvas.Cast(shape, shadow, 0.5f);
        if (ink > 0)
            canvas.Stroke(shape, Ink, ink * 2);
    }

    /// <summary>
    /// Gives things of different sizes different grains. Things of the same size always look the same.
    /// </summary>
    static int Variant(SKPath shape) => (int)(shape.Bounds.Width * 7 + shape.Bounds.Height * 3) & 0xFF;
}
