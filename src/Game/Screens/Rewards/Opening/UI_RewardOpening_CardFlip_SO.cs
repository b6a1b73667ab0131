using Korvu.Engine.Tweens;

namespace Korvu.Game.Screens.Rewards.Opening;

/// <summary>
/// The timing of the animation in which a reward turns over. The first half hides the back, and the second
/// half shows the front.
/// </summary>
public sealed record UI_RewardOpening_CardFlip_SO
{
    public float firstHalfCardFlipDuration = 1;
    public EaseDelegate firstHalfCardFlipCurve = EaseFunc.Linear;
    public float secondHalfCardFlipDuration = 1;
    public EaseDelegate secondHalfCardFlipCurve = EaseFunc.Linear;

    public static UI_RewardOpening_CardFlip_SO Standard { get; } = new()
    {
        firstHalfCardFlipDuration = 0.18f, firstHalfCardFlipCurve = EaseFunc.InQuad,
        secondHalfCardFlipDuration = 0.32f, secondHalfCardFlipCurve = EaseFunc.OutBack,
    };
}
