/*
 * Paints three rows of paper scenery from back to front, with a motif that depends on the
 * discipline. Paint picks each row's colour, height and shift and passes them to one of the
 * painters. Flames, firs, smoke and hills only supply the upper edge of an outline that PaintRow
 * closes and fills, while waves, leaves and mountains are painted piece by piece. Nothing is kept
 * between calls. The coordinates are those of a 1920 by 1080 picture, so the caller has to scale
 * the canvas beforehand.
 */
using SkiaSharp;

namespace Korvu.Game.Screens.Battle.PreBattle;

static class PaperLandscape
{
    /// <summary>
    /// The rows reach past the sides and the bottom of the 1920 by 1080 picture, so that their cut
    /// ends stay out of sight.
    /// </summary>
    const float Left = -200, Right = 2120, Bottom = 1120;

    public static void Paint(SKCanvas canvas, DisciplineEnum discipline, SKColor baseColor, SKColor lightColor)
    {
        // The order matters: a row lower down, with a greater rowY, is painted later and covers
        // the feet of the one behind it. The shift moves a motif sideways and also feeds the
        // random seeds or the phase of the hills, so the rows do not repeat each other.
        foreach (var (color, rowY, shift) in (ReadOnlySpan<(SKColor, float, int)>)[(baseColor.Darken(0.3f), 660, 0),
            (baseColor.Lighten(0.1f), 770, 70), (baseColor.Mix(lightColor, 0.6f), 885, 20)])
            switch (discipline)
            {
                case DisciplineEnum.Woofchun: PaintWaves(canvas, color, rowY, shift); break;
                case DisciplineEnum.BiteThai: PaintRow(canvas, color, path => AddFlames(path, rowY, shift)); break;
                case DisciplineEnum.Raderidaz: PaintLeaves(canvas, color, rowY, shift); break;
                case DisciplineEnum.Taekwondoje: PaintMountains(canvas, color, rowY, shift); break;
                case DisciplineEnum.Grellkai: PaintRow(canvas, color, path => AddFirs(path, rowY, shift)); break;
                case DisciplineEnum.Shyjitsu: PaintRow(canvas, color, path => AddSmoke(path, rowY, shift)); break;
                default: PaintRow(canvas, color, path => AddHills(path, rowY, shift)); break;
            }
    }

    /// <summary>
    /// The callback continues from the lower left corner and must add only connected segments,
    /// without closing the path, because the lower right corner is added after it. That corner lies
    /// 200 beyond Right since the last motif may overshoot: a flame that starts just before 2120
    /// ends just before 2296.
    /// </summary>
    static void PaintRow(SKCanvas canvas, SKColor color, Action<SKPathBuilder> addUpperEdge)
    {
        using var row = Skia.Path(path =>
        {
            path.MoveTo(Left, Bottom);
            addUpperEdge(path);
            path.LineTo(Right + 200, Bottom);
            path.Close();
        });
        PaintPaper(canvas, row, color);
    }

    static void PaintPaper(SKCanvas canvas, SKPath shape, SKColor color)
    {
        // The shadow comes first so that it falls on what is already painted, and the grain last
        // so that it covers the gradient.
        canvas.DrawShadow(shape, size: 10, strength: 0.4f);
        canvas.FillWithGradient(shape, color.Lighten(0.14f), color);
        Grain.Paper.Draw(canvas, shape);
    }

    static void PaintWaves(SKCanvas canvas, SKColor color, float rowY, int shift)
    {
        // The outer circles are 236 wide but only 180 apart, so each wave overlaps the previous
        // one by 56.
        for (var x = Left - shift; x < Right; x += 180)
        {
            for (var ring = 0; ring < 4; ring++)
            {
                // The radii shrink from 118 through 91 and 64 to 37. Each smaller disc covers the
                // middle of the one before, which leaves alternating stripes. Only the outermost
                // disc casts a shadow.
                using var wave = Skia.Circle(x + 90, rowY + 130, 118 - ring * 27);
                if (ring == 0)
                    canvas.DrawShadow(wave, size: 8, strength: 0.3f);
                canvas.Fill(wave, ring % 2 == 0 ? color : color.Lighten(0.3f));
            }
            // Covers the lower part of the circles and fills the row downwards. At a width of 210
            // it overlaps its neighbours, so no gap shows between them.
            using var water = Skia.RoundRect(Skia.Rect(x - 10, rowY + 190, 210, 400), radius: 0);
            canvas.Fill(water, color);
        }
    }

    static void AddFlames(SKPathBuilder path, float rowY, int shift)
    {
        // A fixed seed gives the same flames at every repaint.
        var random = new Random(Seed: shift + 3);
        path.LineTo(Left, rowY + 90);
        for (var x = Left - shift; x < Right; x += 176)
        {
            var height = 60 + random.Next(80);
            // Four curves make one flame: up to the main tip, down into a notch, up to a small
            // side tip and down to x + 176, where the next flame begins. A height of 100 puts the
            // main tip at rowY - 100.
            path.CubicTo(new(x + 20, rowY + 150), new(x + 66, rowY + 60), new(x + 40, rowY - height));
            path.CubicTo(new(x + 110, rowY - height + 50), new(x + 150, rowY + 20), new(x + 140, rowY + 80));
            path.CubicTo(new(x + 156, rowY + 70), new(x + 160, rowY + 40), new(x + 154, rowY + 20));
            path.CubicTo(new(x + 176, rowY + 44), new(x + 182, rowY + 70), new(x + 176, rowY + 110));
        }
    }

    static void PaintLeaves(SKCanvas canvas, SKColor color, float rowY, int shift)
    {
        for (var x = Left - shift; x < Right; x += 250)
            for (var i = -3; i <= 3; i++)
            {
                // Undoes the translation and rotation after each leaf; otherwise they would add up
                // from leaf to leaf.
                using var canvasRestore = new SKAutoCanvasRestore(canvas);
                canvas.Translate(x + 120, rowY + 270);
                // Seven leaves fan out from -81 to 81 degrees, and the shift tilts the whole fan:
                // by -6 degrees for 0 and by 8 for 70. The outer leaves are shorter, 252 against
                // 330 in the middle.
                canvas.RotateDegrees(i * 27 + (shift - 30) * 0.2f);
                var length = 330 - Math.Abs(i) * 26;
                using var leaf = Skia.Path(path =>
                {
                    // The leaf's base is at the origin and its tip at negative y, so the rotation
                    // turns it around its base.
                    path.MoveTo(0, 0);
                    path.CubicTo(new(-66, -length * 0.3f), new(-50, -length * 0.75f), new(0, -length));
                    path.CubicTo(new(50, -length * 0.75f), new(66, -length * 0.3f), new(0, 0));
                    path.Close();
                });
                PaintPaper(canvas, leaf, i % 2 == 0 ? color : color.Darken(0.1f));
                using var midrib = Skia.Line(new(0, -20), new(0, -length * 0.86f));
                canvas.Stroke(midrib, color.Lighten(0.35f), 5);
            }
        // Painted last, so that the hills stand in front of the fans.
        PaintRow(canvas, color, path => AddHills(path, rowY + 230, shift));
    }

    static void PaintMountains(SKCanvas canvas, SKColor color, float rowY, int shift)
    {
        var random = new Random(Seed: shift);
        for (var x = Left - shift; x < Right; x += 230)
        {
            // Mountains are 420 wide at a distance of 230, so each covers part of the one to its
            // left.
            var (peak, halfWidth) = (new SKPoint(x + 120, rowY - 60 - random.Next(90)), 210f);
            using var mountain = Skia.Polygon(peak, new(peak.X + halfWidth, rowY + 300),
                new(peak.X + halfWidth, Bottom), new(peak.X - halfWidth, Bottom),
                new(peak.X - halfWidth, rowY + 300));
            PaintPaper(canvas, mountain, color);
            // How far a slope moves sideways per unit of height. It puts the outer corners of the
            // snow exactly on the slopes: with the peak at rowY - 100 it is 210 / 400 = 0.525, so
            // the right corner, 92 below the peak, lies 48.3 to the side.
            var halfWidthPerHeight = halfWidth / (rowY + 300 - peak.Y);
            using var snow = Skia.Polygon(peak, new(peak.X + 92 * halfWidthPerHeight, peak.Y + 92),
                new(peak.X + 34, peak.Y + 74), new(peak.X + 8, peak.Y + 112), new(peak.X - 24, peak.Y + 78),
                new(peak.X - 104 * halfWidthPerHeight, peak.Y + 104));
            canvas.Fill(snow, color.Lighten(0.75f));
        }
    }

    static void AddFirs(SKPathBuilder path, float rowY, int shift)
    {
        var random = new Random(Seed: shift + 1);
        for (var x = Left - shift; x < Right; x += 150)
        {
            var tipY = rowY - 40 - random.Next(110);
            path.LineTo(x, rowY + 240);
            // Climbs the left side from the lowest branch to the highest, and the second loop
            // descends the right side in the opposite order, so the outline does not cross itself.
            // For branch 3 the twig's end is at x and the notch above it at x + 45.
            for (var branch = 3; branch > 0; branch--)
            {
                path.LineTo(x + 75 - branch * 25, tipY + branch * 80);
                path.LineTo(x + 75 - branch * 10, tipY + branch * 80 - 70);
            }
            path.LineTo(x + 75, tipY);
            for (var branch = 1; branch <= 3; branch++)
            {
                path.LineTo(x + 75 + branch * 10, tipY + branch * 80 - 70);
                path.LineTo(x + 75 + branch * 25, tipY + branch * 80);
            }
            path.LineTo(x + 150, rowY + 240);
        }
    }

    static void AddSmoke(SKPathBuilder path, float rowY, int shift)
    {
        var random = new Random(Seed: shift + 6);
        for (var x = Left - shift; x < Right; x += 130)
        {
            // A puff is at least 180 wide and the next starts after 130, so neighbours always
            // overlap.
            var (radius, centerY) = (90 + random.Next(50), rowY + 70 + random.Next(60));
            path.LineTo(x, Bottom);
            path.LineTo(x, centerY);
            // Half a circle clockwise from the left over the top. Without forceMoveTo it stays
            // joined to the column below, which reaches down to Bottom.
            path.ArcTo(new SKRect(x, centerY - radius, x + radius * 2, centerY + radius),
                startAngle: 180, sweepAngle: 180, forceMoveTo: false);
            path.LineTo(x + radius * 2, Bottom);
        }
    }

    static void AddHills(SKPathBuilder path, float rowY, int shift)
    {
        // Two sine waves of different length keep the hills from looking regular. The edge stays
        // within 80 of rowY + 70, and the shift is a phase in radians here, not a distance.
        for (var x = Left; x <= Right; x += 20)
            path.LineTo(x, rowY + 70 - 60 * MathF.Sin(x / 150 + shift) - 20 * MathF.Sin(x / 61));
    }
}
