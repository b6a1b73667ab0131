using Korvu.Engine.Tweens;
using Korvu.Environment;

namespace Korvu.Game.Screens.Battle;

// Places the HUD over the board, and the hands between its parts.
public sealed partial class PNL_GameplayUI
{
    const float NarrowAspect = 4f / 3, WideAspect = 16f / 9, PostMargin = 24, DeckEdge = 0.978f;

    static CardAnimator AnimationSettings => GameplayService.cardAnimationSettings;

    void AlignUI()
    {
        debugPauseBlocker.SetActive(false);
        player.SetName(GameplayService.Account.DisplayName);
        Get<CanvasGroup>()!.FadeTo(1, 0.3f);
        Align();
    }

    void AlignAfterResize()
    {
        StartRoutine(AlignInNextFrame());

        // The camera of the arena is adjusted in the same frame, perhaps after this call.
        IEnumerator AlignInNextFrame()
        {
            yield return null;
            Align();
        }
    }

    /// <summary>Called when the match begins and whenever the shape of the window changes.</summary>
    void Align()
    {
        if (!screen.IsAlive() || Camera is not { } camera)
            return;
        var (own, other) = (PlaceOver(player.powerImage.RectTransform, screen.playerPowerHolder.Object),
            MoveBelow(screen.opponentPowerHolder.Object, opponent.powerImage.RectTransform));
        PlaceOver(player.deckCount.Background, screen.playerDeck);
        // The opponent's deck stays at the edge of the screen, whatever the shape of the screen is.
        var deckPosition = screen.opponentDeck.Position;
        screen.opponentDeck.Position =
            camera.ViewportToRay(new(DeckEdge, camera.WorldToViewport(deckPosition).Y))
                .Intersect(deckPosition, Vector3.UnitY) ?? deckPosition;
        PlaceOver(opponent.deckCount.Background, screen.opponentDeck);
        var (hand, played, size) = (AnimationSettings.RearrangeHand, AnimationSettings.Played, World.Screen.Size);
        var distance = InterpolateByAspect(hand.distanceFromCamera4By3, hand.distanceFromCamera16By9);
        var (start, end) = (own.X + hand.playerLeftPadding, rightExtentRect.AnchorMin.X - hand.playerRightPadding);
        (screen.playerHandLeftExtent, screen.playerHandRightExtent) =
            GetHandEnds(screen.playerHandPivot, hand.playerCardHeightGap,
                new(start, hand.playerBottomPadding), new(end, hand.playerBottomPadding));
        // A card cannot be read behind the post with the gong.
        var post = 1 - (EndTurnPost.Size.X + PostMargin) / RectTransform.Of(Object).Size.X;
        screen.handReadingEnd = float.Lerp(screen.playerHandLeftExtent.X, screen.playerHandRightExtent.X,
            (post - start) / (end - start));
        (screen.opponentHandLeftExtent, screen.opponentHandRightExtent) =
            GetHandEnds(screen.opponentHandPivot, hand.opponentCardHeightGap,
                new(leftExtentRect.AnchorMin.X + hand.opponentLeftPadding, 1 - hand.opponentTopPadding),
                new(other.X - hand.opponentRightPadding, 1 - hand.opponentTopPadding));
        screen.cardPreviewPoint.Position = camera.ScreenToWorld(new(size.X * 0.875f, size.Y / 2, distance));
        // The player's cards appear in front of the player's creature.
        var near = InterpolateByAspect(played.distanceFromCamera4By3, played.distanceFromCamera16By9);
        screen.playerSpellPivot.Position = camera.ScreenToWorld(new(size.X * 0.125f, size.Y * 0.55f, near));
        // The opponent's card is shown in front of the gong, which is not needed during the opponent's turn. The deck
        // beside it stays visible.
        screen.opponentSpellPivot.Position = camera.ScreenToWorld(new(size.X * 0.898f, size.Y * 0.5f, distance));
        CardAnimation.RearrangeHand(true);
        CardAnimation.RearrangeHand(false);

        // Returns the ends of a hand on a plane in front of the camera. The cards are stacked towards the camera.
        (Vector3 Left, Vector3 Right) GetHandEnds(SceneObject pivot, float gap, Vector2 left, Vector2 right)
        {
            var (stack, forward) = (gap * hand.maxCards, camera.Object.Forward);
            var plane = camera.ScreenToWorld(new(size / 2, distance));
            var (from, to) = (camera.ViewportToRay(left), camera.ViewportToRay(right));
            var (first, last) = (from.Intersect(plane, -forward) ?? plane, to.Intersect(plane, -forward) ?? plane);
            var (near, far) = (first - from.Direction * stack, last - to.Direction * stack);
            pivot.Position = last with { X = (near.X + far.X) / 2 };
            return (near, far);
        }
    }

    /// <summary>Moves an object of the board below a part of the HUD, and returns its position on the screen.</summary>
    Vector2 MoveBelow(SceneObject boardObject, RectTransform part)
    {
        if (Camera is not { } camera)
            return Vector2.Zero;
        var (area, localPosition, safe) =
            (RectTransform.Of(Object), Object.ToLocal(part.Object.Position), World.Screen.SafeArea);
        var relativePosition = (new Vector2(localPosition.X, localPosition.Y) - area.Rect.Min) / area.Size;
        var screenPosition =
            (new Vector2(safe.X, safe.Y) + relativePosition * new Vector2(safe.Z, safe.W)) / World.Screen.Size;
        boardObject.Position = camera.ViewportToRay(screenPosition).Intersect(boardObject.Position, Vector3.UnitY)
            ?? boardObject.Position;
        return screenPosition;
    }

    static Camera? Camera => World.Current.Find<EnvironmentManager>()?.environmentCamera.OrNull();

    /// <summary>
    /// Returns a value between those for the two usual screen shapes. Wider screens have no more height for cards, so
    /// they use the second value.
    /// </summary>
    float InterpolateByAspect(float narrow, float wide) =>
        narrow + (MathF.Min(World.Screen.Aspect, WideAspect) - NarrowAspect)
            / (WideAspect - NarrowAspect) * (wide - narrow);

    /// <summary>Places a part of the HUD over an object of the board.</summary>
    Vector2 PlaceOver(RectTransform part, SceneObject boardObject)
    {
        if (Camera is not { } camera)
            return Vector2.Zero;
        var (screenPosition, full, safe) =
            (camera.WorldToViewport(boardObject.Position), World.Screen.Size, World.Screen.SafeArea);
        var anchor = new Vector2(screenPosition.X - 0.5f * (safe.X / full.X - (full.X - safe.X - safe.Z) / full.X),
            screenPosition.Y - 0.5f * (safe.Y / full.Y - (full.Y - safe.Y - safe.W) / full.Y));
        (part.AnchorMin, part.AnchorMax) = (anchor, anchor);
        return anchor;
    }
}
