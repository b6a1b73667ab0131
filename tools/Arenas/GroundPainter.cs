namespace Korvu.Arenas;

/// <summary>
/// Paints the ground below the table. It is 48 world units wide and 21 deep. The middle of the table is one unit behind
/// the middle of the ground.
/// </summary>
sealed partial class GroundPainter(SKCanvas canvas)
{
    public const int Width = 3072, Height = 1344, PixelsPerUnit = 64;
    const float CenterX = Width / 2, CenterY = Height / 2 - PixelsPerUnit;
    readonly Random random = new(8);

    static SKColor Hex(string text) => ArenaLayout.Hex(text);

    static float ToY(float z) => CenterY - z * PixelsPerUnit;

    static SKPath TableOutline(float distance) =>
        ArenaLayout.Polygon(
            Enumerable
                .Range(0, 240)
                .Select(i =>
                {
                    var p = ArenaLayout.GetSuperellipsePoint(i / 240f, distance, 0.64f);
                    return new SKPoint(CenterX + p.X * PixelsPerUnit, CenterY - p.Y * PixelsPerUnit);
                }));

    /// <summary>Sunlight that falls through windows onto the ground.</summary>
    public GroundPainter Sunlight(WindowLight windowLight, float strength)
    {
        windowLight.Paint(canvas, -1.6f, (x, z) => new(CenterX + x * PixelsPerUnit, ToY(z)), strength);
        return this;
    }

    /// <summary>Wooden planks that run from front to back.</summary>
    public GroundPainter Planks(string color1, string color2, string gapColor, float width)
    {
        using var paint = new SKPaint { IsAntialias = true };
        var plankWidth = (int)(width * PixelsPerUnit);
        for (var x = 0; x < Width; x += plankWidth)
        {
            paint.Color = Hex(color1).Mix(Hex(color2), random.NextSingle()).Darken(random.NextSingle() * 0.1f);
            canvas.DrawRect(x, 0, plankWidth, Height, paint);
            for (var i = 0; i < 26; i++)
            {
                paint.Color = (i % 3 == 0 ? SKColors.White : Hex(gapColor))
                    .WithOpacity(0.05f + random.NextSingle() * 0.1f);
                canvas.DrawRoundRect(
                    x + 5 + random.Next(plankWidth - 10), random.Next(Height), 2 + random.Next(3),
                    60 + random.Next(300), 2, 2, paint);
            }
            if (random.Next(2) == 0)
            {
                var (knotX, knotY) = (x + plankWidth * 0.5f, random.Next(Height));
                for (var r = 4; r > 0; r--)
                {
                    paint.Color = Hex(gapColor).WithOpacity(0.14f);
                    canvas.DrawOval(knotX, knotY, r * 3.4f, r * 7, paint);
                }
            }
            paint.Color = SKColors.White.WithOpacity(0.13f);
            canvas.DrawRect(x + 2, 0, 3, Height, paint);
            paint.Color = Hex(gapColor).WithOpacity(0.85f);
            canvas.DrawRect(x + plankWidth - 4, 0, 4, Height, paint);
            var joint = random.Next(Height);
            canvas.DrawRect(x, joint, plankWidth, 5, paint);
            foreach (var nailOffset in new[] { -14, 16 })
            {
                canvas.DrawCircle(x + 14, joint + nailOffset, 3.4f, paint);
                canvas.DrawCircle(x + plankWidth - 18, joint + nailOffset, 3.4f, paint);
            }
        }
        return this;
    }

    /// <summary>A path around the table, where the wood is worn and shiny.</summary>
    public GroundPainter WornPath(string color)
    {
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Color = Hex(color).WithOpacity(0.2f),
            Style = SKPaintStyle.Stroke,
            StrokeWidth = 90,
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 40),
        };
        using var path = TableOutline(1.4f);
        canvas.DrawPath(path, paint);
        return this;
    }

    /// <summary>Makes the ground transparent in front of the depth <paramref name="z"/>.</summary>
    public GroundPainter ClearInFrontOf(float z)
    {
        using var paint = new SKPaint { BlendMode = SKBlendMode.Clear };
        canvas.DrawRect(0, ToY(z), Width, Height, paint);
        return this;
    }

    /// <summary>
    /// The shadow of the table, and of the two drums on which the players' creatures stand. The light comes from the
    /// left.
    /// </summary>
    public GroundPainter TableShadow(string color, float strength)
    {
        using var shadowPaint = new SKPaint
        {
            IsAntialias = true,
            Color = Hex(color).WithOpacity(strength),
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 14),
        };
        using var outline = TableOutline(0.25f);
        canvas.Translate(36, 22);
        canvas.DrawPath(outline, shadowPaint);
        canvas.DrawOval(CenterX - 7.35f * PixelsPerUnit, CenterY + 3.9f * PixelsPerUnit, 1.7f * PixelsPerUnit,
            1.6f * PixelsPerUnit, shadowPaint);
        canvas.DrawOval(CenterX + 7.5f * PixelsPerUnit, CenterY - 4.3f * PixelsPerUnit, 1.7f * PixelsPerUnit,
            1.6f * PixelsPerUnit, shadowPaint);
        canvas.Translate(-36, -22);
        return this;
    }

    /// <summary>
    /// Switches the canvas to world units until the result is disposed. The middle of the table is at 0, 0, and y grows
    /// towards the player.
    /// </summary>
    SKAutoCanvasRestore UseWorldUnits()
    {
        var restore = new SKAutoCanvasRestore(canvas);
        canvas.Translate(CenterX, CenterY);
        canvas.Scale(PixelsPerUnit);
        return restore;
    }

    void FillGradient(params string[] colors)
    {
        using var paint = new SKPaint
        {
            Shader = SKShader.CreateLinearGradient(new(0, -9.5f), new(0, 9), [.. colors.Select(Hex)],
                SKShaderTileMode.Clamp),
        };
        canvas.DrawRect(-24, -10, 48, 23, paint);
    }

    static SKPaint CreatePaint(string color, float opacity, float blur, float strokeWidth = 0) =>
        new()
        {
            IsAntialias = true,
            Color = Hex(color).WithOpacity(opacity),
            MaskFilter = blur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur) : null,
            Style = strokeWidth > 0 ? SKPaintStyle.Stroke : SKPaintStyle.Fill,
            StrokeWidth = strokeWidth,
            StrokeCap = SKStrokeCap.Round,
            StrokeJoin = SKStrokeJoin.Round,
        };

    void DrawRoofTiles()
    {
        canvas.DrawColor(Hex("#4A5C9A"));
        using var light = CreatePaint("#8FA6E2", 0.9f, 0.03f, 0.2f);
        using var gap = CreatePaint("#26306A", 0.8f, 0.02f, 0.1f);
        using var tileEdge = CreatePaint("#2C3674", 0.85f, 0, 0.07f);
        for (var x = -16.5f; x < 17; x += 0.72f)
        {
            canvas.DrawLine(x - 0.3f, -10, x - 0.3f, 13, light);
            canvas.DrawLine(x, -10, x, 13, gap);
            for (var y = -10f; y < 13; y += 0.9f)
                canvas.DrawArc(new(x - 0.68f, y - 0.3f, x - 0.04f, y + 0.3f), 0, 180, false, tileEdge);
        }
    }

    /// <summary>The worktop of a kitchen, with flour and rings of spring onion on it.</summary>
    public GroundPainter Worktop()
    {
        using var units = UseWorldUnits();
        FillGradient("#F0A060", "#D97A48", "#B85A40", "#8A3C42");
        var random = new Random(5);
        for (var y = -10f; y < 13; y += 1.7f)
        {
            using var board =
                CreatePaint(random.Next(2) == 0 ? "#FFC07A" : "#7A2E3C", 0.05f + random.NextSingle() * 0.1f, 0);
            canvas.DrawRect(-17, y, 34, 1.7f, board);
            using var grain = CreatePaint("#6A2834", 0.16f, 0, 0.03f);
            for (var i = 0; i < 26; i++)
            {
                var (x, length, grainY) =
                    (random.NextSingle() * 34 - 17, 1 + random.NextSingle() * 4, y + 0.1f + random.NextSingle() * 1.5f);
                canvas.DrawLine(x, grainY, x + length, grainY + 0.04f, grain);
            }
            using var gap = CreatePaint("#4E1C30", 0.75f, 0, 0.06f);
            canvas.DrawLine(-17, y, 17, y, gap);
            using var lit = CreatePaint("#FFD9A0", 0.4f, 0, 0.035f);
            canvas.DrawLine(-17, y + 0.06f, 17, y + 0.06f, lit);
        }
        for (var i = 0; i < 900; i++)
        {
            using var flour = CreatePaint("#FFF0D6", 0.5f, 0);
            canvas.DrawCircle(random.NextSingle() * 34 - 17, random.NextSingle() * 20 - 9,
                0.012f + random.NextSingle() * 0.025f, flour);
        }
        for (var i = 0; i < 13; i++)
            canvas.DrawIcon(
                "paw-print", new(-5.6f + i * 0.7f, 7.3f + i * 0.03f + i % 2 * 0.46f), 0.48f,
                Hex("#4E1426").WithOpacity(0.62f - i * 0.04f), 86);
        for (var i = 0; i < 34; i++)
        {
            var (x, y) = (random.NextSingle() * 26 - 13, random.NextSingle() * 17 - 8);
            using var shadow = CreatePaint("#3C1428", 0.4f, 0.04f, 0.09f);
            canvas.DrawOval(x + 0.05f, y + 0.06f, 0.16f, 0.13f, shadow);
            using var ring = CreatePaint(i % 2 == 0 ? "#A6D65A" : "#E4F4A8", 1, 0, 0.09f);
            canvas.DrawOval(x, y, 0.16f, 0.13f, ring);
        }
        return this;
    }
}
