/*
 * Paints the ground around an arena's table, seen from above, in layers on one canvas. The public
 * methods return the painter, so calls chain, and their order is the order of the layers: a floor
 * first, then wear, shadows and light on top. Planks and the table's outline are laid out in
 * pixels, with world points mapped by ToTexture, while the worktop and the roof tiles use world
 * units, which UseWorldUnits sets up on the canvas. The canvas and the random generator of Planks
 * carry their state from one call to the next.
 */
namespace Korvu.Arenas;

sealed partial class GroundPainter(SKCanvas canvas)
{
    public const int Width = 3072, Height = 1344, PixelsPerUnit = 64;
    /// <summary>
    /// World x = 0, z = 0 falls on pixel (1536, 608), one unit above the middle. The texture
    /// therefore spans x from -24 to 24 and z from 9.5 at the top to -11.5 at the bottom.
    /// </summary>
    const float TableCenterX = Width / 2, TableCenterY = Height / 2 - PixelsPerUnit;
    /// <summary>
    /// The fixed seed makes the planks repeatable. Drawing one number more or less changes
    /// everything in Planks that comes after it.
    /// </summary>
    readonly Random random = new(8);

    static SKColor Hex(string text) => ArenaLayout.ParseColor(text);

    /// <summary>
    /// z grows away from the viewer but y grows downwards, hence the minus: z = 2 gives 608 - 128 =
    /// 480.
    /// </summary>
    static float ToY(float z) => TableCenterY - z * PixelsPerUnit;

    static SKPoint ToTexture(float x, float z) => new(TableCenterX + x * PixelsPerUnit, ToY(z));

    static SKPath TableOutline(float marginInUnits) =>
        ArenaLayout.Polygon(
            Enumerable
                .Range(0, 240)
                .Select(i =>
                {
                    var point = ArenaLayout.GetSuperellipsePoint(i / 240f, marginInUnits, exponent: 0.64f);
                    return ToTexture(point.X, point.Y);
                }));

    public GroundPainter Sunlight(WindowLight windowLight)
    {
        windowLight.Paint(canvas, ArenaLayout.GroundY, ToTexture, opacityNearWall: 1, opacityNearViewer: 0.8f);
        return this;
    }

    /// <summary>
    /// Planks are whole pixels wide: a plankWidth of 1.3 gives 83. It must come to at least 10
    /// pixels, because random.Next throws for a negative bound. The last plank may run over the
    /// right edge, where the canvas cuts it off.
    /// </summary>
    public GroundPainter Planks(string color1, string color2, string gapColor, float plankWidth)
    {
        using var paint = new SKPaint { IsAntialias = true };
        var widthInPixels = (int)(plankWidth * PixelsPerUnit);
        for (var x = 0; x < Width; x += widthInPixels)
        {
            paint.Color = Hex(color1).Mix(Hex(color2), random.NextSingle()).Darken(random.NextSingle() * 0.1f);
            canvas.DrawRect(x, 0, widthInPixels, Height, paint);
            for (var i = 0; i < 26; i++)
            {
                paint.Color = (i % 3 == 0 ? SKColors.White : Hex(gapColor))
                    .WithOpacity(0.05f + random.NextSingle() * 0.1f);
                canvas.DrawRoundRect(
                    x + 5 + random.Next(widthInPixels - 10), random.Next(Height), 2 + random.Next(3),
                    60 + random.Next(300), 2, 2, paint);
            }
            if (random.Next(2) == 0)
            {
                var (knotX, knotY) = (x + widthInPixels * 0.5f, random.Next(Height));
                // The four ovals share one faint opacity and overlap, so the middle, covered four
                // times, comes out darkest at about 0.45.
                for (var ring = 4; ring > 0; ring--)
                {
                    paint.Color = Hex(gapColor).WithOpacity(0.14f);
                    canvas.DrawOval(knotX, knotY, ring * 3.4f, ring * 7, paint);
                }
            }
            paint.Color = SKColors.White.WithOpacity(0.13f);
            canvas.DrawRect(x + 2, 0, 3, Height, paint);
            // The joint and the nails below use this colour too, so they must stay after it.
            paint.Color = Hex(gapColor).WithOpacity(0.85f);
            canvas.DrawRect(x + widthInPixels - 4, 0, 4, Height, paint);
            var jointY = random.Next(Height);
            canvas.DrawRect(x, jointY, widthInPixels, 5, paint);
            foreach (var nailOffset in new[] { -14, 16 })
            {
                canvas.DrawCircle(x + 14, jointY + nailOffset, 3.4f, paint);
                canvas.DrawCircle(x + widthInPixels - 18, jointY + nailOffset, 3.4f, paint);
            }
        }
        return this;
    }

    public GroundPainter WornFloorAroundTable(string color)
    {
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Color = Hex(color).WithOpacity(0.2f),
            Style = SKPaintStyle.Stroke,
            StrokeWidth = 90,
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 40),
        };
        using var outline = TableOutline(marginInUnits: 1.4f);
        canvas.DrawPath(outline, paint);
        return this;
    }

    /// <summary>
    /// Clear ignores the paint's colour and makes the pixels transparent, so layers that should
    /// survive must be painted afterwards. The rectangle is as tall as the texture and reaches the
    /// bottom edge only for z up to 9.5.
    /// </summary>
    public GroundPainter EraseInFrontOf(float z)
    {
        using var paint = new SKPaint { BlendMode = SKBlendMode.Clear };
        canvas.DrawRect(0, ToY(z), Width, Height, paint);
        return this;
    }

    /// <summary>Also paints the shadows of the two drums on which the Korvu stand.</summary>
    public GroundPainter TableShadow(string color, float strength)
    {
        using var shadowPaint = new SKPaint
        {
            IsAntialias = true,
            Color = Hex(color).WithOpacity(strength),
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 14),
        };
        using var outline = TableOutline(marginInUnits: 0.25f);
        // Moves the shadows right and down: the first drum's goes from about (1066, 858) to (1102,
        // 880). Without the opposite move at the end, later layers would be shifted too.
        canvas.Translate(36, 22);
        canvas.DrawPath(outline, shadowPaint);
        var drumRadii = new SKSize(1.7f * PixelsPerUnit, 1.6f * PixelsPerUnit);
        canvas.DrawOval(ToTexture(-7.35f, -3.9f), drumRadii, shadowPaint);
        canvas.DrawOval(ToTexture(7.5f, 4.3f), drumRadii, shadowPaint);
        canvas.Translate(-36, -22);
        return this;
    }

    /// <summary>The origin is the middle of the table. y grows towards the viewer, unlike z in the world.</summary>
    SKAutoCanvasRestore UseWorldUnits()
    {
        // Saves the transform; the caller must dispose the result, or later layers stay scaled.
        // The move comes before the scaling because its distances are pixels. Stroke widths and
        // blurs also count in units now: 0.06 is almost 4 pixels.
        var restore = new SKAutoCanvasRestore(canvas);
        canvas.Translate(TableCenterX, TableCenterY);
        canvas.Scale(PixelsPerUnit);
        return restore;
    }

    void FillGradient(params string[] colors)
    {
        // Needs world units. Four colours have their stops at y = -9.5, -3.3, 2.8 and 9, and
        // clamping keeps the last one down to the texture's end at 11.5.
        using var paint = new SKPaint
        {
            Shader = SKShader.CreateLinearGradient(new(0, -9.5f), new(0, 9), [.. colors.Select(Hex)],
                SKShaderTileMode.Clamp),
        };
        canvas.DrawRect(-24, -10, 48, 23, paint);
    }

    /// <summary>
    /// A strokeWidth of 0 means filling. The caller disposes the paint.
    /// </summary>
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
        using var highlightPaint = CreatePaint("#8FA6E2", opacity: 0.9f, blur: 0.03f, strokeWidth: 0.2f);
        using var gapPaint = CreatePaint("#26306A", opacity: 0.8f, blur: 0.02f, strokeWidth: 0.1f);
        using var tileEdgePaint = CreatePaint("#2C3674", opacity: 0.85f, blur: 0, strokeWidth: 0.07f);
        for (var x = -16.5f; x < 17; x += 0.72f)
        {
            canvas.DrawLine(x - 0.3f, -10, x - 0.3f, 13, highlightPaint);
            canvas.DrawLine(x, -10, x, 13, gapPaint);
            // Sweeping from 0 to 180 degrees gives the lower half of the oval, as y grows
            // downwards. At 0.64 wide it fits between this gap and the one 0.72 to its left.
            for (var y = -10f; y < 13; y += 0.9f)
                canvas.DrawArc(new(x - 0.68f, y - 0.3f, x - 0.04f, y + 0.3f), 0, 180, false, tileEdgePaint);
        }
    }

    public GroundPainter KitchenWorktop()
    {
        using var units = UseWorldUnits();
        FillGradient("#F0A060", "#D97A48", "#B85A40", "#8A3C42");
        // A generator of its own keeps the worktop independent of the numbers that Planks has
        // drawn.
        var worktopRandom = new Random(5);
        for (var y = -10f; y < 13; y += 1.7f)
        {
            using var boardPaint = CreatePaint(worktopRandom.Next(2) == 0 ? "#FFC07A" : "#7A2E3C",
                opacity: 0.05f + worktopRandom.NextSingle() * 0.1f, blur: 0);
            canvas.DrawRect(-17, y, 34, 1.7f, boardPaint);
            using var grainPaint = CreatePaint("#6A2834", opacity: 0.16f, blur: 0, strokeWidth: 0.03f);
            for (var i = 0; i < 26; i++)
            {
                var (x, length, grainY) =
                    (worktopRandom.NextSingle() * 34 - 17, 1 + worktopRandom.NextSingle() * 4,
                        y + 0.1f + worktopRandom.NextSingle() * 1.5f);
                canvas.DrawLine(x, grainY, x + length, grainY + 0.04f, grainPaint);
            }
            using var gapPaint = CreatePaint("#4E1C30", opacity: 0.75f, blur: 0, strokeWidth: 0.06f);
            canvas.DrawLine(-17, y, 17, y, gapPaint);
            using var highlightPaint = CreatePaint("#FFD9A0", opacity: 0.4f, blur: 0, strokeWidth: 0.035f);
            canvas.DrawLine(-17, y + 0.06f, 17, y + 0.06f, highlightPaint);
        }
        for (var i = 0; i < 900; i++)
        {
            using var flourPaint = CreatePaint("#FFF0D6", opacity: 0.5f, blur: 0);
            canvas.DrawCircle(worktopRandom.NextSingle() * 34 - 17, worktopRandom.NextSingle() * 20 - 9,
                0.012f + worktopRandom.NextSingle() * 0.025f, flourPaint);
        }
        // The trail runs to the right and fades from 0.62 to 0.14. Odd steps lie 0.46 lower, like
        // the paws of the other side: step 1 is at (-4.9, 7.79).
        for (var i = 0; i < 13; i++)
            canvas.DrawIcon(
                "paw-print", new(-5.6f + i * 0.7f, 7.3f + i * 0.03f + i % 2 * 0.46f), size: 0.48f,
                Hex("#4E1426").WithOpacity(0.62f - i * 0.04f), degrees: 86);
        for (var i = 0; i < 34; i++)
        {
            var (x, y) = (worktopRandom.NextSingle() * 26 - 13, worktopRandom.NextSingle() * 17 - 8);
            using var shadowPaint = CreatePaint("#3C1428", opacity: 0.4f, blur: 0.04f, strokeWidth: 0.09f);
            canvas.DrawOval(x + 0.05f, y + 0.06f, 0.16f, 0.13f, shadowPaint);
            using var onionRingPaint = CreatePaint(i % 2 == 0 ? "#A6D65A" : "#E4F4A8",
                opacity: 1, blur: 0, strokeWidth: 0.09f);
            canvas.DrawOval(x, y, 0.16f, 0.13f, onionRingPaint);
        }
        return this;
    }
}
