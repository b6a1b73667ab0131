using Korvu.Engine.Tweens;
using Korvu.Environment;

namespace Korvu.Game.Screens.Battle;

// Places the HUD over the board, and the cards in both hands between the parts of the HUD.
public sealed partial class PNL_GameplayUI
{
    const float NarrowAspect = 4f / 3, WideAspect = 16f / 9, GongMargin = 24, OpponentDeckX = 0.978f;

    static CardAnimator AnimationSettings => GameplayService.cardAnimationSettings;

    /// <summary>Shows the HUD when the match begins.</summary>
    void AlignUI()
    {
        debugPauseBlocker.SetActive(false);
        player.SetName(GameplayService.Account.DisplayName);
        Get<CanvasGroup>()!.FadeTo(1, 0.3f);
        AlignWithBoard();
    }

    void AlignAfterResize()
    {
        StartRoutine(AlignInNextFrame());

        // The camera also adapts to the new size in this frame, perhaps after this call.
        IEnumerator AlignInNextFrame()
        {
            yield return null;
            AlignWithBoard();
        }
    }

    /// <summary>Called when the match begins and whenever the shape of the window changes.</summary>
    void AlignWithBoard()
    {
        if (!screen.IsAlive() || Camera is not { } camera)
            return;
        var playerPowerAnchor = PlaceOver(player.powerImage.RectTransform, screen.playerPowerHolder.Object);
        var opponentPowerPosition = MoveBehind(screen.opponentPowerHolder.Object, opponent.powerImage.RectTransform);
        PlaceOver(player.deckCountText.Background, screen.playerDeck);
        // The opponent's deck is always at the right edge of the screen.
        var deckPosition = screen.opponentDeck.Position;
        screen.opponentDeck.Position =
            camera.ViewportToRay(new(OpponentDeckX, camera.WorldToViewport(deckPosition).Y))
                .Intersect(deckPosition, Vector3.UnitY) ?? deckPosition;
        PlaceOver(opponent.deckCountText.Background, screen.opponentDeck);
        var (hand, playedCard, size) = (AnimationSettings.RearrangeHand, AnimationSettings.Played, World.Screen.Size);
        var distance = InterpolateByAspect(hand.distanceFromCamera4By3, hand.distanceFromCamera16By9);
        var handStart = playerPowerAnchor.X + hand.playerLeftPadding;
        var handEnd = rightExtentRect.AnchorMin.X - hand.playerRightPadding;
        (screen.playerHandLeftExtent, screen.playerHandRightExtent) =
            GetHandEnds(screen.playerHandPivot, hand.playerCardHeightGap,
                new(handStart, hand.playerBottomPadding), new(handEnd, hand.playerBottomPadding));
        // Cards behind the frame of the gong cannot be read.
        var gongFrameX = 1 - (GongFrame.Size.X + GongMargin) / RectTransform.Of(Object).Size.X;
        screen.enlargedCardMaxX = float.Lerp(screen.playerHandLeftExtent.X, screen.playerHandRightExtent.X,
            (gongFrameX - handStart) / (handEnd - handStart));
        (screen.opponentHandLeftExtent, screen.opponentHandRightExtent) =
            GetHandEnds(screen.opponentHandPivot, hand.opponentCardHeightGap,
                new(leftExtentRect.AnchorMin.X + hand.opponentLeftPadding, 1 - hand.opponentTopPadding),
                new(opponentPowerPosition.X - hand.opponentRightPadding, 1 - hand.opponentTopPadding));
        screen.cardPreviewPoint.Position = camera.ScreenToWorld(new(size.X * 0.875f, size.Y / 2, distance));
        // A card that the player plays appears in front of the player's creature.
        var playedDistance =
            InterpolateByAspect(playedCard.distanceFromCamera4By3, playedCard.distanceFromCamera16By9);
        screen.playerSpellPivot.Position = camera.ScreenToWorld(new(size.X * 0.125f, size.Y * 0.55f, playedDistance));
        // A card that the opponent plays appears in front of the gong, which the player does not need then.
        screen.opponentSpellPivot.Position = camera.ScreenToWorld(new(size.X * 0.898f, size.Y * 0.5f, distance));
        CardAnimation.RearrangeHand(true);
        CardAnimation.RearrangeHand(false);

        // Returns both ends of a hand. They are closer to the camera if the stack of cards is higher.
        (Vector3 Left, Vector3 Right) GetHandEnds(SceneObject pivot, float gap, Vector2 left, Vector2 right)
        {
            var (stackHeight, forward) = (gap * hand.maxCards, camera.Object.Forward);
            var center = camera.ScreenToWorld(new(size / 2, distance));
            var (leftRay, rightRay) = (camera.ViewportToRay(left), camera.ViewportToRay(right));
            var leftPoint = leftRay.Intersect(center, -forward) ?? center;
            var rightPoint = rightRay.Intersect(center, -forward) ?? center;
            var leftEnd = leftPoint - leftRay.Direction * stackHeight;
            var rightEnd = rightPoint - rightRay.Direction * stackHeight;
            pivot.Position = rightPoint with { X = (leftEnd.X + rightEnd.X) / 2 };
            return (leftEnd, rightEnd);
        }
    }

    /// <summary>
    /// Moves an object of the board behind a part of the HUD. Returns the position in the viewport, from 0 to 1.
    /// </summary>
    Vector2 MoveBehind(SceneObject boardObject, RectTransform part)
    {
        if (Camera is not { } camera)
            return Vector2.Zero;
        var (area, localPosition, safeArea) =
            (RectTransform.Of(Object), Object.ToLocal(part.Object.Position), World.Screen.SafeArea);
        var relativePosition = (new Vector2(localPosition.X, localPosition.Y) - area.Rect.Min) / area.Size;
        var viewportPosition = (new Vector2(safeArea.X, safeArea.Y)
            + relativePosition * new Vector2(safeArea.Z, safeArea.W)) / World.Screen.Size;
        boardObject.Position = camera.ViewportToRay(viewportPosition).Intersect(boardObject.Position, Vector3.UnitY)
            ?? boardObject.Position;
        return viewportPosition;
    }

    static Camera? Camera => World.Current.Find<EnvironmentManager>()?.environmentCamera.NullIfDestroyed();

    /// <summary>
    /// Interpolates between the values for 4:3 and 16:9 screens. Wider screens use the value for 16:9.
    /// </summary>
    float InterpolateByAspect(float narrow, float wide) =>
        narrow + (MathF.Min(World.Screen.Aspect, WideAspect) - NarrowAspect)
            / (WideAspect - NarrowAspect) * (wide - narrow);

    /// <summary>Places a part of the HUD over an object of the board. Returns the part's anchor.</summary>
    Vector2 PlaceOver(RectTransform part, SceneObject boardObject)
    {
        if (Camera is not { } camera)
            return Vector2.Zero;
        var (viewportPosition, screenSize, safeArea) =
            (camera.WorldToViewport(boardObject.Position), World.Screen.Size, World.Screen.SafeArea);
        var anchor = new Vector2(
            viewportPosition.X - 0.5f
                * (safeArea.X / screenSize.X - (screenSize.X - safeArea.X - safeArea.Z) / screenSize.X),
            viewportPosition.Y - 0.5f
                * (safeArea.Y / screenSize.Y - (screenSize.Y - safeArea.Y - safeArea.W) / screenSize.Y));
        (part.AnchorMin, part.AnchorMax) = (anchor, anchor);
        return anchor;
    }
}
