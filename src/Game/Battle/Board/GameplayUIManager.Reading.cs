using Korvu.Engine.Tweens;
using Korvu.Game.Cards.Faces;

namespace Korvu.Gameplay;

// Enlarges the card under the pointer, so that the player can read it.
public sealed partial class GameplayUIManager
{
    const float EnlargedScale = 1.8f, EnlargeTime = 0.16f, LeftMargin = 1.2f, RightMargin = 1.2f;

    /// <summary>
    /// The smallest text size that is readable on an enlarged card. Cards with smaller texts are enlarged more.
    /// </summary>
    const float MinTextSize = 31;

    /// <summary>
    /// The cards in a full hand overlap. They get smaller so that at least this share of each card stays visible.
    /// </summary>
    const float MinVisibleShare = 0.78f;
    const float NormalScale = 1.08f, SmallestScale = 0.7f;

    /// <summary>The enlarged card is raised by this distance, so that its lower edge stays on the screen.</summary>
    static readonly Vector3 EnlargedOffset = new(0, 0.3f, 1.22f);

    SceneObject? enlargedObject;

    /// <summary>
    /// The position of the pointer at the start of the turn. No card is enlarged until the player moves the pointer.
    /// </summary>
    Vector2? pointerAtTurnStart;

    internal CardView? EnlargedCard => enlargedObject.NullIfDestroyed()?.Get<CardView>();

    /// <summary>Fits a card into the hand and hides its text, which only an enlarged card shows.</summary>
    /// <param name="width">The width that is available between the neighbouring cards.</param>
    internal void ShowInHand(CardView card, float width)
    {
        var cardWidth = BattleTemplates.HandCardSize.X;
        var scale = card.ScaleInHand = Math.Clamp(width / cardWidth / MinVisibleShare, SmallestScale, NormalScale);
        if (card.cardRender is CardRenderHand render)
            render.IsPartlyCovered = width < cardWidth * scale * 0.95f;
        if (card.Object == enlargedObject)
            return;
        ShowText(card.Object, isShown: false);
        card.Object.Children[0].ScaleTo(scale, EnlargeTime);
    }

    /// <summary>Enlarges a card, and returns the one that was enlarged before to its normal size.</summary>
    void SetEnlargedCard(SceneObject? cardObject)
    {
        if (pointerAtTurnStart == World.Input.PointerPosition)
            cardObject = null;
        else
            pointerAtTurnStart = null;
        // Repeated in every frame, because rearranging the hand changes the drawing order.
        cardObject?.Get<CardView>()!.SetDrawingOrder(DrawingOrder.EnlargedCard - DrawingOrder.Hand);
        if (cardObject == enlargedObject)
            return;
        if (enlargedObject.IsAlive())
        {
            var view = enlargedObject.Get<CardView>()!;
            MoveFace(enlargedObject, Vector3.Zero, Quaternion.Identity, view.ScaleInHand);
            ShowText(enlargedObject, isShown: false);
            view.SetDrawingOrder(Math.Max(0, State.currentPlayer?.HandCards.IndexOf(view) ?? 0));
        }
        enlargedObject = cardObject;
        if (cardObject is null)
            return;
        ShowText(cardObject, isShown: true);
        var scale = GetEnlargedScale(cardObject.Get<CardView>()!.card);
        var extraHalfSize = (scale - EnlargedScale) / 2 * BattleTemplates.HandCardSize;
        // The card must not leave the screen, and the HUD must not cover it.
        var (minX, maxX) =
            (playerHandLeftExtent.X + LeftMargin + extraHalfSize.X, enlargedCardMaxX - RightMargin - extraHalfSize.X);
        var offsetX = maxX < minX ? 0 : Math.Clamp(cardObject.Position.X, minX, maxX) - cardObject.Position.X;
        // The larger the card, the further it moves up, so that its lower edge stays on the screen.
        MoveFace(cardObject, EnlargedOffset + new Vector3(offsetX, 0, extraHalfSize.Y * 0.6f),
            Quaternion.Inverse(cardObject.LocalRotation), scale);
    }

    /// <summary>Cards with a long text are enlarged more than others.</summary>
    static float GetEnlargedScale(RuntimeCard card) =>
        EnlargedScale * MathF.Max(1,
            MinTextSize / HandFace.GetSmallestTextSize(CardRenderer.CreateCardFace(card.cardId)));

    internal static void ShowText(SceneObject card, bool isShown)
    {
        if (card.Get<CardView>()?.cardRender is CardRenderHand render)
            render.ShowsCompactFace = !isShown;
    }

    static void MoveFace(SceneObject cardObject, Vector3 position, Quaternion rotation, float scale)
    {
        var face = cardObject.Children[0];
        face.KillTweens();
        face.MoveLocalTo(position, EnlargeTime);
        face.RotateLocalTo(rotation, EnlargeTime);
        face.ScaleTo(scale, EnlargeTime);
    }
}
