/*
 * Paints a thick wooden board with DrawThickWood and, on request, a rivet near each corner.
 * Overhang uses the same Thickness and ShadowSize as Paint, so the two stay in step.
 */
using SkiaSharp;

namespace Korvu.Game.UI.Materials;

sealed record WoodBoard(Color Color) : Artwork
{
    public float CornerRadius { get; init; } = 22;

    public float Thickness { get; init; } = 10;

    public float ShadowSize { get; init; } = 20;

    public bool HasRivets { get; init; }

    public override Vector4 Overhang => Overhangs.ForOutlineAndShadow(outlineWidth: 8, ShadowSize, Thickness);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        canvas.DrawThickWood(area, CornerRadius, Color.ToSkia(), Thickness, ShadowSize);
        if (!HasRivets)
            return;
        // Rivet centres lie this far in from both adjoining edges.
        const float inset = 20;
        foreach (var x in (ReadOnlySpan<float>)[area.Left + inset, area.Right - inset])
            foreach (var y in (ReadOnlySpan<float>)[area.Top + inset, area.Bottom - inset])
                canvas.DrawRivet(x, y, radius: 7);
    }
}
