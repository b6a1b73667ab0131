/*
 * Draws landscape pieces for an arena's background, from hills and water to plants and buildings,
 * as flat shapes on the shared canvas. Later calls cover earlier ones, so distant pieces must be
 * painted first. The methods return the painter so that calls can be chained. Those that vary
 * their shapes use a seeded generator, so the same arguments give the same shapes, but adding or
 * moving a random call changes what follows it in that method. Changes to the canvas position,
 * scale or clip are undone before a method returns.
 */
namespace Korvu.Arenas;

sealed partial class SceneryPainter
{
    public SceneryPainter Hills(float y, float height, string color, int seed)
    {
        var random = new Random(seed);
        using var hills = Skia.Path(path =>
        {
            path.MoveTo(Left, Bottom);
            path.LineTo(Left, y);
            // A curve rises only half as far as its control point. With a height of 100, control
            // points lie 50 to 150 above y, so the crests are roughly 25 to 75 above it.
            for (var x = Left; x < Right; x += 240)
                path.QuadTo(new(x + 120, y - height * (0.5f + random.NextSingle())),
                    new(x + 240, y + random.Next(-12, 12)));
            path.LineTo(Right, Bottom);
            path.Close();
        });
        canvas.Fill(hills, Hex(color));
        canvas.Stroke(hills, Hex(color).Lighten(0.3f).WithOpacity(0.5f), 3);
        return this;
    }

    /// <summary>The twig grows to the left, or to the right if the scale is negative.</summary>
    public SceneryPainter Twig(float x, float y, float scale, string color)
    {
        using var autoRestore = new SKAutoCanvasRestore(canvas);
        canvas.Translate(x, y);
        // Only the horizontal scale keeps its sign, so a negative value mirrors the twig without
        // turning it upside down.
        canvas.Scale(scale, MathF.Abs(scale));
        using var stem = Skia.Path(path =>
        {
            path.MoveTo(0, -30);
            path.CubicTo(new(-70, 0), new(-150, -6), new(-250, 46));
        });
        canvas.Stroke(stem, Hex(color), 7);
        using var stemMeasure = new SKPathMeasure(stem);
        for (var i = 0; i < 15; i++)
        {
            stemMeasure.GetPositionAndTangent(stemMeasure.Length * (i + 1) / 15, out var position, out var tangent);
            using var leaf = Skia.Path(path =>
            {
                path.MoveTo(0, 0);
                path.QuadTo(new(24, -17), new(58, 0));
                path.QuadTo(new(24, 17), new(0, 0));
            });
            canvas.Save();
            canvas.Translate(position.X, position.Y);
            // The leaf is drawn along the x axis, so the stem's angle brings it into line, and the
            // added 48 or -44 degrees spreads the leaves to alternating sides.
            canvas.RotateDegrees(MathF.Atan2(tangent.Y, tangent.X) * 180 / MathF.PI + (i % 2 == 0 ? 48 : -44));
            canvas.Fill(leaf, Hex(color));
            canvas.Restore();
        }
        return this;
    }

    public SceneryPainter Tower(float x, float y, float scale, string color)
    {
        using var autoRestore = new SKAutoCanvasRestore(canvas);
        canvas.Translate(x, y);
        canvas.Scale(scale);
        using var silhouette = Skia.Path(path =>
        {
            // Storeys are stacked upwards from y = 0, 34 apart, with roofs 7 narrower on each
            // side. Walls are 36 high, so they overlap by 2 and no gap shows: the first spans -34
            // to 2, the second -68 to -32.
            for (var i = 0; i < 5; i++)
            {
                var (roofHalfWidth, wallTop) = (46f - i * 7, -i * 34f - 34);
                path.AddRect(new(-roofHalfWidth * 0.55f, wallTop, roofHalfWidth * 0.55f, wallTop + 36));
                path.MoveTo(-roofHalfWidth - 8, wallTop + 3);
                path.QuadTo(new(-roofHalfWidth * 0.5f, wallTop - 2), new(-roofHalfWidth * 0.4f, wallTop - 14));
                path.LineTo(roofHalfWidth * 0.4f, wallTop - 14);
                path.QuadTo(new(roofHalfWidth * 0.5f, wallTop - 2), new(roofHalfWidth + 8, wallTop + 3));
                path.LineTo(roofHalfWidth, wallTop + 9);
                path.LineTo(-roofHalfWidth, wallTop + 9);
                path.Close();
            }
            path.AddRect(new(-2, -224, 2, -180));
        });
        canvas.Fill(silhouette, Hex(color));
        return this;
    }

    public SceneryPainter Sea(float horizonY, float shoreY, params string[] colors)
    {
        using var autoRestore = new SKAutoCanvasRestore(canvas);
        canvas.ClipRect(new(Left, horizonY, Right, shoreY + 80));
        VerticalGradient(horizonY, shoreY, colors);
        var random = new Random(4);
        using var paint = new SKPaint { IsAntialias = true };
        for (var i = 0; i < 420; i++)
        {
            // The power pulls values towards 0, for example 0.5 to about 0.38, so waves crowd near
            // the horizon, where they are also shorter and thinner.
            var nearness = MathF.Pow(random.NextSingle(), 1.4f);
            var (y, waveWidth) =
                (horizonY + 3 + nearness * (shoreY - horizonY), 14 + nearness * 90 * random.NextSingle());
            paint.Color = (i % 3 == 0 ? Hex("#1C86C0")
                : SKColors.White).WithOpacity(0.08f + 0.14f * random.NextSingle());
            canvas.DrawRoundRect(random.Next(Left, Right), y, waveWidth, 1.5f + nearness * 3, 2, 2, paint);
        }
        paint.Shader = SKShader.CreateLinearGradient(
            new(0, horizonY), new(0, horizonY + 16),
            [SKColors.White.WithOpacity(0.65f), SKColors.White.WithOpacity(0)], SKShaderTileMode.Clamp);
        canvas.DrawRect(Left, horizonY, Right - Left, 16, paint);
        return this;
    }

    public SceneryPainter Glitter(int count, float topY, float bottomY)
    {
        var random = new Random(3);
        using var paint = new SKPaint { IsAntialias = true };
        for (var i = 0; i < count; i++)
        {
            // Both numbers are drawn before the check below, so skipped stars do not shift the
            // others, and fewer than count may appear.
            var (x, y) = (random.Next(Left, Right), topY + random.NextSingle() * (bottomY - topY));
            // Glitter behind the opponent's fighters would distract from them.
            if (x is > 560 and < 1390)
                continue;
            // Grows from 3 at topY to 9 at bottomY, as if nearer. The two must differ, or this
            // divides by zero.
            var size = 3 + (y - topY) / (bottomY - topY) * 6;
            using var star = ArenaLayout.Polygon(
                Enumerable
                    .Range(0, 8)
                    .Select(corner =>
                    {
                        var (sin, cos) = MathF.SinCos(corner * MathF.PI / 4);
                        var radius = corner % 2 == 0 ? size : size * 0.28f;
                        return new SKPoint(x + sin * radius, y + cos * radius);
                    }));
            paint.Color = SKColors.White.WithOpacity(0.85f);
            canvas.DrawPath(star, paint);
        }
        return this;
    }

    public SceneryPainter Mountain(
        float peakX, float peakY, float halfWidth, string litColor, string shadeColor, int seed)
    {
        var random = new Random(seed);
        // Both slopes use these points, so they meet without a gap. The peak is entry 0, which
        // makes entry i lie i * 52 below it.
        var borderBetweenSlopes = new List<SKPoint> { new(peakX, peakY) };
        // The factor i % 2 * 2 - 1 is 1 for odd and -1 for even i, so the border zigzags while it
        // drifts right, from 0.07 to 0.32 of halfWidth.
        for (var i = 1; i <= 6; i++)
            borderBetweenSlopes.Add(new(peakX + halfWidth * (0.02f + 0.05f * i) + (i % 2 * 2 - 1) * halfWidth * 0.08f
                * random.NextSingle(), peakY + i * 52));
        SKPath CreateSlope(float side) =>
            Skia.Path(path =>
            {
                path.MoveTo(peakX, peakY);
                for (var i = 1; i <= 6; i++)
                    path.LineTo(
                        peakX + side * halfWidth
                            * (i / 6f + (i % 2 == 0 ? 0.02f : -0.03f) + random.NextSingle() * 0.02f),
                        peakY + i * 52 + random.Next(-8, 8));
                for (var i = 6; i > 0; i--)
                    path.LineTo(borderBetweenSlopes[i]);
                path.Close();
            });
        using var rightSlope = CreateSlope(side: 1);
        using var leftSlope = CreateSlope(side: -1);
        canvas.FillWithGradient(rightSlope, Hex(shadeColor), Hex(shadeColor).Mix(Hex("#F2D4E4"), 0.8f));
        canvas.FillWithGradient(leftSlope, Hex(litColor), Hex(litColor).Mix(Hex("#F2D4E4"), 0.6f));
        for (var i = 1; i < 5; i++)
        {
            // These are fractions of the height of 312 (6 * 52) and of the slope's width at that
            // height. For i = 1 they are 0.27 and 0.65, which puts the fold 84 below the peak and
            // 0.18 of halfWidth to its left.
            var (fractionDown, fractionAcross) = (0.14f + i * 0.13f, 0.35f + i % 2 * 0.3f);
            var (foldX, foldY) = (peakX - halfWidth * fractionDown * fractionAcross, peakY + fractionDown * 312);
            using var fold = Skia.Path(path =>
            {
                path.MoveTo(foldX, foldY);
                path.LineTo(foldX - halfWidth * 0.1f, foldY + 86);
                path.LineTo(foldX + halfWidth * 0.03f, foldY + 64);
                path.Close();
            });
            canvas.FillWithGradient(fold, Hex(shadeColor).WithOpacity(0.5f), Hex(shadeColor).WithOpacity(0));
        }
        for (var i = 0; i < 9; i++)
        {
            var (fractionDown, fractionAcross) =
                (0.16f + random.NextSingle() * 0.5f, random.NextSingle() * 1.3f - 0.65f);
            // Multiplying by fractionDown keeps the rocks inside the outline: with halfWidth =
            // 400, the tip of a rock halfway down is at most 130 from the middle, where the slope
            // reaches out about 190.
            var tip = new SKPoint(peakX + fractionAcross * halfWidth * fractionDown, peakY + fractionDown * 312);
            using var rock = Skia.Path(path =>
            {
                path.MoveTo(tip);
                path.LineTo(tip.X + 9, tip.Y + 20);
                path.LineTo(tip.X + 2, tip.Y + 15);
                path.LineTo(tip.X - 7, tip.Y + 26);
                path.Close();
            });
            canvas.Fill(rock, Hex("#7E86C6").WithOpacity(0.5f));
        }
        return this;
    }

    public SceneryPainter DistantBamboo(int seed, int count, float averageStemWidth, string color, float opacity)
    {
        var random = new Random(seed);
        for (var i = 0; i < count; i++)
        {
            // Each stem gets its own strip of the width and a random place inside it, so the stems
            // cover the picture without large gaps.
            var (x, stemWidth) = (Left + (i + random.NextSingle()) * (Right - Left) / count,
                averageStemWidth * (0.7f + random.NextSingle() * 0.6f));
            // Stems lean away from x = 960 at the top, by 20 at x = 1360, give or take 10.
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
            for (var y = random.Next(60); y < 330; y += 54 + (int)averageStemWidth)
            {
                // Follows the leaning stem, whose foot at y = 330 stays at x: with a lean of 20,
                // the joint at y = 165 is 10 to the side.
                var jointX = x + lean * (1 - y / 330f);
                canvas.DrawLine(jointX - stemWidth * 0.6f, y, jointX + stemWidth * 0.6f, y, paint);
            }
        }
        return this;
    }
}
