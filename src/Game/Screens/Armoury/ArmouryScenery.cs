/*
 * Paints smithy scenery through canvas methods that keep no state between calls: a lit brick wall,
 * a stone arch around an opening, flames and a bed of coals. DrawArchAround takes its outline from
 * CreateArchedOpening, so a caller that fills the same path, made from the same area and arch
 * height, gets an opening that fits the stones. Irregular shapes and shades come from seeded
 * generators, so painting again with equal arguments gives the same picture.
 */
using SkiaSharp;

namespace Korvu.Game.Screens.Armoury;

/// <summary>Paints parts of the smithy in the armoury: bricks, arches, flames and coals.</summary>
static class ArmouryScenery
{
    const float BrickWidth = 92, BrickHeight = 50;

    /// <summary>
    /// Each light warms the bricks within its reach. The strongest light decides a brick's colour
    /// and the lights are not added up, so overlapping lights can't push the mix beyond 0.7.
    /// </summary>
    public static void DrawBricks(this SKCanvas canvas, SKRect area,
        params ReadOnlySpan<(SKPoint Position, float Reach)> lights)
    {
        using (var mortar = Skia.RoundRect(area, 0))
            canvas.FillWithGradient(mortar, Skia.Hex("#5A2440"), Skia.Hex("#3A1834"));
        var random = new Random(6);
        // Odd rows start 46 units further left, half a brick, to stagger the joints. The last
        // bricks of a row or column may stick out of the area, because nothing here clips them.
        for (var row = 0; row * BrickHeight < area.Height; row++)
            for (var x = area.Left - row % 2 * BrickWidth / 2; x < area.Right; x += BrickWidth)
            {
                var y = area.Top + row * BrickHeight;
                var warmth = 0f;
                foreach (var (position, reach) in lights)
                {
                    var distance = SKPoint.Distance(position, new(x + BrickWidth / 2, y + BrickHeight / 2));
                    // Starting from 0 keeps bricks outside the reach from getting a negative
                    // warmth. With a reach of 430, a brick 215 away gets 0.5, which mixes in 35%
                    // of the orange.
                    warmth = MathF.Max(warmth, 1 - distance / reach);
                }
                var brickColor = Skia.Hex("#5E2844").Mix(Skia.Hex("#D8603A"), warmth * 0.7f)
                    .Lighten(random.NextSingle() * 0.07f).Darken(random.NextSingle() * 0.12f);
                // An inset of 3 on each side leaves joints 6 wide, through which the mortar
                // painted first stays visible.
                using var brick = Skia.RoundRect(Skia.Rect(x + 3, y + 3, BrickWidth - 6, BrickHeight - 6), 9);
                canvas.FillWithGradient(brick, brickColor.Lighten(0.1f), brickColor.Darken(0.16f));
                canvas.DrawBevel(brick, width: 3, brickColor.Lighten(0.4f).WithOpacity(0.5f),
                    Skia.Hex("#2A0F28").WithOpacity(0.4f));
            }
    }

    /// <summary>
    /// The top is half an ellipse whose vertical radius is archHeight. That is why its box is twice
    /// that height and the arc goes from the left side (180 degrees) over the top to the right.
    /// Callers dispose the path.
    /// </summary>
    public static SKPath CreateArchedOpening(SKRect area, float archHeight) => Skia.Path(path =>
    {
        path.MoveTo(area.Left, area.Bottom);
        path.LineTo(area.Left, area.Top + archHeight);
        path.ArcTo(Skia.Rect(area.Left, area.Top, area.Width, archHeight * 2), 180, 180, forceMoveTo: false);
        path.LineTo(area.Right, area.Bottom);
        path.Close();
    });

    public static void DrawArchAround(this SKCanvas canvas, SKRect area, float archHeight, float stoneWidth = 40)
    {
        using (new SKAutoCanvasRestore(canvas))
        using (var opening = CreateArchedOpening(area, archHeight))
        {
            // The clip ends the outline level with the bottom of the opening. It must be undone
            // before the stones are painted, hence the restore at the end of this block.
            canvas.ClipRect(new(area.Left - 200, area.Top - 200, area.Right + 200, area.Bottom));
            // A stroke lies half outside its path. At a stone width of 40 it is 90 wide and
            // reaches 45 outwards, which leaves a rim of 5 around the stones. The inner half stays
            // visible until the caller paints the opening.
            canvas.Stroke(opening, Skia.Ink, stoneWidth * 2 + 10);
        }
        const int archStoneCount = 13;
        var (centerX, archBottom, halfWidth) = (area.MidX, area.Top + archHeight, area.Width / 2);
        for (var i = 0; i < archStoneCount; i++)
        {
            // Angles run from pi at the left to two pi at the right. As y grows downwards, the
            // negative sines in this range put the stones above archBottom. The 0.012 taken off
            // both ends makes the joints.
            var (startAngle, endAngle) =
                (MathF.PI * (1 + (float)i / archStoneCount) + 0.012f,
                    MathF.PI * (1 + (i + 1f) / archStoneCount) - 0.012f);
            using var stone =
                Skia.Polygon(PointAt(startAngle, 4), PointAt(startAngle, stoneWidth),
                    PointAt(endAngle, stoneWidth), PointAt(endAngle, 4));
            // The odd count gives one middle stone: 13 / 2 is 6, with six stones on either side.
            var isKeystone = i == archStoneCount / 2;
            PaintStone(stone, isKeystone ? Skia.Hex("#FFC04A") : Skia.Hex(i % 2 == 0 ? "#B8526A" : "#A0466A"));
        }
        // Blocks 58 high at steps of 62 leave joints of 4, and the last one is cut to fit. In an
        // area 600 high with an arch height of 170, the seventh block starts at 544 and is 56
        // high.
        for (var top = archBottom + 2; top < area.Bottom; top += 62)
            foreach (var left in (ReadOnlySpan<float>)[area.Left - stoneWidth, area.Right + 4])
            {
                using var stone =
                    Skia.RoundRect(Skia.Rect(left, top, stoneWidth - 4, MathF.Min(58, area.Bottom - top)), 6);
                PaintStone(stone, Skia.Hex("#AA4C6A"));
            }

        SKPoint PointAt(float angle, float distanceFromOpening) =>
            new(centerX + MathF.Cos(angle) * (halfWidth + distanceFromOpening),
                archBottom + MathF.Sin(angle) * (archHeight + distanceFromOpening));

        void PaintStone(SKPath stone, SKColor color)
        {
            canvas.FillWithGradient(stone, color.Lighten(0.2f), color.Darken(0.18f));
            canvas.DrawBevel(stone, 4, color.Lighten(0.6f).WithOpacity(0.7f), Skia.Hex("#3A1030").WithOpacity(0.5f));
        }
    }

    public static void DrawFlames(this SKCanvas canvas, SKRect area, SKColor color, int seed, int count)
    {
        var random = new Random(seed);
        // A flame is 1.8 slots wide at its base, so neighbours overlap and leave no gaps.
        var flameHalfWidth = area.Width / count * 0.9f;
        using var flames = Skia.Path(path =>
        {
            for (var i = 0; i < count; i++)
            {
                // The flame stands in the middle of its slot, moved by up to 16, and takes 62% to
                // 100% of the area's height. Only the tip and the control points near it lean with
                // tipOffset, so the base stays in place.
                var (x, height, tipOffset) = (area.Left + area.Width * (i + 0.5f) / count + random.Next(-16, 16),
                    area.Height * (0.62f + random.NextSingle() * 0.38f), random.Next(-40, 40));
                path.MoveTo(x - flameHalfWidth, area.Bottom);
                path.CubicTo(new(x - flameHalfWidth, area.Bottom - height * 0.45f),
                    new(x - flameHalfWidth * 0.1f + tipOffset, area.Bottom - height * 0.5f),
                    new(x + tipOffset, area.Bottom - height));
                path.CubicTo(new(x + flameHalfWidth * 0.25f + tipOffset, area.Bottom - height * 0.62f),
                    new(x + flameHalfWidth, area.Bottom - height * 0.45f), new(x + flameHalfWidth, area.Bottom));
                path.Close();
            }
        });
        // The glow comes first so that the fill covers the half of it that falls inside the
        // flames.
        canvas.StrokeBlurred(flames, color.WithOpacity(0.5f), width: 22, blurSigma: 10);
        canvas.FillWithGradient(flames, color.Lighten(0.12f), color);
    }

    public static void DrawCoals(this SKCanvas canvas, SKRect area)
    {
        var random = new Random(12);
        // The second row starts 30 further right and 38 lower, and is painted over the first.
        for (var row = 0; row < 2; row++)
            for (var x = area.Left - 20 + row * 30; x < area.Right + 40; x += 62)
            {
                var (radius, center, rotation) =
                    (36 + random.Next(12), Skia.Point(x + random.Next(-8, 8), area.Top + 30 + row * 38),
                        random.Next(60));
                var corners = new SKPoint[7];
                for (var i = 0; i < corners.Length; i++)
                {
                    // Seven steps of 51.4 degrees make almost a full turn. Each corner lies at 82%
                    // to 112% of the radius, for example 32.8 to 44.8 for a radius of 40, which
                    // makes the coal uneven.
                    var (angle, distance) =
                        ((i * 51.4f + rotation) * MathF.PI / 180, radius * (0.82f + random.NextSingle() * 0.3f));
                    corners[i] = new(center.X + MathF.Cos(angle) * distance,
                        center.Y + MathF.Sin(angle) * distance * 0.86f);
                }
                using var coal = Skia.Polygon(corners);
                canvas.StrokeBlurred(coal, Skia.Hex("#FFC84A"), width: 12, blurSigma: 4);
                canvas.FillWithGradient(coal, Skia.Hex("#7A2438"), Skia.Hex("#34122C"));
                canvas.DrawBevel(coal, 8, Skia.Hex("#FF9A40"), Skia.Hex("#D8402E").WithOpacity(0.6f));
            }
    }
}
