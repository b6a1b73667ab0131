/*
 * Moves the row of rewards: out of the chest at the start, and sideways whenever an item must come
 * to the middle. FlyRewardsOutOfChest holds back Update through canUpdateScales until the items
 * lie in their places. Snap and the click handlers turn an item into a scroll fraction with
 * GetFractionThatCenters and pass it to ScrollTo.
 */
using Korvu.Engine.Tweens;

namespace Korvu.Game.Screens.Rewards.Opening;

public sealed partial class UI_RewardOpening_RewardScroller
{
    IEnumerator FlyRewardsOutOfChest()
    {
        // Update would overwrite the scales and turn items over while they fly.
        canUpdateScales = false;
        foreach (var item in allSpawnedCards)
            item.childTransform.LocalScale = Vector3.Zero;
        // The layout sets the positions of the rewards only in the next frame.
        yield return null;
        // Just the inner transform moves, because the layout owns the position of the item itself.
        // Local position zero is thus the item's place in the row.
        foreach (var item in allSpawnedCards)
        {
            item.childTransform.Position = chestCenter.Position;
            item.childTransform.LocalPosition += new Vector3(GetRandomOffset(), GetRandomOffset(), 0);
        }
        chestPainting.Object.SetActive(true);
        chestPainting.Color = Color.White;
        yield return Pause(1);
        // The first reward grows to full size because the row starts with it in the middle.
        for (var i = 0; i < allSpawnedCards.Count; i++)
        {
            var child = allSpawnedCards[i].childTransform;
            child.MoveLocalTo(Vector3.Zero, 1.5f).WithEase(Ease.InOutCubic);
            child.ScaleTo(i == 0 ? maxCardSize : minCardSize, 1.5f).WithEase(Ease.OutCubic);
        }
        chestPainting.Object.KillTweens();
        // The fade ends after 0.9 + 0.5 = 1.4 seconds, just before the rewards arrive at 1.5.
        chestPainting.FadeTo(0, 0.5f).WithDelay(0.9f);
        yield return Pause(2);
        // A skipped pause leaves the tweens unfinished, so they are stopped and the items put in
        // place by hand. The scales need no such step, as Update sets them from now on.
        foreach (var item in allSpawnedCards)
        {
            item.childTransform.KillTweens();
            item.childTransform.LocalPosition = Vector3.Zero;
        }
        skipButton.SetActive(true);
        canUpdateScales = true;

        // A click sets isSkippingChestAnimation, which stays set until CleanUp, so it cuts short
        // the current pause and the later ones too.
        IEnumerator Pause(float seconds)
        {
            for (var time = 0f; time < seconds && !isSkippingChestAnimation; time += Time.Delta)
                yield return null;
        }

        // The result lies within 0.2 of an item distance to either side.
        static float GetRandomOffset() => (Random.Shared.NextSingle() - 0.5f) * 0.4f * ItemDistance;
    }

    /// <summary>
    /// MinBy keeps the first of equal items, so in the reversed list the right one wins a tie. The
    /// type argument selects the LINQ method, not the one that reverses the list in place. An empty
    /// list gives null.
    /// </summary>
    UI_RewardOpening_RewardItem ItemNearestToCenter =>
        allSpawnedCards.Reverse<UI_RewardOpening_RewardItem>().MinBy(item => MathF.Abs(GetOffsetFromCenter(item)))!;

    /// <summary>
    /// Waits until the row has slowed down. A new drag ends the wait without a snap, and
    /// EndDragging then starts another one.
    /// </summary>
    IEnumerator Snap()
    {
        while (!dragging && scrollRect.Velocity.Length() > MaxSpeedToSnap)
            yield return null;
        if (!dragging && allSpawnedCards.Count > 0)
            ScrollTo(GetFractionThatCenters(ItemNearestToCenter), seconds: 0.3f);
    }

    void ScrollTo(float scrolledFraction, float seconds)
    {
        // The row's own momentum and an earlier tween would otherwise move it at the same time as
        // the new one.
        scrollRect.Stop();
        scrollRect.Object.KillTweens();
        // The start is read once and each step interpolates from it: from 0.2 to 0.6, a progress
        // of 0.5 gives 0.4.
        Tween.Start(scrollRect.Object, seconds, () =>
        {
            var startPosition = scrollRect.ScrolledFraction.X;
            return progress => scrollRect.ScrolledFraction =
                new(startPosition + (scrolledFraction - startPosition) * progress, 0);
        });
    }

    /// <summary>
    /// Needs at least one item. The third of five evenly spaced items gives 0.5; a single item
    /// gives 0, which avoids dividing zero by zero.
    /// </summary>
    float GetFractionThatCenters(UI_RewardOpening_RewardItem item)
    {
        var (firstX, lastX) = (allSpawnedCards[0].Object.LocalPosition.X, allSpawnedCards[^1].Object.LocalPosition.X);
        return firstX == lastX ? 0 : Math.Clamp((item.Object.LocalPosition.X - firstX) / (lastX - firstX), 0, 1);
    }

    /// <summary>The unit is <see cref="ItemDistance"/>. Items on the left have a negative offset.</summary>
    float GetOffsetFromCenter(UI_RewardOpening_RewardItem item) =>
        (contentHolder.Object.LocalPosition.X + item.Object.LocalPosition.X - centerScreen.LocalPosition.X)
        / ItemDistance;
}
