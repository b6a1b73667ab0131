using Korvu.Engine.Animation;
using Korvu.Engine.Tweens;

namespace Korvu.Game.UI.Tweening.ValueTweens;

/// <summary>An animation of a value, stored in <see cref="QVTween.Tweens"/>.</summary>
public struct Tween
{
    public bool IsAlive;
    public bool IsPaused;

    /// <summary>Distinguishes this tween from earlier tweens with the same index.</summary>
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

    // The next five fields are currently unused.
    public LoopType LoopType;
    public int LoopCount;
    public TweenSet? SetCallback;
    public TweenGet? GetCallback;
    public TweenHandle SequenceParent;

    /// <summary>
    /// If this tween is a sequence, the indexes of its first and its last tween, and otherwise 0. So a sequence cannot
    /// begin with the tween at index 0.
    /// </summary>
    public int SequenceStartIndex, SequenceEndIndex;

    /// <summary>
    /// When the tween starts, in seconds since the start of its sequence. Create the tween with <see cref="IsPaused"/>
    /// = true, so that it waits until then.
    /// </summary>
    public float SequenceTweenStartTime;

    public readonly bool IsSequenceTween() => SequenceStartIndex > 0;

    public readonly bool TweenStarted() => CurrentTime > 0;

    public readonly float EaseAmount(float _t) => Easing switch
    {
        Ease.AnimationCurve => EasingCurve?[_t]
            ?? throw new InvalidOperationException("Easing curve has not been set on this tween"),
        Ease.Custom => CustomEase?.Invoke(_t)
            ?? throw new InvalidOperationException("Easing callback has not been set on this tween"),
        _ => EaseFunc.FindFunction(Easing)?.Invoke(_t)
            ?? throw new InvalidOperationException($"Invalid easing enum: {Easing}"),
    };

    internal void Update(float elapsedSeconds)
    {
        if (elapsedSeconds > 0 && !TweenStarted())
            OnStartCallback?.Invoke();
        CurrentTime += elapsedSeconds;
        if (CurrentTime > Duration)
            (IsAlive, CurrentTime) = (false, Duration);
        UpdateCallback?.Invoke(EaseAmount(CurrentTime / Duration), Start, End, Target);
    }
}
