namespace Korvu.Arenas;

/// <summary>What the table stands on: 48 units wide, 21 deep, 64 points a unit; the table's middle is a unit behind the middle.</summary>
sealed class Floor(SKCanvas canvas)
{
    public const int Width = 3072,
        Height = 1344,
        Unit = 64;
    const int W = Width,
        H = Height;
    const float X = W / 2,
        Y = H / 2 - Unit;
    readonly Random chance = new(8);

    static SKColor P(string text) => Sight.P(text);

    static float Row(float z) => Y - z * Unit;

    static SKPath Around(float beyond) =>
        Sight.Polygon(
            Enumerable
                .Range(0, 240)
                .Select(i =>
                {
                    var p = Sight.Around(i / 240f, beyond, 0.64f);
                    return new SKPoint(X + p.X * Unit, Y - p.Y * Unit);
                })
        );

    public Floor Sunlit(Panes sun, float strength)
    {
        sun.Throw(canvas, -1.6f, (x, z) => new(X + x * Unit, Row(z)), strength);
        return this;
    }

    /// <summary>Planks that run away from us.</summary>
    public Floor Boards(string a, string b, string gap, float width)
    {
        using var paint = new SKPaint { IsAntialias = true };
        var wide = (int)(width * Unit);
        for (var x = 0; x < W; x += wide)
        {
            paint.Color = P(a).Mix(P(b), chance.NextSingle()).Shade(chance.NextSingle() * 0.1f);
            canvas.DrawRect(x, 0, wide, H, paint);
            for (var i = 0; i < 26; i++)
            {
                paint.Color = (i % 3 == 0 ? SKColors.White : P(gap)).Fade(0.05f + chance.NextSingle() * 0.1f);
                canvas.DrawRoundRect(
                    x + 5 + chance.Next(wide - 10),
                    chance.Next(H),
                    2 + chance.Next(3),
                    60 + chance.Next(300),
                    2,
                    2,
                    paint
                );
            }
            if (chance.Next(2) == 0)
            {
                var (kx, ky) = (x + wide * 0.5f, chance.Next(H));
                for (var r = 4; r > 0; r--)
                {
                    paint.Color = P(gap).Fade(0.14f);
                    canvas.DrawOval(kx, ky, r * 3.4f, r * 7, paint);
                }
            }
            paint.Color = SKColors.White.Fade(0.13f);
            canvas.DrawRect(x + 2, 0, 3, H, paint);
            paint.Color = P(gap).Fade(0.85f);
            canvas.DrawRect(x + wide - 4, 0, 4, H, paint);
            var joint = chance.Next(H);
            canvas.DrawRect(x, joint, wide, 5, paint);
            foreach (var s in new[] { -14, 16 })
            {
                canvas.DrawCircle(x + 14, joint + s, 3.4f, paint);
                canvas.DrawCircle(x + wide - 18, joint + s, 3.4f, paint);
            }
        }
        return this;
    }

    /// <summary>Thousands of paws polished the wood around the table.</summary>
    public Floor Worn(string light)
    {
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Color = P(light).Fade(0.2f),
            Style = SKPaintStyle.Stroke,
            StrokeWidth = 90,
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 40),
        };
        using var way = Around(1.4f);
        canvas.DrawPath(way, paint);
        return this;
    }

    public Floor Sand(params string[] colors)
    {
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Shader = SKShader.CreateLinearGradient(new(0, 0), new(0, H), Sight.All(colors), SKShaderTileMode.Clamp),
        };
        canvas.DrawRect(0, 0, W, H, paint);
        paint.Shader = null;
        using (var soft = new SKPaint { IsAntialias = true, MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 5) })
            for (var i = 0; i < 900; i++)
            {
                var (x, y, w) = (chance.Next(W), chance.Next(H), 30 + chance.Next(90));
                soft.Color = P("#C98648").Fade(0.13f);
                canvas.DrawOval(x, y, w, 5, soft);
                soft.Color = SKColors.White.Fade(0.3f);
                canvas.DrawOval(x - 3, y - 7, w, 4, soft);
            }
        for (var i = 0; i < 2600; i++)
        {
            paint.Color = (i % 3 == 0 ? SKColors.White : P("#B87440")).Fade(0.35f);
            canvas.DrawCircle(chance.Next(W), chance.Next(H), 1 + chance.NextSingle() * 1.6f, paint);
        }
        foreach (
            var (x, z, turn) in new[]
            {
                (-9.9f, -0.6f, 12f),
                (9.6f, -4.6f, -20f),
                (-10.2f, 4.6f, 40f),
                (9.0f, 5.4f, 0f),
                (3.4f, -6.6f, 9f),
                (-3f, -6.4f, 30f),
            }
        )
        {
            canvas.Save();
            canvas.Translate(X + x * Unit, Row(z));
            canvas.RotateDegrees(turn);
            using var star = Sight.Polygon(
                Enumerable
                    .Range(0, 10)
                    .Select(i =>
                    {
                        var (s, c) = MathF.SinCos(i * MathF.PI / 5);
                        var r = i % 2 == 0 ? 24f : 10f;
                        return new SKPoint(s * r, -c * r);
                    })
            );
            canvas.Translate(4, 5);
            canvas.Stroke(star, P("#B87440").Fade(0.4f), 10);
            canvas.Translate(-4, -5);
            canvas.Stroke(star, P("#F2705A"), 10);
            canvas.Fill(star, P("#FF9A7A"));
            canvas.Restore();
        }
        return this;
    }

    /// <summary>Tracks of somebody who walked around the table.</summary>
    public Floor Paws(string color)
    {
        using var way = Around(1.55f);
        using var measure = new SKPathMeasure(way);
        for (var d = 0f; d < measure.Length; d += 62)
        {
            measure.GetPositionAndTangent(d, out var p, out var t);
            var side = (int)(d / 62) % 2 * 34 - 17;
            canvas.Icon(
                "paw-print",
                new(p.X - t.Y * side, p.Y + t.X * side),
                34,
                P(color).Fade(0.5f),
                MathF.Atan2(t.Y, t.X) * 180 / MathF.PI + 90
            );
        }
        return this;
    }

    /// <summary>The sea comes in behind the table: wet sand, lace of foam, and beyond it nothing, so that the sea shows.</summary>
    public Floor Surf(float z)
    {
        float Line(float x, float at) => Row(at + 0.3f * MathF.Sin(x / 150) + 0.14f * MathF.Sin(x / 61 + 1));
        SKPath Sea(float at) =>
            Sight.Polygon(
                Enumerable.Range(0, 520).Select(i => new SKPoint(i * 6, Line(i * 6, at))).Append(new(W + 60, -10)).Append(new(-10, -10))
            );
        using (var wet = Sea(z - 1.1f))
            canvas.Fill(wet, P("#C08A52/60"));
        using (var shine = Sea(z - 0.6f))
            canvas.Fill(shine, P("#D9E8C8/45"));
        using (var water = Sea(z))
        {
            canvas.Stroke(water, P("#8A6040/35"), 40);
            canvas.Fill(water, P("#8FEBDC"));
        }
        // The sea itself is painted behind; here it only starts.
        using (
            var clear = new SKPaint
            {
                BlendMode = SKBlendMode.DstOut,
                Shader = SKShader.CreateLinearGradient(
                    new(0, Row(z + 0.4f)),
                    new(0, Row(z + 2.6f)),
                    [SKColors.Black.Fade(0), SKColors.Black],
                    SKShaderTileMode.Clamp
                ),
            }
        )
            canvas.DrawRect(0, 0, W, Row(z + 0.4f), clear);
        using var foam = new SKPaint { IsAntialias = true, Color = SKColors.White };
        foreach (var (at, wide, count) in new[] { (z, 26, 2600), (z + 1.3f, 13, 1100), (z + 2.4f, 9, 700) })
        {
            using var edge = Sea(at);
            canvas.Stroke(edge, SKColors.White.Fade(0.95f), wide);
            for (var i = 0; i < count; i++)
            {
                var x = chance.Next(W);
                canvas.DrawCircle(
                    x,
                    Line(x, at) - chance.NextSingle() * chance.NextSingle() * wide * 2.6f + 3,
                    2 + chance.NextSingle() * wide * 0.3f,
                    foam
                );
            }
        }
        return this;
    }

    /// <summary>Before the stage it goes down into the dark.</summary>
    public Floor Pit(float z)
    {
        using var paint = new SKPaint { BlendMode = SKBlendMode.Clear };
        canvas.DrawRect(0, Row(z), W, H, paint);
        return this;
    }

    /// <summary>The shadow of table and drums; light falls from the left.</summary>
    public Floor Shadow(string color, float strength)
    {
        using var shade = new SKPaint
        {
            IsAntialias = true,
            Color = P(color).Fade(strength),
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 14),
        };
        using var under = Around(0.25f);
        canvas.Translate(36, 22);
        canvas.DrawPath(under, shade);
        canvas.DrawOval(X - 7.35f * Unit, Y + 3.9f * Unit, 1.7f * Unit, 1.6f * Unit, shade);
        canvas.DrawOval(X + 7.5f * Unit, Y - 4.3f * Unit, 1.7f * Unit, 1.6f * Unit, shade);
        canvas.Translate(-36, -22);
        return this;
    }

    /// <summary>From here on the canvas counts in units of the world, from the middle of the table towards the player.</summary>
    SKAutoCanvasRestore InUnits()
    {
        var restored = new SKAutoCanvasRestore(canvas);
        canvas.Translate(X, Y);
        canvas.Scale(Unit);
        return restored;
    }

    /// <summary>A lawn with petals on it, and raked sand around the table.</summary>
    public Floor Lawn()
    {
        using var paint = new SKPaint { IsAntialias = true };
        paint.Shader = SKShader.CreateLinearGradient(
            new(0, 0),
            new(0, H),
            Sight.All(["#C4E08A", "#93CE7E", "#5DB07E", "#3F8F7C"]),
            [0, 0.35f, 0.7f, 1],
            SKShaderTileMode.Clamp
        );
        canvas.DrawRect(0, 0, W, H, paint);
        paint.Shader = null;
        using (var soft = new SKPaint { IsAntialias = true, MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 8) })
            for (var i = 0; i < 500; i++)
            {
                soft.Color = (i % 2 == 0 ? P("#F4FFB0") : P("#2C7F78")).Fade(0.15f);
                canvas.DrawOval(chance.Next(W), chance.Next(H), 14 + chance.Next(70), 8 + chance.Next(30), soft);
            }
        using (var bank = Around(2.55f))
            canvas.Fill(bank, P("#4C9A70"));
        using (var sand = Around(2.4f))
            canvas.Fill(sand, P("#FFE9C4"), P("#F3CFA4"));
        for (var r = 0.7f; r < 2.3f; r += 0.2f)
        {
            using var rake = Around(r);
            canvas.Stroke(rake, P("#C98F6C").Fade(0.55f), 4.5f);
            canvas.Translate(0, 4);
            canvas.Stroke(rake, SKColors.White.Fade(0.55f), 3);
            canvas.Translate(0, -4);
        }
        for (var i = 0; i < 1100; i++)
        {
            paint.Color = (i % 4) switch
            {
                0 => SKColors.White.Fade(0.9f),
                1 => P("#FFD8DF"),
                _ => P("#FF9FB6"),
            };
            canvas.Save();
            canvas.Translate(chance.Next(W), chance.Next(H));
            canvas.RotateDegrees(chance.Next(180));
            canvas.DrawOval(0, 0, 6 + i % 3, 3.6f, paint);
            canvas.Restore();
        }
        return this;
    }

    /// <summary>Nothing beyond this depth, so that what is painted behind shows.</summary>
    public Floor EndAt(float z)
    {
        using var paint = new SKPaint { BlendMode = SKBlendMode.Clear };
        canvas.DrawRect(0, 0, W, Row(z), paint);
        return this;
    }

    void Base(params string[] colors)
    {
        using var paint = new SKPaint
        {
            Shader = SKShader.CreateLinearGradient(new(0, -9.5f), new(0, 9), [.. colors.Select(P)], SKShaderTileMode.Clamp),
        };
        canvas.DrawRect(-24, -10, 48, 23, paint);
    }

    static SKPaint Soft(string color, float alpha, float blur, float stroke = 0) =>
        new()
        {
            IsAntialias = true,
            Color = P(color).Fade(alpha),
            MaskFilter = blur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur) : null,
            Style = stroke > 0 ? SKPaintStyle.Stroke : SKPaintStyle.Fill,
            StrokeWidth = stroke,
            StrokeCap = SKStrokeCap.Round,
            StrokeJoin = SKStrokeJoin.Round,
        };

    /// <summary>An outline around the table that wavers like the edge of a snow bank.</summary>
    static void Waver(SKPathBuilder b, float x, float y, float w, float h, int seed)
    {
        for (var i = 0; i <= 180; i++)
        {
            var a = i * MathF.Tau / 180;
            var (s, c) = MathF.SinCos(a);
            var off = 0.2f * MathF.Sin(a * 7 + seed) + 0.12f * MathF.Sin(a * 12 + seed * 2);
            var grow = MathF.Min(1, w / 4);
            var p = new SKPoint(
                x + MathF.CopySign(MathF.Pow(MathF.Abs(c), 0.7f), c) * (w + off * grow),
                y + MathF.CopySign(MathF.Pow(MathF.Abs(s), 0.7f), s) * (h + off * grow)
            );
            if (i == 0)
                b.MoveTo(p);
            else
                b.LineTo(p);
        }
        b.Close();
    }

    /// <summary>Blue tiles under a thick blanket of snow, with holes where somebody has swept or the wind was at work.</summary>
    public Floor SnowyRoof()
    {
        using var units = InUnits();
        Tiles();
        using var blanket = Brush.Path(b =>
        {
            b.AddRect(new(-18, -11, 18, 14));
            Waver(b, 0, 0.1f, 9.5f, 6.75f, 1);
            foreach (
                var (x, y, w, h, seed) in new[]
                {
                    (-11.9f, -0.6f, 1f, 0.7f, 3),
                    (11.8f, -2.2f, 0.9f, 0.6f, 4),
                    (11.6f, 3.2f, 1.1f, 0.7f, 5),
                    (-3.2f, 8.6f, 1.7f, 0.6f, 6),
                    (7.4f, 8.4f, 1.5f, 0.7f, 7),
                }
            )
                Waver(b, x, y, w, h, seed);
        });
        blanket.FillType = SKPathFillType.EvenOdd;
        canvas.Save();
        canvas.Translate(0.3f, 0.5f);
        using (var fall = Soft("#141C56", 0.5f, 0.16f))
            canvas.DrawPath(blanket, fall);
        canvas.Restore();
        canvas.Save();
        canvas.Translate(0, 0.26f);
        canvas.Fill(blanket, P("#B9B4EC"), P("#7E8CD6"));
        canvas.Restore();
        canvas.Save();
        canvas.ClipPath(blanket, antialias: true);
        Base("#FBDFDC", "#E8E3F8", "#D2D9F7", "#B2C0EE");
        var chance = new Random(4);
        // Soft waves in the snow, pink towards the sun and blue behind.
        for (var i = 0; i < 70; i++)
        {
            var (x, y, w) = (chance.NextSingle() * 34 - 17, chance.NextSingle() * 20 - 9, 0.8f + chance.NextSingle() * 2);
            using var dip = Soft("#8E9FE0", 0.22f, 0.22f, 0.3f);
            canvas.DrawArc(new(x - w, y - w * 0.3f, x + w, y + w * 0.3f), 10, 160, false, dip);
            using var lit = Soft("#FFFFFF", 0.8f, 0.14f, 0.22f);
            canvas.DrawArc(new(x - w, y - w * 0.3f - 0.22f, x + w, y + w * 0.3f - 0.22f), 10, 160, false, lit);
        }
        using (var glint = Soft("#FFFFFF", 0.95f, 0))
            for (var i = 0; i < 500; i++)
                canvas.DrawCircle(chance.NextSingle() * 34 - 17, chance.NextSingle() * 20 - 9, 0.015f + chance.NextSingle() * 0.03f, glint);
        // Somebody came up here early.
        for (var i = 0; i < 18; i++)
            canvas.Icon("paw-print", new(7f - i * 0.62f, 7.5f + i * 0.02f + i % 2 * 0.46f), 0.46f, P("#7480CC").Fade(0.75f), -86);
        canvas.Restore();
        canvas.Save();
        canvas.ClipPath(blanket, antialias: true);
        using (var lip = Soft("#FFFFFF", 0.95f, 0.07f, 0.34f))
            canvas.DrawPath(blanket, lip);
        canvas.Restore();
        return this;
    }

    void Tiles()
    {
        canvas.DrawColor(P("#4A5C9A"));
        using var light = Soft("#8FA6E2", 0.9f, 0.03f, 0.2f);
        using var gap = Soft("#26306A", 0.8f, 0.02f, 0.1f);
        using var lip = Soft("#2C3674", 0.85f, 0, 0.07f);
        for (var x = -16.5f; x < 17; x += 0.72f)
        {
            canvas.DrawLine(x - 0.3f, -10, x - 0.3f, 13, light);
            canvas.DrawLine(x, -10, x, 13, gap);
            for (var y = -10f; y < 13; y += 0.9f)
                canvas.DrawArc(new(x - 0.68f, y - 0.3f, x - 0.04f, y + 0.3f), 0, 180, false, lip);
        }
    }

    /// <summary>Moss, and clear water that goes round the table.</summary>
    public Floor Stream()
    {
        using var units = InUnits();
        Base("#D3E6A0", "#9CCB7E", "#5FA370", "#2F7566");
        var chance = new Random(8);
        using (var tuft = Soft("#FFFFFF", 1, 0.12f))
            for (var i = 0; i < 900; i++)
            {
                tuft.Color = P(i % 2 == 0 ? "#EAF7A0" : "#2A7460").Fade(0.16f);
                canvas.DrawOval(
                    chance.NextSingle() * 34 - 17,
                    chance.NextSingle() * 22 - 10,
                    0.2f + chance.NextSingle() * 0.9f,
                    0.12f + chance.NextSingle() * 0.4f,
                    tuft
                );
            }
        // Its far end is lost in the mist.
        void Far()
        {
            using var mist = new SKPaint
            {
                Shader = SKShader.CreateLinearGradient(
                    new(0, -9.3f),
                    new(0, -6.6f),
                    [P("#D9F0C8"), P("#D9F0C8").Fade(0)],
                    SKShaderTileMode.Clamp
                ),
            };
            canvas.DrawRect(-17, -10, 34, 4, mist);
            mist.Shader = null;
            mist.Color = P("#D9F0C8");
            canvas.DrawRect(-17, 11.2f, 34, 1, mist);
        }
        using var bed = Brush.Path(b =>
        {
            b.MoveTo(18, -7.4f);
            b.CubicTo(new(8, -8.4f), new(2, -6.6f), new(-4, -7f));
            b.CubicTo(new(-9, -7.4f), new(-10.4f, -5), new(-10.1f, -2));
            b.CubicTo(new(-9.8f, 1), new(-11, 3), new(-9.4f, 5.4f));
            b.CubicTo(new(-7, 8.4f), new(0, 6.8f), new(5, 7.4f));
            b.CubicTo(new(10, 8), new(9, 4), new(18, 4.6f));
        });
        foreach (
            var (color, width) in new[]
            {
                ("#3E7F5A", 3f),
                ("#D9D3A4", 2.75f),
                ("#A9BE9A", 2.5f),
                ("#3F9E9C", 2.3f),
                ("#5CBDB0", 1.9f),
                ("#86D6C4", 1.1f),
            }
        )
            canvas.Stroke(bed, P(color), width);
        // Ripples run along it, and the sky lies in it.
        using var walk = new SKPathMeasure(bed);
        using var ripple = Soft("#FFFFFF", 0.5f, 0, 0.05f);
        for (var i = 0; i < 420; i++)
        {
            walk.GetPositionAndTangent(chance.NextSingle() * walk.Length, out var at, out var along);
            var (off, length) = (chance.NextSingle() * 2 - 1, 0.2f + chance.NextSingle() * 0.7f);
            (ripple.Color, ripple.StrokeWidth) = (
                P(i % 4 == 0 ? "#1F7480" : "#F4FFE6").Fade(0.15f + chance.NextSingle() * 0.35f),
                0.02f + chance.NextSingle() * 0.04f
            );
            canvas.DrawLine(
                at.X - along.Y * off - along.X * length / 2,
                at.Y + along.X * off - along.Y * length / 2,
                at.X - along.Y * off + along.X * length / 2,
                at.Y + along.X * off + along.Y * length / 2,
                ripple
            );
        }
        // Pebbles at the banks.
        for (var i = 0; i < 330; i++)
        {
            walk.GetPositionAndTangent(walk.Length * i / 330, out var at, out var along);
            var off = (i % 2 * 2 - 1) * (1.26f + chance.NextSingle() * 0.22f);
            var (x, y, r) = (at.X - along.Y * off, at.Y + along.X * off, 0.09f + chance.NextSingle() * 0.16f);
            using var under = Soft("#1F5450", 0.5f, 0.03f);
            canvas.DrawOval(x + 0.04f, y + 0.05f, r * 1.1f, r * 0.85f, under);
            using var stone = Soft(
                i % 3 == 0 ? "#C9CDB4"
                    : i % 3 == 1 ? "#9FAE9E"
                    : "#E4E2C4",
                1,
                0
            );
            canvas.DrawOval(x, y, r, r * 0.75f, stone);
        }
        for (var i = 0; i < 420; i++)
        {
            using var leaf = Soft(
                i % 3 == 0 ? "#F0E27C"
                    : i % 3 == 1 ? "#D6E88C"
                    : "#4E9A5C",
                0.9f,
                0
            );
            canvas.Save();
            canvas.Translate(chance.NextSingle() * 32 - 16, chance.NextSingle() * 20 - 9.5f);
            canvas.RotateDegrees(chance.Next(180));
            canvas.DrawOval(0, 0, 0.2f, 0.045f, leaf);
            canvas.Restore();
        }
        Far();
        return this;
    }

    /// <summary>Oiled boards with flour and rings of spring onion on them.</summary>
    public Floor Worktop()
    {
        using var units = InUnits();
        Base("#F0A060", "#D97A48", "#B85A40", "#8A3C42");
        var chance = new Random(5);
        for (var y = -10f; y < 13; y += 1.7f)
        {
            using var board = Soft(chance.Next(2) == 0 ? "#FFC07A" : "#7A2E3C", 0.05f + chance.NextSingle() * 0.1f, 0);
            canvas.DrawRect(-17, y, 34, 1.7f, board);
            using var grain = Soft("#6A2834", 0.16f, 0, 0.03f);
            for (var i = 0; i < 26; i++)
            {
                var (x, l, h) = (chance.NextSingle() * 34 - 17, 1 + chance.NextSingle() * 4, y + 0.1f + chance.NextSingle() * 1.5f);
                canvas.DrawLine(x, h, x + l, h + 0.04f, grain);
            }
            using var gap = Soft("#4E1C30", 0.75f, 0, 0.06f);
            canvas.DrawLine(-17, y, 17, y, gap);
            using var lit = Soft("#FFD9A0", 0.4f, 0, 0.035f);
            canvas.DrawLine(-17, y + 0.06f, 17, y + 0.06f, lit);
        }
        for (var i = 0; i < 900; i++)
        {
            using var flour = Soft("#FFF0D6", 0.5f, 0);
            canvas.DrawCircle(chance.NextSingle() * 34 - 17, chance.NextSingle() * 20 - 9, 0.012f + chance.NextSingle() * 0.025f, flour);
        }
        // Somebody has walked through the soup.
        for (var i = 0; i < 13; i++)
            canvas.Icon(
                "paw-print",
                new(-5.6f + i * 0.7f, 7.3f + i * 0.03f + i % 2 * 0.46f),
                0.48f,
                P("#4E1426").Fade(0.62f - i * 0.04f),
                86
            );
        for (var i = 0; i < 34; i++)
        {
            var (x, y) = (chance.NextSingle() * 26 - 13, chance.NextSingle() * 17 - 8);
            using var under = Soft("#3C1428", 0.4f, 0.04f, 0.09f);
            canvas.DrawOval(x + 0.05f, y + 0.06f, 0.16f, 0.13f, under);
            using var ring = Soft(i % 2 == 0 ? "#A6D65A" : "#E4F4A8", 1, 0, 0.09f);
            canvas.DrawOval(x, y, 0.16f, 0.13f, ring);
        }
        return this;
    }
}
