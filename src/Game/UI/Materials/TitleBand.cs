/*
 * Paints a gently arched cloth band with a notched tail at both ends. The tails come first, so
 * that the band covers their inner ends and they seem to pass behind it, and two seams go on top.
 */
using SkiaSharp;

namespace Korvu.Game.UI.Materials;

/// <summary>A cloth band behind a title, with ends that are folded back.</summary>
sealed record TitleBand(Color Color) : Artwork
{
    const float TailOverlap = 44, TailDrop = 24;

    /// <summary>
    /// The tails reach 34 past both ends and drop below the band, so this room has to follow the
    /// numbers in PaintTail.
    /// </summary>
    public override Vector4 Overhang =>
        Overhangs.ForOutlineAndShadow(outlineWidth: 7, shadowSize: 14) + new Vector4(36, TailDrop, 36, 12);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        var color = Color.ToSkia();
        foreach (var direction in (ReadOnlySpan<int>)[-1, 1])
            PaintTail(canvas, area, direction < 0 ? area.Left : area.Right, direction, color);
        using var band = Skia.Path(builder =>
        {
            // The curves go half way to their control points, so both long edges rise by 7 in the
            // middle.
            builder.MoveTo(area.Left, area.Top + 4);
            builder.QuadTo(new(area.MidX, area.Top - 10), new(area.Right, area.Top + 4));
            builder.LineTo(area.Right, area.Bottom);
            builder.QuadTo(new(area.MidX, area.Bottom - 14), new(area.Left, area.Bottom));
            builder.Close();
        });
        canvas.DrawCloth(band, color, foldCount: 4, outlineWidth: 7, shadowSize: 14);
        // The seams rise by the same 7 as the edges and therefore run parallel to them.
        foreach (var y in (ReadOnlySpan<float>)[area.Top + 14, area.Bottom - 11])
        {
            using var seam = Skia.Path(builder =>
            {
                builder.MoveTo(area.Left + 10, y);
                builder.QuadTo(new(area.MidX, y - 14), new(area.Right - 10, y));
            });
            canvas.DrawSeam(seam, color);
        }
    }

    static void PaintTail(SKCanvas canvas, SKRect area, float bandEndX, int direction, SKColor color)
    {
        // Direction is -1 on the left and 1 on the right, which mirrors every offset. With a right
        // end at 500, the tail starts at 456, its tips are at 534 and its notch at 514.
        var tailStartX = bandEndX - direction * TailOverlap;
        using var tail = Skia.Polygon(
            new(tailStartX, area.Top + TailDrop), new(bandEndX + direction * 34, area.Top + TailDrop),
            new(bandEndX + direction * 14, area.MidY + TailDrop),
            new(bandEndX + direction * 34, area.Bottom + TailDrop), new(tailStartX, area.Bottom + TailDrop));
        canvas.DrawCloth(tail, color.DarkenAndRedden(0.7f), foldCount: 0, outlineWidth: 6, shadowSize: 10);
        // A dark triangle links the band's lower corner to the bottom of the tail, like the
        // underside of the fold.
        using var foldedCorner = Skia.Polygon(new(tailStartX, area.Bottom + TailDrop), new(bandEndX, area.Bottom - 2),
            new(tailStartX, area.Bottom - 2));
        canvas.Stroke(foldedCorner, Skia.Ink, 8);
        canvas.Fill(foldedCorner, color.DarkenAndRedden(1).Darken(0.35f));
    }
}
