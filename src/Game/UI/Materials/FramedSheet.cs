using SkiaSharp;

namespace Korvu.Game.UI.Materials;

/// <summary>A lacquered board with a sheet of paper set into it. Most popups and pages use it.</summary>
sealed record FramedSheet(Color FrameColor, Color PaperColor) : Artwork
{
    /// <summary>The width of the wood around the paper.</summary>
    public const float RimWidth = 20;

    public override Vector4 Overhang => Overhangs.ForShadow(8, 34, 14);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        canvas.DrawThickWood(area, 40, FrameColor.ToSkia(), 14, 34);
        using var sheet = Skia.RoundRect(SKRect.Inflate(area, -RimWidth, -RimWidth), 24);
        canvas.DrawPaper(sheet, PaperColor.ToSkia(), outlineWidth: 5);
        canvas.DrawInnerShadow(sheet);
        foreach (var x in (ReadOnlySpan<float>)[area.Left + 19, area.Right - 19])
            foreach (var y in (ReadOnlySpan<float>)[area.Top + 19, area.Bottom - 19])
                canvas.DrawRivet(x, y);
    }
}
