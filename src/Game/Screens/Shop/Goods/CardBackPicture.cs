/*
 * Draws one card back from the shipped tables, with a shadow behind it.
 */
using Korvu.Game.Cards.Faces;
using Korvu.Records.Content;
using SkiaSharp;

namespace Korvu.Game.Screens.Shop;

sealed record CardBackPicture(int Id) : ShopItemPicture
{
    protected override SKSize PictureSize =>
        new(DetailedFaceLayout.CardArea.Width + 20, DetailedFaceLayout.CardArea.Height + 16);

    protected override void DrawPicture(SKCanvas canvas)
    {
        // Puts the card's lower middle at (0, -8); the 16 extra units of height thus split evenly
        // above and below.
        canvas.Translate(-DetailedFaceLayout.CardArea.MidX, -DetailedFaceLayout.CardArea.Bottom - 8);
        using (var cardShape = Skia.RoundRect(DetailedFaceLayout.CardArea, radius: 30))
            canvas.DrawShadow(cardShape, size: 30, strength: 0.55f);
        // Id must be in the table, as Find gives null for any other.
        CardBackFace.Paint(canvas,
            GameTables.Shipped.CardBacks.allLocalCardBackData.Find(cardBack => cardBack.id == Id)!);
    }
}
