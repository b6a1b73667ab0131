/*
 * Paints the distant landscape: hills, mountains, a tower, the sea, bamboo and a twig. Each method
 * draws on the shared canvas and returns the painter, so farther things must be called before
 * nearer ones. Shapes are built as paths, either in picture coordinates or around a local origin
 * that is moved and scaled into place. Irregular shapes take their numbers from seeded generators
 * in a fixed order, so adding or moving a random call changes everything drawn after it in that
 * method.
 */
namespace Korvu.Arenas;

sealed partial class ScreenPainter
{
    public ScreenPainter Hills(float y, float height, string color, int seed)
    {
        var random = new Random(seed);
        using var hill = Skia.Path(b =>
        {
            b.MoveTo(Left, Bottom);
            b.LineTo(Left, y);
            // Each arc is 240 pixels wide. A curve rises only about half as high as its control
            // point, so a height of 80 puts the control point 40 to 120 pixels above y but the
            // hilltop only some 20 to 60.
            for (var x = Left; x < Right; x += 240)
                b.QuadTo(new(x + 120, y - height * (0.5f + random.NextSingle())),
                    new(x + 240, y + random.Next(-12, 12)));
            b.LineTo(Right, Bottom);
            b.Close();
        });
        canvas.Fill(hill, Hex(color));
        canvas.Stroke(hill, Hex(color).Lighten(0.3f).WithOpacity(0.5f), 3);
        return this;
    }

    /// <summary>A leafy twig. It grows to the left, or to the right if the size is negative.</summary>
    public ScreenPainter Twig(float x, float y, float size, string color)
    {
        using var restored = new SKAutoCanvasRestore(canvas);
        canvas.Translate(x, y);
        // Only the horizontal scale keeps the sign, so a negative size mirrors the twig without
        // turning it upside down. The stem is 250 units wide, or 125 pixels at size 0.5.
        canvas.Scale(size, MathF.Abs(size));
        using var stem = Skia.Path(b =>
        {
            b.MoveTo(0, -30);
            b.CubicTo(new(-70, 0), new(-150, -6), new(-250, 46));
        });
        canvas.Stroke(stem, Hex(color), 7);
        using var measure = new SKPathMeasure(stem);
        for (var i = 0; i < 15; i++)
        {
            // Counting from i + 1 leaves the base bare and puts the last leaf on the tip.
            measure.GetPositionAndTangent(measure.Length * (i + 1) / 15, out var position, out var tangent);
            using var leaf = Skia.Path(b =>
            {
                b.MoveTo(0, 0);
                b.QuadTo(new(24, -17), new(58, 0));
                b.QuadTo(new(24, 17), new(0, 0));
            });
            canvas.Save();
            canvas.Translate(position.X, position.Y);
            // The leaf is drawn along the x axis, so it is turned to the stem's direction first
            // and then 48 degrees to one side or 44 to the other, in turns.
            canvas.RotateDegrees(MathF.Atan2(tangent.Y, tangent.X) * 180 / MathF.PI + (i % 2 == 0 ? 48 : -44));
            canvas.Fill(leaf, Hex(color));
            canvas.Restore();
        }
        return this;
    }

    /// <summary>The silhouette of a distant tower with five roofs.</summary>
    public ScreenPainter Tower(float x, float y, float size, string color)
    {
        using var restored = new SKAutoCanvasRestore(canvas);
        canvas.Translate(x, y);
        canvas.Scale(size);
        using var shape = Skia.Path(b =>
        {
            for (var i = 0; i < 5; i++)
            {
                // Storeys get narrower and higher: i = 0 gives a half width of 46 and a top of
                // -34, i = 4 gives 18 and -170. The walls are 36 high but only 34 apart, so they
                // overlap and no seam shows.
                var (halfWidth, top) = (46f - i * 7, -i * 34f - 34);
                b.AddRect(new(-halfWidth * 0.55f, top, halfWidth * 0.55f, top + 36));
                b.MoveTo(-halfWidth - 8, top + 3);
                b.QuadTo(new(-halfWidth * 0.5f, top - 2), new(-halfWidth * 0.4f, top - 14));
                b.LineTo(halfWidth * 0.4f, top - 14);
                b.QuadTo(new(halfWidth * 0.5f, top - 2), new(halfWidth + 8, top + 3));
                b.LineTo(halfWidth, top + 9);
                b.LineTo(-halfWidth, top + 9);
                b.Close();
            }
            // The spire starts 4 units below the highest ridge at -184, so it joins the roof.
            b.AddRect(new(-2, -224, 2, -180));
        });
        canvas.Fill(shape, Hex(color));
        return this;
    }

    /// <summary>The sea from the horizon to the shore, with lighter and darker stripes.</summary>
    public ScreenPainter Sea(float horizon, float shore, params string[] colors)
    {
        using var restored = new SKAutoCanvasRestore(canvas);
        // Keeps the gradient and the stripes between the horizon and 80 pixels below the shore.
        // The clip ends when the method returns.
        canvas.ClipRect(new(Left, horizon, Right, shore + 80));
        VerticalGradient(horizon, shore, colors);
        var random = new Random(4);
        using var paint = new SKPaint { IsAntialias = true };
        for (var i = 0; i < 420; i++)
        {
            // The power moves stripes towards the horizon: 0.5 becomes about 0.38. A small t also
            // makes them narrow and thin, from 14 by 1.5 at the horizon to at most 104 by 4.5 at
            // the shore, which suggests distance.
            var t = MathF.Pow(random.NextSingle(), 1.4f);
            var (y, width) = (horizon + 3 + t * (shore - horizon), 14 + t * 90 * random.NextSingle());
            paint.Color = (i % 3 == 0 ? Hex("#1C86C0")
                : SKColors.White).WithOpacity(0.08f + 0.14f * random.NextSingle());
            canvas.DrawRoundRect(random.Next(Left, Right), y, width, 1.5f + t * 3, 2, 2, paint);
        }
        paint.Shader = SKShader.CreateLinearGradient(
            new(0, horizon), new(0, horizon + 16), [SKColors.White.WithOpacity(0.65f), SKColors.White.WithOpacity(0)],
            SKShaderTileMode.Clamp);
        canvas.DrawRect(Left, horizon, Right - Left, 16, paint);
        return this;
    }

    /// <summary>Star-shaped reflections of the sun on water, between two heights of the picture.</summary>
    public ScreenPainter Glitter(int count, float from, float to)
    {
        var random = new Random(3);
        using var paint = new SKPaint { IsAntialias = true };
        for (var i = 0; i < count; i++)
        {
            // Both numbers are drawn before the check below, so skipping a star does not shift the
            // others. The count is therefore the number of tries, not of visible stars.
            var (x, y) = (random.Next(Left, Right), from + random.NextSingle() * (to - from));
            // The opponent's fighters stand in front of this part of the water.
            if (x is > 560 and < 1390)
                continue;
            // Stars grow from 3 at one height to 9 at the other. The two heights must differ,
            // because their distance is the divisor.
            var size = 3 + (y - from) / (to - from) * 6;
            using var star = ArenaLayout.Polygon(
                Enumerable
                    .Range(0, 8)
                    .Select(k =>
                    {
                        var (sin, cos) = MathF.SinCos(k * MathF.PI / 4);
                        // Long and short points alternate every 45 degrees, which makes a star
                        // with four rays.
                        var radius = k % 2 == 0 ? size : size * 0.28f;
                        return new SKPoint(x + sin * radius, y + cos * radius);
                    }));
            paint.Color = SKColors.White.WithOpacity(0.85f);
            canvas.DrawPath(star, paint);
        }
        return this;
    }

    /// <summary>A mountain with a lit side and a shaded side.</summary>
    public ScreenPainter Mountain(float x, float y, float halfWidth, string lit, string shade, int seed)
    {
        var random = new Random(seed);
        var ridge = new List<SKPoint> { new(x, y) };
        // The ridge drifts to the right on its way down and swings right for odd i and left for
        // even i. Six steps of 52 make the mountain 312 high, the number used again for folds and
        // rocks.
        for (var i = 1; i <= 6; i++)
            ridge.Add(new(x + halfWidth * (0.02f + 0.05f * i) + (i % 2 * 2 - 1) * halfWidth * 0.08f
                * random.NextSingle(), y + i * 52));
        // Goes down the ragged outer edge and back up the ridge. Both slopes use the same ridge
        // points, so they meet without a gap, and Close supplies the last line to the peak.
        SKPath CreateSlope(float side) =>
            Skia.Path(b =>
            {
                b.MoveTo(x, y);
                for (var i = 1; i <= 6; i++)
                    b.LineTo(
                        x + side * halfWidth * (i / 6f + (i % 2 == 0 ? 0.02f : -0.03f) + random.NextSingle() * 0.02f),
                        y + i * 52 + random.Next(-8, 8));
                for (var i = 6; i > 0; i--)
                    b.LineTo(ridge[i]);
                b.Close();
            });
        // Both calls draw from the same generator, so changing their order changes both outlines.
        using var right = CreateSlope(1);
        using var left = CreateSlope(-1);
        canvas.Fill(right, Hex(shade), Hex(shade).Mix(Hex("#F2D4E4"), 0.8f));
        canvas.Fill(left, Hex(lit), Hex(lit).Mix(Hex("#F2D4E4"), 0.6f));
        for (var i = 1; i < 5; i++)
        {
            var (down, across) = (0.14f + i * 0.13f, 0.35f + i % 2 * 0.3f);
            using var fold = Skia.Path(b =>
            {
                b.MoveTo(x - halfWidth * down * across, y + down * 312);
                b.LineTo(x - halfWidth * down * across - halfWidth * 0.1f, y + down * 312 + 86);
                b.LineTo(x - halfWidth * down * across + halfWidth * 0.03f, y + down * 312 + 64);
                b.Close();
            });
            canvas.Fill(fold, Hex(shade).WithOpacity(0.5f), Hex(shade).WithOpacity(0));
        }
        // Rocks in the snow.
        for (var i = 0; i < 9; i++)
        {
            var (down, across) = (0.16f + random.NextSingle() * 0.5f, random.NextSingle() * 1.3f - 0.65f);
            // Multiplying by down keeps rocks within the slope, which is narrow near the peak.
            // With a half width of 300, down 0.5 and across 0.6 the tip lies 90 pixels aside and
            // 156 below the peak.
            var tip = new SKPoint(x + across * halfWidth * down, y + down * 312);
            using var rock = Skia.Path(b =>
            {
                b.MoveTo(tip);
                b.LineTo(tip.X + 9, tip.Y + 20);
                b.LineTo(tip.X + 2, tip.Y + 15);
                b.LineTo(tip.X - 7, tip.Y + 26);
                b.Close();
            });
            canvas.Fill(rock, Hex("#7E86C6").WithOpacity(0.5f));
        }
        return this;
    }

    public ScreenPainter DistantBamboo(int seed, int count, float width, string color, float opacity)
    {
        var random = new Random(seed);
        for (var i = 0; i < count; i++)
        {
            // Each stem gets its own equal slot and a random place in it, so stems are uneven but
            // never bunch up in one part of the picture.
            var (x, stemWidth) = (Left + (i + random.NextSingle()) * (Right - Left) / count,
                width * (0.7f + random.NextSingle() * 0.6f));
            // Tops lean away from the centre: at x = 1760 by 40 pixels, give or take 10.
            var lean = (x - 960) * 0.05f + random.Next(-10, 10);
            using var paint = new SKPaint
            {
                IsAntialias = true,
                Style = SKPaintStyle.Stroke,
                StrokeWidth = stemWidth,
                Color = Hex(color).WithOpacity(opacity),
            };
            canvas.DrawLine(x + lean, -10, x, 330, paint);
            paint.Color = SKColors.White.WithOpacity(opacity * 0.4f);
            paint.StrokeWidth = stemWidth * 0.22f;
            canvas.DrawLine(x + lean - stemWidth * 0.24f, -10, x - stemWidth * 0.24f, 330, paint);
            paint.Color = Hex(color).Darken(0.16f).WithOpacity(opacity);
            paint.StrokeWidth = 3;
            for (var y = random.Next(60); y < 330; y += 54 + (int)width)
            {
                // Follows the leaning stem: the full lean at y = 0, two thirds at 110 and none at
                // 330.
                var jointX = x + lean * (1 - y / 330f);
                canvas.DrawLine(jointX - stemWidth * 0.6f, y, jointX + stemWidth * 0.6f, y, paint);
            }
        }
        return this;
    }
}
