/*
 * Paints a rounded panel of planks with DrawPlanks, whose default outline of 8 is the width that
 * Overhang counts on, so the two have to change together.
 */
using SkiaSharp;

namespace Korvu.Game.UI.Materials;

sealed record WoodPlanks(Color Color, bool IsUpright = false) : Artwork
{
    public float PlankWidth { get; init; } = 140;

    public float CornerRadius { get; init; } = 34;

    public float ShadowSize { get; init; } = 34;

    public override Vector4 Overhang => Overhangs.ForOutlineAndShadow(outlineWidth: 8, ShadowSize);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        using var outline = Skia.RoundRect(area, CornerRadius);
        canvas.DrawPlanks(outline, Color.ToSkia(), PlankWidth, IsUpright, shadowSize: ShadowSize);
    }
}
