using Korvu.Game.Cards.Faces;
using Korvu.Records.Content;
using SkiaSharp;

namespace Korvu.Game.Screens.Shop;

sealed record CardBackPicture(int Id) : ShopItemPicture
{
    protected override SKSize Size => new(HandFaceLayout.CardArea.Width + 20, HandFaceLayout.CardArea.Height + 16);

    protected override void Draw(SKCanvas canvas)
    {
        canvas.Translate(-HandFaceLayout.CardArea.MidX, -HandFaceLayout.CardArea.Bottom - 8);
        using (var card = Skia.RoundRect(HandFaceLayout.CardArea, 30))
            canvas.DrawShadow(card, 30, 0.55f);
        CardBackFace.Paint(canvas, GameTables.Shipped.CardBacks.allLocalCardBackData.Find(back => back.id == Id)!);
    }
}
