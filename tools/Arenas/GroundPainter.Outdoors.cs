namespace Korvu.Arenas;

sealed partial class GroundPainter
{
    /// <summary>A lawn with petals on it, and raked sand around the table.</summary>
    public GroundPainter Lawn()
    {
        using var paint = new SKPaint { IsAntialias = true };
        paint.Shader = SKShader.CreateLinearGradient(
            new(0, 0), new(0, Height),
            ArenaLayout.HexColors(["#C4E08A", "#93CE7E", "#5DB07E", "#3F8F7C"]), [0, 0.35f, 0.7f, 1],
            SKShaderTileMode.Clamp);
        canvas.DrawRect(0, 0, Width, Height, paint);
        paint.Shader = null;
        using (var soft = new SKPaint
        {
            IsAntialias = true, MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 8),
        })
            for (var i = 0; i < 500; i++)
            {
                soft.Color = (i % 2 == 0 ? Hex("#F4FFB0") : Hex("#2C7F78")).WithOpacity(0.15f);
                canvas.DrawOval(random.Next(Width), random.Next(Height), 14 + random.Next(70),
                    8 + random.Next(30), soft);
            }
        using (var sandEdge = TableOutline(2.55f))
            canvas.Fill(sandEdge, Hex("#4C9A70"));
        using (var sand = TableOutline(2.4f))
            canvas.Fill(sand, Hex("#FFE9C4"), Hex("#F3CFA4"));
        for (var distance = 0.7f; distance < 2.3f; distance += 0.2f)
        {
            using var furrow = TableOutline(distance);
            canvas.Stroke(furrow, Hex("#C98F6C").WithOpacity(0.55f), 4.5f);
            canvas.Translate(0, 4);
            canvas.Stroke(furrow, SKColors.White.WithOpacity(0.55f), 3);
            canvas.Translate(0, -4);
        }
        for (var i = 0; i < 1100; i++)
        {
            paint.Color = (i % 4) switch
            {
                0 => SKColors.White.WithOpacity(0.9f),
                1 => Hex("#FFD8DF"),
                _ => Hex("#FF9FB6"),
            };
            canvas.Save();
            canvas.Translate(random.Next(Width), random.Next(Height));
            canvas.RotateDegrees(random.Next(180));
            canvas.DrawOval(0, 0, 6 + i % 3, 3.6f, paint);
            canvas.Restore();
        }
        return this;
    }

    /// <summary>
    /// Makes the ground transparent behind the depth <paramref name="z"/>, so that the background is visible there.
    /// </summary>
    public GroundPainter ClearBehind(float z)
    {
        using var paint = new SKPaint { BlendMode = SKBlendMode.Clear };
        canvas.DrawRect(0, 0, Width, ToY(z), paint);
        return this;
    }

    static void AddWavyOutline(SKPathBuilder b, float x, float y, float halfWidth, float halfHeight, int seed)
    {
        for (var i = 0; i <= 180; i++)
        {
            var angle = i * MathF.Tau / 180;
            var (sin, cos) = MathF.SinCos(angle);
            var wave = 0.2f * MathF.Sin(angle * 7 + seed) + 0.12f * MathF.Sin(angle * 12 + seed * 2);
            var waveScale = MathF.Min(1, halfWidth / 4);
            var p = new SKPoint(
                x + MathF.CopySign(MathF.Pow(MathF.Abs(cos), 0.7f), cos) * (halfWidth + wave * waveScale),
                y + MathF.CopySign(MathF.Pow(MathF.Abs(sin), 0.7f), sin) * (halfHeight + wave * waveScale));
            if (i == 0)
                b.MoveTo(p);
            else
                b.LineTo(p);
        }
        b.Close();
    }

    /// <summary>
    /// A roof under snow. Its blue tiles are visible around the table and in a few other places.
    /// </summary>
    public GroundPainter SnowyRoof()
    {
        using var units = UseWorldUnits();
        DrawRoofTiles();
        using var snow = Skia.Path(b =>
        {
            b.AddRect(new(-18, -11, 18, 14));
            AddWavyOutline(b, 0, 0.1f, 9.5f, 6.75f, 1);
            foreach (var (x, y, halfWidth, halfHeight, seed) in new[]
            {
                (-11.9f, -0.6f, 1f, 0.7f, 3),
                (11.8f, -2.2f, 0.9f, 0.6f, 4),
                (11.6f, 3.2f, 1.1f, 0.7f, 5),
                (-3.2f, 8.6f, 1.7f, 0.6f, 6),
                (7.4f, 8.4f, 1.5f, 0.7f, 7),
            })
                AddWavyOutline(b, x, y, halfWidth, halfHeight, seed);
        });
        snow.FillType = SKPathFillType.EvenOdd;
        canvas.Save();
        canvas.Translate(0.3f, 0.5f);
        using (var shadow = CreatePaint("#141C56", 0.5f, 0.16f))
            canvas.DrawPath(snow, shadow);
        canvas.Restore();
        canvas.Save();
        canvas.Translate(0, 0.26f);
        canvas.Fill(snow, Hex("#B9B4EC"), Hex("#7E8CD6"));
        canvas.Restore();
        canvas.Save();
        canvas.ClipPath(snow, antialias: true);
        FillGradient("#FBDFDC", "#E8E3F8", "#D2D9F7", "#B2C0EE");
        var random = new Random(4);
        // Small dents in the snow, with a lit upper edge.
        for (var i = 0; i < 70; i++)
        {
            var (x, y, r) =
                (random.NextSingle() * 34 - 17, random.NextSingle() * 20 - 9, 0.8f + random.NextSingle() * 2);
            using var dent = CreatePaint("#8E9FE0", 0.22f, 0.22f, 0.3f);
            canvas.DrawArc(new(x - r, y - r * 0.3f, x + r, y + r * 0.3f), 10, 160, false, dent);
            using var lit = CreatePaint("#FFFFFF", 0.8f, 0.14f, 0.22f);
            canvas.DrawArc(new(x - r, y - r * 0.3f - 0.22f, x + r, y + r * 0.3f - 0.22f), 10, 160, false, lit);
        }
        using (var glint = CreatePaint("#FFFFFF", 0.95f, 0))
            for (var i = 0; i < 500; i++)
                canvas.DrawCircle(random.NextSingle() * 34 - 17, random.NextSingle() * 20 - 9,
                    0.015f + random.NextSingle() * 0.03f, glint);
        for (var i = 0; i < 18; i++)
            canvas.DrawIcon("paw-print", new(7f - i * 0.62f, 7.5f + i * 0.02f + i % 2 * 0.46f), 0.46f,
                Hex("#7480CC").WithOpacity(0.75f), -86);
        canvas.Restore();
        canvas.Save();
        canvas.ClipPath(snow, antialias: true);
        using (var snowEdge = CreatePaint("#FFFFFF", 0.95f, 0.07f, 0.34f))
            canvas.DrawPath(snow, snowEdge);
        canvas.Restore();
        return this;
    }

    /// <summary>Mossy ground with a stream around the table.</summary>
    public GroundPainter Stream()
    {
        using var units = UseWorldUnits();
        FillGradient("#D3E6A0", "#9CCB7E", "#5FA370", "#2F7566");
        var random = new Random(8);
        using (var tuft = CreatePaint("#FFFFFF", 1, 0.12f))
            for (var i = 0; i < 900; i++)
            {
                tuft.Color = Hex(i % 2 == 0 ? "#EAF7A0" : "#2A7460").WithOpacity(0.16f);
                canvas.DrawOval(
                    random.NextSingle() * 34 - 17, random.NextSingle() * 22 - 10, 0.2f + random.NextSingle() * 0.9f,
                    0.12f + random.NextSingle() * 0.4f, tuft);
            }
        using var stream = Skia.Path(b =>
        {
            b.MoveTo(18, -7.4f);
            b.CubicTo(new(8, -8.4f), new(2, -6.6f), new(-4, -7f));
            b.CubicTo(new(-9, -7.4f), new(-10.4f, -5), new(-10.1f, -2));
            b.CubicTo(new(-9.8f, 1), new(-11, 3), new(-9.4f, 5.4f));
            b.CubicTo(new(-7, 8.4f), new(0, 6.8f), new(5, 7.4f));
            b.CubicTo(new(10, 8), new(9, 4), new(18, 4.6f));
        });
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
        // Ripples, and reflections of the sky.
        using var streamMeasure = new SKPathMeasure(stream);
        using var ripple = CreatePaint("#FFFFFF", 0.5f, 0, 0.05f);
        for (var i = 0; i < 420; i++)
        {
            streamMeasure.GetPositionAndTangent(random.NextSingle() * streamMeasure.Length,
                out var position, out var tangent);
            var (offset, length) = (random.NextSingle() * 2 - 1, 0.2f + random.NextSingle() * 0.7f);
            (ripple.Color, ripple.StrokeWidth) = (
                Hex(i % 4 == 0 ? "#1F7480" : "#F4FFE6").WithOpacity(0.15f + random.NextSingle() * 0.35f),
                0.02f + random.NextSingle() * 0.04f);
            canvas.DrawLine(
                position.X - tangent.Y * offset - tangent.X * length / 2,
                position.Y + tangent.X * offset - tangent.Y * length / 2,
                position.X - tangent.Y * offset + tangent.X * length / 2,
                position.Y + tangent.X * offset + tangent.Y * length / 2, ripple);
        }
        // Pebbles along both banks.
        for (var i = 0; i < 330; i++)
        {
            streamMeasure.GetPositionAndTangent(streamMeasure.Length * i / 330, out var position, out var tangent);
            var offset = (i % 2 * 2 - 1) * (1.26f + random.NextSingle() * 0.22f);
            var (x, y, r) = (position.X - tangent.Y * offset, position.Y + tangent.X * offset,
                0.09f + random.NextSingle() * 0.16f);
            using var shadow = CreatePaint("#1F5450", 0.5f, 0.03f);
            canvas.DrawOval(x + 0.04f, y + 0.05f, r * 1.1f, r * 0.85f, shadow);
            using var stone = CreatePaint(i % 3 == 0 ? "#C9CDB4" : i % 3 == 1 ? "#9FAE9E" : "#E4E2C4", 1, 0);
            canvas.DrawOval(x, y, r, r * 0.75f, stone);
        }
        for (var i = 0; i < 420; i++)
        {
            using var leaf = CreatePaint(i % 3 == 0 ? "#F0E27C" : i % 3 == 1 ? "#D6E88C" : "#4E9A5C", 0.9f, 0);
            canvas.Save();
            canvas.Translate(random.NextSingle() * 32 - 16, random.NextSingle() * 20 - 9.5f);
            canvas.RotateDegrees(random.Next(180));
            canvas.DrawOval(0, 0, 0.2f, 0.045f, leaf);
            canvas.Restore();
        }
        AddMist();
        return this;

        void AddMist()
        {
            using var mist = new SKPaint
            {
                Shader = SKShader.CreateLinearGradient(
                    new(0, -9.3f),
                    new(0, -6.6f),
                    [Hex("#D9F0C8"), Hex("#D9F0C8").WithOpacity(0)],
                    SKShaderTileMode.Clamp),
            };
            canvas.DrawRect(-17, -10, 34, 4, mist);
            mist.Shader = null;
            mist.Color = Hex("#D9F0C8");
            canvas.DrawRect(-17, 11.2f, 34, 1, mist);
        }
    }
}
