using SkiaSharp;

namespace Korvu.Game.Screens.Shop;

/// <summary>The picture for items that have no picture of their own.</summary>
sealed record DefaultItemPicture : ShopItemPicture
{
    protected override SKSize Size => new(240, 240);

    protected override void Draw(SKCanvas canvas) =>
        canvas.DrawOutlinedIcon("present", 0, -112, 210, Skia.Hex("#FFD98A"), Skia.Hex("#E8803A"), 7);
}
