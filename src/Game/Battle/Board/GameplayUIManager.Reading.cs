using Korvu.Engine.Tweens;
using Korvu.Game.Cards.Faces;

namespace Korvu.Gameplay;

// Enlarges the card of the hand that the pointer rests on, so that its text can be read.
public sealed partial class GameplayUIManager
{
    const float ReadingScale = 1.8f, ReadingTime = 0.16f, ReadingMargin = 1.2f, ReadingWidth = 1.2f;

    /// <summary>
    /// The smallest readable size of the text on a card. Enlarged by the normal factor, such a text is 18 pixels high
    /// at 1280 x 720.
    /// </summary>
    const float MinTextSize = 31;

    /// <summary>
    /// The cards in a full hand overlap. They get smaller if less than this share of each card would stay visible.
    /// </summary>
    const float MinVisibleShare = 0.78f, NormalSize = 1.08f, SmallestSize = 0.7f;

    /// <summary>The enlarged card is raised by this distance, so that its lower edge stays on the screen.</summary>
    static readonly Vector3 ReadingOffset = new(0, 0.3f, 1.22f);

    SceneObject? enlargedCard;

    /// <summary>
    /// The position of the pointer at the start of the turn. Until the pointer moves, no card is enlarged, because the
    /// player is still reading what has happened.
    /// </summary>
    Vector2? pointerAtTurnStart;

    /// <summary>The enlarged card, or null.</summary>
    internal CardView? EnlargedCard => enlargedCard.OrNull()?.Get<CardView>();

    /// <summary>
    /// Shows a card at its normal size in the hand. Its text is only visible while the card is enlarged.
    /// </summary>
    /// <param name="width">The width that is available between the neighbouring cards.</param>
    internal void ShowInHand(CardView card, float width)
    {
        var cardWidth = BattleTemplates.HandCardSize.X;
        var size = card.HandSize = Math.Clamp(width / cardWidth / MinVisibleShare, SmallestSize, NormalSize);
        if (card.cardRender is CardRenderHand render)
            render.IsPartlyCovered = width < cardWidth * size * 0.95f;
        if (card.Object == enlargedCard)
            return;
        ShowText(card.Object, false);
        card.Object.Children[0].ScaleTo(size, ReadingTime);
    }

    void EnlargeCard(SceneObject? card)
    {
        if (pointerAtTurnStart == World.Input.PointerPosition)
            card = null;
        else
            pointerAtTurnStart = null;
        // The enlarged card needs its drawing order again after the hand has been rearranged.
        card?.Get<CardView>()!.SetOrder(DrawingOrder.EnlargedCard - DrawingOrder.Hand);
        if (card == enlargedCard)
            return;
        if (enlargedCard.IsAlive())
        {
            var view = enlargedCard.Get<CardView>()!;
            MoveFace(enlargedCard, Vector3.Zero, Quaternion.Identity, view.HandSize);
            ShowText(enlargedCard, false);
            view.SetOrder(Math.Max(0, State.currentPlayer?.HandCards.IndexOf(view) ?? 0));
        }
        enlargedCard = card;
        if (card is null)
            return;
        ShowText(card, true);
        var scale = GetReadingScale(card.Get<CardView>()!.card);
        var extraSize = (scale - ReadingScale) / 2 * BattleTemplates.HandCardSize;
        // The card must not leave the screen or be covered by the player's board.
        var (left, right) =
            (playerHandLeftExtent.X + ReadingMargin + extraSize.X, handReadingEnd - ReadingWidth - extraSize.X);
        var offsetX = right < left ? 0 : Math.Clamp(card.Position.X, left, right) - card.Position.X;
        // The card moves up by less than its additional height, because there is some space below it.
        MoveFace(card, ReadingOffset + new Vector3(offsetX, 0, extraSize.Y * 0.6f),
            Quaternion.Inverse(card.LocalRotation), scale);
    }

    /// <summary>Cards with a long text are enlarged more than others.</summary>
    static float GetReadingScale(RuntimeCard card) =>
        ReadingScale * MathF.Max(1,
            MinTextSize / HandFace.GetSmallestTextSize(CardRenderer.CreateCardFace(card.cardId)));

    internal static void ShowText(SceneObject card, bool isShown)
    {
        if (card.Get<CardView>()?.cardRender is CardRenderHand render)
            render.ShowsShortFace = !isShown;
    }

    static void MoveFace(SceneObject card, Vector3 position, Quaternion rotation, float scale)
    {
        var face = card.Children[0];
        face.KillTweens();
        face.MoveLocalTo(position, ReadingTime);
        face.RotateLocalTo(rotation, ReadingTime);
        face.ScaleTo(scale, ReadingTime);
    }
}
