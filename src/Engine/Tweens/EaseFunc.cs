/*
 * Computes easing curves, which turn the elapsed fraction of an animation, from 0 to 1, into its
 * progress. FindFunction looks up the curve of an Ease value by its position in Functions, and
 * Tween falls back to OutQuad if it gets null. Many curves are derived from another one through
 * Mirrored or InOut, so a change to InQuad also changes OutQuad and InOutQuad. The pulse and shake
 * functions are not in the table. They end at about 0 instead of 1.
 */
using static System.MathF;

namespace Korvu.Engine.Tweens;

/// <summary>The functions behind the values of <see cref="Ease"/>, and functions for pulsing and shaking.</summary>
public static class EaseFunc
{
    /// <summary>
    /// InOut halves the dip of its curve, so InOutBack needs a greater strength. Both curves then
    /// dip about 0.1 below 0.
    /// </summary>
    const float BackStrength = 1.70158f, InOutBackStrength = BackStrength * 1.525f;

    // In the order of Ease. The first function is for Ease.Unset.
    static readonly EaseDelegate[] Functions =
    [
        Linear, Linear,
        InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic,
        InQuart, OutQuart, InOutQuart,
        InQuint, OutQuint, InOutQuint, InExpo, OutExpo, InOutExpo, InCirc, OutCirc, InOutCirc, InElastic,
        OutElastic, InOutElastic,
        InBack, OutBack, InOutBack, InBounce, OutBounce, InOutBounce,
    ];

    /// <summary>
    /// Snap is tested first because the table has no entry for it. Other values outside the table
    /// give null.
    /// </summary>
    public static EaseDelegate? FindFunction(Ease ease) =>
        ease == Ease.Snap ? Snap : ease >= 0 && (int)ease < Functions.Length ? Functions[(int)ease] : null;

    public static float Linear(float _t) => _t;

    public static float Snap(float _t) => _t > 0.5f ? 1 : 0;

    public static float InSine(float _t) => 1 - Cos(_t * PI / 2);

    public static float OutSine(float _t) => Sin(_t * PI / 2);

    public static float InOutSine(float _t) => (1 - Cos(_t * PI)) / 2;

    public static float InQuad(float _t) => _t * _t;

    public static float OutQuad(float _t) => Mirrored(InQuad, _t);

    public static float InOutQuad(float _t) => InOut(InQuad, _t);

    public static float InCubic(float _t) => _t * _t * _t;

    public static float OutCubic(float _t) => Mirrored(InCubic, _t);

    public static float InOutCubic(float _t) => InOut(InCubic, _t);

    public static float InQuart(float _t) => _t * _t * _t * _t;

    public static float OutQuart(float _t) => Mirrored(InQuart, _t);

    public static float InOutQuart(float _t) => InOut(InQuart, _t);

    public static float InQuint(float _t) => _t * _t * _t * _t * _t;

    public static float OutQuint(float _t) => Mirrored(InQuint, _t);

    public static float InOutQuint(float _t) => InOut(InQuint, _t);

    /// <summary>
    /// Gives about 0.001 at 0, so OutExpo ends near 0.999. For an Ease value, Tween applies exactly
    /// 1 at the end.
    /// </summary>
    public static float InExpo(float _t) => Pow(2, 10 * (_t - 1));

    public static float OutExpo(float _t) => Mirrored(InExpo, _t);

    public static float InOutExpo(float _t) => InOut(InExpo, _t);

    public static float InCirc(float _t) => 1 - Sqrt(1 - _t * _t);

    public static float OutCirc(float _t) => Mirrored(InCirc, _t);

    public static float InOutCirc(float _t) => InOut(InCirc, _t);

    public static float InElastic(float _t) => Mirrored(OutElastic, _t);

    /// <summary>
    /// The sine has a period of 0.3 and begins at -1, which puts the start of the curve at 0.
    /// Without the special case, the curve would end at about 1.0005.
    /// </summary>
    public static float OutElastic(float _t) =>
        _t is 0 or 1 ? _t : Pow(2, -10 * _t) * Sin((_t - 0.075f) * Tau / 0.3f) + 1;

    public static float InOutElastic(float _t)
    {
        if (_t is 0 or 1)
            return _t;
        // Runs from -1 to 1. In the middle, swing is -0.5 and both branches give 0.5, so the
        // halves join.
        var fromMiddle = 2 * _t - 1;
        var swing = Pow(2, -10 * Abs(fromMiddle)) * Sin((fromMiddle - 0.1125f) * Tau / 0.45f) / 2;
        return fromMiddle < 0 ? -swing : swing + 1;
    }

    public static float InBack(float _t) => InBackWithStrength(_t, BackStrength);

    public static float OutBack(float _t) => Mirrored(InBack, _t);

    public static float InOutBack(float _t) => InOut(static t => InBackWithStrength(t, InOutBackStrength), _t);

    public static float InBounce(float _t) => Mirrored(OutBounce, _t);

    /// <summary>Moves like a ball that falls from 0 to a floor at 1, and bounces three times.</summary>
    public static float OutBounce(float _t)
    {
        // In this unit, the ball lands at 1, 2, 2.5 and 2.75.
        var time = _t * 2.75f;
        return time switch
        {
            < 1 => time * time,
            < 2 => Bounce(start: 1, end: 2),
            < 2.5f => Bounce(start: 2, end: 2.5f),
            _ => Bounce(start: 2.5f, end: 2.75f),
        };

        // A parabola that touches the floor at start and end. Between 1 and 2 it peaks at 1.5,
        // where the result is 1 - 0.5 * 0.5 = 0.75.
        float Bounce(float start, float end) => 1 - (time - start) * (end - time);
    }

    public static float InOutBounce(float _t) => InOut(InBounce, _t);

    public static float PulseSin(float _t) => (Sin((_t - 0.25f) * Tau) + 1) / 2;

    /// <summary>
    /// 80 radians are almost 13 swings per animation.
    /// </summary>
    public static float PulseSinShake(float _t) => PulseSinShakeFreq(shakeFrequency: 80)(_t);

    public static float SinShake(float _t) => SinShakeFreq(shakeFrequency: 80)(_t);

    /// <summary>
    /// Stays between 0 and 1, whereas SinShakeFreq swings to both sides of 0.
    /// </summary>
    public static EaseDelegate PulseSinShakeFreq(float shakeFrequency) =>
        _t => PulseSin(_t) * (Sin(shakeFrequency * _t) + 1) / 2;

    /// <param name="shakeFrequency">In radians per animation.</param>
    public static EaseDelegate SinShakeFreq(float shakeFrequency) => _t => PulseSin(_t) * Sin(shakeFrequency * _t);

    /// <summary>
    /// A half circle that is 1 in the middle. Outside 0 to 1, the root is NaN.
    /// </summary>
    public static float PulseCircular(float _t) => Sqrt(1 - (2 * _t - 1) * (2 * _t - 1));

    /// <summary>
    /// Turns the curve by 180 degrees: OutQuad at 0.25 is 1 - 0.75 * 0.75 = 0.4375.
    /// </summary>
    static float Mirrored(EaseDelegate curve, float t) => 1 - curve(1 - t);

    /// <summary>
    /// InOutQuad gives 0.125 at 0.25 and 0.875 at 0.75.
    /// </summary>
    static float InOut(EaseDelegate easeIn, float t) => t < 0.5f ? easeIn(2 * t) / 2 : 1 - easeIn(2 - 2 * t) / 2;

    /// <summary>
    /// Negative until t reaches strength / (strength + 1), which is about 0.63 for BackStrength,
    /// and 1 at t = 1.
    /// </summary>
    static float InBackWithStrength(float t, float strength) => t * t * ((strength + 1) * t - strength);
}
