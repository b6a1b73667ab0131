/*
 * Paints a strip of cloth whose ends are notched 26 deep at half height, with an optional tick or
 * cross near the left end.
 */
using SkiaSharp;

namespace Korvu.Game.UI.Materials;

/// <summary>A strip of cloth with notched ends, for short messages.</summary>
sealed record ClothStrip(Color Color, ClothStrip.Symbol Mark = ClothStrip.Symbol.None) : Artwork
{
    public enum Symbol { None, Tick, Cross }

    /// <summary>
    /// The width at the left that the mark takes up. The disc is 56 wide and starts at 124 - 74 =
    /// 50, so it ends at 106 and leaves 18 free.
    /// </summary>
    public const float MarkAreaWidth = 124;

    public override Vector4 Overhang => Overhangs.ForOutlineAndShadow(outlineWidth: 7, shadowSize: 22);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        using var strip = Skia.Polygon(new(area.Left, area.Top), new(area.Right, area.Top),
            new(area.Right - 26, area.MidY), new(area.Right, area.Bottom),
            new(area.Left, area.Bottom), new(area.Left + 26, area.MidY));
        canvas.DrawCloth(strip, Color.ToSkia(), foldCount: 5, outlineWidth: 7, shadowSize: 22);
        if (Mark != Symbol.None)
            canvas.DrawTickOrCross(Skia.Rect(area.Left + MarkAreaWidth - 74, area.MidY - 28, 56, 56),
                isTick: Mark == Symbol.Tick,
                topColor: Skia.Hex("#FFF8E4"), bottomColor: Skia.Hex("#F4DDB0"), markColor: Color.ToSkia());
    }
}
