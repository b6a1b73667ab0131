/*
 * Paints small parts and objects directly onto the canvas, mostly around a centre point and in
 * proportion to a radius or width. The methods work from back to front: a wide ink stroke comes
 * first, and the fill then covers its inner part, so that only an outline remains. Clips and
 * transforms are undone by SKAutoCanvasRestore, which keeps them from affecting what the caller
 * draws next. Tick is a Seal with fixed colours, and Lantern and Coin combine several parts.
 */
using SkiaSharp;

namespace Korvu.Game.UI.Materials;

// Small parts, such as nails and ropes, and small objects.
static partial class Craft
{
    /// <summary>A round brass nail.</summary>
    public static void Rivet(this SKCanvas canvas, float x, float y, float radius = 8)
    {
        using var disc = Circle(x, y, radius);
        canvas.Stroke(disc, Ink, radius * 0.6f);
        // The centre of the gradient lies towards the upper left, where the light comes from, so
        // the nail looks domed.
        using var shader = SKShader.CreateRadialGradient(At(x - radius * 0.3f, y - radius * 0.4f), radius * 1.5f,
            [Of("#FFF3B8"), Brass, Of("#9C5A22")], [0, 0.4f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = shader };
        canvas.DrawPath(disc, paint);
    }

    /// <summary>The brass end of a rod.</summary>
    public static void Knob(this SKCanvas canvas, SKRect area)
    {
        using var knob = Round(area, 12);
        canvas.Stroke(knob, Ink, 14);
        canvas.Fill(knob, Of("#FFE28A"), Of("#D9861E"));
        canvas.Edges(knob, 5, SKColors.White.Fade(0.7f), Of("#8A4416").Fade(0.6f));
    }

    /// <summary>A ring of brass around something round.</summary>
    public static void Ring(this SKCanvas canvas, float x, float y, float radius, float width)
    {
        using var ring = Circle(x, y, radius);
        // The brass stroke covers the middle of this one, which leaves 6.5 of ink on both the
        // inner and the outer side.
        canvas.Stroke(ring, Ink, width + 13);
        using var shader = SKShader.CreateLinearGradient(At(x - radius, y - radius), At(x + radius, y + radius),
            [Brass.Light(0.85f), Brass, Brass.Shade(0.4f), Brass.Light(0.35f)], [0, 0.4f, 0.8f, 1],
            SKShaderTileMode.Clamp);
        using var paint = new SKPaint
        {
            IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = width, Shader = shader,
        };
        canvas.DrawPath(ring, paint);
    }

    /// <summary>Twisted rope along a line.</summary>
    public static void Rope(this SKCanvas canvas, SKPath line, float width = 12, SKColor? dye = null, float ink = 4)
    {
        var color = dye ?? Of("#E8B877");
        canvas.Stroke(line, Ink, width + ink * 2);
        // This darker shade stays visible between the strands and separates them.
        canvas.Stroke(line, color.Shade(0.3f), width);
        using var measure = new SKPathMeasure(line);
        using var strand = Strand(0.42f, color.Light(0.15f));
        using var shine = Strand(0.14f, color.Light(0.7f).Fade(0.8f));
        // Places strands at even steps and stops just before the end. With width 12 they start at
        // 3.6 and follow every 7.44, so a line of length 30 gets four, the last at 25.92.
        for (var at = width * 0.3f; at < measure.Length - width * 0.2f; at += width * 0.62f)
        {
            if (!measure.GetPositionAndTangent(at, out var p, out var t))
                continue;
            // The tangent has length 1, and turning it by 90 degrees gives the normal. Combining
            // both makes each strand cross the rope at 45 degrees, whichever way the line bends.
            // On a line to the right the strand rises from the lower left to the upper right.
            var (normal, half) = (At(-t.Y, t.X), width * 0.27f);
            canvas.DrawLine(p.X + (normal.X - t.X) * half, p.Y + (normal.Y - t.Y) * half, p.X - (normal.X - t.X) * half,
                p.Y - (normal.Y - t.Y) * half, strand);
            // The highlight covers only the first half of the strand and ends at its middle.
            canvas.DrawLine(p.X + (normal.X * 0.4f - t.X) * half,
                p.Y + (normal.Y * 0.4f - t.Y) * half, p.X, p.Y, shine);
        }

        // Creates a new paint whose width is a part of the rope's width. The caller has to dispose
        // it.
        SKPaint Strand(float part, SKColor tint) => new()
        {
            IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = width * part,
            StrokeCap = SKStrokeCap.Round, Color = tint,
        };
    }

    /// <summary>Crosses something out with red lines.</summary>
    public static void StrikeOut(this SKCanvas canvas, SKPath lines)
    {
        // The red line is half as wide, so 2.5 of ink remains on each side.
        canvas.Stroke(lines, Ink, 10);
        canvas.Stroke(lines, Of("#FF4A3A"), 5);
    }

    /// <summary>A peg that fastens paper or cloth to a rope.</summary>
    public static void Peg(this SKCanvas canvas, float x, float y, float height = 38)
    {
        // The peg is centred on x, but y is its upper end.
        using var peg = Round(Box(x - 7, y, 14, height), 5);
        canvas.Stroke(peg, Ink, 7);
        canvas.Fill(peg, Of("#FFE2A8"), Of("#D8964A"));
    }

    /// <summary>A lit paper lantern around a point.</summary>
    public static void Lantern(this SKCanvas canvas, float x, float y, float width, SKColor color,
        string icon = "", float cord = 60)
    {
        // The point is the centre of the body. Cord, caps and tassel are placed from this height,
        // so they stay attached when the width changes.
        var height = width * 1.12f;
        using (var line = Line(At(x, y - height / 2 - cord), At(x, y - height / 2)))
            canvas.Stroke(line, Ink, 5);
        // The glow is painted before the body, so it shows only around the lantern.
        canvas.Glow(x, y, width * 1.3f, Of("#FFB45A"), 0.6f);
        using var body =
            Brush.Path(path =>
                path.AddRoundRect(new SKRoundRect(Box(x - width / 2, y - height / 2, width, height),
                    width * 0.46f, height * 0.4f)));
        canvas.Stroke(body, Ink, 10);
        using (var shader = SKShader.CreateRadialGradient(At(x - width * 0.05f, y + height * 0.08f), width * 0.72f,
            [Of("#FFF7C8"), Of("#FFD27A").Mix(color, 0.25f), color, color.Shade(0.3f)], [0, 0.35f, 0.75f, 1],
            SKShaderTileMode.Clamp))
        using (var paint = new SKPaint { IsAntialias = true, Shader = shader })
            canvas.DrawPath(body, paint);
        using (new SKAutoCanvasRestore(canvas))
        {
            canvas.ClipPath(body, antialias: true);
            for (var i = -3; i <= 3; i++)
            {
                // Seven ribs, evenly spaced around the middle. The outermost lie 3 / 7.4, about
                // 0.41 of the height, from the centre and so inside the body. They span the full
                // width, and the clip trims them to the rounded sides.
                var at = y + i * height / 7.4f;
                using var rib = Brush.Path(path =>
                {
                    path.MoveTo(x - width / 2, at);
                    path.QuadTo(At(x, at + height * 0.05f), At(x + width / 2, at));
                });
                canvas.Stroke(rib, color.Shade(0.35f).Fade(0.35f), 2.5f);
            }
        }
        if (icon.Length > 0)
            canvas.Icon(icon, At(x, y), width * 0.5f, color.Shade(0.6f).Fade(0.75f));
        // Draws the upper cap for -1 and the lower one for 1, each centred on the edge of the
        // body, so that they hide where the cord and body meet.
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            using var cap = Round(Box(x - width * 0.24f, y + side * height * 0.5f - 7, width * 0.48f, 14), 5);
            canvas.Wood(cap, Of("#6B3A4A"), ink: 4);
        }
        // Starts just below the lower cap, which reaches 7 below the body.
        using var tassel = Line(At(x, y + height / 2 + 8), At(x, y + height / 2 + width * 0.42f));
        canvas.Stroke(tassel, Ink, 12);
        canvas.Stroke(tassel, Of("#F04A3E"), 6);
    }

    /// <summary>Zozove, the money of the town.</summary>
    public static void Coin(this SKCanvas canvas, float x, float y, float radius)
    {
        // A darker disc that lies slightly lower gives the coin its thickness. At radius 50 it
        // shows 6 below the face.
        using (var low = Circle(x, y + radius * 0.12f, radius))
        {
            canvas.Stroke(low, Ink, radius * 0.2f);
            canvas.Fill(low, Of("#B8641E"));
        }
        using var disc = Circle(x, y, radius);
        canvas.Stroke(disc, Ink, radius * 0.14f);
        canvas.Fill(disc, Of("#FFF0A0"), Of("#F59A1E"));
        using (var inner = Circle(x, y, radius * 0.74f))
        {
            canvas.Fill(inner, Of("#F2A02A"), Of("#FFCF4E"));
            // The dark colour is passed as the upper edge and the light one as the lower, the
            // reverse of the usual order, so the inner disc looks sunken.
            canvas.Edges(inner, radius * 0.09f, Of("#A85A1A").Fade(0.7f), Of("#FFF6C0").Fade(0.9f));
        }
        // The darker, slightly larger paw lies below the light one and makes it look raised.
        canvas.Icon("paw-print", At(x, y + radius * 0.05f), radius * 1.12f, Of("#9A4E18"));
        canvas.Icon("paw-print", At(x, y), radius * 1.08f, Of("#FFF8D0"));
        using var restored = new SKAutoCanvasRestore(canvas);
        // Cuts the slanted band of light to the round face. The clip lasts until the method ends,
        // so anything that should reach beyond the disc has to be drawn earlier.
        canvas.ClipPath(disc, antialias: true);
        using var shine = Polygon(At(x - radius * 1.1f, y + radius * 0.1f), At(x - radius * 0.1f, y - radius * 1.1f),
            At(x + radius * 0.18f, y - radius * 1.1f), At(x - radius * 1.1f, y + radius * 0.45f));
        canvas.Fill(shine, SKColors.White.Fade(0.4f));
    }

    /// <summary>Essence, the currency for crafting cards.</summary>
    public static void Essence(this SKCanvas canvas, float x, float y, float radius)
    {
        // The tip lies 1.15 radii above the centre. The lower curve's control points are equally
        // deep, but the curve itself only reaches 0.95 radii below it. The left side mirrors the
        // right.
        using var drop = Brush.Path(path =>
        {
            path.MoveTo(x, y - radius * 1.15f);
            path.CubicTo(At(x + radius * 0.5f, y - radius * 0.4f), At(x + radius, y),
                At(x + radius * 0.9f, y + radius * 0.35f));
            path.CubicTo(At(x + radius * 0.7f, y + radius * 1.15f), At(x - radius * 0.7f, y + radius * 1.15f),
                At(x - radius * 0.9f, y + radius * 0.35f));
            path.CubicTo(At(x - radius, y), At(x - radius * 0.5f, y - radius * 0.4f), At(x, y - radius * 1.15f));
            path.Close();
        });
        canvas.Stroke(drop, Ink, 12);
        canvas.Fill(drop, Of("#A8FFF0"), Of("#1F9FA8"));
        canvas.Edges(drop, 6, SKColors.White.Fade(0.7f), Of("#0A5A78").Fade(0.6f));
        canvas.Icon("sparkles", At(x, y + radius * 0.2f), radius * 1.1f, SKColors.White);
    }

    /// <summary>A small disc with a tick or a cross.</summary>
    public static void Seal(this SKCanvas canvas, SKRect area, bool isTick, SKColor light, SKColor low, SKColor mark)
    {
        // Size and stroke widths follow the width of the area. Its height only affects where the
        // centre lies.
        using var disc = Circle(area.MidX, area.MidY, area.Width / 2);
        canvas.Cast(disc, area.Width / 9);
        canvas.Stroke(disc, Ink, area.Width / 6);
        canvas.Fill(disc, light, low);
        // A tick is a single bent line, while a cross needs the second line below.
        using var first = isTick ? Line(On(-0.25f, 0.01f), On(-0.07f, 0.19f), On(0.25f, -0.17f))
            : Line(On(-0.18f, -0.18f), On(0.18f, 0.18f));
        canvas.Stroke(first, mark, area.Width * 0.15f);
        if (isTick)
            return;
        using var second = Line(On(-0.18f, 0.18f), On(0.18f, -0.18f));
        canvas.Stroke(second, mark, area.Width * 0.15f);

        // Takes fractions of the width for both directions, so the mark is not distorted in an
        // area that is not square. With a width of 56, -0.25 means 14 to the left of the centre.
        SKPoint On(float x, float y) => At(area.MidX + x * area.Width, area.MidY + y * area.Width);
    }

    /// <summary>The green disc that marks something as selected, done or correct.</summary>
    public static void Tick(this SKCanvas canvas, SKRect area) =>
        canvas.Seal(area, isTick: true, Of("#8CE87A"), Of("#2F9A50"), SKColors.White);

    /// <summary>An icon with an ink outline and a vertical gradient.</summary>
    public static void Sign(this SKCanvas canvas, string icon, float x, float y, float size, SKColor light,
        SKColor low, float ink = 5)
    {
        var path = Icons.Get(icon);
        using var restored = new SKAutoCanvasRestore(canvas);
        // The transforms apply to the path in reverse order: its centre moves to the origin, then
        // it is scaled, and then it moves to x and y.
        canvas.Translate(x, y);
        canvas.Scale(size / Icons.Size);
        canvas.Translate(-Icons.Size / 2f, -Icons.Size / 2f);
        // The canvas is scaled, so the width is divided by that scale to keep the outline equally
        // thick at different sizes. At half of Icons.Size the stroke is ink * 4, which the canvas
        // shrinks to ink * 2, and half of that lies outside the icon.
        if (ink > 0)
            canvas.Stroke(path, Ink, ink * 2 * Icons.Size / size);
        canvas.Fill(path, light, low);
    }
}
