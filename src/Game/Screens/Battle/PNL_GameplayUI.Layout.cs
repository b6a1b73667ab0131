using Korvu.Engine.Tweens;
using Korvu.Environment;

namespace Korvu.Game.Screens.Battle;

public sealed partial class PNL_GameplayUI
{
    const float Aspect4By3 = 4f / 3, Aspect16By9 = 16f / 9, EndTurnButtonMargin = 24, OpponentDeckViewportX = 0.978f;

    static CardAnimator CardAnimationSettings => GameplayService.cardAnimationSettings;

    /// <summary>Shows the HUD when the match begins.</summary>
    void AlignUI()
    {
        debugPauseBlocker.SetActive(false);
        player.SetName(GameplayService.PlayerData.DisplayName);
        Get<CanvasGroup>()!.FadeTo(1, 0.3f);
        AlignWithBoard();
    }

    void AlignAfterResize()
    {
        StartRoutine(AlignInNextFrame());

        IEnumerator AlignInNextFrame()
        {
            // In the current frame, the camera may not have adapted to the new size yet.
            yield return null;
            AlignWithBoard();
        }
    }

    void AlignWithBoard()
    {
        if (!screen.IsAlive() || Camera is not { } camera)
            return;
        var playerPowerViewportPosition = PlaceOver(player.powerImage.RectTransform, screen.playerPowerHolder.Object);
        var opponentPowerViewportPosition =
            MoveBehind(screen.opponentPowerHolder.Object, opponent.powerImage.RectTransform);
        PlaceOver(player.deckCountText.ParentArea, screen.playerDeck);
        var deckPosition = screen.opponentDeck.Position;
        screen.opponentDeck.Position =
            camera.ViewportToRay(new(OpponentDeckViewportX, camera.WorldToViewport(deckPosition).Y))
                .IntersectPlane(deckPosition, Vector3.UnitY) ?? deckPosition;
        PlaceOver(opponent.deckCountText.ParentArea, screen.opponentDeck);
        var screenSize = World.Screen.Size;
        var (handSettings, playedCardSettings) = (CardAnimationSettings.RearrangeHand, CardAnimationSettings.Played);
        var handDistance =
            InterpolateByAspect(handSettings.distanceFromCamera4By3, handSettings.distanceFromCamera16By9);
        var playerHandLeftViewportX = playerPowerViewportPosition.X + handSettings.playerLeftPadding;
        var playerHandRightViewportX = rightExtentRect.AnchorMin.X - handSettings.playerRightPadding;
        var playerHandViewportY = handSettings.playerBottomPadding;
        (screen.playerHandLeftExtent, screen.playerHandRightExtent) =
            PlaceHand(screen.playerHandPivot, handSettings.playerCardHeightGap,
                new(playerHandLeftViewportX, playerHandViewportY),
                new(playerHandRightViewportX, playerHandViewportY));
        var endTurnButtonLeftViewportX =
            1 - (EndTurnFrame.Size.X + EndTurnButtonMargin) / RectTransform.Of(Object).Size.X;
        screen.enlargedCardRightLimit = float.Lerp(screen.playerHandLeftExtent.X, screen.playerHandRightExtent.X,
            (endTurnButtonLeftViewportX - playerHandLeftViewportX)
                / (playerHandRightViewportX - playerHandLeftViewportX));
        var opponentHandLeftViewportX = leftExtentRect.AnchorMin.X + handSettings.opponentLeftPadding;
        var opponentHandRightViewportX = opponentPowerViewportPosition.X - handSettings.opponentRightPadding;
        var opponentHandViewportY = 1 - handSettings.opponentTopPadding;
        (screen.opponentHandLeftExtent, screen.opponentHandRightExtent) =
            PlaceHand(screen.opponentHandPivot, handSettings.opponentCardHeightGap,
                new(opponentHandLeftViewportX, opponentHandViewportY),
                new(opponentHandRightViewportX, opponentHandViewportY));
        screen.cardPreviewPoint.Position =
            camera.ScreenToWorld(new(screenSize.X * 0.875f, screenSize.Y / 2, handDistance));
        var playedCardDistance =
            InterpolateByAspect(playedCardSettings.distanceFromCamera4By3, playedCardSettings.distanceFromCamera16By9);
        screen.playerSpellPivot.Position =
            camera.ScreenToWorld(new(screenSize.X * 0.125f, screenSize.Y * 0.55f, playedCardDistance));
        screen.opponentSpellPivot.Position =
            camera.ScreenToWorld(new(screenSize.X * 0.898f, screenSize.Y * 0.5f, handDistance));
        CardAnimation.RearrangeHand(isBottom: true);
        CardAnimation.RearrangeHand(isBottom: false);

        (Vector3 LeftEndNearCamera, Vector3 RightEndNearCamera) PlaceHand(
            SceneObject pivot, float depthPerCard, Vector2 leftViewportPoint, Vector2 rightViewportPoint)
        {
            var (handDepth, forward) = (depthPerCard * handSettings.maxCards, camera.Object.Forward);
            var center = camera.ScreenToWorld(new(screenSize / 2, handDistance));
            var leftRay = camera.ViewportToRay(leftViewportPoint);
            var rightRay = camera.ViewportToRay(rightViewportPoint);
            var farLeftEnd = leftRay.IntersectPlane(center, -forward) ?? center;
            var farRightEnd = rightRay.IntersectPlane(center, -forward) ?? center;
            var nearLeftEnd = farLeftEnd - leftRay.Direction * handDepth;
            var nearRightEnd = farRightEnd - rightRay.Direction * handDepth;
            pivot.Position = farRightEnd with { X = (nearLeftEnd.X + nearRightEnd.X) / 2 };
            return (nearLeftEnd, nearRightEnd);
        }
    }

    /// <summary>Returns the viewport position of the HUD part.</summary>
    Vector2 MoveBehind(SceneObject boardObject, RectTransform hudPart)
    {
        if (Camera is not { } camera)
            return Vector2.Zero;
        var (hudArea, localPosition, safeArea) =
            (RectTransform.Of(Object), Object.ToLocal(hudPart.Object.Position), World.Screen.SafeArea);
        var relativePosition = (new Vector2(localPosition.X, localPosition.Y) - hudArea.Rect.Min) / hudArea.Size;
        var viewportPosition = (new Vector2(safeArea.X, safeArea.Y)
            + relativePosition * new Vector2(safeArea.Z, safeArea.W)) / World.Screen.Size;
        boardObject.Position = camera.ViewportToRay(viewportPosition)
            .IntersectPlane(boardObject.Position, Vector3.UnitY)
            ?? boardObject.Position;
        return viewportPosition;
    }

    static Camera? Camera => World.Current.Find<EnvironmentManager>()?.environmentCamera.NullIfDestroyed();

    float InterpolateByAspect(float valueFor4By3, float valueFor16By9) =>
        valueFor4By3 + (MathF.Min(World.Screen.Aspect, Aspect16By9) - Aspect4By3)
            / (Aspect16By9 - Aspect4By3) * (valueFor16By9 - valueFor4By3);

    Vector2 PlaceOver(RectTransform hudPart, SceneObject boardObject)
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
        (hudPart.AnchorMin, hudPart.AnchorMax) = (anchor, anchor);
        return anchor;
    }
}
