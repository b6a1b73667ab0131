/*
 * Draws the bowl of coins in three layers: coins, bowl, icon.
 */
using SkiaSharp;

namespace Korvu.Game.Screens.Shop;

/// <summary>A bowl of Zozove, the coins of the game.</summary>
sealed record ZozovePicture : ShopItemPicture
{
    protected override SKSize PictureSize => new(250, 230);

    protected override void DrawPicture(SKCanvas canvas)
    {
        // The middle coin comes last to lie in front of the other four. All of them come before
        // the bowl, whose rim at -110 hides their lower parts.
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)
            [(-34, -168), (38, -164), (-70, -128), (70, -126), (0, -136)])
            canvas.DrawCoin(x, y, radius: 40);
        using var bowl = Skia.Path(static path =>
        {
            path.MoveTo(-112, -110);
            path.LineTo(112, -110);
            // Curves in from the rim's 112 to a flat foot, 46 units to each side, at y = 0.
            path.CubicTo(Skia.Point(106, -40), Skia.Point(70, 0), Skia.Point(46, 0));
            path.LineTo(-46, 0);
            path.CubicTo(Skia.Point(-70, 0), Skia.Point(-106, -40), Skia.Point(-112, -110));
            path.Close();
        });
        canvas.DrawWood(bowl, Skia.Hex("#3F97EE"), outlineWidth: 6, shadowSize: 14);
        canvas.DrawIcon("paw-print", Skia.Point(0, -54), size: 62, SKColors.White.WithOpacity(0.85f));
    }
}
