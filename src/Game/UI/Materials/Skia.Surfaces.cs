/*
 * Paints wood, planks, paper and cloth into any given path. Each material starts with
 * DrawShadowAndOutline, then lays down a base gradient, adds its texture and ends with a bevel
 * over everything. Textures are mostly drawn past the shape and cut off by a clip, which is lifted
 * before the bevel. Random details take their seed from the size of the shape, so repeated
 * painting gives the same picture instead of flickering.
 */
using SkiaSharp;

namespace Korvu.Game.UI.Materials;

static partial class Skia
{
    public static void DrawWood(this SKCanvas canvas, SKPath shape, SKColor color, bool upright = false,
        float outlineWidth = 6, float shadowSize = 0)
    {
        DrawShadowAndOutline(canvas, shape, outlineWidth, shadowSize);
        canvas.FillWithGradient(shape, color.Lighten(0.08f), color.Darken(0.24f));
        // Only the size counts, not the position: 200 by 60 gives 200 * 7 + 60 * 3 = 1580, of
        // which the lowest eight bits are 44.
        var (bounds, seed) = (shape.Bounds, GetSeedFromSize(shape));
        Grain.Wood.Draw(canvas, shape, upright, seed);
        // Breadth is measured across the grain. Only pieces narrower than 130 get the soft
        // highlight, which makes them look rounded.
        var breadth = upright ? bounds.Width : bounds.Height;
        if (breadth < 130)
        {
            using var restore = new SKAutoCanvasRestore(canvas);
            canvas.ClipPath(shape, antialias: true);
            // The blur grows with the piece. At a breadth of 100 the band covers 20 to 36 from the
            // top, or 22 to 38 from the left if upright, and the clip stops the blur from spilling
            // out.
            using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, breadth * 0.07f);
            using var highlight = new SKPaint { Color = color.Lighten(0.75f).WithOpacity(0.34f), MaskFilter = blur };
            canvas.DrawRect(
                upright ? Rect(bounds.Left + breadth * 0.22f, bounds.Top, breadth * 0.16f, bounds.Height)
                : Rect(bounds.Left, bounds.Top + breadth * 0.2f, bounds.Width, breadth * 0.16f), highlight);
        }
        canvas.DrawBevel(shape, 5, color.Lighten(0.62f).WithOpacity(0.75f), color.Darken(0.6f).WithOpacity(0.8f));
    }

    /// <summary>Draws a thick board, whose front edge is visible below the area.</summary>
    public static void DrawThickWood(this SKCanvas canvas, SKRect area, float radius, SKColor color, float edgeHeight,
        float shadowSize = 26, float outlineWidth = 7)
    {
        // The edge is the whole board moved down, and the face then covers all but its lowest
        // strip. The shadow belongs to the edge alone; DrawWood is left at its default of no
        // shadow, so the face casts none onto it.
        using var edge = RoundRect(area.MovedBy(0, edgeHeight), radius);
        DrawShadowAndOutline(canvas, edge, outlineWidth, shadowSize);
        canvas.Fill(edge, color.Darken(0.5f));
        using var face = RoundRect(area, radius);
        canvas.DrawWood(face, color, outlineWidth: outlineWidth);
    }

    public static void DrawPlanks(this SKCanvas canvas, SKPath shape, SKColor color, float plankWidth, bool upright,
        float outlineWidth = 8, float shadowSize = 0)
    {
        DrawShadowAndOutline(canvas, shape, outlineWidth, shadowSize);
        canvas.FillWithGradient(shape, color.Lighten(0.1f), color.Darken(0.14f));
        // All details draw from one random sequence, so adding, removing or reordering a call to
        // it changes the look of everything after it.
        var (bounds, random) = (shape.Bounds, new Random(GetSeedFromSize(shape)));
        // From here on, sizes are across and along the planks, whichever way they run, and PointAt
        // converts them to canvas points.
        var (totalWidth, plankLength) = upright ? (bounds.Width, bounds.Height) : (bounds.Height, bounds.Width);
        using (new SKAutoCanvasRestore(canvas))
        {
            canvas.ClipPath(shape, antialias: true);
            // The last plank may pass the far side, where the clip cuts it: at a total width of
            // 300 and planks of 140, the third starts at 280 and shows 20. The plank width must be
            // above zero for the loop to end.
            for (var plankEdge = 0f; plankEdge < totalWidth; plankEdge += plankWidth)
            {
                // Each plank is tinted lighter or darker at an opacity between 0.05 and 0.17, just
                // enough to tell neighbours apart.
                var tint = random.Next(2) == 0 ? color.Lighten(0.4f) : color.Darken(0.5f);
                using (var paint = new SKPaint { Color = tint.WithOpacity(0.05f + random.NextSingle() * 0.12f) })
                {
                    var (corner, farCorner) = (PointAt(plankEdge, 0), PointAt(plankEdge + plankWidth, plankLength));
                    canvas.DrawRect(new SKRect(corner.X, corner.Y, farCorner.X, farCorner.Y), paint);
                }
                // A started 130 counts as a whole one, so a plank 400 long gets four grain lines.
                for (var i = 0; i < plankLength / 130; i++)
                {
                    // Keeps the grain 12 away from both edges, so a plank of 140 has it between 12
                    // and 128. This assumes planks wider than 24.
                    var across = plankEdge + 12 + random.NextSingle() * (plankWidth - 24);
                    var (start, length) = (random.NextSingle() * plankLength, 60 + random.NextSingle() * 150);
                    using var grainLine = Path(builder =>
                    {
                        builder.MoveTo(PointAt(across, start));
                        builder.QuadTo(PointAt(across + 5, start + length / 2), PointAt(across, start + length));
                    });
                    DrawGroove(grainLine, 0.32f, 3.5f);
                }
                // The gap lies on the plank's starting edge. By now the tints on both sides of it
                // are painted, so neither covers the groove.
                using var gap = Line(PointAt(plankEdge, 0), PointAt(plankEdge, plankLength));
                DrawGroove(gap, 0.7f, 5);
            }
        }
        canvas.DrawBevel(shape, 6, color.Lighten(0.7f).WithOpacity(0.7f), color.Darken(0.6f).WithOpacity(0.7f));

        SKPoint PointAt(float across, float along) => upright
            ? Point(bounds.Left + across, bounds.Top + along) : Point(bounds.Left + along, bounds.Top + across);

        // A dark line with a thinner, fainter light line beside it looks like a cut lit from one
        // side. For a width of 5, the light line is 2.5 wide and shifted 4 across the planks.
        void DrawGroove(SKPath groove, float opacity, float lineWidth)
        {
            canvas.Stroke(groove, color.Darken(0.5f).WithOpacity(opacity), lineWidth);
            using var restore = new SKAutoCanvasRestore(canvas);
            canvas.Translate(upright ? lineWidth * 0.8f : 0, upright ? 0 : lineWidth * 0.8f);
            canvas.Stroke(groove, color.Lighten(0.6f).WithOpacity(opacity / 2), lineWidth / 2);
        }
    }

    public static void DrawPaper(this SKCanvas canvas, SKPath shape, SKColor? tint = null,
        float outlineWidth = 6, float shadowSize = 0)
    {
        DrawShadowAndOutline(canvas, shape, outlineWidth, shadowSize);
        var (color, brown, bounds, seed) = (tint ?? Cream, Hex("#C98A4E"), shape.Bounds, GetSeedFromSize(shape));
        canvas.FillWithGradient(shape, color.Lighten(0.4f), color.Mix(Hex("#EFC88C"), 0.35f));
        Grain.Paper.Draw(canvas, shape, variant: seed);
        using (new SKAutoCanvasRestore(canvas))
        {
            canvas.ClipPath(shape, antialias: true);
            var random = new Random(seed);
            using var fibrePaint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 1.4f };
            // One fibre for each 3200 square units, so a sheet of 640 by 200 gets 40.
            for (var i = 0; i < bounds.Width * bounds.Height / 3200; i++)
            {
                var (x, y, angle) = (bounds.Left + random.NextSingle() * bounds.Width,
                    bounds.Top + random.NextSingle() * bounds.Height, random.NextSingle() * MathF.Tau);
                // One paint serves all fibres and only its colour changes. Every third fibre is
                // white and the others brown.
                fibrePaint.Color =
                    (i % 3 == 0 ? SKColors.White : brown).WithOpacity(0.14f + random.NextSingle() * 0.16f);
                using var fibreLine = Path(builder =>
                {
                    builder.MoveTo(x, y);
                    // The end point is turned 0.9 radians further than the control point, which
                    // bends the fibre.
                    builder.QuadTo(Point(x + MathF.Cos(angle) * 12, y + MathF.Sin(angle) * 12),
                        Point(x + MathF.Cos(angle + 0.9f) * 24, y + MathF.Sin(angle + 0.9f) * 24));
                });
                canvas.DrawPath(fibreLine, fibrePaint);
            }
            // The clip is still active, so only the inner half of this blurred stroke shows and
            // browns the paper towards its edges.
            canvas.StrokeBlurred(shape, brown.WithOpacity(0.34f), 26, 14);
        }
        canvas.DrawBevel(shape, 3.5f, SKColors.White.WithOpacity(0.9f), brown.WithOpacity(0.6f));
    }

    public static void DrawCloth(this SKCanvas canvas, SKPath shape, SKColor color, int foldCount = 3,
        float outlineWidth = 6, float shadowSize = 0)
    {
        DrawShadowAndOutline(canvas, shape, outlineWidth, shadowSize);
        canvas.FillWithGradient(shape, color.Lighten(0.12f), color.DarkenAndRedden(0.2f));
        var bounds = shape.Bounds;
        using (new SKAutoCanvasRestore(canvas))
        {
            canvas.ClipPath(shape, antialias: true);
            if (foldCount > 0)
            {
                // Dark and light alternate and both ends are dark: three folds give seven colours,
                // four dark and three light. The gradient spaces them evenly, as no positions are
                // passed.
                var colors = Enumerable.Range(0, foldCount * 2 + 1)
                    .Select(i => i % 2 == 0 ? color.DarkenAndRedden(0.8f).WithOpacity(0.3f)
                        : color.Lighten(0.45f).WithOpacity(0.4f)).ToArray();
                // The small difference in height tilts the folds slightly.
                using var shader = SKShader.CreateLinearGradient(Point(bounds.Left, 0),
                    Point(bounds.Right, bounds.Height * 0.12f), colors, SKShaderTileMode.Clamp);
                using var foldPaint = new SKPaint { Shader = shader };
                canvas.DrawRect(bounds, foldPaint);
            }
            using var threadPaint = new SKPaint { Color = SKColors.White.WithOpacity(0.05f) };
            // Faint light threads across and dark ones down, each 1.6 thick and 4 apart, suggest a
            // weave.
            for (var y = bounds.Top; y < bounds.Bottom; y += 4)
                canvas.DrawRect(bounds.Left, y, bounds.Width, 1.6f, threadPaint);
            threadPaint.Color = color.DarkenAndRedden(1).WithOpacity(0.1f);
            for (var x = bounds.Left; x < bounds.Right; x += 4)
                canvas.DrawRect(x, bounds.Top, 1.6f, bounds.Height, threadPaint);
        }
        canvas.DrawBevel(shape, 4, color.Lighten(0.7f).WithOpacity(0.6f),
            color.DarkenAndRedden(0.9f).WithOpacity(0.6f));
    }

    public static void DrawSeam(this SKCanvas canvas, SKPath line, SKColor clothColor)
    {
        // The round caps add 1.7 at both ends of a dash, so 12 on and 10 off looks like stitches
        // of 15.4 with gaps of 6.6.
        using var dashes = SKPathEffect.CreateDash([12, 10], 0);
        using var thread = new SKPaint
        {
            IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 3.4f, StrokeCap = SKStrokeCap.Round,
            Color = clothColor.Lighten(0.7f).WithOpacity(0.85f), PathEffect = dashes,
        };
        canvas.DrawPath(line, thread);
    }

    /// <summary>
    /// Must run before the material is filled, because the fill hides the inner half of the stroke.
    /// That is why the width is doubled: an outline of 6 is stroked at 12. A size of zero or less
    /// skips that part.
    /// </summary>
    static void DrawShadowAndOutline(SKCanvas canvas, SKPath shape, float outlineWidth, float shadowSize)
    {
        if (shadowSize > 0)
            canvas.DrawShadow(shape, shadowSize, 0.5f);
        if (outlineWidth > 0)
            canvas.Stroke(shape, Ink, outlineWidth * 2);
    }

    /// <summary>Shapes of equal size get equal seeds, so that a shape looks the same whenever it is drawn.</summary>
    static int GetSeedFromSize(SKPath shape) => (int)(shape.Bounds.Width * 7 + shape.Bounds.Height * 3) & 0xFF;
}
