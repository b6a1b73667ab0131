using Korvu.Engine.Tweens;
using Korvu.Environment;

namespace Korvu.Game.Screens.Battle;

// Places the HUD over the board, and the hands between its parts.
public sealed partial class PNL_GameplayUI
{
    const float Narrow = 4f / 3, Wide = 16f / 9, PostMargin = 24, DeckEdge = 0.978f;

    static CardAnimator Tuning => GameplayService.cardAnimationSettings;

    void AlignUI()
    {
        debugPauseBlocker.SetActive(false);
        player.SetName(GameplayService.Account.DisplayName);
        Get<CanvasGroup>()!.FadeTo(1, 0.3f);
        Align();
    }

    void AlignAnew()
    {
        StartRoutine(AfterArena());

        // The arena's camera learns the new shape of the window in the same frame, perhaps later than this.
        IEnumerator AfterArena()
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
        var (own, other) = (Anchor(player.powerImage.RectTransform, screen.playerPowerHolder.Object),
            Follow(screen.opponentPowerHolder.Object, opponent.powerImage.RectTransform));
        Anchor(player.deckCount.Background, screen.playerDeck);
        // The opponent's deck stays at the edge of the screen, whatever its shape.
        var rest = screen.opponentDeck.Position;
        screen.opponentDeck.Position =
            camera.ViewportToRay(new(DeckEdge, camera.WorldToViewport(rest).Y)).Intersect(rest, Vector3.UnitY) ?? rest;
        Anchor(opponent.deckCount.Background, screen.opponentDeck);
        var (hand, played, size) = (Tuning.RearrangeHand, Tuning.Played, World.Screen.Size);
        var distance = ByShape(hand.distanceFromCamera4By3, hand.distanceFromCamera16By9);
        var (start, end) = (own.X + hand.playerLeftPadding, rightExtentRect.AnchorMin.X - hand.playerRightPadding);
        (screen.playerHandLeftExtent, screen.playerHandRightExtent) =
            Spread(screen.playerHandPivot, hand.playerCardHeightGap,
                new(start, hand.playerBottomPadding), new(end, hand.playerBottomPadding));
        // The post with the gong covers everything behind it.
        var post = 1 - (EndTurnPost.Size.X + PostMargin) / RectTransform.Of(Object).Size.X;
        screen.handReadingEnd = float.Lerp(screen.playerHandLeftExtent.X, screen.playerHandRightExtent.X,
            (post - start) / (end - start));
        (screen.opponentHandLeftExtent, screen.opponentHandRightExtent) =
            Spread(screen.opponentHandPivot, hand.opponentCardHeightGap,
                new(leftExtentRect.AnchorMin.X + hand.opponentLeftPadding, 1 - hand.opponentTopPadding),
                new(other.X - hand.opponentRightPadding, 1 - hand.opponentTopPadding));
        screen.cardPreviewPoint.Position = camera.ScreenToWorld(new(size.X * 0.875f, size.Y / 2, distance));
        // Each player's cards appear in front of the own creature.
        var near = ByShape(played.distanceFromCamera4By3, played.distanceFromCamera16By9);
        screen.playerSpellPivot.Position = camera.ScreenToWorld(new(size.X * 0.125f, size.Y * 0.55f, near));
        // The opponent's card is shown in front of the gong, which is not needed during the opponent's turn. The deck
        // beside it stays visible.
        screen.opponentSpellPivot.Position = camera.ScreenToWorld(new(size.X * 0.898f, size.Y * 0.5f, distance));
        CardAnimation.RearrangeHand(true);
        CardAnimation.RearrangeHand(false);

        // Returns the ends of a hand on a plane in front of the camera. Its cards are stacked towards the camera.
        (Vector3 Left, Vector3 Right) Spread(SceneObject pivot, float gap, Vector2 left, Vector2 right)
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
    Vector2 Follow(SceneObject thing, RectTransform part)
    {
        if (Camera is not { } camera)
            return Vector2.Zero;
        var (area, at, safe) = (RectTransform.Of(Object), Object.ToLocal(part.Object.Position), World.Screen.SafeArea);
        var share = (new Vector2(at.X, at.Y) - area.Rect.Min) / area.Size;
        var seen = (new Vector2(safe.X, safe.Y) + share * new Vector2(safe.Z, safe.W)) / World.Screen.Size;
        thing.Position = camera.ViewportToRay(seen).Intersect(thing.Position, Vector3.UnitY) ?? thing.Position;
        return seen;
    }

    static Camera? Camera => World.Current.Find<EnvironmentManager>()?.environmentCamera.OrNull();

    /// <summary>
    /// Returns a value between those for the two usual screen shapes. Wider screens have no more height for cards, so
    /// they use the second value.
    /// </summary>
    float ByShape(float narrow, float wide) =>
        narrow + (MathF.Min(World.Screen.Aspect, Wide) - Narrow) / (Wide - Narrow) * (wide - narrow);

    /// <summary>Places a part of the HUD over an object of the board.</summary>
    Vector2 Anchor(RectTransform part, SceneObject thing)
    {
        if (Camera is not { } camera)
            return Vector2.Zero;
        var (seen, full, safe) = (camera.WorldToViewport(thing.Position), World.Screen.Size, World.Screen.SafeArea);
        var anchor = new Vector2(seen.X - 0.5f * (safe.X / full.X - (full.X - safe.X - safe.Z) / full.X),
            seen.Y - 0.5f * (safe.Y / full.Y - (full.Y - safe.Y - safe.W) / full.Y));
        (part.AnchorMin, part.AnchorMax) = (anchor, anchor);
        return anchor;
    }
}
