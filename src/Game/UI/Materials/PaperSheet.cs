/*
 * Paints one rounded sheet of paper. The same outline and shadow sizes feed both Paint and
 * Overhang, so the reserved room follows whatever a caller sets.
 */
using SkiaSharp;

namespace Korvu.Game.UI.Materials;

sealed record PaperSheet(Color Color) : Artwork
{
    public float CornerRadius { get; init; } = 12;

    public float OutlineWidth { get; init; } = 5;

    public float ShadowSize { get; init; } = 8;

    public override Vector4 Overhang => Overhangs.ForOutlineAndShadow(OutlineWidth, ShadowSize);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        using var outline = Skia.RoundRect(area, CornerRadius);
        canvas.DrawPaper(outline, Color.ToSkia(), OutlineWidth, ShadowSize);
    }
}
