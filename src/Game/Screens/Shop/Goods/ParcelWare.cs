using SkiaSharp;

namespace Korvu.Game.Screens.Shop;

/// <summary>The picture for items without their own picture.</summary>
sealed record ParcelWare : Ware
{
    protected override SKSize Size => new(240, 240);

    protected override void Draw(SKCanvas canvas) =>
        canvas.Sign("present", 0, -112, 210, Craft.Of("#FFD98A"), Craft.Of("#E8803A"), 7);
}
