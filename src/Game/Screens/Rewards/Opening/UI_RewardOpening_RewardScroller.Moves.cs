using Korvu.Engine.Tweens;

namespace Korvu.Game.Screens.Rewards.Opening;

// The animations of the row and its rewards.
public sealed partial class UI_RewardOpening_RewardScroller
{
    IEnumerator FlyOutOfChest()
    {
        canUpdateScales = false;
        foreach (var item in allSpawnedCards)
            item.childTransform.LocalScale = Vector3.Zero;
        // Waits for the layout, which sets the positions in the next frame.
        yield return null;
        foreach (var item in allSpawnedCards)
        {
            item.childTransform.Position = chestCenter.Position;
            item.childTransform.LocalPosition += new Vector3(GetRandomOffset(), GetRandomOffset(), 0);
        }
        chestPainting.Object.SetActive(true);
        chestPainting.Color = Color.White;
        yield return Pause(1);
        for (var i = 0; i < allSpawnedCards.Count; i++)
        {
            var card = allSpawnedCards[i].childTransform;
            card.MoveLocalTo(Vector3.Zero, 1.5f).WithEase(Ease.InOutCubic);
            card.ScaleTo(i == 0 ? maxCardSize : minCardSize, 1.5f).WithEase(Ease.OutCubic);
        }
        chestPainting.Object.KillTweens();
        chestPainting.FadeTo(0, 0.5f).WithDelay(0.9f);
        yield return Pause(2);
        foreach (var item in allSpawnedCards)
        {
            item.childTransform.KillTweens();
            item.childTransform.LocalPosition = Vector3.Zero;
        }
        skipButton.SetActive(true);
        canUpdateScales = true;

        // A click skips the pause.
        IEnumerator Pause(float seconds)
        {
            for (var time = 0f; time < seconds && !skipsPauses; time += Time.Delta)
                yield return null;
        }

        static float GetRandomOffset() => (Random.Shared.NextSingle() - 0.5f) * 0.4f * ItemDistance;
    }

    UI_RewardOpening_RewardItem ItemNearestToCenter =>
        allSpawnedCards.Reverse<UI_RewardOpening_RewardItem>().MinBy(item => MathF.Abs(GetOffsetFromCenter(item)))!;

    /// <summary>Waits until the row has slowed down, and then centres the item that is nearest to the middle.</summary>
    IEnumerator Snap()
    {
        while (!dragging && scrollRect.Velocity.Length() > SnapSpeed)
            yield return null;
        if (!dragging && allSpawnedCards.Count > 0)
            ScrollTo(GetScrollPosition(ItemNearestToCenter), 0.3f);
    }

    void ScrollTo(float scrollPosition, float seconds)
    {
        scrollRect.Stop();
        scrollRect.Object.KillTweens();
        Tween.Start(scrollRect.Object, seconds, () =>
        {
            var from = scrollRect.NormalizedPosition.X;
            return progress => scrollRect.NormalizedPosition = new(from + (scrollPosition - from) * progress, 0);
        });
    }

    /// <summary>The scroll position that shows the item in the middle: 0 for the first item, 1 for the last.</summary>
    float GetScrollPosition(UI_RewardOpening_RewardItem item)
    {
        var (firstX, lastX) = (allSpawnedCards[0].Object.LocalPosition.X, allSpawnedCards[^1].Object.LocalPosition.X);
        return firstX == lastX ? 0 : Math.Clamp((item.Object.LocalPosition.X - firstX) / (lastX - firstX), 0, 1);
    }

    /// <summary>The distance from the middle of the screen, in items. It is negative on the left.</summary>
    float GetOffsetFromCenter(UI_RewardOpening_RewardItem item) =>
        (contentHolder.Object.LocalPosition.X + item.Object.LocalPosition.X - centerScreen.LocalPosition.X)
        / ItemDistance;
}
