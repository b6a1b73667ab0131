namespace Korvu.Engine.Tweens;

/// <summary>
/// An animation of a value. It starts automatically, runs in game time and ends when its target is destroyed. A routine
/// can yield the tween to wait for its end.
/// </summary>
public sealed class Tween : WaitCondition
{
    readonly World world;
    readonly Func<Action<float>> begin;
    Action<float>? apply;
    EaseDelegate curve = EaseFunc.OutQuad;
    float finalProgress = 1;
    double elapsed;
    int startCount;

    Tween(SceneObject? target, float seconds, Func<Action<float>> begin)
    {
        world = target?.Scene.World ?? World.Current;
        (Target, Seconds, this.begin) = (target, seconds, begin);
        Restart();
    }

    public SceneObject? Target { get; }

    /// <summary>The duration without the delay.</summary>
    public float Seconds { get; }

    public float Delay { get; private set; }

    /// <summary>Whether the animation is running or waits for its delay.</summary>
    public bool IsAlive { get; private set; }

    public override bool KeepWaiting => IsAlive;

    event Action? Completed;

    /// <summary>
    /// Creates a custom animation. <paramref name="begin"/> is called after the delay. It returns the function that is
    /// called in each frame with the progress, from 0 to 1.
    /// </summary>
    public static Tween Start(SceneObject? target, float seconds, Func<Action<float>> begin) =>
        new(target, seconds, begin);

    public static Tween Start(SceneObject? target, float seconds, Action<float> apply) =>
        new(target, seconds, () => apply);

    /// <summary>Calls each action at its time, in seconds after the start.</summary>
    public static Tween Sequence(SceneObject? target, IEnumerable<(float Time, Action Call)> calls)
    {
        var sortedCalls = calls.OrderBy(call => call.Time).ToArray();
        var seconds = sortedCalls.Length == 0 ? 0 : sortedCalls[^1].Time;
        return new Tween(target, seconds, () =>
        {
            var next = 0;
            return progress =>
            {
                while (next < sortedCalls.Length && (progress >= 1 || sortedCalls[next].Time <= progress * seconds))
                    sortedCalls[next++].Call();
            };
        }).WithEase(Ease.Linear);
    }

    /// <summary>Sets the easing. By default, the animation slows down at its end.</summary>
    public Tween WithEase(Ease ease) => ease switch
    {
        Ease.Snap => WithEase(static _ => 1),
        Ease.Unset => WithEase(EaseFunc.OutQuad, 1),
        _ => WithEase(EaseFunc.Of(ease) ?? EaseFunc.OutQuad, 1),
    };

    /// <summary>Sets a custom easing function, which need not end at 1.</summary>
    public Tween WithEase(EaseDelegate customCurve) => WithEase(customCurve, customCurve(1));

    public Tween WithDelay(float seconds)
    {
        elapsed -= seconds - Delay;
        Delay = seconds;
        return this;
    }

    /// <summary>Adds an action for the end. It is not called if the animation is killed.</summary>
    public Tween Then(Action call)
    {
        Completed += call;
        return this;
    }

    /// <summary>Stops the animation and leaves the value as it is.</summary>
    public void Kill() => IsAlive = false;

    /// <summary>Starts again, including the delay.</summary>
    public void Restart()
    {
        startCount++;
        (elapsed, apply) = (-Delay, null);
        if (IsAlive)
            return;
        IsAlive = true;
        world.Tweens.Add(this);
    }

    /// <summary>Jumps to the end.</summary>
    public void Complete()
    {
        if (IsAlive)
            Step(Seconds - elapsed);
    }

    internal void Step(double seconds)
    {
        if (Target is { IsDestroyed: true })
            Kill();
        if (!IsAlive)
            return;
        elapsed += seconds;
        if (elapsed < 0)
            return;
        var currentStart = startCount;
        apply ??= begin();
        var isOver = elapsed >= Seconds;
        apply(isOver ? finalProgress : curve((float)(elapsed / Seconds)));
        // Applying the value may have killed or restarted the animation.
        if (!isOver || !IsAlive || currentStart != startCount)
            return;
        Kill();
        Completed?.Invoke();
    }

    Tween WithEase(EaseDelegate newCurve, float newFinalProgress)
    {
        (curve, finalProgress) = (newCurve, newFinalProgress);
        return this;
    }
}
