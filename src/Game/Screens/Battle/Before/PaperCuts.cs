/*
 * Builds a landscape from three overlapping rows, the far one first, so that each nearer and lower
 * row covers the foot of the one behind. Paint picks the motif for the discipline again for each
 * row. Motifs with one continuous upper edge give Cut a function that appends that edge, and Cut
 * closes the outline and hands it to Lay; leaves and mountains send separate shapes to Lay, and
 * waves are filled directly. Nothing is kept between calls and the random seeds are fixed, so the
 * same arguments give the same shapes.
 */
using SkiaSharp;

namespace Korvu.Game.Screens.Battle.Before;

/// <summary>Three rows of cut paper, one in front of the other, with a landscape for each discipline.</summary>
static class PaperCuts
{
    /// <summary>
    /// These are absolute canvas units. Nothing here scales them, so the canvas must already be set
    /// to the space they are meant for.
    /// </summary>
    const float Left = -200, Right = 2120, Foot = 1120;

    public static void Paint(SKCanvas canvas, DisciplineEnum discipline, SKColor dye, SKColor light)
    {
        // Y grows downwards, so 885 is the lowest and nearest row and has to come last. The shift
        // also goes into the random seeds, so a new value changes the shapes and not just where
        // they start.
        foreach (var (tint, top, shift) in (ReadOnlySpan<(SKColor, float, int)>)[(dye.Darken(0.3f), 660, 0),
            (dye.Lighten(0.1f), 770, 70), (dye.Mix(light, 0.6f), 885, 20)])
            switch (discipline)
            {
                case DisciplineEnum.Woofchun: Waves(canvas, tint, top, shift); break;
                case DisciplineEnum.BiteThai: Cut(canvas, tint, path => Flames(path, top, shift)); break;
                case DisciplineEnum.Raderidaz: Leaves(canvas, tint, top, shift); break;
                case DisciplineEnum.Taekwondoje: Peaks(canvas, tint, top, shift); break;
                case DisciplineEnum.Grellkai: Cut(canvas, tint, path => Firs(path, top, shift)); break;
                case DisciplineEnum.Shyjitsu: Cut(canvas, tint, path => Smoke(path, top, shift)); break;
                default: Cut(canvas, tint, path => Hills(path, top, shift)); break;
            }
    }

    /// <summary>Draws a row whose upper edge runs from left to right.</summary>
    static void Cut(SKCanvas canvas, SKColor tint, Action<SKPathBuilder> edge)
    {
        // The edge function takes over at the lower left corner and may only append lines and
        // curves. A MoveTo in it would begin a second contour and break the outline.
        using var row = Skia.Path(path =>
        {
            path.MoveTo(Left, Foot);
            edge(path);
            // The last tile may end beyond Right, and the extra 200 makes room for it: with a
            // shift of 0 the last flame runs from 2088 to 2264, still short of 2320.
            path.LineTo(Right + 200, Foot);
            path.Close();
        });
        Lay(canvas, row, tint);
    }

    static void Lay(SKCanvas canvas, SKPath shape, SKColor tint)
    {
        // The shadow goes first, or it would darken the shape itself, and the grain last, or the
        // fill would hide it.
        canvas.DrawShadow(shape, 10, 0.4f);
        canvas.Fill(shape, tint.Lighten(0.14f), tint);
        Grain.Paper.Draw(canvas, shape);
    }

    /// <summary>Waves, for the discipline that waits for its opponent.</summary>
    static void Waves(SKCanvas canvas, SKColor tint, float top, int shift)
    {
        for (var x = Left - shift; x < Right; x += 180)
        {
            // The radii shrink from 118 to 91, 64 and 37, so the largest ring must come first or
            // it would cover the others. It alone casts a shadow.
            for (var ring = 0; ring < 4; ring++)
            {
                using var wave = Skia.Circle(x + 90, top + 130, 118 - ring * 27);
                if (ring == 0)
                    canvas.DrawShadow(wave, 8, 0.3f);
                canvas.Fill(wave, ring % 2 == 0 ? tint : tint.Lighten(0.3f));
            }
            // Hides the circles from top + 190 down. At 210 wide and 180 apart, neighbouring
            // blocks overlap by 30 and leave no gap.
            using var below = Skia.RoundRect(Skia.Rect(x - 10, top + 190, 210, 400), 0);
            canvas.Fill(below, tint);
        }
    }

    static void Flames(SKPathBuilder path, float top, int shift)
    {
        var chance = new Random(shift + 3);
        path.LineTo(Left, top + 90);
        for (var x = Left - shift; x < Right; x += 176)
        {
            var tall = 60 + chance.Next(80);
            // The four curves climb to the tip, fall to a dip, rise to a small side tip and fall
            // to the foot. The foot is at x + 176, where the next flame starts, so the step of the
            // loop and this number must stay equal.
            path.CubicTo(new(x + 20, top + 150), new(x + 66, top + 60), new(x + 40, top - tall));
            path.CubicTo(new(x + 110, top - tall + 50), new(x + 150, top + 20), new(x + 140, top + 80));
            path.CubicTo(new(x + 156, top + 70), new(x + 160, top + 40), new(x + 154, top + 20));
            path.CubicTo(new(x + 176, top + 44), new(x + 182, top + 70), new(x + 176, top + 110));
        }
    }

    /// <summary>Palm leaves that always move.</summary>
    static void Leaves(SKCanvas canvas, SKColor tint, float top, int shift)
    {
        for (var x = Left - shift; x < Right; x += 250)
            for (var i = -3; i <= 3; i++)
            {
                // Undoes the translation and rotation at the end of each pass; without it they
                // would add up from leaf to leaf.
                using var restored = new SKAutoCanvasRestore(canvas);
                canvas.Translate(x + 120, top + 270);
                // The seven leaves fan out from -81 to 81 degrees, and the shift tilts the whole
                // fan: by -6 degrees for 0, 8 for 70 and -2 for 20.
                canvas.RotateDegrees(i * 27 + (shift - 30) * 0.2f);
                var length = 330 - Math.Abs(i) * 26;
                using var leaf = Skia.Path(path =>
                {
                    path.MoveTo(0, 0);
                    path.CubicTo(new(-66, -length * 0.3f), new(-50, -length * 0.75f), new(0, -length));
                    path.CubicTo(new(50, -length * 0.75f), new(66, -length * 0.3f), new(0, 0));
                    path.Close();
                });
                Lay(canvas, leaf, i % 2 == 0 ? tint : tint.Darken(0.1f));
                using var rib = Skia.Line(new(0, -20), new(0, -length * 0.86f));
                canvas.Stroke(rib, tint.Lighten(0.35f), 5);
            }
        // Comes after the fans, so that the hills cover the lower parts of the leaves.
        Cut(canvas, tint, path => Hills(path, top + 230, shift));
    }

    /// <summary>Mountains, for the discipline with high aims.</summary>
    static void Peaks(SKCanvas canvas, SKColor tint, float top, int shift)
    {
        var chance = new Random(shift);
        for (var x = Left - shift; x < Right; x += 230)
        {
            // The mountains are 420 wide but only 230 apart, so each one covers part of its left
            // neighbour.
            var (peak, half) = (new SKPoint(x + 120, top - 60 - chance.Next(90)), 210f);
            using var mountain = Skia.Polygon(peak, new(peak.X + half, top + 300), new(peak.X + half, Foot),
                new(peak.X - half, Foot), new(peak.X - half, top + 300));
            Lay(canvas, mountain, tint);
            // Both edges have the same slope as the mountain.
            var slope = half / (top + 300 - peak.Y);
            // The two outer points lie on the mountain's edges, the others inside. The highest
            // peak stands 449 above its base, so its edge is 74 * 210 / 449 = 34.6 away at a depth
            // of 74, just outside the 34 used here; a still higher peak would push that point out.
            using var snow = Skia.Polygon(peak, new(peak.X + 92 * slope, peak.Y + 92), new(peak.X + 34, peak.Y + 74),
                new(peak.X + 8, peak.Y + 112),
                new(peak.X - 24, peak.Y + 78), new(peak.X - 104 * slope, peak.Y + 104));
            canvas.Fill(snow, tint.Lighten(0.75f));
        }
    }

    /// <summary>A forest from which something enormous could step.</summary>
    static void Firs(SKPathBuilder path, float top, int shift)
    {
        var chance = new Random(shift + 1);
        for (var x = Left - shift; x < Right; x += 150)
        {
            var tip = top - 40 - chance.Next(110);
            path.LineTo(x, top + 240);
            for (var bough = 3; bough > 0; bough--)
            {
                // Going up the left side, bough 3 starts at x and tip + 240 and cuts in to x + 45
                // and tip + 170. The loop after the tip mirrors this around x + 75, so the tree
                // exactly fills its 150.
                path.LineTo(x + 75 - bough * 25, tip + bough * 80);
                path.LineTo(x + 75 - bough * 10, tip + bough * 80 - 70);
            }
            path.LineTo(x + 75, tip);
            for (var bough = 1; bough <= 3; bough++)
            {
                path.LineTo(x + 75 + bough * 10, tip + bough * 80 - 70);
                path.LineTo(x + 75 + bough * 25, tip + bough * 80);
            }
            path.LineTo(x + 150, top + 240);
        }
    }

    /// <summary>Smoke, as if somebody had just vanished.</summary>
    static void Smoke(SKPathBuilder path, float top, int shift)
    {
        var chance = new Random(shift + 6);
        for (var x = Left - shift; x < Right; x += 130)
        {
            var (radius, y) = (90 + chance.Next(50), top + 70 + chance.Next(60));
            path.LineTo(x, Foot);
            path.LineTo(x, y);
            // Half a circle from the left side over the top to the right. Puffs are at least 180
            // wide but 130 apart, so they overlap; all are traced in the same direction, which
            // keeps the overlaps filled under a winding rule, whereas an even-odd rule would punch
            // holes.
            path.ArcTo(new SKRect(x, y - radius, x + radius * 2, y + radius), 180, 180, false);
            path.LineTo(x + radius * 2, Foot);
        }
    }

    static void Hills(SKPathBuilder path, float top, int shift)
    {
        // Here the shift is a phase in radians, not a distance. The two sines together keep the
        // edge between top - 10 and top + 150.
        for (var x = Left; x <= Right; x += 20)
            path.LineTo(x, top + 70 - 60 * MathF.Sin(x / 150 + shift) - 20 * MathF.Sin(x / 61));
    }
}
