/*
 * Paints whole outdoor grounds: a garden with raked sand, a snowy roof and a meadow with a stream.
 * Each of the three covers what was there, so a chain starts with one of them; EraseFartherThan
 * then cuts off the far part. Garden works in pixels and uses the shared random numbers. SnowyRoof
 * and Stream switch to world units until they return and have their own seeds, so their details do
 * not depend on earlier calls.
 */
namespace Korvu.Arenas;

sealed partial class GroundPainter
{
    public GroundPainter Garden()
    {
        using var paint = new SKPaint { IsAntialias = true };
        // The four colors and the four positions belong together; a new color needs a position as
        // well.
        paint.Shader = SKShader.CreateLinearGradient(
            new(0, 0), new(0, Height),
            ArenaLayout.ParseColors(["#C4E08A", "#93CE7E", "#5DB07E", "#3F8F7C"]), [0, 0.35f, 0.7f, 1],
            SKShaderTileMode.Clamp);
        canvas.DrawRect(0, 0, Width, Height, paint);
        // Without this, the small ovals at the end would show the gradient instead of their own
        // colors.
        paint.Shader = null;
        using (var tuftPaint = new SKPaint
        {
            IsAntialias = true, MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 8),
        })
            for (var i = 0; i < 500; i++)
            {
                tuftPaint.Color = (i % 2 == 0 ? Hex("#F4FFB0") : Hex("#2C7F78")).WithOpacity(0.15f);
                canvas.DrawOval(random.Next(Width), random.Next(Height), 14 + random.Next(70),
                    8 + random.Next(30), tuftPaint);
            }
        // The sand is drawn over this larger shape and leaves a green border of 0.15 units.
        using (var sandEdge = TableOutline(marginInUnits: 2.55f))
            canvas.Fill(sandEdge, Hex("#4C9A70"));
        using (var sand = TableOutline(marginInUnits: 2.4f))
            canvas.FillWithGradient(sand, Hex("#FFE9C4"), Hex("#F3CFA4"));
        for (var margin = 0.7f; margin < 2.3f; margin += 0.2f)
        {
            using var furrow = TableOutline(margin);
            canvas.Stroke(furrow, Hex("#C98F6C").WithOpacity(0.55f), 4.5f);
            canvas.Translate(0, 4);
            canvas.Stroke(furrow, SKColors.White.WithOpacity(0.55f), 3);
            canvas.Translate(0, -4);
        }
        for (var i = 0; i < 1100; i++)
        {
            // A quarter of the ovals are white, a quarter pale pink and half a stronger pink.
            paint.Color = (i % 4) switch
            {
                0 => SKColors.White.WithOpacity(0.9f),
                1 => Hex("#FFD8DF"),
                _ => Hex("#FF9FB6"),
            };
            canvas.Save();
            canvas.Translate(random.Next(Width), random.Next(Height));
            // Half a turn is enough, since an oval looks the same after 180 degrees.
            canvas.RotateDegrees(random.Next(180));
            canvas.DrawOval(0, 0, 6 + i % 3, 3.6f, paint);
            canvas.Restore();
        }
        return this;
    }

    public GroundPainter EraseFartherThan(float z)
    {
        // Clear leaves transparent pixels, so this has to follow the layers it should cut. What is
        // painted later stays.
        using var paint = new SKPaint { BlendMode = SKBlendMode.Clear };
        canvas.DrawRect(0, 0, Width, ToY(z), paint);
        return this;
    }

    /// <summary>
    /// Adds one closed, rounded shape with a wavy edge to the path. Different phases keep the
    /// shapes from looking alike.
    /// </summary>
    static void AddWavyOutline(SKPathBuilder builder, float centerX, float centerY, float halfWidth,
        float halfHeight, int phase)
    {
        for (var i = 0; i <= 180; i++)
        {
            var angle = i * MathF.Tau / 180;
            var (sin, cos) = MathF.SinCos(angle);
            // The angle is multiplied by whole numbers, so the wave ends where it began and the
            // outline closes without a step.
            var wave = 0.2f * MathF.Sin(angle * 7 + phase) + 0.12f * MathF.Sin(angle * 12 + phase * 2);
            // Shapes narrower than 4 units from center to side get smaller waves. A half width of
            // 1 gives a scale of 0.25 and waves of at most 0.08 instead of 0.32, which would eat
            // up much of a small hole.
            var waveScale = MathF.Min(1, halfWidth / 4);
            // The power of 0.7 makes the shape fuller than an ellipse: at 45 degrees it reaches
            // 0.78 of the half width instead of 0.71. Pow gets the absolute value because a
            // negative one would give NaN; CopySign puts the sign back.
            var point = new SKPoint(
                centerX + MathF.CopySign(MathF.Pow(MathF.Abs(cos), 0.7f), cos) * (halfWidth + wave * waveScale),
                centerY + MathF.CopySign(MathF.Pow(MathF.Abs(sin), 0.7f), sin) * (halfHeight + wave * waveScale));
            if (i == 0)
                builder.MoveTo(point);
            else
                builder.LineTo(point);
        }
        builder.Close();
    }

    public GroundPainter SnowyRoof()
    {
        using var units = UseWorldUnits();
        // The tiles come first because the snow is painted over them and only its holes show them.
        DrawRoofTiles();
        using var snow = Skia.Path(builder =>
        {
            builder.AddRect(new(-18, -11, 18, 14));
            // Each outline is a hole in the snow, in which the roof tiles are visible.
            AddWavyOutline(builder, centerX: 0, centerY: 0.1f, halfWidth: 9.5f, halfHeight: 6.75f, phase: 1);
            foreach (var (x, y, halfWidth, halfHeight, phase) in new[]
            {
                (-11.9f, -0.6f, 1f, 0.7f, 3),
                (11.8f, -2.2f, 0.9f, 0.6f, 4),
                (11.6f, 3.2f, 1.1f, 0.7f, 5),
                (-3.2f, 8.6f, 1.7f, 0.6f, 6),
                (7.4f, 8.4f, 1.5f, 0.7f, 7),
            })
                AddWavyOutline(builder, x, y, halfWidth, halfHeight, phase);
        });
        // Under this rule a point inside the rectangle and inside one outline counts as outside,
        // which makes the hole. The outlines must not overlap, or the shared part would be snow
        // again.
        snow.FillType = SKPathFillType.EvenOdd;
        canvas.Save();
        canvas.Translate(0.3f, 0.5f);
        using (var shadowPaint = CreatePaint("#141C56", opacity: 0.5f, blur: 0.16f))
            canvas.DrawPath(snow, shadowPaint);
        canvas.Restore();
        canvas.Save();
        // A darker copy of the snow, 0.26 units lower. The real surface covers it except at the
        // upper edge of each hole, where the remaining strip shows how thick the snow is.
        canvas.Translate(0, 0.26f);
        canvas.FillWithGradient(snow, Hex("#B9B4EC"), Hex("#7E8CD6"));
        canvas.Restore();
        canvas.Save();
        // From here to the next Restore, the surface, dents, glints and paw prints stop at the
        // edges of the holes.
        canvas.ClipPath(snow, antialias: true);
        FillGradient("#FBDFDC", "#E8E3F8", "#D2D9F7", "#B2C0EE");
        var snowRandom = new Random(4);
        for (var i = 0; i < 70; i++)
        {
            var (x, y, radius) =
                (snowRandom.NextSingle() * 34 - 17, snowRandom.NextSingle() * 20 - 9,
                    0.8f + snowRandom.NextSingle() * 2);
            using var dentPaint = CreatePaint("#8E9FE0", opacity: 0.22f, blur: 0.22f, strokeWidth: 0.3f);
            // An arc from 10 to 170 degrees is the lower side of a flat oval. The white arc 0.22
            // units above it turns the line into a soft dent.
            canvas.DrawArc(new(x - radius, y - radius * 0.3f, x + radius, y + radius * 0.3f), 10, 160, false,
                dentPaint);
            using var highlightPaint = CreatePaint("#FFFFFF", opacity: 0.8f, blur: 0.14f, strokeWidth: 0.22f);
            canvas.DrawArc(new(x - radius, y - radius * 0.3f - 0.22f, x + radius, y + radius * 0.3f - 0.22f), 10, 160,
                false, highlightPaint);
        }
        using (var glintPaint = CreatePaint("#FFFFFF", opacity: 0.95f, blur: 0))
            for (var i = 0; i < 500; i++)
                canvas.DrawCircle(snowRandom.NextSingle() * 34 - 17, snowRandom.NextSingle() * 20 - 9,
                    0.015f + snowRandom.NextSingle() * 0.03f, glintPaint);
        for (var i = 0; i < 18; i++)
            canvas.DrawIcon("paw-print", new(7f - i * 0.62f, 7.5f + i * 0.02f + i % 2 * 0.46f), size: 0.46f,
                Hex("#7480CC").WithOpacity(0.75f), degrees: -86);
        canvas.Restore();
        canvas.Save();
        // Keeps only the half of the line that lies on the snow, so the bright edge is 0.17 units
        // wide and does not spill onto the tiles.
        canvas.ClipPath(snow, antialias: true);
        using (var snowEdgePaint = CreatePaint("#FFFFFF", opacity: 0.95f, blur: 0.07f, strokeWidth: 0.34f))
            canvas.DrawPath(snow, snowEdgePaint);
        canvas.Restore();
        return this;
    }

    public GroundPainter Stream()
    {
        using var units = UseWorldUnits();
        FillGradient("#D3E6A0", "#9CCB7E", "#5FA370", "#2F7566");
        var streamRandom = new Random(8);
        using (var tuftPaint = CreatePaint("#FFFFFF", opacity: 1, blur: 0.12f))
            for (var i = 0; i < 900; i++)
            {
                tuftPaint.Color = Hex(i % 2 == 0 ? "#EAF7A0" : "#2A7460").WithOpacity(0.16f);
                canvas.DrawOval(
                    streamRandom.NextSingle() * 34 - 17, streamRandom.NextSingle() * 22 - 10,
                    0.2f + streamRandom.NextSingle() * 0.9f, 0.12f + streamRandom.NextSingle() * 0.4f, tuftPaint);
            }
        // An open path that enters at the right, passes behind the middle, bends around its left
        // side and returns in front of it. The control points on both sides of a joint lie nearly
        // in line with it; moving just one makes a kink in the bank.
        using var stream = Skia.Path(builder =>
        {
            builder.MoveTo(18, -7.4f);
            builder.CubicTo(new(8, -8.4f), new(2, -6.6f), new(-4, -7f));
            builder.CubicTo(new(-9, -7.4f), new(-10.4f, -5), new(-10.1f, -2));
            builder.CubicTo(new(-9.8f, 1), new(-11, 3), new(-9.4f, 5.4f));
            builder.CubicTo(new(-7, 8.4f), new(0, 6.8f), new(5, 7.4f));
            builder.CubicTo(new(10, 8), new(9, 4), new(18, 4.6f));
        });
        // Goes from the widest line to the narrowest, so that each leaves a strip of the last one
        // on both sides: 3 and 2.75 leave 0.125 units. The first three are the bank; the water
        // begins at 2.3.
        foreach (var (color, width) in new[]
        {
            ("#3E7F5A", 3f),
            ("#D9D3A4", 2.75f),
            ("#A9BE9A", 2.5f),
            ("#3F9E9C", 2.3f),
            ("#5CBDB0", 1.9f),
            ("#86D6C4", 1.1f),
        })
            canvas.Stroke(stream, Hex(color), width);
        using var streamMeasure = new SKPathMeasure(stream);
        using var ripplePaint = CreatePaint("#FFFFFF", opacity: 0.5f, blur: 0, strokeWidth: 0.05f);
        for (var i = 0; i < 420; i++)
        {
            streamMeasure.GetPositionAndTangent(streamRandom.NextSingle() * streamMeasure.Length,
                out var position, out var tangent);
            // An offset of at most 1 keeps the middle of a ripple on the water, which reaches 1.15
            // units to each side.
            var (sideOffset, length) = (streamRandom.NextSingle() * 2 - 1, 0.2f + streamRandom.NextSingle() * 0.7f);
            (ripplePaint.Color, ripplePaint.StrokeWidth) = (
                Hex(i % 4 == 0 ? "#1F7480" : "#F4FFE6").WithOpacity(0.15f + streamRandom.NextSingle() * 0.35f),
                0.02f + streamRandom.NextSingle() * 0.04f);
            // Both ends lie half a length from the shifted point, along the tangent, so the
            // ripples run with the stream.
            canvas.DrawLine(
                position.X - tangent.Y * sideOffset - tangent.X * length / 2,
                position.Y + tangent.X * sideOffset - tangent.Y * length / 2,
                position.X - tangent.Y * sideOffset + tangent.X * length / 2,
                position.Y + tangent.X * sideOffset + tangent.Y * length / 2, ripplePaint);
        }
        for (var i = 0; i < 330; i++)
        {
            streamMeasure.GetPositionAndTangent(streamMeasure.Length * i / 330, out var position, out var tangent);
            // The first factor is -1 or 1, so the pebbles change sides. At 1.26 to 1.48 units from
            // the middle, their centers lie on the bank, between the water at 1.15 and the grass
            // at 1.5.
            var sideOffset = (i % 2 * 2 - 1) * (1.26f + streamRandom.NextSingle() * 0.22f);
            var (x, y, radius) = (position.X - tangent.Y * sideOffset, position.Y + tangent.X * sideOffset,
                0.09f + streamRandom.NextSingle() * 0.16f);
            using var shadowPaint = CreatePaint("#1F5450", opacity: 0.5f, blur: 0.03f);
            canvas.DrawOval(x + 0.04f, y + 0.05f, radius * 1.1f, radius * 0.85f, shadowPaint);
            using var pebblePaint = CreatePaint(i % 3 == 0 ? "#C9CDB4" : i % 3 == 1 ? "#9FAE9E" : "#E4E2C4",
                opacity: 1, blur: 0);
            canvas.DrawOval(x, y, radius, radius * 0.75f, pebblePaint);
        }
        // Scattered over the whole meadow after the stream, so some of these lie on the water and
        // the pebbles.
        for (var i = 0; i < 420; i++)
        {
            using var leafPaint = CreatePaint(i % 3 == 0 ? "#F0E27C" : i % 3 == 1 ? "#D6E88C" : "#4E9A5C",
                opacity: 0.9f, blur: 0);
            canvas.Save();
            canvas.Translate(streamRandom.NextSingle() * 32 - 16, streamRandom.NextSingle() * 20 - 9.5f);
            canvas.RotateDegrees(streamRandom.Next(180));
            canvas.DrawOval(0, 0, 0.2f, 0.045f, leafPaint);
            canvas.Restore();
        }
        // Has to be last, so that the mist also covers pebbles and leaves at the far edge.
        AddMist();
        return this;

        void AddMist()
        {
            using var mistPaint = new SKPaint
            {
                Shader = SKShader.CreateLinearGradient(
                    new(0, -9.3f),
                    new(0, -6.6f),
                    [Hex("#D9F0C8"), Hex("#D9F0C8").WithOpacity(0)],
                    SKShaderTileMode.Clamp),
            };
            // The rectangle ends at y = -6, beyond the point at -6.6 where the gradient is fully
            // clear, so no lower edge shows.
            canvas.DrawRect(-17, -10, 34, 4, mistPaint);
            // The strip at the near edge is one flat color, so the shader goes and the color has
            // to be set; a new paint is black.
            mistPaint.Shader = null;
            mistPaint.Color = Hex("#D9F0C8");
            canvas.DrawRect(-17, 11.2f, 34, 1, mistPaint);
        }
    }
}
