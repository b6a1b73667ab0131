using Korvu.Engine.Animation;
using Korvu.Engine.Tweens;

namespace Korvu.Game.UI.Tweening.Slots;

/// <summary>A tween as plain data in a slot of <see cref="QVTween"/>.</summary>
public struct Tween
{
    public bool IsAlive;
    public bool IsPaused;

    /// <summary>How many tweens have used this slot.</summary>
    public int Generation;

    public float Duration;
    public float CurrentTime;
    public Ease Easing;
    public UpdateType UpdateType;
    public Curve? EasingCurve;
    public EaseDelegate? CustomEase;

    public Action? OnStartCallback;

    public Vector4 Start, End;
    public EngineObject? Target;
    public TweenUpdate? UpdateCallback;

    // QVTween ignores these fields. The code that creates a tween may use them.
    public LoopType LoopType;
    public int LoopCount;
    public TweenSet? SetCallback;
    public TweenGet? GetCallback;
    public TweenHandle SequenceParent;

    /// <summary>
    /// If this tween is a sequence, the slots of its first and its last part. Otherwise, the first index is 0.
    /// </summary>
    public int SequenceStartIndex, SequenceEndIndex;

    /// <summary>How many seconds after the start of its sequence this tween starts. Until then it is paused.</summary>
    public float SequenceTweenStartTime;

    public readonly bool IsSequenceTween() => SequenceStartIndex > 0;

    public readonly bool TweenStarted() => CurrentTime > 0;

    public readonly float EaseAmount(float _t) => Easing switch
    {
        Ease.AnimationCurve => EasingCurve?[_t]
            ?? throw new InvalidOperationException("Easing curve has not been set on this tween"),
        Ease.Custom => CustomEase?.Invoke(_t)
            ?? throw new InvalidOperationException("Easing callback has not been set on this tween"),
        _ => EaseFunc.Of(Easing)?.Invoke(_t) ?? throw new InvalidOperationException($"Invalid easing enum: {Easing}"),
    };

    internal void Update(float seconds)
    {
        if (seconds > 0 && !TweenStarted())
            OnStartCallback?.Invoke();
        CurrentTime += seconds;
        if (CurrentTime > Duration)
            (IsAlive, CurrentTime) = (false, Duration);
        UpdateCallback?.Invoke(EaseAmount(CurrentTime / Duration), Start, End, Target);
    }
}
