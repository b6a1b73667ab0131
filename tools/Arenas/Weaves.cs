/*
 * Paints the picture of a table cloth in layers, from the ground up. Paint lays a colour gradient
 * over the whole canvas, lets mat.Pattern draw the weave and mat.Sun its light, and then adds the
 * border, its marks and the crest in the middle. The public methods with a canvas and a mat have
 * the form of a pattern and work in pixels of the whole cloth. Those that also take a number have
 * the form of a mark and draw around (0, 0), because Paint moves and turns the canvas before each
 * one.
 */
namespace Korvu.Arenas;

/// <summary>Paints the cloths, on 3200 x 1680 pixels for the whole table.</summary>
static class Weaves
{
    /// <summary>
    /// OldMats, Mats, Quilt and Checks repeat these sizes as plain numbers, such as 4 rows of 420
    /// or 6 of 280 for 1680, so they must change together.
    /// </summary>
    public const int W = 3200, H = 1680;

    static SKColor P(string text) => Sight.P(text);

    /// <summary>
    /// Uses the power 0.6, as Sight.Around does by default, so the border follows the shape of the
    /// table. CopySign gives back the sign that Abs removes, as a power of a negative number would
    /// be NaN. With inset 60 the outline runs from 60 to 3140 across and from 64 to 1584 down.
    /// </summary>
    static SKPath Oval(float inset) =>
        Sight.Polygon(
            Enumerable
                .Range(0, 240)
                .Select(i =>
                {
                    var (s, c) = MathF.SinCos(i * MathF.Tau / 240);
                    return new SKPoint(
                        W / 2 + MathF.CopySign(MathF.Pow(MathF.Abs(c), 0.6f), c) * (W / 2 - inset),
                        H / 2 - 16 + MathF.CopySign(MathF.Pow(MathF.Abs(s), 0.6f), s)
                            * (H / 2 - 20 - inset)); // The rim hides more of the near side.
                })
        );

    public static void Paint(SKCanvas canvas, Mat mat)
    {
        // The centre is up and to the left of the middle. Beyond 1700 pixels, as in the lower
        // right corner, the rim colour simply goes on.
        using (
            var paint = new SKPaint
            {
                Shader = SKShader.CreateRadialGradient(
                    new(W / 2 - 200, H / 2 - 120),
                    1700,
                    [P(mat.Middle), P(mat.Body), P(mat.Rim)],
                    [0, 0.5f, 1],
                    SKShaderTileMode.Clamp),
            })
            canvas.DrawRect(0, 0, W, H, paint);
        mat.Pattern(canvas, mat);
        // Turns a place on the table into a pixel: (0, 0) becomes (1600, 840), and the far edge, z
        // = 5.1, becomes row 0. A mat without a sun skips this.
        mat.Sun?.Throw(canvas, 0,
            (x, z) => new(W * (0.5f + x / (2 * Sight.HalfWidth)), H * (0.5f - z / (2 * Sight.HalfDepth))), 0.6f);
        // At the left end the border covers -5 to 125, the marks sit on it at 100, and the thin
        // line follows from 144 to 156.
        using var edge = Oval(60);
        using var thin = Oval(150);
        using var marks = Oval(100);
        canvas.Stroke(edge, P(mat.Border).WithOpacity(0.95f), 130);
        canvas.Stroke(thin, P(mat.Line), 12);
        using (var measure = new SKPathMeasure(marks))
            for (var i = 0; i < 130; i++)
            {
                // Spaces the marks by length along the outline, not by angle, which would crowd
                // them in places. The outline runs clockwise, so after the turn a mark's X axis
                // follows the border and its negative Y points away from the middle.
                measure.GetPositionAndTangent(measure.Length * i / 130, out var at, out var along);
                using var restored = new SKAutoCanvasRestore(canvas);
                canvas.Translate(at.X, at.Y);
                canvas.RotateDegrees(MathF.Atan2(along.Y, along.X) * 180 / MathF.PI);
                mat.Mark(canvas, mat, i);
            }
        // The middle: a line and the crest of the town.
        using var line = new SKPaint { IsAntialias = true, Color = P(mat.Line).WithOpacity(0.7f) };
        // The bars are filled, so they must be drawn before the same paint is switched to strokes
        // for the circles.
        canvas.DrawRect(330, H / 2 - 7, 960, 14, line);
        canvas.DrawRect(W - 1290, H / 2 - 7, 960, 14, line);
        (line.Style, line.StrokeWidth) = (SKPaintStyle.Stroke, 16);
        canvas.DrawCircle(W / 2, H / 2, 240, line);
        line.StrokeWidth = 5;
        canvas.DrawCircle(W / 2, H / 2, 214, line);
        canvas.DrawIcon(mat.Crest, new(W / 2, H / 2), 290, P(mat.Line).WithOpacity(0.7f));
    }

    /// <summary>Straw mats with cloth hems and patches.</summary>
    public static void OldMats(SKCanvas canvas, Mat mat)
    {
        // The hem's 800 and 420 have to equal the mat size given here.
        Straw(canvas, mat, rows: 4, columns: 5, new(800, 420), strength: 1, (paint, area) =>
        {
            paint.Color = P(mat.Border).WithOpacity(0.42f);
            canvas.DrawRect(area.Left, area.Top, 800, 18, paint);
            canvas.DrawRect(area.Left, area.Top, 6, 420, paint);
            paint.Color = P(mat.Line).WithOpacity(0.3f);
            canvas.DrawRect(area.Left, area.Top + 8, 800, 3, paint);
        });
        foreach (
            var (x, y, turn, color) in new[] { (640f, 560f, 6f, "#C8B06A"), (2560f, 1130f, -8f, "#D08A5A"),
                (2330f, 420f, 4f, "#8FA85A") })
        {
            using var restored = new SKAutoCanvasRestore(canvas);
            canvas.Translate(x, y);
            canvas.RotateDegrees(turn);
            // Centred on (0, 0), so that the patch turns about its own middle.
            using var patch = Skia.Path(b => b.AddRoundRect(new SKRoundRect(new(-92, -72, 92, 72), 14)));
            canvas.Fill(patch, P(color).WithOpacity(0.6f));
            using var seam = new SKPaint
            {
                IsAntialias = true,
                Style = SKPaintStyle.Stroke,
                StrokeWidth = 7,
                Color = P(mat.Line).WithOpacity(0.75f),
                PathEffect = SKPathEffect.CreateDash([22, 15], 0),
            };
            canvas.DrawPath(patch, seam);
        }
    }

    /// <summary>A beach towel: broad soft stripes and loops of yarn.</summary>
    public static void Towel(SKCanvas canvas, Mat mat)
    {
        var chance = new Random(5);
        using var paint = new SKPaint { IsAntialias = true };
        for (var x = 0; x < W; x += 400)
        {
            paint.Color = SKColors.White.WithOpacity(0.26f);
            canvas.DrawRect(x, 0, 200, H, paint);
            paint.Color = P(mat.Border).WithOpacity(0.16f);
            canvas.DrawRect(x - 12, 0, 6, H, paint);
            canvas.DrawRect(x + 206, 0, 6, H, paint);
        }
        for (var i = 0; i < 16000; i++)
        {
            paint.Color = (i % 2 == 0 ? SKColors.White : P(mat.Border)).WithOpacity(0.12f);
            canvas.DrawOval(chance.Next(W), chance.Next(H), 7, 3, paint);
        }
    }

    /// <summary>Diamonds a shade apart, with a small star where they meet.</summary>
    public static void Harlequin(SKCanvas canvas, Mat mat)
    {
        using var paint = new SKPaint { IsAntialias = true };
        for (var row = -1; row < 8; row++)
            for (var column = -1; column < 14; column++)
            {
                // Odd rows move by half a diamond, so the diamonds fill the plane without overlap.
                // In row -1 the remainder is -1 and the shift goes left, which gives the same grid
                // one column over.
                var (x, y) = (column * 250f + row % 2 * 125, row * 240f);
                using var diamond = Sight.Polygon([new(x, y - 240), new(x + 125, y), new(x, y + 240), new(x - 125, y)]);
                canvas.Fill(diamond, (row % 2 == 0 ? SKColors.White : P(mat.Border)).WithOpacity(0.1f));
                paint.Color = P(mat.Line).WithOpacity(0.35f);
                // Marks the top corner only. The rows go downwards, so the diamonds that meet
                // there are already painted and none covers the dot.
                canvas.DrawCircle(x, y - 240, 8, paint);
            }
        for (var y = 0; y < H; y += 6)
        {
            paint.Color = SKColors.White.WithOpacity(0.025f);
            canvas.DrawRect(0, y, W, 2, paint);
        }
    }

    public static void Stitch(SKCanvas canvas, Mat mat, int i)
    {
        using var seam = Skia.Path(b => b.AddRoundRect(new SKRoundRect(new(-18, -4, 18, 4), 4)));
        canvas.Fill(seam, P(mat.Line).WithOpacity(0.7f));
    }

    public static void Wave(SKCanvas canvas, Mat mat, int i)
    {
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Style = SKPaintStyle.Stroke,
            StrokeWidth = 7,
            Color = P(mat.Line).WithOpacity(0.85f),
        };
        // The sweep of 180 degrees from 180 draws the upper half of each circle, so the arches
        // bulge towards the rim.
        foreach (var r in new[] { 27f, 15f })
            canvas.DrawArc(new(-r, -r + 14, r, r + 14), 180, 180, false, paint);
    }

    public static void Star(SKCanvas canvas, Mat mat, int i)
    {
        // Numbers divisible by 3 get a star, the others a dot.
        if (i % 3 > 0)
        {
            using var dot = Skia.Path(b => b.AddCircle(0, 0, 6));
            canvas.Fill(dot, P(mat.Line).WithOpacity(0.8f));
            return;
        }
        using var star = Sight.Polygon(
            Enumerable
                .Range(0, 10)
                .Select(k =>
                {
                    var (s, c) = MathF.SinCos(k * MathF.PI / 5);
                    // Ten corners, 36 degrees apart, alternate between far and near, which makes
                    // five tips. The first points to the rim.
                    var r = k % 2 == 0 ? 26f : 11f;
                    return new SKPoint(s * r, -c * r);
                }));
        canvas.Fill(star, P(mat.Line));
    }

    /// <summary>
    /// Smaller and fainter than OldMats: 6 rows of 280 fill the height, and the hem's 400 and 280
    /// must match the size.
    /// </summary>
    public static void Mats(SKCanvas canvas, Mat mat) =>
        Straw(canvas, mat, rows: 6, columns: 9, new(400, 280), strength: 0.75f, (paint, area) =>
        {
            paint.Color = P(mat.Border).WithOpacity(0.28f);
            canvas.DrawRect(area.Left, area.Top, 5, 280, paint);
            canvas.DrawRect(area.Left, area.Top, 400, 5, paint);
        });

    /// <summary>Rows of straw mats in three shades. Every other row is shifted by half a mat.</summary>
    static void Straw(SKCanvas canvas, Mat mat, int rows, int columns, SKSize size, float strength,
        Action<SKPaint, SKRect> hem)
    {
        var chance = new Random(3);
        using var paint = new SKPaint { IsAntialias = true };
        for (var row = 0; row < rows; row++)
            for (var column = -1; column < columns; column++)
            {
                // Columns start at -1, because odd rows begin half a mat further right and would
                // leave a gap at the left edge.
                var area = SKRect.Create((column + row % 2 * 0.5f) * size.Width, row * size.Height,
                    size.Width, size.Height);
                // The 9 keeps the sum positive for column -1. It and column * 3 divide by 3, so
                // the row alone sets the shade: rows 0, 1 and 2 give 0, 2 and 1.
                paint.Color = ((row * 5 + column * 3 + 9) % 3) switch
                {
                    0 => P(mat.Border).WithOpacity(0.1f),
                    1 => SKColors.White.WithOpacity(0.1f * strength),
                    _ => SKColors.Transparent,
                };
                canvas.DrawRect(area, paint);
                for (var y = area.Top; y < area.Bottom; y += 7)
                {
                    paint.Color = (chance.Next(2) == 0 ? SKColors.White
                        : P(mat.Border)).WithOpacity((0.04f + chance.NextSingle() * 0.07f) * strength);
                    canvas.DrawRect(area.Left, y, size.Width, 3, paint);
                }
                // Runs after the straw, so that the hem lies on top. It may change the shared
                // paint, whose colour is set anew before each use.
                hem(paint, area);
            }
    }

    /// <summary>Felt, sewn in diamonds.</summary>
    public static void Quilt(SKCanvas canvas, Mat mat)
    {
        using var soft = new SKPaint
        {
            IsAntialias = true,
            Style = SKPaintStyle.Stroke,
            StrokeWidth = 26,
            Color = P(mat.Border).WithOpacity(0.13f),
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 10),
        };
        using var light = new SKPaint
        {
            IsAntialias = true,
            Style = SKPaintStyle.Stroke,
            StrokeWidth = 7,
            Color = SKColors.White.WithOpacity(0.75f),
        };
        // Starts far to the left, because a line moves 1680 sideways on its way down: the one from
        // -1440 still crosses the lower left corner, ending at 240.
        for (var x = -1760; x < 3400; x += 320)
            foreach (var s in new[] { 1, -1 })
            {
                var (a, b) = s > 0 ? (x, x + 1680) : (x + 1680, x);
                canvas.DrawLine(a, 0, b, 1680, soft);
                canvas.DrawLine(a - 9, 0, b - 9, 1680, light);
            }
    }

    public static void Checks(SKCanvas canvas, Mat mat)
    {
        using var paint = new SKPaint { Color = P(mat.Line).WithOpacity(0.12f) };
        // Where these stripes cross the rows below, the paint lies twice: 12 percent becomes about
        // 23 with an opaque line colour.
        for (var x = 0; x < 3200; x += 320)
            canvas.DrawRect(x, 0, 160, 1680, paint);
        for (var y = 0; y < 1680; y += 262)
            canvas.DrawRect(0, y, 3200, 131, paint);
        paint.Color = P(mat.Border).WithOpacity(0.05f);
        for (var y = 0; y < 1680; y += 8)
            canvas.DrawRect(0, y, 3200, 3, paint);
    }

    public static void Peak(SKCanvas canvas, Mat mat, int i)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = P(mat.Ornament ?? mat.Line).WithOpacity(0.9f) };
        using var peak = Skia.Path(b =>
        {
            // The tip has negative Y and so points to the rim.
            b.MoveTo(-24, 22);
            b.LineTo(0, -20);
            b.LineTo(24, 22);
            b.Close();
        });
        canvas.DrawPath(peak, paint);
    }

    public static void Leaf(SKCanvas canvas, Mat mat, int i)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = P(mat.Ornament ?? mat.Line).WithOpacity(0.9f) };
        foreach (var turn in new[] { -32, 32 })
        {
            // Without saving and restoring, the second turn would add to the first and leave that
            // leaf upright.
            canvas.Save();
            canvas.RotateDegrees(turn);
            canvas.DrawOval(0, 4, 8, 25, paint);
            canvas.Restore();
        }
    }

    public static void Check(SKCanvas canvas, Mat mat, int i)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = P(mat.Ornament ?? mat.Line).WithOpacity(0.9f) };
        // The last two numbers are width and height, so this fills the upper left quarter and the
        // next line the lower right one.
        canvas.DrawRect(-27, -40, 27, 40, paint);
        canvas.DrawRect(0, 0, 27, 40, paint);
    }
}
