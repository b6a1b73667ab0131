/*
 * Composes a picture from one or more prop images and a named motion, on two canvases. Paint sends
 * the glow, streaks, sweeps, rays and trail to the background, and the burst, props, steam and
 * glints to the main canvas. On each canvas the order of calls decides what covers what. The
 * random choices all come from the Random passed in, so the same seed and inputs repeat a picture,
 * and adding or moving a call to it changes the choices after it.
 */
using Korvu.Game.Cards.Faces;
using SkiaSharp;

namespace Korvu.Game.Cards.Pictures;

/// <summary>Paints card pictures that show a moving object instead of a Korvu.</summary>
static class PropPainter
{
    /// <summary>
    /// The side of the square for a lone prop. With several props the first gets 0.88 of it, about
    /// 275, and the others 0.62, about 193.
    /// </summary>
    const float PropSize = 312;

    /// <summary>
    /// Raised by 4 from the middle of the visible area, as y grows downwards. The effects and props
    /// are placed relative to this point.
    /// </summary>
    static readonly SKPoint Center = new(CardArt.VisiblePictureArea.MidX, CardArt.VisiblePictureArea.MidY - 4);

    /// <summary>
    /// Paint compares these names exactly. It does not reject another name, but draws just the glow
    /// and the props.
    /// </summary>
    public static readonly string[] Motions = ["Fly", "Fall", "Spin", "Burst", "Steam", "Shine"];

    /// <summary>
    /// Needs at least one prop: with an empty list, props[0] throws after the background has been
    /// partly painted. The images are not disposed here. Further props stand behind the first, odd
    /// indices on the right and even ones on the left, each 14 lower than the one before: prop 1 is
    /// 32 above the centre and prop 2 is 18 above it.
    /// </summary>
    public static void Paint(SKCanvas canvas, SKCanvas background, string motion, List<SKImage> props,
        SKColor glowColor, Random random)
    {
        // The upper bounds are exclusive, so this gives 24 to 37 degrees for "Spin" and 8 to 18
        // otherwise, to either side. It is never zero, so its sign can also choose the direction
        // of flight.
        var tilt = (motion == "Spin" ? random.Next(24, 38) : random.Next(8, 19)) * (random.Next(2) == 0 ? 1 : -1);
        background.DrawGlow(Center.X, Center.Y, radius: 230, glowColor.Lighten(0.7f), strength: 0.7f);
        // Degrees run clockwise from the right, so 90 is straight down, -32 is up to the right and
        // -148 up to the left. A prop that leans right flies right.
        var direction = motion == "Fall" ? 90 : tilt > 0 ? -32 : -148;
        switch (motion)
        {
            case "Fly" or "Fall": PaintStreaks(background, direction, glowColor, random); break;
            case "Spin": PaintSweeps(background, glowColor, random); break;
            case "Shine":
                background.DrawRays(Center.X, Center.Y, radius: 285, glowColor.Lighten(0.85f),
                    rayCount: 11, strength: 0.8f, endStrength: 0.1f);
                break;
        }
        // Painted before the props, which share this canvas and must cover it.
        if (motion == "Burst")
            PaintBurst(canvas, random);
        // The first object is drawn last, in front of the others.
        for (var i = props.Count - 1; i > 0; i--)
            DrawProp(canvas, props[i], new(Center.X + (i % 2 == 0 ? -118 : 118), Center.Y - 46 + i * 14),
                PropSize * 0.62f, -tilt * 1.4f);
        // Uses the same tilt as the prop, so that the copies line up with it.
        if (motion is "Fly" or "Fall")
            PaintTrail(background, props[0], direction, tilt, glowColor);
        DrawProp(canvas, props[0], Center, props.Count > 1 ? PropSize * 0.88f : PropSize, tilt);
        if (motion == "Steam")
            PaintSteam(canvas, random);
        if (motion is "Shine" or "Steam" or "Spin")
            PaintGlints(canvas, random);
    }

    /// <summary>
    /// The target is a square, so an image that is not square would be stretched.
    /// </summary>
    public static void DrawProp(SKCanvas canvas, SKImage prop, SKPoint center, float size, float angle)
    {
        using var restore = new SKAutoCanvasRestore(canvas);
        // Moving before turning makes the prop rotate about its own centre, because the rectangle
        // below is centred on the origin.
        canvas.Translate(center.X, center.Y);
        canvas.RotateDegrees(angle);
        // Cubic sampling is for enlarging; mipmaps keep a shrunken image smooth. An image 320 wide
        // drawn at 312 takes the second way.
        canvas.DrawImage(prop, SKRect.Create(-size / 2, -size / 2, size, size),
            size > prop.Width ? new SKSamplingOptions(SKCubicResampler.Mitchell)
                : new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
    }

    static void PaintTrail(SKCanvas canvas, SKImage prop, float direction, float tilt, SKColor glowColor)
    {
        var (sine, cosine) = MathF.SinCos(direction * MathF.PI / 180);
        // SrcIn keeps the alpha of the image but replaces its colours, which leaves a plain
        // silhouette.
        using var silhouetteFilter = SKColorFilter.CreateBlendMode(glowColor.Lighten(0.55f), SKBlendMode.SrcIn);
        // Goes from the farthest copy to the nearest, so the stronger ones lie on top: opacity
        // rises from 0.14 to 0.38 and size from 0.72 to 0.93 of PropSize.
        for (var i = 4; i > 0; i--)
        {
            using var paint = new SKPaint
            {
                ColorFilter = silhouetteFilter, Color = SKColors.White.WithOpacity(0.46f - i * 0.08f),
            };
            var size = PropSize * (1 - i * 0.07f);
            using var restore = new SKAutoCanvasRestore(canvas);
            // Subtracting puts the copies behind the movement. For "Fall" the sine is 1 and the
            // cosine about 0, so they stand 34, 68, 102 and 136 above the centre.
            canvas.Translate(Center.X - cosine * i * 34, Center.Y - sine * i * 34);
            canvas.RotateDegrees(tilt);
            canvas.DrawImage(prop, SKRect.Create(-size / 2, -size / 2, size, size),
                new SKSamplingOptions(SKFilterMode.Linear), paint);
        }
    }

    static void PaintStreaks(SKCanvas canvas, float direction, SKColor glowColor, Random random)
    {
        using var restore = new SKAutoCanvasRestore(canvas);
        // With the canvas turned, each streak can be built as a level shape that points right.
        canvas.RotateDegrees(direction, Center.X, Center.Y);
        for (var i = 0; i < 9; i++)
        {
            // Rows are 37 apart and shift by at most 10, so neighbours keep at least 17 between
            // their middle lines.
            var (y, length, width) =
                (Center.Y - 150 + i * 37 + random.Next(-10, 11), random.Next(170, 300), random.Next(5, 15));
            var endX = Center.X + random.Next(-60, 40);
            using var streak = Skia.Path(path =>
            {
                path.MoveTo(endX - length, y);
                path.QuadTo(new(endX - length / 3f, y - width), new(endX, y));
                path.QuadTo(new(endX - length / 3f, y + width), new(endX - length, y));
            });
            canvas.Fill(streak,
                i % 2 == 0 ? SKColors.White.WithOpacity(0.85f) : glowColor.Lighten(0.4f).WithOpacity(0.9f));
        }
    }

    static void PaintBurst(SKCanvas canvas, Random random)
    {
        var rotationInTurns = random.NextSingle();
        // Drawn from largest to smallest, so that each layer leaves a rim of the one below; ink
        // shows as the outline.
        foreach (var (size, color) in new[] { (232f, Skia.Ink), (222f, new SKColor(255, 150, 40)),
            (200f, new SKColor(255, 214, 72)), (170f, new SKColor(255, 248, 216)) })
        {
            // The same seed gives all layers the same jagged edge.
            var edgeRandom = new Random((int)(rotationInTurns * 1000));
            using var star = Skia.Path(path =>
            {
                const int pointCount = 13;
                for (var i = 0; i < pointCount * 2; i++)
                {
                    var (sine, cosine) = MathF.SinCos((rotationInTurns + i / (pointCount * 2f)) * MathF.Tau);
                    // Even points are tips at 0.84 to 1 of the size, odd ones are notches at 0.62.
                    // Only tips draw a random number.
                    var radius = size * (i % 2 == 0 ? 0.84f + edgeRandom.NextSingle() * 0.16f : 0.62f);
                    var point = new SKPoint(Center.X + cosine * radius, Center.Y + sine * radius);
                    if (i == 0)
                        path.MoveTo(point);
                    else
                        path.LineTo(point);
                }
                path.Close();
            });
            canvas.Fill(star, color);
        }
    }

    static void PaintSweeps(SKCanvas canvas, SKColor glowColor, Random random)
    {
        var startAngle = random.Next(360);
        for (var i = 0; i < 3; i++)
        {
            using var restore = new SKAutoCanvasRestore(canvas);
            // The sweeps start 120 degrees apart and cover 104, which leaves gaps of 16.
            canvas.RotateDegrees(startAngle + i * 120, Center.X, Center.Y);
            using var sweep = Skia.Path(path =>
            {
                // The inner circle has radius 159 against 176 and its centre lies 13 lower, so the
                // band narrows from 18 at its start to about 4 at its end.
                var (outer, inner) = (SKRect.Create(Center.X - 176, Center.Y - 176, 352, 352),
                    SKRect.Create(Center.X - 160, Center.Y - 146, 318, 318));
                path.ArcTo(outer, 0, 104, true);
                // Runs backwards and without a new contour, so that the two arcs join into one
                // closed band.
                path.ArcTo(inner, 104, -104, false);
                path.Close();
            });
            canvas.Fill(sweep,
                i == 0 ? SKColors.White.WithOpacity(0.9f) : glowColor.Lighten(0.5f).WithOpacity(0.85f));
        }
    }

    static void PaintSteam(SKCanvas canvas, Random random)
    {
        for (var i = -1; i < 2; i++)
        {
            var (x, y, bend) = (Center.X + i * 78, Center.Y - 70 + Math.Abs(i) * 20, random.Next(20, 40));
            using var wisp = Skia.Path(path =>
            {
                path.MoveTo(x, y);
                path.CubicTo(new(x - bend * 2, y - 30), new(x + bend * 2, y - 54), new(x, y - 84));
            });
            canvas.StrokeBlurred(wisp, SKColors.White.WithOpacity(0.9f), width: 17, blurSigma: 4);
        }
    }

    static void PaintGlints(SKCanvas canvas, Random random)
    {
        for (var i = 0; i < 5; i++)
        {
            // Each glint stays within the first 0.7 of its own fifth of the turn, so two never
            // meet at the same angle.
            var (sine, cosine) = MathF.SinCos((i + random.NextSingle() * 0.7f) / 5 * MathF.Tau);
            var (x, y, size) = (Center.X + cosine * 180, Center.Y + sine * 118, random.Next(16, 38));
            using var star = Skia.Path(path =>
            {
                path.MoveTo(x, y - size);
                // The control point in the middle pulls the sides inwards, which makes a star with
                // four thin points.
                path.QuadTo(new(x, y), new(x + size * 0.75f, y));
                path.QuadTo(new(x, y), new(x, y + size));
                path.QuadTo(new(x, y), new(x - size * 0.75f, y));
                path.QuadTo(new(x, y), new(x, y - size));
            });
            canvas.Fill(star, SKColors.White);
        }
    }
}
