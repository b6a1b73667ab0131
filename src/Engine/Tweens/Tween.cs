/*
 * Runs one animation over time. The constructor calls Restart, which registers the tween with the
 * TweenRunner of its world, and the runner then calls Step once per frame. When the delay is over,
 * Step creates the apply function and passes it the eased progress until the time is up. Clearing
 * IsAlive ends the tween, and the runner drops it after its loop.
 */
namespace Korvu.Engine.Tweens;

/// <summary>An animation that also ends when its target is destroyed.</summary>
public sealed class Tween : WaitCondition
{
    readonly World world;
    readonly Func<Action<float>> createApplyFunction;

    /// <summary>
    /// Null until the delay is over. Restart clears it, so that the start values are read again.
    /// </summary>
    Action<float>? apply;

    EaseDelegate easing = EaseFunc.OutQuad;

    // A custom easing may end at a value other than 1.
    float finalEasingValue = 1;

    double secondsSinceDelayEnd;
    /// <summary>
    /// Lets Step notice that apply has called Restart, which leaves IsAlive true.
    /// </summary>
    int startCount;

    Tween(SceneObject? target, float seconds, Func<Action<float>> createApplyFunction)
    {
        world = target?.Scene.World ?? World.Current;
        (Target, Seconds, this.createApplyFunction) = (target, seconds, createApplyFunction);
        Restart();
    }

    public SceneObject? Target { get; }

    /// <summary>Does not include the delay.</summary>
    public float Seconds { get; }

    public float Delay { get; private set; }

    public bool IsAlive { get; private set; }

    public override bool KeepWaiting => IsAlive;

    event Action? Completed;

    /// <param name="createApplyFunction">
    /// Called after the delay. Returns the function that applies the progress of the animation in each frame.
    /// </param>
    public static Tween Start(SceneObject? target, float seconds, Func<Action<float>> createApplyFunction) =>
        new(target, seconds, createApplyFunction);

    public static Tween Start(SceneObject? target, float seconds, Action<float> apply) =>
        new(target, seconds, () => apply);

    /// <summary>
    /// The sort is stable, so calls with the same time keep their order. The last time is the
    /// duration.
    /// </summary>
    public static Tween Sequence(SceneObject? target, IEnumerable<(float Time, Action Call)> calls)
    {
        var sortedCalls = calls.OrderBy(call => call.Time).ToArray();
        var seconds = sortedCalls.Length == 0 ? 0 : sortedCalls[^1].Time;
        return new Tween(target, seconds, () =>
        {
            // Created together with the apply function, so a restart plays the sequence from its
            // beginning.
            var nextIndex = 0;
            return progress =>
            {
                // The test for 1 runs the remaining calls at the end even if rounding puts
                // progress * seconds just below the last time. The times only hold with linear
                // easing.
                while (nextIndex < sortedCalls.Length
                    && (progress >= 1 || sortedCalls[nextIndex].Time <= progress * seconds))
                    sortedCalls[nextIndex++].Call();
            };
        }).WithEase(Ease.Linear);
    }

    /// <summary>
    /// Snap applies 1 from the first frame after the delay, but the tween still lasts its full
    /// duration.
    /// </summary>
    public Tween WithEase(Ease ease) => ease switch
    {
        Ease.Snap => WithEase(static _ => 1),
        Ease.Unset => WithEase(EaseFunc.OutQuad, 1),
        _ => WithEase(EaseFunc.FindFunction(ease) ?? EaseFunc.OutQuad, 1),
    };

    public Tween WithEase(EaseDelegate customEasing) => WithEase(customEasing, customEasing(1));

    /// <summary>
    /// Keeps the time that has already passed. If 0.5 s of a 1 s delay are over, a new delay of 3 s
    /// changes -0.5 to -2.5.
    /// </summary>
    public Tween WithDelay(float seconds)
    {
        secondsSinceDelayEnd -= seconds - Delay;
        Delay = seconds;
        return this;
    }

    /// <summary>The action is not called if the animation is killed.</summary>
    public Tween Then(Action call)
    {
        Completed += call;
        return this;
    }

    public void Kill() => IsAlive = false;

    /// <summary>
    /// Runs the delay again. A living tween is already registered, so only its time and apply
    /// function are reset.
    /// </summary>
    public void Restart()
    {
        startCount++;
        (secondsSinceDelayEnd, apply) = (-Delay, null);
        if (IsAlive)
            return;
        IsAlive = true;
        world.Tweens.Add(this);
    }

    /// <summary>
    /// Skips the rest of the delay too: with 1 s of delay left and a duration of 2 s, it steps by 3
    /// s.
    /// </summary>
    public void Complete()
    {
        if (IsAlive)
            Step(Seconds - secondsSinceDelayEnd);
    }

    internal void Step(double seconds)
    {
        if (Target is { IsDestroyed: true })
            Kill();
        if (!IsAlive)
            return;
        secondsSinceDelayEnd += seconds;
        if (secondsSinceDelayEnd < 0)
            return;
        var startCountBefore = startCount;
        apply ??= createApplyFunction();
        // With a duration of 0, this is true at once, so the division below is not reached.
        var isOver = secondsSinceDelayEnd >= Seconds;
        apply(isOver ? finalEasingValue : easing((float)(secondsSinceDelayEnd / Seconds)));
        // The call of apply may have killed or restarted the animation.
        if (!isOver || !IsAlive || startCountBefore != startCount)
            return;
        // Cleared before the event, so that a handler can call Restart and have the tween run
        // again.
        IsAlive = false;
        Completed?.Invoke();
    }

    Tween WithEase(EaseDelegate newEasing, float newFinalEasingValue)
    {
        (easing, finalEasingValue) = (newEasing, newFinalEasingValue);
        return this;
    }
}
