/*
 * Draws a single outlined icon, registered for the blank names that ShopItemData starts out with.
 */
using SkiaSharp;

namespace Korvu.Game.Screens.Shop;

sealed record DefaultItemPicture : ShopItemPicture
{
    protected override SKSize PictureSize => new(240, 240);

    protected override void DrawPicture(SKCanvas canvas) =>
        canvas.DrawOutlinedIcon("present", centerX: 0, centerY: -112, size: 210,
            Skia.Hex("#FFD98A"), Skia.Hex("#E8803A"), outlineWidth: 7);
}
