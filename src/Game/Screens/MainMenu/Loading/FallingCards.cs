/*
 * Creates one card for each card back id and animates them all in an endless loop. Update computes
 * every position, angle and scale from the clock and the card's index, so the cards need no state
 * of their own.
 */
using Korvu.Game.Screens.Decks;

namespace Korvu.Game.Screens.MainMenu;

/// <summary>Cards that fall behind the Korvu as it runs across the loading screen.</summary>
sealed class FallingCards : Component
{
    const float FallSeconds = 4.2f, HorizontalDistance = 540;

    static readonly int[] CardBackIds = [0, 3, 8];

    readonly List<SceneObject> cards = [];

    public static RectTransform AddTo(SceneObject parent)
    {
        var area = parent.AddArea("Lost cards");
        area.Object.Add<FallingCards>(fallingCards =>
        {
            foreach (var cardBackId in CardBackIds)
            {
                var card = area.Object.AddPainting(new CardBackArt(cardBackId), "Card");
                card.IsRaycastTarget = false;
                card.Area.Place(new(0.5f), default, new(150, 214), new(0.5f));
                fallingCards.cards.Add(card.Object);
            }
        });
        return area;
    }

    protected override void Update()
    {
        for (var i = 0; i < cards.Count; i++)
        {
            // Spreads the cards evenly over the loop: three cards are 0, 1/3 and 2/3 of a fall
            // apart.
            var progress = (float)((Time.UnscaledNow / FallSeconds + (float)i / cards.Count) % 1);
            var flipAngle = progress * 2.4f + i;
            // The height starts at 0, peaks at about 295 shortly after the middle and ends near
            // 110.
            cards[i].LocalPosition =
                new(-HorizontalDistance * progress, 330 * MathF.Sin(progress * 2.6f) - 60 * progress, 0);
            cards[i].LocalAngles = new(0, 0, 24 - progress * 70 + i * 12);
            // Narrowing the card to between 0.45 and 1 of its width imitates a turn, while the
            // whole card grows from 0.3 to full size.
            cards[i].LocalScale = new Vector3(0.45f + 0.55f * MathF.Abs(MathF.Cos(flipAngle)), 1, 1)
                * MathF.Min(1, 0.3f + progress * 4);
        }
    }
}
