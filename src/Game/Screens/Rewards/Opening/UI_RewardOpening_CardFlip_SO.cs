/*
 * Sets the pace of the two halves of a turn, first the back narrowing and then the front widening;
 * Standard is one shared instance, so changing its fields affects all rewards that use it.
 */
using Korvu.Engine.Tweens;

namespace Korvu.Game.Screens.Rewards.Opening;

/// <summary>How a reward turns over. Durations are in seconds.</summary>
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
