using Korvu.Engine.Tweens;
using Korvu.Game.Cards.Faces;

namespace Korvu.Gameplay;

// Enlarges the card under the pointer, so that the player can read it.
public sealed partial class GameplayUIManager
{
    const float EnlargedScale = 1.8f, EnlargeSeconds = 0.16f, EnlargedCardHalfWidth = 1.2f;

    /// <summary>Cards with smaller text than this are enlarged by more than <see cref="EnlargedScale"/>.</summary>
    const float MinReadableTextSize = 31;

    /// <summary>Cards in a full hand overlap. They shrink until this share of each card is visible.</summary>
    const float VisibleShare = 0.78f;
    const float MinScaleInHand = 0.7f, MaxScaleInHand = 1.08f;

    static readonly Vector3 EnlargedOffset = new(0, 0.3f, 1.22f);

    SceneObject? enlargedObject;

    /// <summary>No card is enlarged until the player moves the pointer away from this position.</summary>
    Vector2? pointerPositionAtTurnStart;

    internal CardView? EnlargedCard => enlargedObject.NullIfDestroyed()?.Get<CardView>();

    internal void ScaleCardInHand(CardView card, float widthPerCard)
    {
        var cardWidth = BattleTemplates.HandCardSize.X;
        var scale = card.ScaleInHand =
            Math.Clamp(widthPerCard / cardWidth / VisibleShare, MinScaleInHand, MaxScaleInHand);
        if (card.cardRender is CardRenderHand render)
            render.IsPartlyCovered = widthPerCard < cardWidth * scale * 0.95f;
        if (card.Object == enlargedObject)
            return;
        SetFaceDetailed(card.Object, isDetailed: false);
        var face = card.Object.Children[0];
        face.ScaleTo(scale, EnlargeSeconds);
    }

    void SetEnlargedCard(SceneObject? cardObject)
    {
        if (pointerPositionAtTurnStart == World.Input.PointerPosition)
            cardObject = null;
        else
            pointerPositionAtTurnStart = null;
        // Set in every frame, because RearrangeHand changes the drawing order as well.
        cardObject?.Get<CardView>()!.SetSortingOrderInHand(DrawingOrder.EnlargedCard - DrawingOrder.Hand);
        if (cardObject == enlargedObject)
            return;
        if (enlargedObject.IsAlive())
        {
            var view = enlargedObject.Get<CardView>()!;
            MoveFace(enlargedObject, Vector3.Zero, Quaternion.Identity, view.ScaleInHand);
            SetFaceDetailed(enlargedObject, isDetailed: false);
            view.SetSortingOrderInHand(Math.Max(0, State.currentPlayer?.HandCards.IndexOf(view) ?? 0));
        }
        enlargedObject = cardObject;
        if (cardObject is null)
            return;
        SetFaceDetailed(cardObject, isDetailed: true);
        var scale = GetEnlargedScale(cardObject.Get<CardView>()!.card);
        var extraHalfSize = (scale - EnlargedScale) / 2 * BattleTemplates.HandCardSize;
        var (minCenterX, maxCenterX) =
            (playerHandLeftExtent.X + EnlargedCardHalfWidth + extraHalfSize.X,
            enlargedCardRightLimit - EnlargedCardHalfWidth - extraHalfSize.X);
        var offsetX = maxCenterX < minCenterX
            ? 0 : Math.Clamp(cardObject.Position.X, minCenterX, maxCenterX) - cardObject.Position.X;
        MoveFace(cardObject, EnlargedOffset + new Vector3(offsetX, 0, extraHalfSize.Y * 0.6f),
            Quaternion.Inverse(cardObject.LocalRotation), scale);
    }

    static float GetEnlargedScale(RuntimeCard card) =>
        EnlargedScale * MathF.Max(1,
            MinReadableTextSize / DetailedFace.GetSizeOfSmallestText(CardRenderer.CreateCardFace(card.cardId)));

    internal static void SetFaceDetailed(SceneObject card, bool isDetailed)
    {
        if (card.Get<CardView>()?.cardRender is CardRenderHand render)
            render.ShowsCompactFace = !isDetailed;
    }

    static void MoveFace(SceneObject cardObject, Vector3 position, Quaternion rotation, float scale)
    {
        var face = cardObject.Children[0];
        face.KillTweens();
        face.MoveLocalTo(position, EnlargeSeconds);
        face.RotateLocalTo(rotation, EnlargeSeconds);
        face.ScaleTo(scale, EnlargeSeconds);
    }
}
