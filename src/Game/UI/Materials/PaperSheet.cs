using SkiaSharp;

namespace Korvu.Game.UI.Materials;

/// <summary>A piece of paper: a slip, a label, a page.</summary>
sealed record PaperSheet(Color Color) : Artwork
{
    public float Radius { get; init; } = 12;

    /// <summary>The width of the outline. 0 for paper that cannot be pressed.</summary>
    public float Ink { get; init; } = 5;

    public float Shadow { get; init; } = 8;

    public override Vector4 Overhang => Overhangs.ForShadow(Ink, Shadow);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        using var sheet = Skia.RoundRect(area, Radius);
        canvas.DrawPaper(sheet, Color.ToSkia(), Ink, Shadow);
    }
}
