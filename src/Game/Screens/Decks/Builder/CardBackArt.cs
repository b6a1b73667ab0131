/*
 * Paints a card back with a drop shadow, scaled to fit the given area.
 */
using Korvu.Game.Cards.Faces;
using Korvu.Records.Content;
using SkiaSharp;

namespace Korvu.Game.Screens.Decks;

sealed record CardBackArt(int CardBackId) : Artwork
{
    public override Vector4 Overhang => new(4, 20, 20, 4);

    public override void Paint(SKCanvas canvas, SKRect area)
    {
        var cardBacks = GameTables.Shipped.CardBacks.allLocalCardBackData;
        using (var cardShape = Skia.RoundRect(area, area.Width * 0.08f))
            canvas.DrawShadow(cardShape, size: 12, strength: 0.5f);
        // The canvas applies these steps to a point in reverse order: the card's corner moves to
        // zero, is scaled by the width alone, then moves to the area's corner.
        canvas.Translate(area.Left, area.Top);
        canvas.Scale(area.Width / DetailedFaceLayout.CardArea.Width);
        canvas.Translate(-DetailedFaceLayout.CardArea.Left, -DetailedFaceLayout.CardArea.Top);
        // An unknown id shows the first card back, so the list must not be empty.
        CardBackFace.Paint(canvas, cardBacks.Find(cardBack => cardBack.id == CardBackId) ?? cardBacks[0]);
    }
}
