using static System.MathF;

namespace Korvu.Engine.Tweens;

/// <summary>
/// The easing functions for <see cref="Ease"/>, based on Robert Penner's, and functions for pulsing and shaking.
/// </summary>
public static class EaseFunc
{
    const float BackStrength = 1.70158f, InOutBackStrength = BackStrength * 1.525f;

    // In the order of Ease, which begins with Unset and Linear.
    static readonly EaseDelegate[] Functions =
    [
        Linear, Linear,
        InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic,
        InQuart, OutQuart, InOutQuart,
        InQuint, OutQuint, InOutQuint, InExpo, OutExpo, InOutExpo, InCirc, OutCirc, InOutCirc, InElastic,
        OutElastic, InOutElastic,
        InBack, OutBack, InOutBack, InBounce, OutBounce, InOutBounce,
    ];

    /// <summary>Returns null for values without a fixed function, such as <see cref="Ease.Custom"/>.</summary>
    public static EaseDelegate? Of(Ease ease) =>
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

    public static float InExpo(float _t) => Pow(2, 10 * (_t - 1));

    public static float OutExpo(float _t) => Mirrored(InExpo, _t);

    public static float InOutExpo(float _t) => InOut(InExpo, _t);

    public static float InCirc(float _t) => 1 - Sqrt(1 - _t * _t);

    public static float OutCirc(float _t) => Mirrored(InCirc, _t);

    public static float InOutCirc(float _t) => InOut(InCirc, _t);

    public static float InElastic(float _t) => Mirrored(OutElastic, _t);

    public static float OutElastic(float _t) =>
        _t is 0 or 1 ? _t : Pow(2, -10 * _t) * Sin((_t - 0.075f) * Tau / 0.3f) + 1;

    public static float InOutElastic(float _t)
    {
        if (_t is 0 or 1)
            return _t;
        var fromMiddle = 2 * _t - 1;
        var swing = Pow(2, -10 * Abs(fromMiddle)) * Sin((fromMiddle - 0.1125f) * Tau / 0.45f) / 2;
        return fromMiddle < 0 ? -swing : swing + 1;
    }

    public static float InBack(float _t) => Overshoot(_t, BackStrength);

    public static float OutBack(float _t) => Mirrored(InBack, _t);

    public static float InOutBack(float _t) => InOut(static t => Overshoot(t, InOutBackStrength), _t);

    public static float InBounce(float _t) => Mirrored(OutBounce, _t);

    public static float OutBounce(float _t) => _t switch
    {
        < 1 / 2.75f => Hop(_t, 0, 0),
        < 2 / 2.75f => Hop(_t, 1.5f, 0.75f),
        < 2.5f / 2.75f => Hop(_t, 2.25f, 0.9375f),
        _ => Hop(_t, 2.625f, 0.984375f),
    };

    public static float InOutBounce(float _t) => InOut(InBounce, _t);

    /// <summary>Rises from 0 to 1 and falls back to 0.</summary>
    public static float PulseSin(float _t) => (Sin((_t - 0.25f) * Tau) + 1) / 2;

    public static float PulseSinShake(float _t) => PulseSinShakeFreq(80)(_t);

    public static float SinShake(float _t) => SinShakeFreq(80)(_t);

    /// <summary>Like <see cref="PulseSin"/>, but vibrating. The frequency is in radians per animation.</summary>
    public static EaseDelegate PulseSinShakeFreq(float shakeFrequency) =>
        _t => PulseSin(_t) * (Sin(shakeFrequency * _t) + 1) / 2;

    /// <summary>Oscillates around 0. The movement first becomes stronger and then weaker.</summary>
    public static EaseDelegate SinShakeFreq(float shakeFrequency) => _t => PulseSin(_t) * Sin(shakeFrequency * _t);

    public static float PulseCircular(float _t) => Sqrt(1 - (2 * _t - 1) * (2 * _t - 1));

    /// <summary>Mirrors a function: a slow start becomes a slow end.</summary>
    static float Mirrored(EaseDelegate curve, float t) => 1 - curve(1 - t);

    /// <summary>Uses the function in the first half, and its mirror image in the second half.</summary>
    static float InOut(EaseDelegate curve, float t) => t < 0.5f ? curve(2 * t) / 2 : 1 - curve(2 - 2 * t) / 2;

    static float Overshoot(float t, float strength) => t * t * ((strength + 1) * t - strength);

    static float Hop(float t, float center, float minimum)
    {
        var offset = t - center / 2.75f;
        return 7.5625f * offset * offset + minimum;
    }
}
