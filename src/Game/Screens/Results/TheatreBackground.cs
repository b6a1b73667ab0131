/*
 * Paints the backdrop of a match result and the curtain halves that frame it, both as vector
 * drawings in fixed design units that are scaled to the target area. TheatreBackground.Paint works
 * from back to front: sky, sun or moon, clouds, two rows of houses and bushes, stage, spotlight
 * and, after a win, fallen confetti. IsMatchWon picks the light colours directly and the others
 * through TintIfLost. Scattered details come from seeded random generators, so repainting gives
 * the same picture. Curtain draws the left half and mirrors it for the right one.
 */
using Korvu.Game.Cards.Faces;
using SkiaSharp;

namespace Korvu.Game.Screens.Results;

/// <summary>The background of the screens after a match.</summary>
sealed record TheatreBackground(bool IsMatchWon) : Artwork
{
    /// <summary>
    /// Shared centre of the star, disc, glow and rays, in the 1920 by 1080 design space; the stage
    /// and the spotlight are centred on the same x.
    /// </summary>
    const float CenterX = 960, SunOrMoonY = 470;

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        // Moving before scaling keeps the offset in the area's own units, and afterwards (0, 0) is
        // the area's top left corner. Width and height scale separately, so an area 2040 wide and
        // 1080 high stretches the picture by 1.0625 sideways only.
        canvas.Translate(area.Left, area.Top);
        canvas.Scale(area.Width / 1920, area.Height / 1080);
        DrawSky(canvas);
        var (lightColor, darkColor) = IsMatchWon ? (Skia.Hex("#FFF4BC"), Skia.Hex("#FFCB50"))
            : (Skia.Hex("#EAF4FF"), Skia.Hex("#9FB6EA"));
        // The disc painted next has radius 318, so of this star just the 28 points and a rim 16
        // units wide at the notches stay visible.
        using (var rays = Emblems.CreateStar(
            new(CenterX, SunOrMoonY), pointCount: 28, outerRadius: 372, innerRadius: 334))
        {
            canvas.DrawShadow(rays, size: 26, strength: 0.4f);
            canvas.FillWithGradient(rays, darkColor.Mix(Skia.Hex("#FFB030"), IsMatchWon ? 1 : 0),
                darkColor.Darken(0.2f));
        }
        using (var disc = Skia.Circle(CenterX, SunOrMoonY, 318))
        {
            canvas.FillWithGradient(disc, lightColor, darkColor);
            canvas.Stroke(disc, lightColor.Lighten(0.5f), width: 5);
        }
        foreach (var (x, y, scale) in (ReadOnlySpan<(float, float, float)>)[(1296, 430, 0.92f), (640, 560, 0.8f)])
            DrawCloud(canvas, x, y, scale);
        // The far row stands at 700 and is unlit. The bushes that follow fill everything from 700
        // down and so hide the walls, which DrawHouse extends below the ground line.
        foreach (var (x, width, floorCount) in (ReadOnlySpan<(float, float, int)>)
            [(300, 130, 1), (470, 140, 3), (1450, 140, 3), (1640, 130, 1)])
            DrawHouse(canvas, x, groundY: 700, width, floorCount, TintIfLost("#B0409A"), isLit: false);
        DrawBushes(canvas, groundY: 700, bushSize: 74, TintIfLost("#D2559C"), seed: 3);
        // The near row stands lower and has lit windows. Its bushes start at 732, above the ground
        // line of 750, so they cover the feet of the houses.
        foreach (var (x, width, floorCount) in (ReadOnlySpan<(float, float, int)>)
            [(200, 210, 2), (640, 150, 1), (1290, 150, 1), (1730, 210, 2)])
            DrawHouse(canvas, x, groundY: 750, width, floorCount, TintIfLost("#5E248C"), isLit: true);
        DrawBushes(canvas, groundY: 732, bushSize: 50, TintIfLost("#7A2E9C"), seed: 8);
        DrawStage(canvas);
        DrawSpotlight(canvas);
        if (IsMatchWon)
            DrawFallenConfetti(canvas);
    }

    /// <summary>
    /// After a loss, mixes the colour with a dark blue at weight 0.6, which gives the whole scene a
    /// common night tone without a second palette.
    /// </summary>
    SKColor TintIfLost(string hex) => IsMatchWon ? Skia.Hex(hex) : Skia.Hex(hex).Mix(Skia.Hex("#2A3A8C"), 0.6f);

    void DrawSky(SKCanvas canvas)
    {
        // The last colour stop lies at 0.7 of 1080, which is y = 756. The bushes begin at 700, so
        // the end of the gradient is hidden behind them.
        canvas.FillWithGradient(SKRect.Create(1920, 1080), gradientTop: 0, gradientBottom: 1080,
            [TintIfLost("#1C0A4C"), TintIfLost("#3A1684"), TintIfLost("#7A2CB0"), TintIfLost("#D8509C"),
                TintIfLost("#FFA05A")],
            [0, 0.25f, 0.45f, 0.58f, 0.7f]);
        // The fixed seed keeps the stars in place between paints. Each star takes four values in a
        // set order (opacity, x, y, radius), so adding or removing a call moves the stars after
        // it.
        var random = new Random(5);
        using var starPaint = new SKPaint { IsAntialias = true };
        for (var i = 0; i < 90; i++)
        {
            starPaint.Color = SKColors.White.WithOpacity(0.3f + random.NextSingle() * 0.6f);
            canvas.DrawCircle(random.Next(1920), random.Next(430), 1 + random.NextSingle() * 2, starPaint);
        }
        canvas.DrawGlow(CenterX, SunOrMoonY, radius: 900, TintIfLost("#F050A0"), strength: 0.6f);
        canvas.DrawRays(CenterX, SunOrMoonY, radius: 1350, TintIfLost("#FF8AB8"), rayCount: 18, strength: 0.4f);
    }

    /// <summary>
    /// The x is the middle of the cloud and y the top of its flat bar. The bar is 46 units high
    /// with a corner radius of 23, so its ends are half circles; the two discs form the bumps
    /// above.
    /// </summary>
    void DrawCloud(SKCanvas canvas, float x, float y, float scale)
    {
        using var cloud = Skia.Path(path =>
        {
            path.AddRoundRect(new SKRoundRect(
                new SKRect(x - 110 * scale, y, x + 110 * scale, y + 46 * scale), 23 * scale));
            path.AddCircle(x - 40 * scale, y + 4 * scale, 40 * scale);
            path.AddCircle(x + 30 * scale, y - 6 * scale, 54 * scale);
        });
        canvas.DrawShadow(cloud, size: 14, strength: 0.4f);
        canvas.FillWithGradient(cloud, TintIfLost("#F4C0EC").Lighten(0.3f), TintIfLost("#D078E0"));
    }

    /// <summary>
    /// Draws a tower of floors, each with its own roof, around middleX. Wall and roof sizes follow
    /// from width, and unit makes the window and eave details fit a house 200 wide. A floorCount of
    /// 0 draws nothing.
    /// </summary>
    public static void DrawHouse(SKCanvas canvas, float middleX, float groundY, float width, int floorCount,
        SKColor color, bool isLit)
    {
        var (unit, floorHeight) = (width / 200, width * 0.62f);
        // Runs from the top floor down, because each wall reaches below the ground and would
        // otherwise cover the floors beneath it. This way the lower roofs and walls overlap the
        // upper ones.
        for (var floor = floorCount - 1; floor >= 0; floor--)
        {
            var floorScale = MathF.Pow(0.86f, floor);
            // For width 140 and ground 700 the floor height is 86.8, so the walls of floors 0, 1
            // and 2 start at about 646, 580 and 514. Each floor is also 0.86 times as wide as the
            // one below.
            var (halfWidth, wallTop) = (width * 0.36f * floorScale, groundY - floorHeight * (0.62f + floor * 0.76f));
            var (halfRoofWidth, roofHeight) = (halfWidth * 1.55f, width * 0.24f * floorScale);
            using var wall = Skia.RoundRect(
                new SKRect(middleX - halfWidth, wallTop - 4, middleX + halfWidth, groundY + 200), 0);
            canvas.Fill(wall, color.Lighten(0.06f));
            // The isLit test sits in the loop condition, so an unlit house skips all three
            // windows. The index runs from -1 to 1 to place them left, middle and right.
            for (var i = -1; isLit && i <= 1; i++)
            {
                using var window = Skia.RoundRect(
                    Skia.Rect(middleX + i * halfWidth * 0.6f - 13 * unit, wallTop + 20 * unit,
                        26 * unit, 34 * unit), 3 * unit);
                canvas.DrawGlow(middleX + i * halfWidth * 0.6f, wallTop + 36 * unit, radius: 70 * unit,
                    Skia.Hex("#FF9A3C"), strength: 0.5f);
                canvas.FillWithGradient(window, Skia.Hex("#FFF0B4"), Skia.Hex("#FFB84A"));
            }
            using var roof = Skia.Path(path =>
            {
                // Starts at the left eave, curves up to a flat ridge, mirrors that on the right
                // and closes along an underside 8 units below the wall top, which hides the joint
                // with the wall.
                path.MoveTo(middleX - halfRoofWidth, wallTop - 10 * unit);
                path.QuadTo(new(middleX - halfWidth * 0.9f, wallTop - roofHeight * 0.12f),
                    new(middleX - halfWidth * 0.42f, wallTop - roofHeight));
                path.LineTo(middleX + halfWidth * 0.42f, wallTop - roofHeight);
                path.QuadTo(new(middleX + halfWidth * 0.9f, wallTop - roofHeight * 0.12f),
                    new(middleX + halfRoofWidth, wallTop - 10 * unit));
                path.LineTo(middleX + halfRoofWidth * 0.9f, wallTop + 8 * unit);
                path.LineTo(middleX - halfRoofWidth * 0.9f, wallTop + 8 * unit);
                path.Close();
            });
            canvas.FillWithGradient(roof, color.Lighten(0.25f), color.Darken(0.2f));
        }
    }

    static void DrawBushes(SKCanvas canvas, float groundY, float bushSize, SKColor color, int seed)
    {
        var random = new Random(seed);
        using var bushes = Skia.Path(path =>
        {
            // This block fills everything below the ground line, so the circles only shape the
            // upper edge and gaps between them do not open the hedge.
            path.AddRect(new SKRect(-20, groundY, 1940, 1080));
            // Starts and ends outside the 1920 width so that no bare edge shows. With bushSize 74
            // the steps are about 52 to 96 units, and the tops rise about 22 to 63 units above the
            // ground line.
            for (var x = -30f; x < 1980; x += bushSize * (0.7f + random.NextSingle() * 0.6f))
                path.AddCircle(x, groundY + bushSize * 0.3f, bushSize * (0.6f + random.NextSingle() * 0.55f));
        });
        canvas.Fill(bushes, color);
    }

    void DrawStage(SKCanvas canvas)
    {
        using var stage = Skia.Path(path => path.AddOval(new SKRect(60, 700, 1860, 1240)));
        // Stroking first lets the fill cover the inner half of the line, leaving an outline 5
        // units wide outside the stage.
        canvas.Stroke(stage, Skia.Ink, width: 10);
        // Mixing the tinted colour half and half with the untinted one keeps the floor warmer than
        // the rest of the scene after a loss. After a win both are equal.
        canvas.FillWithGradient(stage, TintIfLost("#FFDC98").Mix(Skia.Hex("#FFDC98"), 0.5f),
            TintIfLost("#D8824A").Mix(Skia.Hex("#D8824A"), 0.5f));
        // The clip keeps the boards, rings and glow on the stage. It is lifted when the method
        // ends, so the spotlight painted afterwards is not cut off.
        using var restore = new SKAutoCanvasRestore(canvas);
        canvas.ClipPath(stage, antialias: true);
        for (var row = 0; row < 7; row++)
        {
            // The gaps grow towards the viewer to suggest depth: the rows lie at 720, 745, 788,
            // 849, 928, 1025 and 1140, the last one below the picture. The line width grows from 3
            // to 9 as well.
            var y = 720 + row * row * 9 + row * 16;
            using var floorLine = Skia.Line(new(0, y), new(1920, y));
            canvas.Stroke(floorLine, Skia.Hex("#B4583C").WithOpacity(0.3f), 3 + row);
        }
        for (var x = -8; x <= 8; x++)
        {
            // The boards fan out from 90 units apart at the back to 240 at the front, which
            // continues the perspective of the rows.
            using var floorLine = Skia.Line(new(CenterX + x * 90, 700), new(CenterX + x * 240, 1080));
            canvas.Stroke(floorLine, Skia.Hex("#B4583C").WithOpacity(0.22f), 4);
        }
        foreach (var (inset, width) in (ReadOnlySpan<(float, float)>)[(150, 16), (182, 5)])
        {
            // The inset counts differently per side to match the flattened floor. An inset of 150
            // gives an oval from x 300 to 1620 and from y 745 to 1150.
            using var ring = Skia.Path(path =>
                path.AddOval(new SKRect(60 + inset * 1.6f, 700 + inset * 0.3f,
                    1860 - inset * 1.6f, 1240 - inset * 0.6f)));
            canvas.Stroke(ring, Skia.Hex("#DC4840").WithOpacity(0.8f), width);
        }
        canvas.DrawGlow(CenterX, 820, radius: 620, Skia.Hex("#FFF4C0"), strength: IsMatchWon ? 0.7f : 0.35f);
    }

    void DrawSpotlight(SKCanvas canvas)
    {
        using var cone = Skia.Polygon(new(CenterX - 110, -20), new(CenterX + 110, -20), new(CenterX + 470, 900),
            new(CenterX - 470, 900));
        var lightColor = IsMatchWon ? Skia.Hex("#FFF6CC") : Skia.Hex("#C8DCFF");
        // The light reaches zero opacity at y = 900, exactly where the cone ends, so it has no
        // visible lower edge. The blur below softens the slanted sides.
        using var gradient = SKShader.CreateLinearGradient(new(0, 0), new(0, 900),
            [lightColor.WithOpacity(0.6f), lightColor.WithOpacity(0.2f), lightColor.WithOpacity(0)], [0, 0.6f, 1],
            SKShaderTileMode.Clamp);
        using var paint = new SKPaint
        {
            IsAntialias = true, Shader = gradient, MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 16),
        };
        canvas.DrawPath(cone, paint);
    }

    static void DrawFallenConfetti(SKCanvas canvas)
    {
        ReadOnlySpan<string> colors = ["#FFD23C", "#F09A1C", "#FF6A6A", "#5AD0F8", "#2A86DC",
            "#F878C0", "#8CF07A", "#FFFFFF"];
        var random = new Random(11);
        foreach (var (x, y, count) in (ReadOnlySpan<(float, float, int)>)
            [(300, 850, 16), (560, 800, 14), (690, 870, 18), (1250, 860, 18), (1420, 790, 12), (1660, 850, 14)])
            for (var i = 0; i < count; i++)
            {
                // The sum of two random values minus 1 lies between -1 and 1 and gathers around 0,
                // so the pieces heap up in the middle of each pile and thin out towards 130 units.
                var (offset, angle, halfLength) = (random.NextSingle() + random.NextSingle() - 1,
                    random.NextSingle() * MathF.Tau, 12 + random.NextSingle() * 12);
                // The vertical part is multiplied by 0.4 so that the pieces seem to lie flat on
                // the floor. At angle 0 and half length 20, toEnd is (20, 0) and toSide (0, 5.2),
                // a strip of 40 by 10.4.
                var (center, toEnd) = (new SKPoint(x + offset * 130, y + (random.NextSingle() - 0.5f) * 60),
                    new SKPoint(MathF.Cos(angle) * halfLength, MathF.Sin(angle) * halfLength * 0.4f));
                var toSide = new SKPoint(-toEnd.Y * 1.3f, toEnd.X * 0.26f);
                using var piece = Skia.Polygon(center - toEnd - toSide, center + toEnd - toSide,
                    center + toEnd + toSide, center - toEnd + toSide);
                canvas.DrawShadow(piece, size: 5, strength: 0.35f);
                canvas.Fill(piece, Skia.Hex(colors[random.Next(colors.Length)]));
            }
    }
}

/// <summary>One half of the curtain, held to the side by a rope.</summary>
sealed record Curtain(bool IsLeft) : Artwork
{
    public override Vector4 Overhang => new(30);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        // The mirroring has to come before the translation, because its pivot is the area's middle
        // in the area's own coordinates. Everything below can then describe the left half alone.
        if (!IsLeft)
            canvas.Scale(-1, 1, area.MidX, 0);
        canvas.Translate(area.Left, area.Top);
        // The design is 210 wide, the width of an open curtain. Theatre closes the curtains by
        // widening the area, which stretches this same shape sideways.
        canvas.Scale(area.Width / 210, area.Height / 960);
        using var curtain = Skia.Path(path =>
        {
            path.MoveTo(-20, -20);
            path.LineTo(190, -20);
            // The free edge runs from x = 190 at the top to 58 at y = 600, where the rope ties the
            // cloth, and flares out again to 116 at the hem.
            path.CubicTo(new(196, 300), new(150, 470), new(58, 600));
            path.CubicTo(new(96, 720), new(110, 840), new(116, 980));
            path.LineTo(-20, 980);
            path.Close();
        });
        canvas.DrawCloth(curtain, Skia.Hex("#B8143C"), foldCount: 5, outlineWidth: 4, shadowSize: 26);
        DrawGatheredFolds(canvas, curtain);
        using var rope = Skia.Path(path =>
        {
            path.MoveTo(-20, 590);
            path.QuadTo(new(30, 618), new(74, 604));
        });
        canvas.DrawRope(rope, width: 15, Skia.Hex("#F0B040"));
    }

    /// <summary>
    /// Paints six blurred folds, each as a dark line with a lighter one beside it, clipped to the
    /// cloth. The rope is painted after this, so it lies over them.
    /// </summary>
    static void DrawGatheredFolds(SKCanvas canvas, SKPath curtain)
    {
        using var restore = new SKAutoCanvasRestore(canvas);
        canvas.ClipPath(curtain, antialias: true);
        using var foldPaint = new SKPaint
        {
            IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 15,
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 5),
        };
        for (var i = 0; i < 6; i++)
            foreach (var (offset, color) in (ReadOnlySpan<(float, SKColor)>)
                [(0, Skia.Hex("#3C0428").WithOpacity(0.75f)), (15, Skia.Hex("#FF6A70").WithOpacity(0.35f))])
            {
                // The folds are 38 units apart at the top, 11 at the rope and 21 at the hem,
                // following the pinched outline. The highlight's distance of 15 shrinks to 6 and
                // 10.5 in the same way.
                var (topX, ropeX, bottomX) =
                    (i * 38 - 14 + offset, i * 11 - 8 + offset * 0.4f, i * 21 - 10 + offset * 0.7f);
                using var fold = Skia.Path(path =>
                {
                    path.MoveTo(topX, -20);
                    path.CubicTo(new(topX + 4, 300), new(ropeX + (topX - ropeX) * 0.7f, 470), new(ropeX, 600));
                    path.CubicTo(new(ropeX + 8, 720), new(bottomX, 840), new(bottomX, 980));
                });
                foldPaint.Color = color;
                canvas.DrawPath(fold, foldPaint);
            }
    }
}
