/*
 * Paints the cloth in layers: a gradient, the pattern, the light of a window, the border with its
 * marks, and the lines and crest in the middle. Paint is the entry point and calls the pattern and
 * the mark that the Cloth carries. The public methods that take a canvas and a Cloth have the
 * shape of such a pattern and lay translucent colour over the gradient. Those that take a mark
 * index draw one mark around the origin, since Paint has already moved and turned the canvas.
 * Random sources have fixed seeds, so that a cloth looks the same in every run.
 */
namespace Korvu.Arenas;

/// <summary>Paints the texture of the cloth on the table.</summary>
static class ClothPainter
{
    public const int Width = 3200, Height = 1680;

    static SKColor Hex(string text) => ArenaLayout.ParseColor(text);

    /// <summary>
    /// Traces a rounded rectangle through 240 points; the caller disposes the path. A larger inset
    /// gives a smaller shape: 60 spans 60 to 3140 across and 64 to 1584 down.
    /// </summary>
    static SKPath CreateSuperellipse(float inset)
    {
        // Slightly above the middle, because the table's rim hides more of the cloth on the player's side.
        const int centerY = Height / 2 - 16;
        return ArenaLayout.Polygon(
            Enumerable
                .Range(0, 240)
                .Select(i =>
                {
                    // An exponent of 1 would give an ellipse, and smaller ones push the corners
                    // outwards. At 45 degrees, 0.707 becomes 0.812, so with an inset of 60 the
                    // point lies 1251 from the middle instead of 1089. The power is taken of the
                    // absolute value, as a negative base would give NaN, and CopySign brings the
                    // side back.
                    var (sin, cos) = MathF.SinCos(i * MathF.Tau / 240);
                    return new SKPoint(
                        Width / 2 + MathF.CopySign(MathF.Pow(MathF.Abs(cos), 0.6f), cos) * (Width / 2 - inset),
                        centerY + MathF.CopySign(MathF.Pow(MathF.Abs(sin), 0.6f), sin)
                            * (Height / 2 - 20 - inset));
                }));
    }

    public static void Paint(SKCanvas canvas, Cloth cloth)
    {
        // The gradient is centred up and to the left of the middle, at (1400, 720). The lower
        // right corner is about 2040 away, beyond the radius of 1700, and so gets the plain outer
        // colour.
        using (var paint = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(
                new(Width / 2 - 200, Height / 2 - 120),
                1700,
                [Hex(cloth.CenterColor), Hex(cloth.MainColor), Hex(cloth.OuterColor)],
                [0, 0.5f, 1],
                SKShaderTileMode.Clamp),
        })
            canvas.DrawRect(0, 0, Width, Height, paint);
        cloth.DrawPattern(canvas, cloth);
        // Drawn before the border, which therefore covers it, and skipped when the cloth has no
        // window light. The mapping puts x = 0 at column 1600 and flips z, so that the far edge of
        // the table is row 0.
        cloth.WindowLight?.Paint(canvas, litSurfaceY: 0,
            toTexture: (x, z) => new(Width * (0.5f + x / (2 * ArenaLayout.TableHalfWidth)),
                Height * (0.5f - z / (2 * ArenaLayout.TableHalfDepth))),
            opacityNearWall: 0.6f, opacityNearViewer: 0);
        // The three outlines fit together. The border is 130 wide and reaches inwards to an inset
        // of about 125, the marks sit inside it at 100, and the inner line at 150 stays clear of
        // it.
        using var borderPath = CreateSuperellipse(inset: 60);
        using var innerLinePath = CreateSuperellipse(inset: 150);
        using var borderMarkPath = CreateSuperellipse(inset: 100);
        canvas.Stroke(borderPath, Hex(cloth.BorderColor).WithOpacity(0.95f), width: 130);
        canvas.Stroke(innerLinePath, Hex(cloth.LineColor), width: 12);
        const int borderMarkCount = 130;
        using (var pathMeasure = new SKPathMeasure(borderMarkPath))
            for (var i = 0; i < borderMarkCount; i++)
            {
                // Spaces the marks evenly by length. The outline is closed, so the last mark stops
                // one step short of the first instead of landing on it.
                pathMeasure.GetPositionAndTangent(pathMeasure.Length * i / borderMarkCount, out var position,
                    out var tangent);
                // Undoes the move and turn after each mark, or they would add up from one mark to
                // the next.
                using var autoRestore = new SKAutoCanvasRestore(canvas);
                canvas.Translate(position.X, position.Y);
                // Lays a mark's x axis along the border with its top facing outwards. On the right
                // side the outline runs downwards, which gives 90 degrees, and a mark's upward
                // direction then points right.
                canvas.RotateDegrees(MathF.Atan2(tangent.Y, tangent.X) * 180 / MathF.PI);
                cloth.DrawBorderMark(canvas, Hex(cloth.BorderMarkColor), i);
            }
        // One paint serves the filled bars first and the stroked circles after them, so the bars
        // must come before the change of style. The bars mirror each other, from 330 to 1290 and
        // from 1910 to 2870, and leave a gap of 62 to the outer ring.
        using var linePaint = new SKPaint { IsAntialias = true, Color = Hex(cloth.LineColor).WithOpacity(0.7f) };
        canvas.DrawRect(330, Height / 2 - 7, 960, 14, linePaint);
        canvas.DrawRect(Width - 1290, Height / 2 - 7, 960, 14, linePaint);
        (linePaint.Style, linePaint.StrokeWidth) = (SKPaintStyle.Stroke, 16);
        canvas.DrawCircle(Width / 2, Height / 2, 240, linePaint);
        linePaint.StrokeWidth = 5;
        canvas.DrawCircle(Width / 2, Height / 2, 214, linePaint);
        canvas.DrawIcon(cloth.CrestIcon, new(Width / 2, Height / 2), size: 290,
            Hex(cloth.LineColor).WithOpacity(0.7f));
    }

    public static void PatchedStrawMats(SKCanvas canvas, Cloth cloth)
    {
        // Four rows of 420 fill the height of 1680 exactly. The hems below repeat the numbers 800
        // and 420, so they have to change together with the mat size.
        DrawMatRows(canvas, cloth, rowCount: 4, columnCount: 5, matSize: new(800, 420), contrast: 1,
            drawHem: (paint, matArea) =>
            {
                paint.Color = Hex(cloth.BorderColor).WithOpacity(0.42f);
                canvas.DrawRect(matArea.Left, matArea.Top, 800, 18, paint);
                canvas.DrawRect(matArea.Left, matArea.Top, 6, 420, paint);
                paint.Color = Hex(cloth.LineColor).WithOpacity(0.3f);
                canvas.DrawRect(matArea.Left, matArea.Top + 8, 800, 3, paint);
            });
        // The patches go on after all mats, so that they cover seams. Each position is the centre
        // of a patch, because the shape is drawn around the origin after the canvas is moved and
        // turned.
        foreach (
            var (x, y, angle, color) in new[] { (640f, 560f, 6f, "#C8B06A"), (2560f, 1130f, -8f, "#D08A5A"),
                (2330f, 420f, 4f, "#8FA85A") })
        {
            using var autoRestore = new SKAutoCanvasRestore(canvas);
            canvas.Translate(x, y);
            canvas.RotateDegrees(angle);
            using var patch = Skia.Path(builder => builder.AddRoundRect(new SKRoundRect(new(-92, -72, 92, 72), 14)));
            canvas.Fill(patch, Hex(color).WithOpacity(0.6f));
            using var seamPaint = new SKPaint
            {
                IsAntialias = true,
                Style = SKPaintStyle.Stroke,
                StrokeWidth = 7,
                Color = Hex(cloth.LineColor).WithOpacity(0.75f),
                PathEffect = SKPathEffect.CreateDash([22, 15], 0),
            };
            canvas.DrawPath(patch, seamPaint);
        }
    }

    public static void Towel(SKCanvas canvas, Cloth cloth)
    {
        var random = new Random(5);
        using var paint = new SKPaint { IsAntialias = true };
        // Stripes of 200 alternate with gaps of 200. A thin line runs 6 pixels away from each side
        // of a stripe, at x - 12 to x - 6 and x + 206 to x + 212.
        for (var x = 0; x < Width; x += 400)
        {
            paint.Color = SKColors.White.WithOpacity(0.26f);
            canvas.DrawRect(x, 0, 200, Height, paint);
            paint.Color = Hex(cloth.BorderColor).WithOpacity(0.16f);
            canvas.DrawRect(x - 12, 0, 6, Height, paint);
            canvas.DrawRect(x + 206, 0, 6, Height, paint);
        }
        // Scatters small flat ovals in alternating colours, which gives the towel its rough
        // surface.
        for (var i = 0; i < 16000; i++)
        {
            paint.Color = (i % 2 == 0 ? SKColors.White : Hex(cloth.BorderColor)).WithOpacity(0.12f);
            canvas.DrawOval(random.Next(Width), random.Next(Height), 7, 3, paint);
        }
    }

    public static void Diamonds(SKCanvas canvas, Cloth cloth)
    {
        using var paint = new SKPaint { IsAntialias = true };
        for (var row = -1; row < 8; row++)
            for (var column = -1; column < 14; column++)
            {
                // The half width of 125 equals the shift of odd rows and the half height of 240
                // equals the row distance, so the diamonds meet edge to edge without overlapping.
                // For row -1 the remainder is -1, which shifts it left instead of right. That fits
                // as well, since columns repeat every 250.
                var (x, y) = (column * 250f + row % 2 * 125, row * 240f);
                using var diamond =
                    ArenaLayout.Polygon([new(x, y - 240), new(x + 125, y), new(x, y + 240), new(x - 125, y)]);
                canvas.Fill(diamond, (row % 2 == 0 ? SKColors.White : Hex(cloth.BorderColor)).WithOpacity(0.1f));
                paint.Color = Hex(cloth.LineColor).WithOpacity(0.35f);
                // Marks the upper tip, where neighbouring diamonds meet.
                canvas.DrawCircle(x, y - 240, 8, paint);
            }
        for (var y = 0; y < Height; y += 6)
        {
            paint.Color = SKColors.White.WithOpacity(0.025f);
            canvas.DrawRect(0, y, Width, 2, paint);
        }
    }

    public static void StitchMark(SKCanvas canvas, SKColor color, int markIndex)
    {
        // The corner radius is half the height of 8, which makes the ends round.
        using var stitch = Skia.Path(builder => builder.AddRoundRect(new SKRoundRect(new(-18, -4, 18, 4), 4)));
        canvas.Fill(stitch, color.WithOpacity(0.7f));
    }

    public static void WaveMark(SKCanvas canvas, SKColor color, int markIndex)
    {
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Style = SKPaintStyle.Stroke,
            StrokeWidth = 7,
            Color = color.WithOpacity(0.85f),
        };
        // Both arcs share a centre at y = 14 and run over the top from left to right, so their
        // highest points are at -13 and -1.
        foreach (var radius in new[] { 27f, 15f })
            canvas.DrawArc(new(-radius, -radius + 14, radius, radius + 14), startAngle: 180, sweepAngle: 180,
                useCenter: false, paint);
    }

    public static void StarMark(SKCanvas canvas, SKColor color, int markIndex)
    {
        // Marks 0, 3, 6 and so on become stars, with two dots between them.
        if (markIndex % 3 > 0)
        {
            using var dot = Skia.Path(builder => builder.AddCircle(0, 0, 6));
            canvas.Fill(dot, color.WithOpacity(0.8f));
            return;
        }
        using var star = ArenaLayout.Polygon(
            Enumerable
                .Range(0, 10)
                .Select(i =>
                {
                    // Ten points, 36 degrees apart, alternate between the tips at 26 and the
                    // notches at 11. The cosine is negated because y grows downwards, so point 0
                    // is the upper tip at (0, -26).
                    var (sin, cos) = MathF.SinCos(i * MathF.PI / 5);
                    var radius = i % 2 == 0 ? 26f : 11f;
                    return new SKPoint(sin * radius, -cos * radius);
                }));
        canvas.Fill(star, color);
    }

    public static void StrawMats(SKCanvas canvas, Cloth cloth) =>
        DrawMatRows(canvas, cloth, rowCount: 6, columnCount: 9, matSize: new(400, 280), contrast: 0.75f,
            drawHem: (paint, matArea) =>
            {
                paint.Color = Hex(cloth.BorderColor).WithOpacity(0.28f);
                canvas.DrawRect(matArea.Left, matArea.Top, 5, 280, paint);
                canvas.DrawRect(matArea.Left, matArea.Top, 400, 5, paint);
            });

    /// <summary>
    /// Lays mats like bricks: a tone, then single straws, then the hem on top. The caller's hem may
    /// recolour the shared paint, as the colour is set again before each later use.
    /// </summary>
    static void DrawMatRows(SKCanvas canvas, Cloth cloth, int rowCount, int columnCount, SKSize matSize,
        float contrast, Action<SKPaint, SKRect> drawHem)
    {
        var random = new Random(3);
        using var paint = new SKPaint { IsAntialias = true };
        for (var row = 0; row < rowCount; row++)
            for (var column = -1; column < columnCount; column++)
            {
                // Odd rows are shifted by half a mat. The loop starts at column -1 to fill the gap
                // this leaves on the left: for a width of 400, that mat runs from -200 to 200.
                var matArea = SKRect.Create((column + row % 2 * 0.5f) * matSize.Width, row * matSize.Height,
                    matSize.Width, matSize.Height);
                // Rows 0, 1 and 2 give 0, 2 and 1, which means border colour, clear and white, and
                // then it repeats. The 9 keeps the sum from going below zero for column -1, where
                // a negative remainder would miss the first two cases.
                paint.Color = ((row * 5 + column * 3 + 9) % 3) switch
                {
                    0 => Hex(cloth.BorderColor).WithOpacity(0.1f),
                    1 => SKColors.White.WithOpacity(0.1f * contrast),
                    _ => SKColors.Transparent,
                };
                canvas.DrawRect(matArea, paint);
                for (var y = matArea.Top; y < matArea.Bottom; y += 7)
                {
                    // Opacity lies between 0.04 and 0.11 before the contrast is applied. All mats
                    // draw from one random sequence, so an extra draw here would change every
                    // straw after it.
                    paint.Color = (random.Next(2) == 0 ? SKColors.White
                        : Hex(cloth.BorderColor)).WithOpacity((0.04f + random.NextSingle() * 0.07f) * contrast);
                    canvas.DrawRect(matArea.Left, y, matSize.Width, 3, paint);
                }
                drawHem(paint, matArea);
            }
    }

    public static void Quilt(SKCanvas canvas, Cloth cloth)
    {
        using var shadowPaint = new SKPaint
        {
            IsAntialias = true,
            Style = SKPaintStyle.Stroke,
            StrokeWidth = 26,
            Color = Hex(cloth.BorderColor).WithOpacity(0.13f),
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 10),
        };
        using var seamPaint = new SKPaint
        {
            IsAntialias = true,
            Style = SKPaintStyle.Stroke,
            StrokeWidth = 7,
            Color = SKColors.White.WithOpacity(0.75f),
        };
        // Each pair crosses at 45 degrees, since a line moves sideways by the height of the cloth.
        // The start at -1760 lets lines that begin far to the left still reach the lower left
        // corner.
        for (var x = -1760; x < 3400; x += 320)
            foreach (var (topX, bottomX) in new[] { (x, x + Height), (x + Height, x) })
            {
                canvas.DrawLine(topX, 0, bottomX, Height, shadowPaint);
                // Shifted left, so that the blurred line beside it looks like the shadow of the
                // seam.
                canvas.DrawLine(topX - 9, 0, bottomX - 9, Height, seamPaint);
            }
    }

    public static void CrossedStripes(SKCanvas canvas, Cloth cloth)
    {
        using var paint = new SKPaint { Color = Hex(cloth.LineColor).WithOpacity(0.12f) };
        // The upright and level stripes overlap into a check. Where two of them cross, an opacity
        // of 0.12 adds up to about 0.23.
        for (var x = 0; x < Width; x += 320)
            canvas.DrawRect(x, 0, 160, Height, paint);
        for (var y = 0; y < Height; y += 262)
            canvas.DrawRect(0, y, Width, 131, paint);
        paint.Color = Hex(cloth.BorderColor).WithOpacity(0.05f);
        for (var y = 0; y < Height; y += 8)
            canvas.DrawRect(0, y, Width, 3, paint);
    }

    public static void MountainMark(SKCanvas canvas, SKColor color, int markIndex)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = color.WithOpacity(0.9f) };
        using var peak = Skia.Path(builder =>
        {
            // The tip has a negative y and therefore points to the outside of the border.
            builder.MoveTo(-24, 22);
            builder.LineTo(0, -20);
            builder.LineTo(24, 22);
            builder.Close();
        });
        canvas.DrawPath(peak, paint);
    }

    public static void LeafMark(SKCanvas canvas, SKColor color, int markIndex)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = color.WithOpacity(0.9f) };
        foreach (var angle in new[] { -32, 32 })
        {
            // Without saving and restoring, the second turn would cancel the first and leave that
            // oval upright.
            canvas.Save();
            canvas.RotateDegrees(angle);
            canvas.DrawOval(0, 4, 8, 25, paint);
            canvas.Restore();
        }
    }

    public static void CheckerboardMark(SKCanvas canvas, SKColor color, int markIndex)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = color.WithOpacity(0.9f) };
        // Two opposite quarters are filled, and the border shows through the other two.
        canvas.DrawRect(-27, -40, 27, 40, paint);
        canvas.DrawRect(0, 0, 27, 40, paint);
    }
}
