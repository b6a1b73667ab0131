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
        if (!screen.IsAlive()
            || World.Find<EnvironmentManager>()?.environmentCamera.NullIfDestroyed() is not { } camera)
            return;
        var screenSize = World.Screen.Size;
        var opponentPowerViewportPosition = opponent.powerImage.Area.LocalToScreen(Vector2.Zero) / screenSize;
        MoveOnBoard(screen.opponentPowerHolder.Object, opponentPowerViewportPosition);
        MoveOnBoard(screen.opponentDeck,
            new(OpponentDeckViewportX, camera.WorldToViewport(screen.opponentDeck.Position).Y));
        PlaceOver(player.powerImage.Area, screen.playerPowerHolder.Object);
        PlaceOver(player.deckCountText.ParentArea, screen.playerDeck);
        PlaceOver(opponent.deckCountText.ParentArea, screen.opponentDeck);

        var (handSettings, playedCardSettings) = (CardAnimationSettings.RearrangeHand, CardAnimationSettings.Played);
        var handDistance =
            InterpolateByAspect(handSettings.distanceFromCamera4By3, handSettings.distanceFromCamera16By9);
        var playerHandLeftViewportX = player.powerImage.Area.AnchorMin.X + handSettings.playerLeftPadding;
        var playerHandRightViewportX = rightExtentRect.AnchorMin.X - handSettings.playerRightPadding;
        (screen.playerHandLeftExtent, screen.playerHandRightExtent) =
            PlaceHand(screen.playerHandPivot, handSettings.playerCardHeightGap,
                playerHandLeftViewportX, playerHandRightViewportX, handSettings.playerBottomPadding);
        (screen.opponentHandLeftExtent, screen.opponentHandRightExtent) =
            PlaceHand(screen.opponentHandPivot, handSettings.opponentCardHeightGap,
                leftExtentRect.AnchorMin.X + handSettings.opponentLeftPadding,
                opponentPowerViewportPosition.X - handSettings.opponentRightPadding,
                1 - handSettings.opponentTopPadding);
        var endTurnButtonLeftViewportX =
            1 - (EndTurnFrame.Size.X + EndTurnButtonMargin) / RectTransform.Of(Object).Size.X;
        screen.enlargedCardRightLimit = float.Lerp(screen.playerHandLeftExtent.X, screen.playerHandRightExtent.X,
            (endTurnButtonLeftViewportX - playerHandLeftViewportX)
                / (playerHandRightViewportX - playerHandLeftViewportX));

        var playedCardDistance =
            InterpolateByAspect(playedCardSettings.distanceFromCamera4By3, playedCardSettings.distanceFromCamera16By9);
        screen.cardPreviewPoint.Position = camera.ViewportToWorld(new(0.875f, 0.5f, handDistance));
        screen.playerSpellPivot.Position = camera.ViewportToWorld(new(0.125f, 0.55f, playedCardDistance));
        screen.opponentSpellPivot.Position = camera.ViewportToWorld(new(0.898f, 0.5f, handDistance));
        CardAnimation.RearrangeHand(isBottom: true);
        CardAnimation.RearrangeHand(isBottom: false);

        void MoveOnBoard(SceneObject boardObject, Vector2 viewportPosition) =>
            boardObject.Position = camera.ViewportToRay(viewportPosition)
                .IntersectPlane(boardObject.Position, Vector3.UnitY) ?? boardObject.Position;

        void PlaceOver(RectTransform hudPart, SceneObject boardObject)
        {
            var (viewportPosition, safeArea) = (camera.WorldToViewport(boardObject.Position), World.Screen.SafeArea);
            var safeAreaCenter = new Vector2(safeArea.X + safeArea.Z / 2, safeArea.Y + safeArea.W / 2) / screenSize;
            hudPart.AnchorMin = hudPart.AnchorMax =
                new Vector2(viewportPosition.X, viewportPosition.Y) - (safeAreaCenter - new Vector2(0.5f));
        }

        (Vector3 LeftExtent, Vector3 RightExtent) PlaceHand(
            SceneObject pivot, float depthPerCard, float leftViewportX, float rightViewportX, float viewportY)
        {
            var farLeft = camera.ViewportToWorld(new(leftViewportX, viewportY, handDistance));
            var farRight = camera.ViewportToWorld(new(rightViewportX, viewportY, handDistance));
            // Each card in a hand lies nearer to the camera than the card below it. The view narrows towards the
            // camera, so a full hand must fit into the view at the distance of its top card.
            var handDepth = depthPerCard * handSettings.maxCards;
            var nearLeft = farLeft - camera.ViewportToRay(new(leftViewportX, viewportY)).Direction * handDepth;
            var nearRight = farRight - camera.ViewportToRay(new(rightViewportX, viewportY)).Direction * handDepth;
            pivot.Position = farRight with { X = (nearLeft.X + nearRight.X) / 2 };
            return (nearLeft, nearRight);
        }
    }

    float InterpolateByAspect(float valueFor4By3, float valueFor16By9) =>
        valueFor4By3 + (MathF.Min(World.Screen.Aspect, Aspect16By9) - Aspect4By3)
            / (Aspect16By9 - Aspect4By3) * (valueFor16By9 - valueFor4By3);
}
