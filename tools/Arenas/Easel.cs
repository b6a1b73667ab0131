namespace Korvu.Arenas;

/// <summary>The screen as something to paint on. Every painter returns the easel, so that a sky reads as a list.</summary>
sealed class Easel(SKCanvas canvas, List<(SKPoint At, float Size)> lamps)
{
    const int Left = Sight.Left,
        Top = Sight.Top,
        Right = Sight.Right,
        Bottom = Sight.Bottom;

    static SKColor P(string text) => Sight.P(text);

    Easel Wash(SKShader shader, SKBlendMode mode = SKBlendMode.SrcOver)
    {
        using var paint = new SKPaint
        {
            Shader = shader,
            BlendMode = mode,
            IsDither = true,
        };
        canvas.DrawRect(Sight.Area, paint);
        shader.Dispose();
        return this;
    }

    public Easel Down(float from, float to, params string[] colors) =>
        Wash(SKShader.CreateLinearGradient(new(0, from), new(0, to), Sight.All(colors), SKShaderTileMode.Clamp));

    public Easel Glow(float x, float y, float r, params string[] colors) =>
        Wash(SKShader.CreateRadialGradient(new(x, y), r, Sight.All(colors), SKShaderTileMode.Clamp), SKBlendMode.Screen);

    public Easel Vignette(string color) =>
        Wash(
            SKShader.CreateRadialGradient(
                new(960, 500),
                1240,
                [P(color).Fade(0), P(color).Fade(0), P(color)],
                [0, 0.6f, 1],
                SKShaderTileMode.Clamp
            )
        );

    public Easel Disc(float x, float y, float r, string top, string bottom)
    {
        using var disc = Brush.Path(b => b.AddCircle(x, y, r));
        canvas.Fill(disc, P(top), P(bottom));
        return this;
    }

    public Easel Clouds(int seed, string top, string bottom, params (float X, float Y, float Size)[] all)
    {
        var chance = new Random(seed);
        foreach (var (x, y, size) in all)
        {
            using var cloud = Brush.Path(b =>
            {
                for (var i = 0; i < 9; i++)
                {
                    var t = i / 8f * 2 - 1;
                    var r = size * (0.62f - 0.42f * t * t + chance.NextSingle() * 0.12f);
                    b.AddOval(new(x + t * size * 1.9f - r, y - r, x + t * size * 1.9f + r, y + r * 0.8f));
                }
            });
            using var paint = new SKPaint
            {
                IsAntialias = true,
                MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 2),
                Shader = SKShader.CreateLinearGradient(
                    new(0, y - size * 0.6f),
                    new(0, y + size * 0.6f),
                    [P(top), P(bottom)],
                    SKShaderTileMode.Clamp
                ),
            };
            canvas.DrawPath(cloud, paint);
        }
        return this;
    }

    public Easel Hills(float y, float height, string color, int seed)
    {
        var chance = new Random(seed);
        using var hill = Brush.Path(b =>
        {
            b.MoveTo(Left, Bottom);
            b.LineTo(Left, y);
            for (var x = Left; x < Right; x += 240)
                b.QuadTo(new(x + 120, y - height * (0.5f + chance.NextSingle())), new(x + 240, y + chance.Next(-12, 12)));
            b.LineTo(Right, Bottom);
            b.Close();
        });
        canvas.Fill(hill, P(color));
        canvas.Stroke(hill, P(color).Light(0.3f).Fade(0.5f), 3);
        return this;
    }

    /// <summary>A twig with leaves that reaches in from the side; a negative size turns it over.</summary>
    public Easel Twig(float x, float y, float size, string color)
    {
        using var restored = new SKAutoCanvasRestore(canvas);
        canvas.Translate(x, y);
        canvas.Scale(size, MathF.Abs(size));
        using var stem = Brush.Path(b =>
        {
            b.MoveTo(0, -30);
            b.CubicTo(new(-70, 0), new(-150, -6), new(-250, 46));
        });
        canvas.Stroke(stem, P(color), 7);
        using var measure = new SKPathMeasure(stem);
        for (var i = 0; i < 15; i++)
        {
            measure.GetPositionAndTangent(measure.Length * (i + 1) / 15, out var at, out var along);
            using var leaf = Brush.Path(b =>
            {
                b.MoveTo(0, 0);
                b.QuadTo(new(24, -17), new(58, 0));
                b.QuadTo(new(24, 17), new(0, 0));
            });
            canvas.Save();
            canvas.Translate(at.X, at.Y);
            canvas.RotateDegrees(MathF.Atan2(along.Y, along.X) * 180 / MathF.PI + (i % 2 == 0 ? 48 : -44));
            canvas.Fill(leaf, P(color));
            canvas.Restore();
        }
        return this;
    }

    /// <summary>A far tower of five roofs as a silhouette.</summary>
    public Easel Tower(float x, float y, float size, string color)
    {
        using var restored = new SKAutoCanvasRestore(canvas);
        canvas.Translate(x, y);
        canvas.Scale(size);
        using var shape = Brush.Path(b =>
        {
            for (var i = 0; i < 5; i++)
            {
                var (w, top) = (46f - i * 7, -i * 34f - 34);
                b.AddRect(new(-w * 0.55f, top, w * 0.55f, top + 36));
                b.MoveTo(-w - 8, top + 3);
                b.QuadTo(new(-w * 0.5f, top - 2), new(-w * 0.4f, top - 14));
                b.LineTo(w * 0.4f, top - 14);
                b.QuadTo(new(w * 0.5f, top - 2), new(w + 8, top + 3));
                b.LineTo(w, top + 9);
                b.LineTo(-w, top + 9);
                b.Close();
            }
            b.AddRect(new(-2, -224, 2, -180));
        });
        canvas.Fill(shape, P(color));
        return this;
    }

    /// <summary>Sees the outside clearly between two places, and as soft shadows on paper everywhere else.</summary>
    public Easel PaperWall(float wall, (float From, float To) open, string paper, Action<Easel> outside)
    {
        outside(this);
        using var restored = new SKAutoCanvasRestore(canvas);
        using var gap = Sight.Polygon([
            Sight.On(new(open.From, -2, wall)),
            Sight.On(new(open.From, 1.95f, wall)),
            Sight.On(new(open.To, 1.95f, wall)),
            Sight.On(new(open.To, -2, wall)),
        ]);
        canvas.ClipPath(gap, SKClipOperation.Difference, true);
        using (var soft = new SKPaint { ImageFilter = SKImageFilter.CreateBlur(3.2f, 3.2f, SKShaderTileMode.Clamp) })
        {
            canvas.SaveLayer(soft);
            outside(this);
            canvas.Restore();
        }
        using var sheet = new SKPaint { Color = P(paper) };
        canvas.DrawRect(Left, Top, Right - Left, 610, sheet);
        Glow(460, 150, 900, "#FFF3C0/55", "#FFC060/20", "#FF9040/0");
        var chance = new Random(2);
        using var fibre = new SKPaint { IsAntialias = true, StrokeWidth = 1.3f };
        for (var i = 0; i < 700; i++)
        {
            var (x, y) = (chance.Next(Left, Right), chance.Next(Top, 300));
            fibre.Color = (i % 2 == 0 ? P("#FFFFF0") : P("#C0683A")).Fade(0.16f);
            canvas.DrawLine(x, y, x + chance.Next(-16, 17), y + chance.Next(-7, 8), fibre);
        }
        return this;
    }

    /// <summary>Sea from the horizon to the shore: bands of colour, sandbanks and lines of light that grow towards us.</summary>
    public Easel Sea(float horizon, float shore, params string[] colors)
    {
        using var restored = new SKAutoCanvasRestore(canvas);
        canvas.ClipRect(new(Left, horizon, Right, shore + 80));
        Down(horizon, shore, colors);
        var chance = new Random(4);
        using var paint = new SKPaint { IsAntialias = true };
        for (var i = 0; i < 420; i++)
        {
            var t = MathF.Pow(chance.NextSingle(), 1.4f);
            var (y, w) = (horizon + 3 + t * (shore - horizon), 14 + t * 90 * chance.NextSingle());
            paint.Color = (i % 3 == 0 ? P("#1C86C0") : SKColors.White).Fade(0.08f + 0.14f * chance.NextSingle());
            canvas.DrawRoundRect(chance.Next(Left, Right), y, w, 1.5f + t * 3, 2, 2, paint);
        }
        paint.Shader = SKShader.CreateLinearGradient(
            new(0, horizon),
            new(0, horizon + 16),
            [SKColors.White.Fade(0.65f), SKColors.White.Fade(0)],
            SKShaderTileMode.Clamp
        );
        canvas.DrawRect(Left, horizon, Right - Left, 16, paint);
        return this;
    }

    /// <summary>Brush strokes and seams, so that what lies below looks painted on cloth.</summary>
    public Easel Canvas()
    {
        var chance = new Random(9);
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Style = SKPaintStyle.Stroke,
            StrokeCap = SKStrokeCap.Round,
        };
        for (var i = 0; i < 260; i++)
        {
            (paint.StrokeWidth, paint.Color) = (8 + chance.Next(20), (i % 2 == 0 ? P("#8FD8C8") : P("#0A2C4C")).Fade(0.05f));
            var (x, y) = (chance.Next(Left, Right), chance.Next(Top, 310));
            canvas.DrawLine(x, y, x + 60 + chance.Next(160), y + chance.Next(-8, 9), paint);
        }
        for (var x = -120; x < Right; x += 270)
        {
            (paint.StrokeWidth, paint.Color) = (3, P("#0A2C4C").Fade(0.2f));
            canvas.DrawLine(x, 0, x, 320, paint);
            paint.Color = SKColors.White.Fade(0.1f);
            canvas.DrawLine(x + 3, 0, x + 3, 320, paint);
        }
        return this;
    }

    /// <summary>A painted moon. Its craters are a paw print, for those who look twice.</summary>
    public Easel Moon(float x, float y, float r, string top, string bottom, string craters)
    {
        Disc(x, y, r + 9, "#FFF6D0/40", "#F6D48A/30").Disc(x, y, r, top, bottom);
        canvas.Icon("paw-print", new(x, y + 6), r * 1.25f, P(craters), -12);
        return this;
    }

    /// <summary>Slanted bands of light that start side by side.</summary>
    public Easel Shafts(float x, float y, float length, string color, params (float At, float Width)[] all)
    {
        using var paint = new SKPaint
        {
            IsAntialias = true,
            BlendMode = SKBlendMode.Screen,
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 9),
        };
        foreach (var (at, width) in all)
        {
            paint.Shader = SKShader.CreateLinearGradient(
                new(x + at, y),
                new(x + at + length * 0.8f, y + length * 0.6f),
                [P(color), P(color).Fade(0)],
                SKShaderTileMode.Clamp
            );
            using var beam = Sight.Polygon([
                new(x + at, y),
                new(x + at + width, y - 10),
                new(x + at + width * 3 + length * 0.9f, y + length * 0.62f),
                new(x + at + length * 0.62f, y + length * 0.72f),
            ]);
            canvas.DrawPath(beam, paint);
        }
        return this;
    }

    /// <summary>A cone from a lamp above to an oval on the table.</summary>
    public Easel Beam(float x, float y, float toX, float toY, float wide, string color)
    {
        using var paint = new SKPaint
        {
            IsAntialias = true,
            BlendMode = SKBlendMode.Screen,
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 5),
            Shader = SKShader.CreateLinearGradient(new(x, y), new(toX, toY), [P(color), P(color).Fade(0.05f)], SKShaderTileMode.Clamp),
        };
        using var cone = Sight.Polygon([new(x - 26, y), new(x + 26, y), new(toX + wide, toY), new(toX - wide, toY)]);
        canvas.DrawPath(cone, paint);
        (paint.Shader, paint.Color) = (null, P(color).Fade(0.13f));
        canvas.DrawOval(toX, toY, wide, wide * 0.4f, paint);
        return this;
    }

    /// <summary>A halo around every lamp that the props brought along.</summary>
    public Easel Lamps(string core, string halo)
    {
        foreach (var (at, size) in lamps)
        {
            using var glow = new SKPaint
            {
                BlendMode = SKBlendMode.Plus,
                Shader = SKShader.CreateRadialGradient(
                    at,
                    size * 2f,
                    [P(core).Fade(0.7f), P(halo).Fade(0.2f), P(halo).Fade(0)],
                    [0, 0.35f, 1],
                    SKShaderTileMode.Clamp
                ),
            };
            canvas.DrawCircle(at, size * 2f, glow);
        }
        return this;
    }

    /// <summary>Three ribbons that curl up from something hot.</summary>
    public Easel Steam(float x, float y, float size)
    {
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Style = SKPaintStyle.Stroke,
            StrokeCap = SKStrokeCap.Round,
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 3),
        };
        for (var i = -1; i <= 1; i++)
        {
            using var curl = Brush.Path(b =>
            {
                b.MoveTo(x + i * size * 0.2f, y);
                b.CubicTo(
                    new(x + (i * 0.2f - 0.3f) * size, y - size * 0.5f),
                    new(x + (i * 0.2f + 0.4f) * size, y - size * 0.8f),
                    new(x + i * 0.3f * size, y - size * (1.3f - i * i * 0.3f))
                );
            });
            (paint.StrokeWidth, paint.Shader) = (
                size * 0.09f,
                SKShader.CreateLinearGradient(
                    new(0, y),
                    new(0, y - size * 1.3f),
                    [SKColors.White.Fade(0.55f), SKColors.White.Fade(0)],
                    SKShaderTileMode.Clamp
                )
            );
            canvas.DrawPath(curl, paint);
        }
        return this;
    }

    public Easel Gulls(params (float X, float Y, float Size)[] all)
    {
        foreach (var (x, y, size) in all)
        {
            using var wings = Brush.Path(b =>
            {
                b.MoveTo(x - size, y - size * 0.1f);
                b.QuadTo(new(x - size * 0.5f, y - size * 0.6f), new(x, y));
                b.QuadTo(new(x + size * 0.5f, y - size * 0.6f), new(x + size, y - size * 0.2f));
            });
            canvas.Stroke(wings, P("#4A7DA0"), size * 0.2f + 1.5f);
            canvas.Stroke(wings, SKColors.White, size * 0.2f);
        }
        return this;
    }

    /// <summary>Small stars of light on water.</summary>
    public Easel Glints(int count, float from, float to)
    {
        var chance = new Random(3);
        using var paint = new SKPaint { IsAntialias = true };
        for (var i = 0; i < count; i++)
        {
            var (x, y) = (chance.Next(Left, Right), from + chance.NextSingle() * (to - from));
            if (x is > 560 and < 1390)
                continue; // Calm behind the fighters.
            var r = 3 + (y - from) / (to - from) * 6;
            using var star = Sight.Polygon(
                Enumerable
                    .Range(0, 8)
                    .Select(k =>
                    {
                        var (s, c) = MathF.SinCos(k * MathF.PI / 4);
                        var q = k % 2 == 0 ? r : r * 0.28f;
                        return new SKPoint(x + s * q, y + c * q);
                    })
            );
            paint.Color = SKColors.White.Fade(0.85f);
            canvas.DrawPath(star, paint);
        }
        return this;
    }

    public Easel Sky(float bottom, params string[] colors) => Wash(Vertical(0, bottom, [.. colors.Select(P)]));

    public Easel Glow(float x, float y, float r, string color, float amount) =>
        Wash(Radial(x, y, r, P(color).Fade(amount), P(color).Fade(amount * 0.4f), P(color).Fade(0)));

    public Easel Sun(float x, float y, float r, string top, string bottom)
    {
        using var disc = Brush.Path(b => b.AddCircle(x, y, r));
        canvas.Fill(disc, P(top), P(bottom));
        return this;
    }

    /// <summary>A row of clouds from edge to edge, seen from above.</summary>
    public Easel CloudSea(float y, string top, string bottom, int seed)
    {
        var chance = new Random(seed);
        using var sea = Brush.Path(b =>
        {
            b.AddRect(new(Left, y + 16, Right, 420));
            for (float x = Left; x < Right + 60; )
            {
                var r = 26 + chance.NextSingle() * 40;
                b.AddOval(new(x - r * 1.4f, y + 14 - r * 0.8f, x + r * 1.4f, y + 14 + r));
                x += r * 1.15f;
            }
        });
        using var paint = new SKPaint
        {
            IsAntialias = true,
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 2.5f),
            Shader = Vertical(y - 30, y + 74, P(top), P(bottom)),
        };
        canvas.DrawPath(sea, paint);
        return this;
    }

    /// <summary>A mountain with a bright and a dark face.</summary>
    public Easel Peak(float x, float y, float half, string lit, string shade, int seed)
    {
        var chance = new Random(seed);
        var ridge = new List<SKPoint> { new(x, y) };
        for (var i = 1; i <= 6; i++)
            ridge.Add(new(x + half * (0.02f + 0.05f * i) + (i % 2 * 2 - 1) * half * 0.08f * chance.NextSingle(), y + i * 52));
        SKPath Face(float side) =>
            Brush.Path(b =>
            {
                b.MoveTo(x, y);
                for (var i = 1; i <= 6; i++)
                    b.LineTo(
                        x + side * half * (i / 6f + (i % 2 == 0 ? 0.02f : -0.03f) + chance.NextSingle() * 0.02f),
                        y + i * 52 + chance.Next(-8, 8)
                    );
                for (var i = 6; i > 0; i--)
                    b.LineTo(ridge[i]);
                b.Close();
            });
        using var right = Face(1);
        using var left = Face(-1);
        canvas.Fill(right, P(shade), P(shade).Mix(P("#F2D4E4"), 0.8f));
        canvas.Fill(left, P(lit), P(lit).Mix(P("#F2D4E4"), 0.6f));
        for (var i = 1; i < 5; i++)
        {
            var (t, s) = (0.14f + i * 0.13f, 0.35f + i % 2 * 0.3f);
            using var fold = Brush.Path(b =>
            {
                b.MoveTo(x - half * t * s, y + t * 312);
                b.LineTo(x - half * t * s - half * 0.1f, y + t * 312 + 86);
                b.LineTo(x - half * t * s + half * 0.03f, y + t * 312 + 64);
                b.Close();
            });
            canvas.Fill(fold, P(shade).Fade(0.5f), P(shade).Fade(0));
        }
        // Rocks that look out of the snow.
        for (var i = 0; i < 9; i++)
        {
            var (t, s) = (0.16f + chance.NextSingle() * 0.5f, chance.NextSingle() * 1.3f - 0.65f);
            var at = new SKPoint(x + s * half * t, y + t * 312);
            using var rock = Brush.Path(b =>
            {
                b.MoveTo(at);
                b.LineTo(at.X + 9, at.Y + 20);
                b.LineTo(at.X + 2, at.Y + 15);
                b.LineTo(at.X - 7, at.Y + 26);
                b.Close();
            });
            canvas.Fill(rock, P("#7E86C6").Fade(0.5f));
        }
        return this;
    }

    /// <summary>Bamboo in the distance: stems with knots, leaning with the view.</summary>
    public Easel Culms(int seed, int count, float width, string color, float alpha)
    {
        var chance = new Random(seed);
        for (var i = 0; i < count; i++)
        {
            var (x, w) = (Left + (i + chance.NextSingle()) * (Right - Left) / count, width * (0.7f + chance.NextSingle() * 0.6f));
            var lean = (x - 960) * 0.05f + chance.Next(-10, 10);
            using var stem = new SKPaint
            {
                IsAntialias = true,
                Style = SKPaintStyle.Stroke,
                StrokeWidth = w,
                Color = P(color).Fade(alpha),
            };
            canvas.DrawLine(x + lean, -10, x, 330, stem);
            stem.Color = SKColors.White.Fade(alpha * 0.4f);
            stem.StrokeWidth = w * 0.22f;
            canvas.DrawLine(x + lean - w * 0.24f, -10, x - w * 0.24f, 330, stem);
            stem.Color = P(color).Shade(0.16f).Fade(alpha);
            stem.StrokeWidth = 3;
            for (var y = chance.Next(60); y < 330; y += 54 + (int)width)
            {
                var at = x + lean * (1 - y / 330f);
                canvas.DrawLine(at - w * 0.6f, y, at + w * 0.6f, y, stem);
            }
        }
        return this;
    }

    /// <summary>A soft band of mist.</summary>
    public Easel Bank(float from, float to, string color, float amount) =>
        Wash(Vertical(from, to, P(color).Fade(0), P(color).Fade(amount), P(color).Fade(amount * 0.8f), P(color).Fade(0)));

    /// <summary>Rises in a wavering column, wider and thinner towards the top.</summary>
    public Easel Steam(int seed, params (float X, float Y, float Size, float Amount)[] all)
    {
        var chance = new Random(seed);
        foreach (var (x, y, size, amount) in all)
            for (var (i, phase) = (0, chance.NextSingle() * 6); i < 26; i++)
            {
                var t = i / 25f;
                var (px, py, r) = (
                    x + MathF.Sin(phase + t * 5) * size * 0.2f * (0.4f + t),
                    y - t * size * 1.7f,
                    size * (0.16f + t * 0.3f + chance.NextSingle() * 0.08f)
                );
                var a = amount * 0.58f * (1 - t) * MathF.Min(1, t * 6 + 0.3f);
                using var puff = new SKPaint
                {
                    Shader = Radial(px, py, r, P("#FFFBF0").Fade(a), P("#FFF4E2").Fade(a * 0.8f), P("#FFF4E2").Fade(0)),
                };
                canvas.DrawCircle(px, py, r, puff);
            }
        return this;
    }

    /// <summary>Glazed tiles that catch the light of the window.</summary>
    public Easel TiledWall(string color, string light, string dark)
    {
        Wash(Vertical(0, 300, P(dark), P(color), P(light)));
        var chance = new Random(2);
        for (var row = 0; row < 8; row++)
        for (var x = Left + row % 2 * 46; x < Right; x += 92)
        {
            using var tile = Brush.Path(b => b.AddRoundRect(new SKRoundRect(SKRect.Create(x + 2, row * 44 - 12, 88, 40), 6)));
            canvas.Fill(tile, P(color).Mix(P(light), chance.NextSingle() * 0.35f).Fade(0.75f));
            using var shine = Brush.Path(b => b.AddRoundRect(new SKRoundRect(SKRect.Create(x + 8, row * 44 - 8, 60, 5), 2.5f)));
            canvas.Fill(shine, SKColors.White.Fade(0.16f));
        }
        return this;
    }

    /// <summary>Darkens all but the clearing with the table.</summary>
    public Easel Shade(string color, float amount)
    {
        canvas.Save();
        canvas.Translate(940, 330);
        canvas.Scale(1, 0.5f);
        using var paint = new SKPaint
        {
            BlendMode = SKBlendMode.Multiply,
            Shader = SKShader.CreateRadialGradient(
                default,
                1250,
                [SKColors.White, SKColors.White, SKColors.White.Mix(P(color), amount)],
                [0, 0.5f, 1],
                SKShaderTileMode.Clamp
            ),
        };
        canvas.DrawRect(-2000, -3000, 4000, 6000, paint);
        canvas.Restore();
        return this;
    }

    /// <summary>Shreds of mist over the ground, beside the table.</summary>
    public Easel Wisps(string color, float amount)
    {
        foreach (
            var (x, y, w) in new[]
            {
                (120f, 300f, 330f),
                (330f, 262f, 260f),
                (1760f, 330f, 320f),
                (1560f, 262f, 260f),
                (1800f, 560f, 260f),
                (90f, 470f, 220f),
                (700f, 760f, 420f),
                (1400f, 800f, 460f),
            }
        )
        {
            canvas.Save();
            canvas.Translate(x, y);
            canvas.Scale(1, 0.2f);
            using var paint = new SKPaint
            {
                Shader = Radial(0, 0, w, P(color).Fade(amount), P(color).Fade(amount * 0.5f), P(color).Fade(0)),
            };
            canvas.DrawCircle(0, 0, w, paint);
            canvas.Restore();
        }
        return this;
    }

    public Easel Shafts(string color, float amount)
    {
        using var shaft = new SKPaint
        {
            IsAntialias = true,
            BlendMode = SKBlendMode.Screen,
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 26),
        };
        foreach (var (x, width, a) in new[] { (40f, 130f, 1f), (300f, 90f, 0.75f), (520f, 170f, 1f), (860f, 80f, 0.65f) })
        {
            shaft.Shader = SKShader.CreateLinearGradient(
                new(x, -40),
                new(x + 520, 700),
                [P(color).Fade(a * amount * 1.6f), P(color).Fade(0)],
                SKShaderTileMode.Clamp
            );
            using var beam = Brush.Path(b =>
            {
                b.MoveTo(x, -60);
                b.LineTo(x + width, -60);
                b.LineTo(x + width * 2.2f + 560, 760);
                b.LineTo(x + 430, 760);
                b.Close();
            });
            canvas.DrawPath(beam, shaft);
        }
        return this;
    }

    /// <summary>The table is the brightest place.</summary>
    public Easel Pool(string color, float amount)
    {
        Wash(Radial(840, 430, 900, P(color).Fade(amount * 1.5f), P(color).Fade(amount * 0.6f), P(color).Fade(0)), SKBlendMode.SoftLight);
        Wash(Radial(760, 400, 760, P(color).Fade(amount * 0.8f), P(color).Fade(amount * 0.3f), P(color).Fade(0)), SKBlendMode.Screen);
        return this;
    }

    static SKShader Vertical(float from, float to, params SKColor[] colors) =>
        SKShader.CreateLinearGradient(new(0, from), new(0, to), colors, SKShaderTileMode.Clamp);

    static SKShader Radial(float x, float y, float r, params SKColor[] colors) =>
        SKShader.CreateRadialGradient(new(x, y), r, colors, SKShaderTileMode.Clamp);

    public Easel Stars(int count)
    {
        var chance = new Random(6);
        using var paint = new SKPaint { IsAntialias = true };
        for (var i = 0; i < count; i++)
        {
            paint.Color = SKColors.White.Fade(0.4f + chance.NextSingle() * 0.6f);
            canvas.DrawCircle(chance.Next(Left, Right), chance.Next(Top, 110), 1 + chance.NextSingle() * 1.6f, paint);
        }
        return this;
    }

    /// <summary>Lamps first strengthen the colours of what they reach, then add a little light of their own, then a bright core.</summary>
    public Easel Lamplight(string color, float reach, float amount)
    {
        foreach (var (at, size) in lamps)
        {
            var r = MathF.Min(size, 90) * reach;
            Shine(SKBlendMode.Overlay, r * 0.8f, P("#FFE6B0").Fade(amount * 0.8f), P("#FFD090").Fade(amount * 0.5f), P("#FFD090").Fade(0));
            Shine(SKBlendMode.Plus, r, P(color).Fade(amount), P(color).Fade(amount * 0.26f), P(color).Fade(0));
            Shine(SKBlendMode.Screen, r * 0.17f, P("#FFF8D0"), P("#FFD878").Fade(0.6f), P("#FFC050").Fade(0));

            void Shine(SKBlendMode mode, float radius, params SKColor[] colors)
            {
                using var light = Radial(at.X, at.Y, radius, colors);
                using var paint = new SKPaint { BlendMode = mode, Shader = light };
                canvas.DrawCircle(at, radius, paint);
            }
        }
        return this;
    }
}
