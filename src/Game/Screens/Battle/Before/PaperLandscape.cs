/*
 * Paints three full-width rows from back to front, each lower on the canvas than the last, and
 * gives all three the motif of the discipline. The Add methods only append an upper edge to a path
 * that PaintRow has opened; PaintRow then closes it along the bottom and has PaintPaper draw it.
 * The Paint methods for leaves and mountains build many closed shapes and call PaintPaper for
 * each, while PaintWaves does its own filling without grain. Random numbers come from seeds made
 * of the row's shift, so repainting does not make the picture flicker.
 */
using SkiaSharp;

namespace Korvu.Game.Screens.Battle.Before;

/// <summary>Paints the landscape of a discipline as three rows of cut paper, one in front of the other.</summary>
static class PaperLandscape
{
    const float Left = -200, Right = 2120, Bottom = 1120;

    public static void Paint(SKCanvas canvas, DisciplineEnum discipline, SKColor baseColor, SKColor lightColor)
    {
        // Each entry holds the colour, the height from which the motif measures and the shift. The
        // list runs from far to near, and reversing it would let the far row hide the near ones.
        foreach (var (color, top, shift) in (ReadOnlySpan<(SKColor, float, int)>)[(baseColor.Darken(0.3f), 660, 0),
            (baseColor.Lighten(0.1f), 770, 70), (baseColor.Mix(lightColor, 0.6f), 885, 20)])
            switch (discipline)
            {
                case DisciplineEnum.Woofchun: PaintWaves(canvas, color, top, shift); break;
                case DisciplineEnum.BiteThai: PaintRow(canvas, color, path => AddFlames(path, top, shift)); break;
                case DisciplineEnum.Raderidaz: PaintLeaves(canvas, color, top, shift); break;
                case DisciplineEnum.Taekwondoje: PaintMountains(canvas, color, top, shift); break;
                case DisciplineEnum.Grellkai: PaintRow(canvas, color, path => AddFirs(path, top, shift)); break;
                case DisciplineEnum.Shyjitsu: PaintRow(canvas, color, path => AddSmoke(path, top, shift)); break;
                // Catches each discipline that is not named above, so a new one shows hills until
                // it gets its own case.
                default: PaintRow(canvas, color, path => AddHills(path, top, shift)); break;
            }
    }

    static void PaintRow(SKCanvas canvas, SKColor color, Action<SKPathBuilder> addUpperEdge)
    {
        // The callback continues from the point set by MoveTo, so it must append to that contour
        // and not start or close one.
        using var row = Skia.Path(path =>
        {
            path.MoveTo(Left, Bottom);
            addUpperEdge(path);
            // Lies 200 past Right because the tiles overshoot: the last fir of the unshifted row
            // starts at 2050 and ends at 2200.
            path.LineTo(Right + 200, Bottom);
            path.Close();
        });
        PaintPaper(canvas, row, color);
    }

    static void PaintPaper(SKCanvas canvas, SKPath shape, SKColor color)
    {
        // Shadow, fill and grain build on each other in this order; a later shadow would fall on
        // the paper's own face.
        canvas.DrawShadow(shape, 10, 0.4f);
        canvas.Fill(shape, color.Lighten(0.14f), color);
        Grain.Paper.Draw(canvas, shape);
    }

    static void PaintWaves(SKCanvas canvas, SKColor color, float top, int shift)
    {
        // Waves of radius 118 stand 180 apart, so each overlaps the one before by 56 at its
        // widest.
        for (var x = Left - shift; x < Right; x += 180)
        {
            for (var ring = 0; ring < 4; ring++)
            {
                using var wave = Skia.Circle(x + 90, top + 130, 118 - ring * 27);
                if (ring == 0)
                    canvas.DrawShadow(wave, 8, 0.3f);
                // Rings 0 and 2 take the plain colour and 1 and 3 the lighter one, which gives
                // stripes because each smaller disc is laid on the larger.
                canvas.Fill(wave, ring % 2 == 0 ? color : color.Lighten(0.3f));
            }
            // Starts at top + 190, above the circles' lowest point at top + 248, so only their
            // upper parts stay visible as waves.
            using var water = Skia.RoundRect(Skia.Rect(x - 10, top + 190, 210, 400), 0);
            canvas.Fill(water, color);
        }
    }

    static void AddFlames(SKPathBuilder path, float top, int shift)
    {
        // Heights run from 60 to 139. A new generator with the same seed on each call repeats the
        // same flames.
        var random = new Random(shift + 3);
        path.LineTo(Left, top + 90);
        for (var x = Left - shift; x < Right; x += 176)
        {
            var height = 60 + random.Next(80);
            // Each curve begins where the last one ended, so their order cannot change. The tip is
            // at x + 40 and the foot at x + 176 and top + 110, from which the next flame rises.
            path.CubicTo(new(x + 20, top + 150), new(x + 66, top + 60), new(x + 40, top - height));
            path.CubicTo(new(x + 110, top - height + 50), new(x + 150, top + 20), new(x + 140, top + 80));
            path.CubicTo(new(x + 156, top + 70), new(x + 160, top + 40), new(x + 154, top + 20));
            path.CubicTo(new(x + 176, top + 44), new(x + 182, top + 70), new(x + 176, top + 110));
        }
    }

    static void PaintLeaves(SKCanvas canvas, SKColor color, float top, int shift)
    {
        for (var x = Left - shift; x < Right; x += 250)
            for (var i = -3; i <= 3; i++)
            {
                using var restored = new SKAutoCanvasRestore(canvas);
                // Moves the origin to the foot of the fan, so that each leaf can be drawn pointing
                // straight up from 0, 0 and be turned into place.
                canvas.Translate(x + 120, top + 270);
                canvas.RotateDegrees(i * 27 + (shift - 30) * 0.2f);
                // The middle leaf is 330 long and the outermost ones 330 - 3 * 26 = 252.
                var length = 330 - Math.Abs(i) * 26;
                using var leaf = Skia.Path(path =>
                {
                    path.MoveTo(0, 0);
                    path.CubicTo(new(-66, -length * 0.3f), new(-50, -length * 0.75f), new(0, -length));
                    path.CubicTo(new(50, -length * 0.75f), new(66, -length * 0.3f), new(0, 0));
                    path.Close();
                });
                // Even leaves keep the colour and odd ones are darker, so neighbours stand apart.
                // Comparing with 0 also works for negative numbers, where -3 % 2 is -1.
                PaintPaper(canvas, leaf, i % 2 == 0 ? color : color.Darken(0.1f));
                using var rib = Skia.Line(new(0, -20), new(0, -length * 0.86f));
                canvas.Stroke(rib, color.Lighten(0.35f), 5);
            }
        // Must follow the loop, since this row hides the lower parts of the leaves.
        PaintRow(canvas, color, path => AddHills(path, top + 230, shift));
    }

    static void PaintMountains(SKCanvas canvas, SKColor color, float top, int shift)
    {
        var random = new Random(shift);
        for (var x = Left - shift; x < Right; x += 230)
        {
            var (peak, halfWidth) = (new SKPoint(x + 120, top - 60 - random.Next(90)), 210f);
            using var mountain = Skia.Polygon(peak, new(peak.X + halfWidth, top + 300),
                new(peak.X + halfWidth, Bottom), new(peak.X - halfWidth, Bottom),
                new(peak.X - halfWidth, top + 300));
            PaintPaper(canvas, mountain, color);
            // Tells how far the mountain's edge moves sideways for each unit down. For a peak at
            // top - 60 it is 210 / 360 = 0.583, so the snow's right corner, 92 down, lies 53.7
            // from the middle.
            var widthPerHeight = halfWidth / (top + 300 - peak.Y);
            using var snow = Skia.Polygon(peak, new(peak.X + 92 * widthPerHeight, peak.Y + 92),
                new(peak.X + 34, peak.Y + 74), new(peak.X + 8, peak.Y + 112), new(peak.X - 24, peak.Y + 78),
                new(peak.X - 104 * widthPerHeight, peak.Y + 104));
            canvas.Fill(snow, color.Lighten(0.75f));
        }
    }

    static void AddFirs(SKPathBuilder path, float top, int shift)
    {
        var random = new Random(shift + 1);
        for (var x = Left - shift; x < Right; x += 150)
        {
            var tip = top - 40 - random.Next(110);
            path.LineTo(x, top + 240);
            for (var branch = 3; branch > 0; branch--)
            {
                // Each branch adds an outer point and then a notch 70 higher. For branch 2 these
                // are x + 25 at tip + 160 and x + 55 at tip + 90.
                path.LineTo(x + 75 - branch * 25, tip + branch * 80);
                path.LineTo(x + 75 - branch * 10, tip + branch * 80 - 70);
            }
            path.LineTo(x + 75, tip);
            for (var branch = 1; branch <= 3; branch++)
            {
                path.LineTo(x + 75 + branch * 10, tip + branch * 80 - 70);
                path.LineTo(x + 75 + branch * 25, tip + branch * 80);
            }
            // Equals the first point of the next fir, so the forest has no gaps.
            path.LineTo(x + 150, top + 240);
        }
    }

    static void AddSmoke(SKPathBuilder path, float top, int shift)
    {
        var random = new Random(shift + 6);
        for (var x = Left - shift; x < Right; x += 130)
        {
            // The radius is drawn before the height, and swapping the two would change each puff.
            // They range from 90 to 139 and from top + 70 to top + 129.
            var (radius, y) = (90 + random.Next(50), top + 70 + random.Next(60));
            path.LineTo(x, Bottom);
            path.LineTo(x, y);
            // The arc starts at x, y, where the line before it ended, and passing false keeps it
            // in the same contour.
            path.ArcTo(new SKRect(x, y - radius, x + radius * 2, y + radius), 180, 180, false);
            path.LineTo(x + radius * 2, Bottom);
        }
    }

    static void AddHills(SKPathBuilder path, float top, int shift)
    {
        // X goes in steps of 20 and lands exactly on Right. The shift turns the phase of the wide
        // wave only, so the narrow one is the same in each row.
        for (var x = Left; x <= Right; x += 20)
            path.LineTo(x, top + 70 - 60 * MathF.Sin(x / 150 + shift) - 20 * MathF.Sin(x / 61));
    }
}
