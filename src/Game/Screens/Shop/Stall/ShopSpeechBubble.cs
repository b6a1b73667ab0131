/*
 * Paints a paper speech bubble whose tail points up from its top edge, and reserves room for that
 * tail outside the area.
 */
using SkiaSharp;

namespace Korvu.Game.Screens.Shop;

sealed record ShopSpeechBubble : Artwork
{
    const float TailOverhang = 46;

    public override Vector4 Overhang =>
        Overhangs.ForOutlineAndShadow(outlineWidth: 5, shadowSize: 12) + new Vector4(0, 0, 0, TailOverhang);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        using var bubbleWithoutTail = Skia.RoundRect(area, 20);
        using var tail = Skia.Polygon(Skia.Point(area.Left + 170, area.Top + 10),
            Skia.Point(area.Left + 202, area.Top - 42), Skia.Point(area.Left + 230, area.Top + 10));
        // Joining the shapes first keeps the outline from crossing the bubble where the tail
        // begins.
        using var bubble = bubbleWithoutTail.Op(tail, SKPathOp.Union);
        canvas.DrawPaper(bubble, Skia.Hex("#FFF6E2"), outlineWidth: 5, shadowSize: 12);
    }
}
