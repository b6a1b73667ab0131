/*
 * Turns a reward from its back to its front by narrowing one side to nothing and then widening the
 * other. SetRewardData prepares it face down, FlipCard starts the turn once allowedToFlip is set,
 * and the Flip routine takes it through trembling, both halves and the callbacks. Subclasses
 * supply the rarity, which sets the length of the trembling, and can hook in at the start and the
 * end.
 */
using Korvu.Engine.Tweens;
using Korvu.Game.Cards.Faces;
using SkiaSharp;

namespace Korvu.Game.Screens.Rewards.Opening;

/// <summary>A reward that is face down at first and turns over once.</summary>
public abstract partial class UI_RewardOpening_RewardItem : Component
{
    public SceneObject childTransform = null!, rewardBack = null!, reward = null!;
    public SceneObject? highlightParent, FlipParticle;
    public RectTransform rect = null!;
    public UI_RewardOpening_CardFlip_SO cardFlipTimings = UI_RewardOpening_CardFlip_SO.Standard;
    public bool flipped, allowedToFlip;

    /// <summary>Called when this reward has turned over, even if other rewards are still face down.</summary>
    public Action? OnAllRewardsFlipped;

    bool skipsSuspense;

    public bool IsTrembling { get; private set; }

    /// <summary>
    /// flipped is already true when the turn starts, so the hidden back is what shows that the
    /// first half is over.
    /// </summary>
    public bool IsFrontVisible => flipped && !rewardBack.IsActiveSelf;

    public virtual bool IsNewCard => false;

    internal virtual bool IsFrontReadyToShow => true;

    /// <summary>0 if no title appears above the revealed reward.</summary>
    public virtual LocID Title => 0;

    public virtual CardRarityEnum Rarity => CardRarityEnum.Common;

    internal virtual SKColor TitleColor => Emblems.GetRarityColor(Rarity);

    public virtual void SetRewardData(RewardData reward, Action OnAllRewardsFlipped)
    {
        this.OnAllRewardsFlipped = OnAllRewardsFlipped;
        rewardBack.SetActive(true);
        // The front must be painted before the reward turns over. An inactive front would not be painted, so a width
        // of 0 hides it.
        this.reward.LocalScale = new(0, 1, 1);
    }

    public void FlipCard()
    {
        if (!allowedToFlip || flipped)
            return;
        StartRoutine(Flip());
        // Set at once and not at the end, so a second call during the turn does nothing.
        flipped = true;
    }

    /// <summary>
    /// Also works before the turn starts: the flag stays set, and the trembling is then left out
    /// entirely.
    /// </summary>
    public void SkipSuspense() => skipsSuspense = true;

    public virtual void OnFlippingStarted() { }

    public virtual void OnFlippedEnded() { }

    float SuspenseSeconds =>
        Rarity switch
        {
            CardRarityEnum.Legendary => 1.3f,
            CardRarityEnum.Epic => 0.7f,
            CardRarityEnum.Rare => 0.25f,
            _ => 0
        };

    IEnumerator Flip()
    {
        IsTrembling = SuspenseSeconds > 0;
        for (var time = 0f; time < SuspenseSeconds && !skipsSuspense; time += Time.Delta)
        {
            // Tension rises from 0 towards 1. Halfway it is 0.5, so the shake has an amplitude of
            // 5.5 units and the back is 3% larger.
            var tension = time / SuspenseSeconds;
            rewardBack.LocalPosition = new Vector3(MathF.Sin(time * 71), MathF.Sin(time * 53), 0) * (2 + tension * 7);
            rewardBack.LocalScale = new(1 + tension * 0.06f);
            highlightParent!.LocalScale = new(1 + tension * 0.16f + MathF.Sin(time * 40) * 0.02f);
            yield return null;
        }
        IsTrembling = false;
        (rewardBack.LocalPosition, rewardBack.LocalScale) = (Vector3.Zero, Vector3.One);
        OnFlippingStarted();
        yield return ScaleWidth(rewardBack, 0, cardFlipTimings.firstHalfCardFlipDuration,
            cardFlipTimings.firstHalfCardFlipCurve);
        rewardBack.SetActive(false);
        yield return ScaleWidth(reward, 1, cardFlipTimings.secondHalfCardFlipDuration,
            cardFlipTimings.secondHalfCardFlipCurve);
        FlipParticle?.SetActive(true);
        // Runs before OnFlippedEnded, so the listener hears of the turn before a subclass does its
        // closing work.
        OnAllRewardsFlipped?.Invoke();
        OnFlippedEnded();

        WaitCondition ScaleWidth(SceneObject visibleSide, float scale, float seconds, EaseDelegate curve)
        {
            visibleSide.ScaleTo(new Vector3(scale, 1, 1), seconds).WithEase(curve);
            // The light changes its width with the side in view, so both seem to turn as one body.
            highlightParent?.ScaleTo(new Vector3(scale, 1, 1), seconds).WithEase(curve);
            return Wait.Seconds(seconds);
        }
    }
}
