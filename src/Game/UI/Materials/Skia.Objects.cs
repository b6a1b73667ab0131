/*
 * Draws small decorations, such as rivets, rope, a lantern and a coin, straight onto a canvas.
 * Paths are stroked in Ink first and then painted over, so that only the outer part of that stroke
 * remains as an outline; the order of calls is the order of the layers. Most offsets and line
 * widths are fractions of the given radius or width, which keeps the proportions at other sizes.
 * Paths, shaders and paints built here live until their scope ends, and clips and transforms last
 * until an SKAutoCanvasRestore is disposed.
 */
using SkiaSharp;

namespace Korvu.Game.UI.Materials;

static partial class Skia
{
    public static void DrawRivet(this SKCanvas canvas, float x, float y, float radius = 8)
    {
        using var disc = Circle(x, y, radius);
        canvas.Stroke(disc, Ink, radius * 0.6f);
        // The highlight sits 0.3 radius left and 0.4 up, which is 0.5 radius from the middle. The
        // farthest point of the disc is thus 1.5 radius away, exactly where the gradient reaches
        // its darkest colour.
        using var shader = SKShader.CreateRadialGradient(Point(x - radius * 0.3f, y - radius * 0.4f), radius * 1.5f,
            [Hex("#FFF3B8"), Brass, Hex("#9C5A22")], [0, 0.4f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = shader };
        canvas.DrawPath(disc, paint);
    }

    public static void DrawKnob(this SKCanvas canvas, SKRect area)
    {
        using var knob = RoundRect(area, 12);
        canvas.Stroke(knob, Ink, 14);
        canvas.FillWithGradient(knob, Hex("#FFE28A"), Hex("#D9861E"));
        canvas.DrawBevel(knob, 5, SKColors.White.WithOpacity(0.7f), Hex("#8A4416").WithOpacity(0.6f));
    }

    public static void DrawRing(this SKCanvas canvas, float x, float y, float radius, float width)
    {
        using var ring = Circle(x, y, radius);
        // The extra 13 leaves 6.5 of ink on both sides of the brass band, inside the ring as well
        // as outside.
        canvas.Stroke(ring, Ink, width + 13);
        using var shader = SKShader.CreateLinearGradient(Point(x - radius, y - radius), Point(x + radius, y + radius),
            [Brass.Lighten(0.85f), Brass, Brass.Darken(0.4f), Brass.Lighten(0.35f)], [0, 0.4f, 0.8f, 1],
            SKShaderTileMode.Clamp);
        using var paint = new SKPaint
        {
            IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = width, Shader = shader,
        };
        canvas.DrawPath(ring, paint);
    }

    public static void DrawRope(this SKCanvas canvas, SKPath line, float width = 12,
        SKColor? ropeColor = null, float outlineWidth = 4)
    {
        var color = ropeColor ?? Hex("#E8B877");
        // Three layers: ink that shows by outlineWidth on both sides (12 + 2 * 4 = 20 by default),
        // the dark rope body, then the light strands drawn one by one below.
        canvas.Stroke(line, Ink, width + outlineWidth * 2);
        canvas.Stroke(line, color.Darken(0.3f), width);
        // The measure stays on the first contour of the path, so a line made of several contours
        // gets strands on the first one only.
        using var lineMeasure = new SKPathMeasure(line);
        using var strandPaint = CreatePaint(0.42f, color.Lighten(0.15f));
        using var shinePaint = CreatePaint(0.14f, color.Lighten(0.7f).WithOpacity(0.8f));
        // For a width of 12, strands sit at 3.6, 11.04, 18.48 and so on, and stop 2.4 before the
        // end so that they don't stick out. The width must be above zero, or the position would
        // not advance.
        for (var position = width * 0.3f; position < lineMeasure.Length - width * 0.2f; position += width * 0.62f)
        {
            if (!lineMeasure.GetPositionAndTangent(position, out var point, out var tangent))
                continue;
            // The normal is the tangent turned by a quarter, and normal minus tangent gives a
            // diagonal across the rope. With a tangent of (1, 0) and a width of 12, halfLength is
            // 3.24 and the strand runs from (-3.24, 3.24) to (3.24, -3.24) around the point. The
            // shine covers only the first half, at a flatter angle.
            var (normal, halfLength) = (Point(-tangent.Y, tangent.X), width * 0.27f);
            canvas.DrawLine(point.X + (normal.X - tangent.X) * halfLength,
                point.Y + (normal.Y - tangent.Y) * halfLength, point.X - (normal.X - tangent.X) * halfLength,
                point.Y - (normal.Y - tangent.Y) * halfLength, strandPaint);
            canvas.DrawLine(point.X + (normal.X * 0.4f - tangent.X) * halfLength,
                point.Y + (normal.Y * 0.4f - tangent.Y) * halfLength, point.X, point.Y, shinePaint);
        }

        SKPaint CreatePaint(float widthFraction, SKColor tint) => new()
        {
            IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = width * widthFraction,
            StrokeCap = SKStrokeCap.Round, Color = tint,
        };
    }

    public static void DrawStrikeOut(this SKCanvas canvas, SKPath lines)
    {
        // The wider ink stroke leaves 2.5 visible on both sides of the red one.
        canvas.Stroke(lines, Ink, 10);
        canvas.Stroke(lines, Hex("#FF4A3A"), 5);
    }

    public static void DrawPeg(this SKCanvas canvas, float centerX, float top, float height = 38)
    {
        // The peg is 14 wide and centred on centerX, but it hangs down from top rather than being
        // centred vertically.
        using var peg = RoundRect(Rect(centerX - 7, top, 14, height), 5);
        canvas.Stroke(peg, Ink, 7);
        canvas.FillWithGradient(peg, Hex("#FFE2A8"), Hex("#D8964A"));
    }

    /// <summary>
    /// The point (x, y) is the middle of the body; the cord, caps and tassel are placed from its
    /// top and bottom edges. They are painted from back to front, so moving a step changes what
    /// covers what.
    /// </summary>
    public static void DrawLantern(this SKCanvas canvas, float x, float y, float width, SKColor color,
        string icon = "", float cordLength = 60)
    {
        var height = width * 1.12f;
        using (var cord = Line(Point(x, y - height / 2 - cordLength), Point(x, y - height / 2)))
            canvas.Stroke(cord, Ink, 5);
        canvas.DrawGlow(x, y, width * 1.3f, Hex("#FFB45A"), 0.6f);
        using var body =
            Path(builder =>
                builder.AddRoundRect(new SKRoundRect(Rect(x - width / 2, y - height / 2, width, height),
                    width * 0.46f, height * 0.4f)));
        canvas.Stroke(body, Ink, 10);
        // The brightest spot lies a little below the middle, like a flame inside. The given colour
        // is reached at 0.75 of the gradient and darkens beyond it, which makes the body look
        // round.
        using (var shader = SKShader.CreateRadialGradient(Point(x - width * 0.05f, y + height * 0.08f), width * 0.72f,
            [Hex("#FFF7C8"), Hex("#FFD27A").Mix(color, 0.25f), color, color.Darken(0.3f)], [0, 0.35f, 0.75f, 1],
            SKShaderTileMode.Clamp))
        using (var paint = new SKPaint { IsAntialias = true, Shader = shader })
            canvas.DrawPath(body, paint);
        // The clip cuts the ribs off at the rounded sides. It has to end before the caps and
        // tassel, which reach outside the body.
        using (new SKAutoCanvasRestore(canvas))
        {
            canvas.ClipPath(body, antialias: true);
            // Seven ribs, with the middle one at y. At a width of 100 the height is 112 and the
            // spacing about 15.1, so the outermost ribs lie about 45.4 from the middle, within the
            // half height of 56.
            for (var i = -3; i <= 3; i++)
            {
                var ribY = y + i * height / 7.4f;
                using var rib = Path(builder =>
                {
                    builder.MoveTo(x - width / 2, ribY);
                    // A quadratic curve reaches half way to its control point, so the rib sags by
                    // 0.025 of the height.
                    builder.QuadTo(Point(x, ribY + height * 0.05f), Point(x + width / 2, ribY));
                });
                canvas.Stroke(rib, color.Darken(0.35f).WithOpacity(0.35f), 2.5f);
            }
        }
        if (icon.Length > 0)
            canvas.DrawIcon(icon, Point(x, y), width * 0.5f, color.Darken(0.6f).WithOpacity(0.75f));
        // The caps are centred on the top and bottom edges of the body, and come after it to hide
        // where the cord and body meet.
        foreach (var capY in (ReadOnlySpan<float>)[y - height / 2, y + height / 2])
        {
            using var cap = RoundRect(Rect(x - width * 0.24f, capY - 7, width * 0.48f, 14), 5);
            canvas.DrawWood(cap, Hex("#6B3A4A"), outlineWidth: 4);
        }
        // The lower cap ends 7 below the body, so the tassel starts just beneath it.
        using var tassel = Line(Point(x, y + height / 2 + 8), Point(x, y + height / 2 + width * 0.42f));
        canvas.Stroke(tassel, Ink, 12);
        canvas.Stroke(tassel, Hex("#F04A3E"), 6);
    }

    public static void DrawCoin(this SKCanvas canvas, float x, float y, float radius)
    {
        // The same disc, lowered by 0.12 radius, shows under the face as the thickness of the
        // coin.
        using (var edge = Circle(x, y + radius * 0.12f, radius))
        {
            canvas.Stroke(edge, Ink, radius * 0.2f);
            canvas.Fill(edge, Hex("#B8641E"));
        }
        using var disc = Circle(x, y, radius);
        canvas.Stroke(disc, Ink, radius * 0.14f);
        canvas.FillWithGradient(disc, Hex("#FFF0A0"), Hex("#F59A1E"));
        using (var inner = Circle(x, y, radius * 0.74f))
        {
            // Light and dark are swapped compared with the outer disc, in the gradient and in the
            // bevel, so that the middle looks pressed in.
            canvas.FillWithGradient(inner, Hex("#F2A02A"), Hex("#FFCF4E"));
            canvas.DrawBevel(inner, radius * 0.09f, Hex("#A85A1A").WithOpacity(0.7f), Hex("#FFF6C0").WithOpacity(0.9f));
        }
        // The dark print is slightly larger and lower than the pale one drawn over it, and remains
        // visible as its shaded edge.
        canvas.DrawIcon("paw-print", Point(x, y + radius * 0.05f), radius * 1.12f, Hex("#9A4E18"));
        canvas.DrawIcon("paw-print", Point(x, y), radius * 1.08f, Hex("#FFF8D0"));
        // This clip lasts until the method returns, so anything that must reach outside the face
        // has to be drawn before it.
        using var restore = new SKAutoCanvasRestore(canvas);
        canvas.ClipPath(disc, antialias: true);
        // A slanted band across the upper left. Its corners lie outside the disc and the clip
        // trims them to the round edge.
        using var shine =
            Polygon(Point(x - radius * 1.1f, y + radius * 0.1f), Point(x - radius * 0.1f, y - radius * 1.1f),
                Point(x + radius * 0.18f, y - radius * 1.1f), Point(x - radius * 1.1f, y + radius * 0.45f));
        canvas.Fill(shine, SKColors.White.WithOpacity(0.4f));
    }

    /// <summary>A drop of essence, the currency for crafting cards.</summary>
    public static void DrawEssence(this SKCanvas canvas, float x, float y, float radius)
    {
        using var drop = Path(builder =>
        {
            // Starts at the tip, goes down the right side, around the bottom and up the left side,
            // which mirrors the right. The bottom curve only comes three quarters of the way to
            // its control points, so the drop ends 0.95 radius below y, while the tip is 1.15
            // above.
            builder.MoveTo(x, y - radius * 1.15f);
            builder.CubicTo(Point(x + radius * 0.5f, y - radius * 0.4f), Point(x + radius, y),
                Point(x + radius * 0.9f, y + radius * 0.35f));
            builder.CubicTo(Point(x + radius * 0.7f, y + radius * 1.15f), Point(x - radius * 0.7f, y + radius * 1.15f),
                Point(x - radius * 0.9f, y + radius * 0.35f));
            builder.CubicTo(Point(x - radius, y), Point(x - radius * 0.5f, y - radius * 0.4f),
                Point(x, y - radius * 1.15f));
            builder.Close();
        });
        canvas.Stroke(drop, Ink, 12);
        canvas.FillWithGradient(drop, Hex("#A8FFF0"), Hex("#1F9FA8"));
        canvas.DrawBevel(drop, 6, SKColors.White.WithOpacity(0.7f), Hex("#0A5A78").WithOpacity(0.6f));
        canvas.DrawIcon("sparkles", Point(x, y + radius * 0.2f), radius * 1.1f, SKColors.White);
    }

    /// <summary>
    /// The width of the area sets every size here, and its height only affects where the middle is.
    /// At a width of 54 the shadow size is 6, the ink stroke 9 and the mark 8.1 thick.
    /// </summary>
    public static void DrawTickOrCross(this SKCanvas canvas, SKRect area, bool isTick, SKColor topColor,
        SKColor bottomColor, SKColor markColor)
    {
        using var disc = Circle(area.MidX, area.MidY, area.Width / 2);
        canvas.DrawShadow(disc, area.Width / 9);
        canvas.Stroke(disc, Ink, area.Width / 6);
        canvas.FillWithGradient(disc, topColor, bottomColor);
        // A tick is a single line through three points. A cross can't be drawn without lifting the
        // pen, so this is just its first diagonal and the second follows after the early return.
        using var firstLine = isTick ? Line(PointAt(-0.25f, 0.01f), PointAt(-0.07f, 0.19f), PointAt(0.25f, -0.17f))
            : Line(PointAt(-0.18f, -0.18f), PointAt(0.18f, 0.18f));
        canvas.Stroke(firstLine, markColor, area.Width * 0.15f);
        if (isTick)
            return;
        using var secondLine = Line(PointAt(-0.18f, 0.18f), PointAt(0.18f, -0.18f));
        canvas.Stroke(secondLine, markColor, area.Width * 0.15f);

        // Turns fractions of the width, measured from the middle, into canvas points. Using the
        // width for y too keeps the mark undistorted in an area that isn't square.
        SKPoint PointAt(float x, float y) => Point(area.MidX + x * area.Width, area.MidY + y * area.Width);
    }

    public static void DrawTick(this SKCanvas canvas, SKRect area) =>
        canvas.DrawTickOrCross(area, isTick: true, Hex("#8CE87A"), Hex("#2F9A50"), SKColors.White);

    public static void DrawOutlinedIcon(this SKCanvas canvas, string icon, float centerX, float centerY, float size,
        SKColor topColor, SKColor bottomColor, float outlineWidth = 5)
    {
        var path = Icons.Get(icon);
        using var restore = new SKAutoCanvasRestore(canvas);
        // Transforms apply to the path in reverse order: the last call moves the icon's middle to
        // the origin, then it is scaled, then moved to the requested centre. In another order the
        // icon would scale away from its place.
        canvas.Translate(centerX, centerY);
        canvas.Scale(size / Icons.Size);
        canvas.Translate(-Icons.Size / 2f, -Icons.Size / 2f);
        // The canvas scale also enlarges strokes, so the width is divided by it. At a scale of 2,
        // an outline of 5 gives a stroke of 5, which appears 10 wide with 5 of it outside the
        // icon.
        if (outlineWidth > 0)
            canvas.Stroke(path, Ink, outlineWidth * 2 * Icons.Size / size);
        canvas.FillWithGradient(path, topColor, bottomColor);
    }
}
