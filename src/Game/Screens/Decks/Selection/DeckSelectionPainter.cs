/*
 * Draws the harbour background, the boats and the marks around decks straight onto a Skia canvas.
 * Each painter layers from back to front, so the order of its calls decides what stays visible.
 * GetBoatPainter hands out one of three hull painters, which differ only in the colours they give
 * to PaintHull. PaintWavesOverHull is meant to be painted after a hull, to cover its lower part.
 * Nothing is remembered between calls.
 */
using Korvu.Game.Screens.Results;
using SkiaSharp;

namespace Korvu.Game.Screens.Decks;

/// <summary>Paints the deck selection: a harbour, and a boat for each Korvu with its decks.</summary>
static class DeckSelectionPainter
{
    public static Action<SKCanvas, SKRect> GetBoatPainter(int boatIndex) => (boatIndex % 3) switch
    {
        0 => PaintGreenHull,
        1 => PaintRedHull,
        _ => PaintBlueHull,
    };

    public static void PaintHarbour(SKCanvas canvas, SKRect area)
    {
        // Sky, town and sea meet at this height, 42% down: 420 for an area 1000 high that starts
        // at 0. The sky runs 2 further so that no seam shows, and the sea is painted after the
        // town to cover whatever reaches below the line.
        var horizon = area.Top + area.Height * 0.42f;
        canvas.FillWithGradient(area with { Bottom = horizon + 2 }, area.Top + 300, horizon,
            [Skia.Hex("#27A9B8"), Skia.Hex("#63D6CB"), Skia.Hex("#FFE9A8")], [0, 0.45f, 1]);
        var sunX = area.Left + area.Width * 0.32f;
        canvas.DrawGlow(sunX, horizon - 170, 760, Skia.Hex("#FFF3B0"), strength: 0.9f);
        canvas.DrawRays(sunX, horizon - 170, 1100, Skia.Hex("#FFF8CC"), rayCount: 20, strength: 0.5f,
            endStrength: 0);
        PaintTown(canvas, area, horizon);
        var sea = area with { Top = horizon };
        canvas.FillWithGradient(sea, horizon, area.Bottom,
            [Skia.Hex("#7FE4D2"), Skia.Hex("#2BB0B0"), Skia.Hex("#0F7C8C"), Skia.Hex("#0A5E78")], [0, 0.22f, 0.55f, 1]);
        canvas.Save();
        canvas.ClipRect(sea, antialias: true);
        using var wavePaint = new SKPaint
        {
            IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 4,
            Color = Skia.Hex("#D8FFF0").WithOpacity(0.16f),
        };
        // The row number is raised before y, so the steps grow: 43, 46, 49. The first rows lie 60,
        // 103 and 149 below the horizon. Odd rows shift by 52, half the column distance, which
        // gives a scale pattern. Both loops overrun the area so that arcs centred outside still
        // reach in, and the clip cuts off the rest.
        for (var (row, y) = (0, horizon + 60); y < area.Bottom + 60; row++, y += 40 + row * 3)
            for (var x = area.Left + row % 2 * 52; x < area.Right + 104; x += 104)
                foreach (var radius in (ReadOnlySpan<float>)[52, 34, 17])
                    canvas.DrawArc(SKRect.Create(x - radius, y - radius * 0.8f, radius * 2, radius * 1.6f), 180, 180,
                        useCenter: false, wavePaint);
        canvas.Restore();
    }

    static void PaintTown(SKCanvas canvas, SKRect area, float horizon)
    {
        // The fixed seed gives the same town on each repaint. Next excludes its upper bound, so
        // back houses have 4 or 5 floors and front houses 2 or 3. Both rows draw from one
        // sequence, so adding a house at the back also alters the front.
        var random = new Random(3);
        foreach (var (isFrontRow, color, spacing) in (ReadOnlySpan<(bool, string, int)>)
            [(false, "#5CC0BE", 330), (true, "#2C8F9C", 290)])
            for (var x = area.Left + (isFrontRow ? 130 : 20); x < area.Right + spacing; x += spacing)
                TheatreBackground.DrawHouse(canvas, x, horizon, width: random.Next(210, 270),
                    floorCount: random.Next(isFrontRow ? 2 : 4, isFrontRow ? 4 : 6),
                    Skia.Hex(color), isLit: isFrontRow);
    }

    public static void PaintWavesOverHull(SKCanvas canvas, SKRect area)
    {
        const float waveWidth = 128, fadeWidth = 90;
        var layerArea = new SKRect(area.Left, area.Top - 30, area.Right, area.Bottom);
        // The fade at the end uses DstIn, which scales the alpha of what is already there. The
        // separate layer limits that to the waves; without it, the hull underneath would fade too.
        // The last Restore drops the clip and merges the layer.
        canvas.SaveLayer(layerArea, null);
        using var waves = Skia.Path(path =>
        {
            path.MoveTo(area.Left - waveWidth, area.Bottom + 40);
            path.LineTo(area.Left - waveWidth, area.Top + 20);
            // Each pass draws one wave 128 wide: up to a crest at x + 96, back under it, then down
            // to the start of the next. Starting early and ending late keeps the path's upright
            // sides out of view.
            for (var x = area.Left - waveWidth; x < area.Right + waveWidth; x += waveWidth)
            {
                path.CubicTo(new(x + 40, area.Top + 22), new(x + 62, area.Top - 16), new(x + 96, area.Top - 14));
                path.CubicTo(new(x + 82, area.Top + 2), new(x + 104, area.Top + 18),
                    new(x + waveWidth, area.Top + 20));
            }
            path.LineTo(area.Right + waveWidth, area.Bottom + 40);
            path.Close();
        });
        using (var waterGradient = SKShader.CreateLinearGradient(new(0, area.Top), new(0, area.Bottom),
            [Skia.Hex("#3FC4BC"), Skia.Hex("#2FB0B0"), Skia.Hex("#2FB0B0").WithOpacity(0)], [0, 0.6f, 1],
            SKShaderTileMode.Clamp))
        using (var paint = new SKPaint { IsAntialias = true, Shader = waterGradient })
            canvas.DrawPath(waves, paint);
        canvas.ClipPath(waves, antialias: true);
        canvas.Stroke(waves, Skia.Hex("#F4FFF4"), 13);
        // Alpha rises over the first 90 units and falls over the last 90: for a width of 1800, the
        // stops are 0, 0.05, 0.95 and 1.
        using var sideFadeGradient = SKShader.CreateLinearGradient(new(area.Left, 0), new(area.Right, 0),
            [SKColors.Transparent, SKColors.White, SKColors.White, SKColors.Transparent],
            [0, fadeWidth / area.Width, 1 - fadeWidth / area.Width, 1], SKShaderTileMode.Clamp);
        using (var fadePaint = new SKPaint { Shader = sideFadeGradient, BlendMode = SKBlendMode.DstIn })
            canvas.DrawRect(layerArea, fadePaint);
        canvas.Restore();
    }

    public static void PaintCurrentDeckHighlight(SKCanvas canvas, SKRect area)
    {
        canvas.DrawGlow(area.MidX, area.MidY, area.Width * 0.46f, Skia.Hex("#FFC93A"), strength: 1);
        canvas.DrawRays(area.MidX, area.MidY, area.Width * 0.44f, Skia.Hex("#FFFBD0"), rayCount: 16,
            strength: 0.95f);
    }

    public static void PaintEmptySlot(SKCanvas canvas, SKRect area)
    {
        using var outline = Skia.RoundRect(area, 24);
        canvas.Fill(outline, SKColors.White.WithOpacity(0.4f));
        // Round caps add half the stroke width, 3.5, to both ends of a dash, so 22 and 16 look
        // like dashes of 29 with gaps of 9.
        using var dashes = SKPathEffect.CreateDash([22, 16], 0);
        using var paint = new SKPaint
        {
            IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 7, Color = Skia.Hex("#17707C"),
            PathEffect = dashes, StrokeCap = SKStrokeCap.Round,
        };
        canvas.DrawPath(outline, paint);
    }

    static void PaintRedHull(SKCanvas canvas, SKRect area) => PaintHull(canvas, area, "#A23F4C", "#FFC24A");

    static void PaintBlueHull(SKCanvas canvas, SKRect area) => PaintHull(canvas, area, "#2C6FB8", "#FFE9B0");

    static void PaintGreenHull(SKCanvas canvas, SKRect area) => PaintHull(canvas, area, "#3B8A5A", "#FFE08A");

    static void PaintHull(SKCanvas canvas, SKRect area, string woodHex, string trimHex)
    {
        // The ends of the boat rise out of the area: the left tip lies 40 above area.Top and the
        // right one 90, so the painting needs room there.
        var (left, right, top, bottom) = (area.Left + 50, area.Right - 50, area.Top + 10, area.Bottom - 10);
        using var hull = Skia.Path(path =>
        {
            path.MoveTo(left - 44, top - 50);
            path.CubicTo(new(left + 20, top - 6), new(left + 90, top), new(left + 200, top));
            path.LineTo(right - 250, top);
            path.CubicTo(new(right - 110, top), new(right - 40, top - 30), new(right + 30, top - 100));
            path.CubicTo(new(right + 30, top + 30), new(right - 40, bottom), new(right - 210, bottom));
            path.LineTo(left + 170, bottom);
            path.CubicTo(new(left + 50, bottom), new(left - 30, top + 40), new(left - 44, top - 50));
            path.Close();
        });
        canvas.DrawShadow(hull, size: 14, strength: 0.4f);
        canvas.DrawPlanks(hull, Skia.Hex(woodHex), plankWidth: 56, upright: false);
        using var rail = Skia.Path(path =>
        {
            path.MoveTo(left - 36, top - 48);
            path.CubicTo(new(left + 14, top + 2), new(left + 90, top + 8), new(left + 200, top + 8));
            path.LineTo(right - 250, top + 8);
            path.CubicTo(new(right - 100, top + 8), new(right - 30, top - 24), new(right + 26, top - 92));
        });
        var trimColor = Skia.Hex(trimHex);
        // Strokes of shrinking width build the rail: outline, shaded edge, trim and highlight.
        // Moving up by 3 before each of the last two leaves more of the shaded edge visible below.
        canvas.Stroke(rail, Skia.Ink, 32);
        canvas.Stroke(rail, trimColor.DarkenAndRedden(0.55f), 20);
        canvas.Translate(0, -3);
        canvas.Stroke(rail, trimColor, 13);
        canvas.Translate(0, -3);
        canvas.Stroke(rail, SKColors.White.WithOpacity(0.65f), 4);
        // Undoes both shifts, so that the lantern and the caller's later drawing are not
        // displaced.
        canvas.Translate(0, 6);
        canvas.DrawLantern(right + 4, top - 8, width: 54, Skia.Hex("#FF9A4A"), cordLength: 40);
    }
}
