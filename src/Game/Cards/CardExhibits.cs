/*
 * Shows twelve cards in the showroom, each plain and then gold, in three rows of eight.
 */
using Korvu.Game.Developer.Showroom;

namespace Korvu.Cards;

static class CardExhibits
{
    [Exhibit("cards-gold")]
    static void StandardAndGoldCards(ExhibitWithoutServer room)
    {
        int[] cardIds = [10, 34, 66, 94, 153, 216, 284, 312, 341, 467, 488, 543];
        for (var i = 0; i < cardIds.Length * 2; i++)
        {
            // For i = 9 this gives column 1 and row 1, with the gold version of cardIds[4], which
            // is 153.
            var (column, row) = (i % 8, i / 8);
            var card = CardTemplates.MenuCard(CardQuality.High).Instantiate<CardRenderUI>(room.Screen);
            RectTransform.Of(card.Object)
                .Place(new(0.5f), new((column - 3.5f) * 232, (1 - row) * 346), new(212, 300), new(0.5f));
            card.RenderCard(new CardID(cardIds[i / 2], _isGold: i % 2 == 1)).Forget();
        }
    }
}
