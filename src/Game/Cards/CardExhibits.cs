using Korvu.Game.Developer.Showroom;

namespace Korvu.Cards;

static class CardExhibits
{
    /// <summary>Shows cards of different sets and rarities, each as a standard card and as a gold card.</summary>
    [Exhibit("cards-gold")]
    static void Gold(ExhibitRoom room)
    {
        int[] cardIds = [10, 34, 66, 94, 153, 216, 284, 312, 341, 467, 488, 543];
        for (var i = 0; i < cardIds.Length * 2; i++)
        {
            var card = CardTemplates.Menu(CardQuality.High).Instantiate<CardRenderUI>(room.Screen);
            RectTransform.Of(card.Object)
                .Place(new(0.5f), new((i % 8 - 3.5f) * 232, (1 - i / 8) * 346), new(212, 300), new(0.5f));
            card.RenderCard(new CardID(cardIds[i / 2], i % 2 == 1)).Forget();
        }
    }
}
