/*
 * Paints sand, a trail of paw prints and the edge of the sea on the ground texture. Sand fills the
 * whole texture and so has to come first, and Surf erases the far part of what it finds before it
 * adds foam. Sizes are in pixels, while places given as x and z go through ToTexture and ToY. Sand
 * and Surf share one random sequence, so a changed number of draws in one moves the details of the
 * other when it follows.
 */
namespace Korvu.Arenas;

sealed partial class GroundPainter
{
    public GroundPainter Sand(params string[] colors)
    {
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Shader = SKShader.CreateLinearGradient(new(0, 0), new(0, Height), ArenaLayout.ParseColors(colors),
                SKShaderTileMode.Clamp),
        };
        canvas.DrawRect(0, 0, Width, Height, paint);
        // With the shader still set, the colors of the grains would be ignored and only their
        // opacity would count.
        paint.Shader = null;
        using (var ripplePaint = new SKPaint
        {
            IsAntialias = true, MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 5),
        })
            for (var i = 0; i < 900; i++)
            {
                var (x, y, halfWidth) = (random.Next(Width), random.Next(Height), 30 + random.Next(90));
                ripplePaint.Color = Hex("#C98648").WithOpacity(0.13f);
                // The dark oval and the lighter one 7 pixels above it make one ripple with a lit
                // upper side.
                canvas.DrawOval(x, y, halfWidth, 5, ripplePaint);
                ripplePaint.Color = SKColors.White.WithOpacity(0.3f);
                canvas.DrawOval(x - 3, y - 7, halfWidth, 4, ripplePaint);
            }
        for (var i = 0; i < 2600; i++)
        {
            paint.Color = (i % 3 == 0 ? SKColors.White : Hex("#B87440")).WithOpacity(0.35f);
            canvas.DrawCircle(random.Next(Width), random.Next(Height), 1 + random.NextSingle() * 1.6f, paint);
        }
        foreach (var (x, z, degrees) in new[]
        {
            (-9.9f, -0.6f, 12f),
            (9.6f, -4.6f, -20f),
            (-10.2f, 4.6f, 40f),
            (9.0f, 5.4f, 0f),
            (3.4f, -6.6f, 9f),
            (-3f, -6.4f, 30f),
        })
        {
            canvas.Save();
            // Moves to the starfish before turning, so that it turns around its own center.
            canvas.Translate(ToTexture(x, z));
            canvas.RotateDegrees(degrees);
            using var starfish = ArenaLayout.Polygon(
                Enumerable
                    .Range(0, 10)
                    .Select(i =>
                    {
                        // Steps of 36 degrees with radius 24 and 10 in turn make five arms. The
                        // first point is (0, -24), an arm that points up before the turn.
                        var (sin, cos) = MathF.SinCos(i * MathF.PI / 5);
                        var radius = i % 2 == 0 ? 24f : 10f;
                        return new SKPoint(sin * radius, -cos * radius);
                    }));
            canvas.Translate(4, 5);
            canvas.Stroke(starfish, Hex("#B87440").WithOpacity(0.4f), 10);
            canvas.Translate(-4, -5);
            canvas.Stroke(starfish, Hex("#F2705A"), 10);
            // Covers the inner half of the 10 pixel line, so that a rim of 5 pixels remains.
            canvas.Fill(starfish, Hex("#FF9A7A"));
            canvas.Restore();
        }
        return this;
    }

    public GroundPainter PawPrints(string color)
    {
        using var outline = TableOutline(marginInUnits: 1.55f);
        using var measure = new SKPathMeasure(outline);
        for (var distance = 0f; distance < measure.Length; distance += 62)
        {
            measure.GetPositionAndTangent(distance, out var position, out var tangent);
            // Distances 0, 62 and 124 give -17, 17 and -17. For a tangent of (1, 0) an offset of
            // 17 puts the print 17 pixels below the outline, and one of -17 puts it above.
            var sideOffset = (int)(distance / 62) % 2 * 34 - 17;
            canvas.DrawIcon(
                "paw-print", new(position.X - tangent.Y * sideOffset, position.Y + tangent.X * sideOffset), size: 34,
                Hex(color).WithOpacity(0.5f), degrees: MathF.Atan2(tangent.Y, tangent.X) * 180 / MathF.PI + 90);
        }
        return this;
    }

    public GroundPainter Surf(float shoreZ)
    {
        // The waves repeat after about 942 and 383 pixels, so the sum does not look regular. They
        // shift the edge by up to 0.44 units either way.
        float WaveY(float x, float edgeZ) => ToY(edgeZ + 0.3f * MathF.Sin(x / 150) + 0.14f * MathF.Sin(x / 61 + 1));
        // The points run from x = 0 to 3114 in steps of 6, and two corners above the texture close
        // the shape. If Width grows beyond 3114, the count has to grow too.
        SKPath SeaShape(float edgeZ) =>
            ArenaLayout.Polygon(
                Enumerable.Range(0, 520).Select(i => new SKPoint(i * 6, WaveY(i * 6, edgeZ)))
                    .Append(new(Width + 60, -10)).Append(new(-10, -10)));
        // Wet sand, shiny sand and water each end farther from the player than the shape before.
        // In another order the larger shapes would cover the smaller ones.
        using (var wetSand = SeaShape(shoreZ - 1.1f))
            canvas.Fill(wetSand, Hex("#C08A52").WithOpacity(0.6f));
        using (var shinySand = SeaShape(shoreZ - 0.6f))
            canvas.Fill(shinySand, Hex("#D9E8C8").WithOpacity(0.45f));
        using (var water = SeaShape(shoreZ))
        {
            // The water covers the inner half of this line, so a dark seam of 20 pixels stays on
            // the sand side.
            canvas.Stroke(water, Hex("#8A6040").WithOpacity(0.35f), 40);
            canvas.Fill(water, Hex("#8FEBDC"));
        }
        // Away from the shore, the painted water fades out and shows the sea in the background.
        using (var eraser = new SKPaint
        {
            BlendMode = SKBlendMode.DstOut,
            Shader = SKShader.CreateLinearGradient(
                new(0, ToY(shoreZ + 0.4f)),
                new(0, ToY(shoreZ + 2.6f)),
                [SKColors.Black.WithOpacity(0), SKColors.Black],
                SKShaderTileMode.Clamp),
        })
            canvas.DrawRect(0, 0, Width, ToY(shoreZ + 0.4f), eraser);
        using var foamPaint = new SKPaint { IsAntialias = true, Color = SKColors.White };
        foreach (var (foamZ, foamWidth, bubbleCount) in new[]
        {
            (shoreZ, 26, 2600),
            (shoreZ + 1.3f, 13, 1100),
            (shoreZ + 2.4f, 9, 700),
        })
        {
            using var edge = SeaShape(foamZ);
            canvas.Stroke(edge, SKColors.White.WithOpacity(0.95f), foamWidth);
            for (var i = 0; i < bubbleCount; i++)
            {
                // The bubble uses the same x for its place and for the wave, so it follows the
                // foam line. Multiplying two random numbers favors small distances, which makes
                // the foam dense at the edge and loose farther out.
                var x = random.Next(Width);
                canvas.DrawCircle(
                    x, WaveY(x, foamZ) - random.NextSingle() * random.NextSingle() * foamWidth * 2.6f + 3,
                    2 + random.NextSingle() * foamWidth * 0.3f,
                    foamPaint);
            }
        }
        return this;
    }
}
