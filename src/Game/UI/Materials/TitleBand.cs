using SkiaSharp;

namespace Korvu.Game.UI.Materials;

/// <summary>A cloth band for a title. Its ends fold around the board behind it.</summary>
sealed record TitleBand(Color Color) : Artwork
{
    const float TailWidth = 44, TailDrop = 24;

    public override Vector4 Overhang => Overhangs.ForShadow(7, 14) + new Vector4(36, TailDrop, 36, 12);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        var color = Color.ToSkia();
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
            PaintTail(canvas, area, side < 0 ? area.Left : area.Right, side, color);
        using var band = Skia.Path(path =>
        {
            path.MoveTo(area.Left, area.Top + 4);
            path.QuadTo(new(area.MidX, area.Top - 10), new(area.Right, area.Top + 4));
            path.LineTo(area.Right, area.Bottom);
            path.QuadTo(new(area.MidX, area.Bottom - 14), new(area.Left, area.Bottom));
            path.Close();
        });
        canvas.DrawCloth(band, color, 4, 7, 14);
        foreach (var y in (ReadOnlySpan<float>)[area.Top + 14, area.Bottom - 11])
        {
            using var seam = Skia.Path(path =>
            {
                path.MoveTo(area.Left + 10, y);
                path.QuadTo(new(area.MidX, y - 14), new(area.Right - 10, y));
            });
            canvas.DrawSeam(seam, color);
        }
    }

    static void PaintTail(SKCanvas canvas, SKRect area, float bandEnd, int side, SKColor color)
    {
        var tailStart = bandEnd - side * TailWidth;
        using var tail = Skia.Polygon(
            new(tailStart, area.Top + TailDrop), new(bandEnd + side * 34, area.Top + TailDrop),
            new(bandEnd + side * 14, area.MidY + TailDrop),
            new(bandEnd + side * 34, area.Bottom + TailDrop), new(tailStart, area.Bottom + TailDrop));
        canvas.DrawCloth(tail, color.Deepen(0.7f), 0, 6, 10);
        using var fold = Skia.Polygon(new(tailStart, area.Bottom + TailDrop), new(bandEnd, area.Bottom - 2),
            new(tailStart, area.Bottom - 2));
        canvas.Stroke(fold, Skia.Ink, 8);
        canvas.Fill(fold, color.Deepen(1).Darken(0.35f));
    }
}
