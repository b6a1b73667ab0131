using Korvu.Game.Cards.Faces;
using Korvu.Records.Content;
using SkiaSharp;

namespace Korvu.Game.Screens.Shop;

sealed record CardBackPicture(int Id) : ShopItemPicture
{
    protected override SKSize Size => new(HandLayout.CardArea.Width + 20, HandLayout.CardArea.Height + 16);

    protected override void Draw(SKCanvas canvas)
    {
        canvas.Translate(-HandLayout.CardArea.MidX, -HandLayout.CardArea.Bottom - 8);
        using (var card = Skia.RoundRect(HandLayout.CardArea, 30))
            canvas.DrawShadow(card, 30, 0.55f);
        CardBackFace.Paint(canvas, GameTables.Shipped.CardBacks.allLocalCardBackData.Find(back => back.id == Id)!);
    }
}
