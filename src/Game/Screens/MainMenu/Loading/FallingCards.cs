using Korvu.Game.Screens.Decks;

namespace Korvu.Game.Screens.MainMenu;

/// <summary>Cards that fall behind the running character, one after the other.</summary>
sealed class FallingCards : Component
{
    const float FallSeconds = 4.2f, Distance = 540;

    static readonly int[] Backs = [0, 3, 8];

    readonly List<SceneObject> cards = [];

    /// <summary>The origin of the area is the point where the cards start to fall.</summary>
    public static RectTransform AddTo(SceneObject parent)
    {
        var area = parent.AddArea("Lost cards");
        area.Object.Add<FallingCards>(fallingCards =>
        {
            foreach (var back in Backs)
            {
                var card = area.Object.AddPainting(new CardBackArt(back), "Card");
                card.RaycastTarget = false;
                card.Area.At(new(0.5f), default, new(150, 214), new(0.5f));
                fallingCards.cards.Add(card.Object);
            }
        });
        return area;
    }

    protected override void Update()
    {
        for (var i = 0; i < cards.Count; i++)
        {
            var progress = (float)((Time.RealNow / FallSeconds + (float)i / cards.Count) % 1);
            var turn = progress * 2.4f + i;
            cards[i].LocalPosition = new(-Distance * progress, 330 * MathF.Sin(progress * 2.6f) - 60 * progress, 0);
            cards[i].LocalAngles = new(0, 0, 24 - progress * 70 + i * 12);
            // A card that is seen from the side is narrow, but still visible.
            cards[i].LocalScale = new Vector3(0.45f + 0.55f * MathF.Abs(MathF.Cos(turn)), 1, 1)
                * MathF.Min(1, 0.3f + progress * 4);
        }
    }
}
