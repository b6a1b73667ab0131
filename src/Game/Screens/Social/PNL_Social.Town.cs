/*
 * Paints the two large pictures of the friends page: the town behind the house, and the ground
 * floor under the lists. PaintTown goes from far to near, from the sky and the houses to the hill,
 * the trees and the meadow. PaintGroundFloor starts with the stones of PaintFoundation and adds
 * the step, the door and the windows on top. Random details use fixed seeds, so that repainting
 * gives the same picture.
 */
using Korvu.Game.Screens.Results;
using SkiaSharp;

namespace Korvu.Game.Screens.Social;

public sealed partial class PNL_Social
{
    /// <summary>
    /// The template uses the sum as the height of the painting, and PaintGroundFloor finds the
    /// ground line FoundationHeight above its bottom, so the two must agree.
    /// </summary>
    const float FoundationHeight = 300, GroundFloorAndFoundationHeight = 394 + FoundationHeight;

    static void PaintTown(SKCanvas canvas, SKRect area)
    {
        using var sky = Skia.RoundRect(area, 0);
        canvas.FillWithGradient(sky, Skia.Hex("#3F92F0"), Skia.Hex("#D4F0FF"));
        // Positions count from the right edge, because the house covers the left side of the
        // screen.
        var (right, groundY) = (area.Right, area.Bottom - 300);
        canvas.DrawGlow(right - 700, area.Top + 420, 620, SKColors.White, strength: 0.7f);
        canvas.DrawRays(right - 700, area.Top + 420, 900, SKColors.White, rayCount: 16, strength: 0.12f);
        foreach (var (fromRight, width, floorCount, tint) in (ReadOnlySpan<(float, float, int, string)>)
            [(930, 230, 3, "#9CC2F2"), (620, 260, 4, "#A8CCF6"), (760, 200, 1, "#86AEE8"), (470, 210, 2, "#86AEE8")])
            TheatreBackground.DrawHouse(
                canvas, right - fromRight, groundY, width, floorCount, Skia.Hex(tint), isLit: false);
        // The top of the oval is 50 above the ground line of the houses, so painting it after them
        // hides where they stand. Most of the oval lies below the picture.
        using var hill = Skia.Path(
            path => path.AddOval(new(right - 1500, area.Bottom - 350, right + 300, area.Bottom + 700)));
        canvas.FillWithGradient(hill, Skia.Hex("#9CDC72"), Skia.Hex("#4FA45E"));
        PaintCherryTree(canvas, right - 440, area.Bottom - 250, 1.15f);
        PaintCherryTree(canvas, right - 1010, area.Bottom - 290, 0.8f);
        PaintMeadow(canvas, right - 1060, area.Bottom - 300);
    }

    static void PaintMeadow(SKCanvas canvas, float left, float top)
    {
        // The seed and the order of the calls fix each plant's place; another call in the loop
        // would move the plants after it.
        var random = new Random(2);
        for (var i = 0; i < 90; i++)
        {
            // Each plant stands 2 lower than the one before and is a little larger, from 5 up to
            // about 12, so later ones look nearer and overlap earlier ones.
            var (x, y) = (left + random.Next(700), top + 40 + i * 2);
            var size = 5 + i * 0.08f;
            // Even numbers become grass and odd ones flowers.
            if (i % 2 == 0)
            {
                using var tuft = Skia.Polygon(new(x - size, y), new(x - size * 1.5f, y - size * 2.4f),
                    new(x - size * 0.2f, y - size), new(x + size * 0.2f, y - size * 3), new(x + size * 0.5f, y - size),
                    new(x + size * 1.7f, y - size * 2.2f), new(x + size, y));
                canvas.FillWithGradient(tuft, Skia.Hex("#BCEB86"), Skia.Hex("#62B463"));
                continue;
            }
            for (var petalIndex = 0; petalIndex < 5; petalIndex++)
            {
                // Five petals, 72 degrees apart, around the centre that is painted over them
                // afterwards.
                var (sine, cosine) = MathF.SinCos(petalIndex * MathF.Tau / 5);
                using var petal = Skia.Circle(x + sine * size * 0.8f, y + cosine * size * 0.8f, size * 0.62f);
                canvas.Fill(petal, Skia.Hex(i % 3 == 0 ? "#FFD0E0" : "#FFFFFF"));
            }
            using var center = Skia.Circle(x, y, size * 0.5f);
            canvas.Fill(center, Skia.Hex("#FFC83A"));
        }
    }

    static void PaintCherryTree(SKCanvas canvas, float x, float groundY, float scale)
    {
        // Undoes the shift and the scale at the end of the method. Until then (0, 0) is the foot
        // of the tree, and negative y values point up.
        using var restore = new SKAutoCanvasRestore(canvas);
        canvas.Translate(x, groundY);
        canvas.Scale(scale);
        // The first entry is the trunk, which starts 10 below the ground; the branches start
        // inside it, so that no gap shows.
        foreach (var (from, to, width) in (ReadOnlySpan<(SKPoint, SKPoint, float)>)
            [(new(0, 10), new(8, -210), 44), (new(4, -170), new(-110, -330), 24), (new(6, -190), new(120, -350), 26),
                (new(8, -200), new(16, -400), 24)])
        {
            using var branch = Skia.Path(path =>
            {
                path.MoveTo(from);
                // The control point is at half the height but just 20% of the way sideways, so a
                // branch first rises and then bends outwards.
                path.QuadTo(new(from.X + (to.X - from.X) * 0.2f, (from.Y + to.Y) / 2), to);
            });
            // A dark line with a lighter one of 40% of its width on top makes the branch look
            // round.
            canvas.Stroke(branch, Skia.Hex("#6E3C52"), width);
            canvas.Stroke(branch, Skia.Hex("#95596A"), width * 0.4f);
        }
        var random = new Random(7);
        var blossoms = new List<(SKPoint Position, float Radius)>();
        foreach (var (crownCenter, crownRadius) in (ReadOnlySpan<(SKPoint, float)>)
            [(new(-125, -340), 105), (new(125, -350), 110), (new(0, -400), 135),
                (new(-70, -480), 95), (new(85, -490), 95)])
            for (var i = 0; i < 70; i++)
            {
                var (sine, cosine) = MathF.SinCos(random.NextSingle() * MathF.Tau);
                // The square root spreads the blossoms evenly over the disc; without it they would
                // crowd at the centre. A random 0.25 gives half the radius, and that inner disc
                // has a quarter of the area. The factor 0.86 below flattens the crown.
                var distance = crownRadius * MathF.Sqrt(random.NextSingle());
                blossoms.Add((new(crownCenter.X + sine * distance, crownCenter.Y + cosine * distance * 0.86f),
                    20 + random.Next(18)));
            }
        // Lower blossoms come first, so the brighter ones higher up overlap them.
        foreach (var (position, radius) in blossoms.OrderByDescending(static blossom => blossom.Position.Y))
        {
            // Without the random part, which adds or takes away up to 0.15, y = -250 gives 0
            // (dark), -410 gives 0.5 and -570 gives 1 (bright).
            var brightness = Math.Clamp((-position.Y - 250) / 320 + (random.NextSingle() - 0.5f) * 0.3f, 0, 1);
            var tint = Skia.Hex("#D8618F").Mix(Skia.Hex("#FFD3E0"), brightness);
            using var blossom = Skia.Circle(position.X, position.Y, radius);
            canvas.FillWithGradient(blossom, tint.Lighten(0.3f), tint);
        }
    }

    static void PaintFoundation(SKCanvas canvas, SKRect area)
    {
        const float rowHeight = 82, stoneWidth = 158;
        // The dark ground shows as mortar in the gaps of 6 between the stones.
        using (var mortar = Skia.RoundRect(area, 0))
            canvas.Fill(mortar, Skia.Ink);
        using var restore = new SKAutoCanvasRestore(canvas);
        canvas.ClipRect(area);
        // Odd rows are shifted left by half a stone, 79, so each row gets extra stones to reach
        // the right edge. The clip cuts off what sticks out.
        for (var row = 0; row * rowHeight < area.Height; row++)
            for (var column = 0; column * stoneWidth < area.Width + stoneWidth; column++)
            {
                using var stone = Skia.RoundRect(
                    Skia.Rect(area.Left + (column - row % 2 * 0.5f) * stoneWidth + 3, area.Top + row * rowHeight + 3,
                        stoneWidth - 6, rowHeight - 6), 14);
                // Picks one of four shades without a random generator: column 1 in row 0 gives 7 %
                // 4 = 3 and so 1, the darkest; column 1 in row 1 gives 12 % 4 = 0, the lightest.
                var grey = Skia.Hex("#7C86B4").Mix(Skia.Hex("#5C6698"), (column * 7 + row * 5) % 4 / 3f);
                canvas.FillWithGradient(stone, grey.Lighten(0.12f), grey.Darken(0.12f));
            }
    }

    static void PaintGroundFloor(SKCanvas canvas, SKRect area)
    {
        var (middleX, groundY) = (area.MidX, area.Bottom - FoundationHeight);
        // Starts 30 above the ground line, where the door ends; the step then covers the seam.
        PaintFoundation(canvas, new(area.Left, groundY - 30, area.Right, area.Bottom));
        using (var step = Skia.RoundRect(new SKRect(middleX - 260, groundY - 34, middleX + 260, groundY + 20), 10))
            canvas.DrawWood(step, Palette.Oak.ToSkia(), outlineWidth: 6, shadowSize: 10);
        using (var door = Skia.RoundRect(new SKRect(middleX - 170, groundY - 360, middleX + 170, groundY - 30), 12))
        {
            // Half of each line lies outside the door: 17 of ink and 12 of red over it, which
            // leaves a frame of 12 with an ink edge of 5. The gradient covers the inner halves.
            canvas.Stroke(door, Skia.Ink, 34);
            canvas.Stroke(door, Skia.Hex("#8A3E40"), 24);
            canvas.FillWithGradient(door, Skia.Hex("#FFE9A8"), Skia.Hex("#E8904A"));
            canvas.DrawGlow(middleX, groundY - 150, 200, Skia.Hex("#FFFBE0"), strength: 0.7f);
        }
        // Four strips of 83 make 332, which leaves 4 free at each side of the door, 340 wide.
        for (var i = 0; i < 4; i++)
        {
            using var curtainStrip = Skia.RoundRect(SKRect.Create(middleX - 166 + i * 83, groundY - 362, 83, 150), 6);
            canvas.DrawCloth(curtainStrip, Skia.Hex("#3F6FD0"), foldCount: 2, outlineWidth: 4, shadowSize: 6);
        }
        canvas.DrawIcon("paw-print", new(middleX, groundY - 286), 96, Skia.Cream);
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            canvas.DrawLantern(middleX + side * 236, groundY - 330, 74, Skia.Hex("#FF8A4A"));
            // The centre is 440 to the left or right of the door; subtracting 120, half the width,
            // gives the left edge.
            var window = SKRect.Create(middleX + side * 440 - 120, groundY - 320, 240, 190);
            new HouseWindow(IsLit: true).Paint(canvas, window);
            using var flowerBox = Skia.RoundRect(
                SKRect.Create(window.Left - 8, window.Bottom + 8, window.Width + 16, 44), 8);
            // Gives the seeds 2 and 4, so the two boxes differ but stay the same at each repaint.
            var random = new Random(side + 3);
            for (var i = 0; i < 12; i++)
            {
                using var flower = Skia.Circle(window.Left + 10 + i * 20, window.Bottom + 4 - random.Next(14), 13);
                canvas.Stroke(flower, Skia.Ink, 5);
                canvas.Fill(flower, Skia.Hex((i % 3) switch { 0 => "#FF8AB0", 1 => "#FFE07A", _ => "#8CDC72" }));
            }
            // Painted after the flowers, so that the box hides their lower parts.
            canvas.DrawWood(flowerBox, Palette.Oak.ToSkia(), outlineWidth: 5, shadowSize: 8);
        }
    }
}
