/*
 * Lays out both hands as fans, shows newly drawn cards on their way into the player's hand, and
 * burns cards that did not fit. RearrangeHand starts one RearrangeHandSteps pass per hand; the
 * pass gets the row from GetFan and each card's pose from GetFanPose, then moves the cards that
 * are out of place. The running and called flags on the screen object ensure that requests made
 * during a pass lead to one more pass and not to two at once. Each pass ends with OverDrawCard,
 * which empties deckDeathDrawPool and has its own running flag shared by both hands.
 */
using Korvu.Engine.Animation;
using Korvu.Engine.Tweens;
using Korvu.Game;

namespace Korvu.Cards;

public static partial class CardAnimation
{
    const float OpponentCardScale = 0.7f, PreviewScale = 1.5f, FanBendPerCard = 0.2f;

    /// <summary>If the hand is already being arranged, it is arranged again afterwards.</summary>
    public static Routine? RearrangeHand(bool isBottom)
    {
        if (GameplayService.gameplayUIManager is not { } screen)
            return null;
        // Several requests during one pass collapse into a single repeat, because only a flag is
        // kept. Null therefore does not mean that the hand is already in order.
        if (isBottom ? screen.playerHandRearrangeRunning : screen.opponentHandRearrangeRunning)
        {
            if (isBottom)
                screen.playerHandRearrangeCalled = true;
            else
                screen.opponentHandRearrangeCalled = true;
            return null;
        }
        return Start(RearrangeHandSteps(screen, isBottom));
    }

    /// <summary>Shows and burns the cards that were drawn into a full hand.</summary>
    public static Routine? OverDrawCard()
    {
        if (GameplayService.gameplayUIManager is not
            {
                excessCardAnimationRunning: false,
                deckDeathDrawPool.Count: > 0
            } screen)
            return null;
        screen.excessCardAnimationRunning = true;
        return Start(Steps(screen));

        static IEnumerator Steps(GameplayUIManager screen)
        {
            var (settings, overdrawnCards) = (Settings.RearrangeHand, screen.deckDeathDrawPool);
            screen.ToggleEndTurnVisiblity?.Invoke(false);
            screen.Announce?.Invoke(LocIDs.Gameplay_HandFull);
            // Going backwards keeps the remaining indices valid when RemoveAt shortens the list.
            // Dead views are removed too, without being shown.
            for (var i = overdrawnCards.Count - 1; i >= 0; i--)
            {
                var view = overdrawnCards[i];
                if (view.IsAlive())
                {
                    view.Object.SetTouchable(false);
                    ShowAtPreviewPoint(screen, view);
                    // The move to the preview point runs within this time, so the card rests there
                    // only for what is left after deckToPreviewTime.
                    yield return WaitForSeconds(settings.cardPreviewTime);
                    if (view.IsAlive())
                    {
                        EmitAt("FX_Power_Fireball_Impact", view.Object.Position);
                        // Death is awaited, so the cards burn one after another. It destroys the
                        // object, and only then does the view leave the pool.
                        yield return Death(view.Object, waitForOtherAnimations: false, destroyAfter: true);
                    }
                }
                overdrawnCards.RemoveAt(i);
            }
            screen.ToggleEndTurnVisiblity?.Invoke(true);
            screen.excessCardAnimationRunning = false;
        }
    }

    static IEnumerator RearrangeHandSteps(GameplayUIManager screen, bool isBottom)
    {
        SetRearranging(true);
        // While a card is being dragged, the owner, the queue and the hand are read one frame
        // later.
        if (screen.interactionHandler.cursorState == CursorState.DraggingCard)
            yield return null;
        var settings = Settings.RearrangeHand;
        var owner = isBottom ? State.currentPlayer : State.currentOpponent;
        var pivot = isBottom ? screen.playerHandPivot : screen.opponentHandPivot;
        var queuedCards = GameplayService.ActionQueue.queuedFighterCards;
        // Queued cards and cards held by another animation get no slot, so the fan closes over
        // them. Dead views pass the filter and still count towards the length: the loop skips
        // them, but their place stays empty.
        var cards = owner is null ? [] : owner.HandCards.OfType<CardView>()
            .Where(view => !queuedCards.Contains(view)
                && (!view.IsAlive() || TransformBeingUsed(view.Object) == 0)).ToArray();
        var (firstCardX, spacing) = GetFan(screen, settings, isBottom, cards.Length);
        var hasAnyCardMoved = false;
        for (var i = 0; i < cards.Length; i++)
        {
            var view = cards[i];
            if (!view.IsAlive())
                continue;
            view.SetSortingOrderInHand(i);
            // The fan is computed in world X, while the pose is local to the pivot, hence the
            // subtraction.
            var (position, rotation) = GetFanPose(settings, isBottom, i, cards.Length,
                x: firstCardX + spacing * i - pivot.Position.X);
            var scale = isBottom ? 1 : OpponentCardScale;
            // Remove both tests and consumes the entry, so each entry lets one card through. A
            // starting card is also taken out of deckDrawPool, or a later pass would present it as
            // newly drawn.
            var isStartingCard = isBottom && screen.startingHandPool.Remove(view.card.cardId);
            if (isStartingCard)
                screen.deckDrawPool.Remove(view.card.instanceId);
            if (isBottom && !isStartingCard && screen.deckDrawPool.Remove(view.card.instanceId))
            {
                // Awaiting here presents drawn cards one by one, and cards further along the fan
                // are not placed until this one has reached the hand. The condition has already
                // removed this card from the pool, so a count of zero means that it is the last.
                yield return ShowDrawnCard(screen, view, position, rotation,
                    isLastDraw: screen.deckDrawPool.Count == 0);
                hasAnyCardMoved = true;
            }
            else
            {
                if (settings.animateOnTop)
                    view.Object.SetLayerWithChildren(Layers.Card);
                // Cards already in place get no new tween, and if nothing moved the wait after the
                // loop is skipped.
                if (!IsInPlace(view.Object, position, rotation, scale))
                {
                    if (isStartingCard)
                        view.Object.SetLocalTransform(position, rotation, Vector3.One);
                    else
                        AnimateTo(view.Object, position, rotation, scale, settings.cardMoveTime,
                            settings.cardMoveCurve);
                    hasAnyCardMoved = true;
                }
                PrepareCardInHand(view, position, rotation);
            }
            view.Object.SetTouchable(true);
        }
        if (hasAnyCardMoved)
            yield return WaitForSeconds(settings.cardMoveTime);
        yield return OverDrawCard();
        // The running flag must be cleared before RearrangeHand is called again, or that call
        // would only set the called flag and return.
        SetRearranging(false);
        if (isBottom ? screen.playerHandRearrangeCalled : screen.opponentHandRearrangeCalled)
        {
            if (isBottom)
                screen.playerHandRearrangeCalled = false;
            else
                screen.opponentHandRearrangeCalled = false;
            yield return RearrangeHand(isBottom);
        }
        // After a repeat this is raised by the inner pass first and then by the outer one, so
        // listeners must cope with several calls.
        OnHandRearrangeFinished?.Invoke();

        void SetRearranging(bool isRearranging)
        {
            if (isBottom)
                screen.playerHandRearrangeRunning = isRearranging;
            else
                screen.opponentHandRearrangeRunning = isRearranging;
        }

        void PrepareCardInHand(CardView view, Vector3 position, Quaternion rotation)
        {
            screen.HideCardBackOnCard(view);
            if (view.Object.Get<HandCard>() is { } handCard)
            {
                // The card may still be moving, so HandCard is given the world pose of its
                // destination and not its current one.
                handCard.SetInitialVariables(pivot.ToWorld(position), Angles.FromRotation(pivot.Rotation * rotation));
                screen.ScaleCardInHand(view, spacing);
            }
        }

        IEnumerator ShowDrawnCard(GameplayUIManager screen, CardView view, Vector3 position,
            Quaternion rotation, bool isLastDraw)
        {
            screen.ToggleEndTurnVisiblity?.Invoke(false);
            view.Object.SetLayerWithChildren(Layers.OnTop);
            view.Object.SetTouchable(false);
            ShowAtPreviewPoint(screen, view);
            // The last card of a draw is shown for cardPreviewTime, those before it for
            // cardShortPreviewTime, both after the travel time.
            yield return WaitForSeconds(settings.deckToPreviewTime
                + (isLastDraw ? settings.cardPreviewTime : settings.cardShortPreviewTime));
            screen.ToggleEndTurnVisiblity?.Invoke(true);
            if (!view.IsAlive())
                yield break;
            AnimateTo(view.Object, position, rotation, scale: 1, settings.previewToHandTime,
                settings.previewToHandCurve);
            PrepareCardInHand(view, position, rotation);
            yield return WaitForSeconds(settings.previewToHandTime);
            if (view.IsAlive())
                view.Object.SetLayerWithChildren(Layers.Card);
        }
    }

    /// <summary>
    /// Returns the X of card 0 and the step to the next card. With no cards the division by zero is
    /// done in floats and does not throw, and the loop never uses the result.
    /// </summary>
    static (float FirstCardX, float Spacing) GetFan(
        GameplayUIManager screen, CardAnimator.RearrangeHandAnimation settings, bool isBottom, int cardCount)
    {
        if (isBottom)
        {
            var (leftLimit, rightLimit) = (screen.playerHandLeftExtent.X, screen.playerHandRightExtent.X);
            var gap = settings.playerCardWidthGap;
            // The row is centred on X 0 until it meets the limits. With a gap of 2 and limits of
            // -6 and 6, five cards start at -4 with a step of 2; ten cards start at -6 with a step
            // of 1.2, which puts the last at 4.8.
            return (MathF.Max(leftLimit, -gap * (cardCount - 1) / 2),
                MathF.Min(gap, (rightLimit - leftLimit) / cardCount));
        }
        var halfWidth = settings.opponentCardWidthGap * (cardCount - 1) / 2;
        var (leftEnd, rightEnd) = settings.shiftToLeft
            ? (screen.opponentHandLeftExtent.X, screen.opponentHandRightExtent.X) : (-halfWidth, halfWidth);
        // The opponent's row runs from right to left, so the step is negative. Dividing by the
        // count puts the last card one step before the left end: with a gap of 1 and no shift,
        // four cards lie at 1.5, 0.75, 0 and -0.75.
        return (rightEnd, (leftEnd - rightEnd) / cardCount);
    }

    static (Vector3 Position, Quaternion Rotation) GetFanPose(CardAnimator.RearrangeHandAnimation settings,
        bool isBottom, int index, int cardCount, float x)
    {
        // The curves are read from 0 for the first card to 1 for the last. A single card takes the
        // middle, which also avoids dividing by zero.
        var curvePosition = cardCount == 1 ? 0.5f : index / (cardCount - 1f);
        // Small hands are bent less: three cards give 0.6 if adjustHandOnCardCount is at least 3.
        // Above that count the bend is 1.
        var bend = cardCount > settings.adjustHandOnCardCount ? 1 : cardCount * FanBendPerCard;
        return (new(x,
            isBottom ? settings.playerCardHeightGap * index : settings.opponentCardHeightGap * (cardCount - index),
            -settings.fanArchMultiplier * bend * (settings.fanArch?[curvePosition] ?? 0)),
            Angles.ToRotation(new(0,
                settings.rotationCurveMultiplier * bend * (settings.rotationCurve?[curvePosition] ?? 0), 0)));
    }

    /// <summary>
    /// The position may be off by about 0.001 units. The dot product is taken as an absolute value
    /// because a quaternion and its negative are the same rotation. Only X of the scale is
    /// compared, as AnimateTo scales all axes alike.
    /// </summary>
    static bool IsInPlace(SceneObject card, Vector3 position, Quaternion rotation, float scale) =>
        Vector3.DistanceSquared(card.LocalPosition, position) < 1e-6f
        && MathF.Abs(Quaternion.Dot(card.LocalRotation, rotation)) > 0.99999f
        && MathF.Abs(card.LocalScale.X - scale) < 1e-3f;

    static void ShowAtPreviewPoint(GameplayUIManager screen, CardView view)
    {
        var settings = Settings.RearrangeHand;
        view.Object.SetLayerWithChildren(Layers.OnTop);
        screen.HideCardBackOnCard(view);
        GameplayUIManager.SetFaceDetailed(view.Object, isDetailed: true);
        view.Object.Children[0].LocalScale = Vector3.One;
        view.Object.MoveTo(screen.cardPreviewPoint.Position, settings.deckToPreviewTime)
            .WithCurve(settings.deckToPreviewCurve);
        view.Object.RotateLocalTo(Quaternion.Identity, settings.deckToPreviewTime)
            .WithCurve(settings.deckToPreviewCurve);
        view.Object.ScaleTo(PreviewScale, settings.deckToPreviewTime).WithCurve(settings.deckToPreviewCurve);
    }

    static void AnimateTo(SceneObject card, Vector3 position, Quaternion rotation, float scale,
        float seconds, Curve? curve)
    {
        // Tweens left from the preview or an earlier pass would pull against the new ones.
        card.KillTweens();
        card.MoveLocalTo(position, seconds).WithCurve(curve);
        card.RotateLocalTo(rotation, seconds).WithCurve(curve);
        card.ScaleTo(scale, seconds).WithCurve(curve);
    }
}
