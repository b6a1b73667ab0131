using SkiaSharp;

namespace Korvu.Game.UI.Materials;

/// <summary>A piece of paper, for example for labels and pages.</summary>
sealed record PaperSheet(Color Color) : Artwork
{
    public float CornerRadius { get; init; } = 12;

    public float OutlineWidth { get; init; } = 5;

    public float ShadowSize { get; init; } = 8;

    public override Vector4 Overhang => Overhangs.ForShadow(OutlineWidth, ShadowSize);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        using var sheet = Skia.RoundRect(area, CornerRadius);
        canvas.DrawPaper(sheet, Color.ToSkia(), OutlineWidth, ShadowSize);
    }
}
