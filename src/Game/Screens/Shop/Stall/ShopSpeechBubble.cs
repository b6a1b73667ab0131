using SkiaSharp;

namespace Korvu.Game.Screens.Shop;

/// <summary>A speech bubble with its tail at the top.</summary>
sealed record ShopSpeechBubble : Artwork
{
    public override Vector4 Overhang => Shade.Room(5, 12) + new Vector4(0, 0, 0, 46);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        using var sheet = Craft.Round(area, 20);
        using var tail = Craft.Polygon(Craft.At(area.Left + 170, area.Top + 10),
            Craft.At(area.Left + 202, area.Top - 42), Craft.At(area.Left + 230, area.Top + 10));
        using var bubble = sheet.Op(tail, SKPathOp.Union);
        canvas.Paper(bubble, Craft.Of("#FFF6E2"), ink: 5, shadow: 12);
    }
}
