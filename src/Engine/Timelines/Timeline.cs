using Korvu.Engine.Tweens;

namespace Korvu.Engine.Timelines;

/// <summary>
/// Plays animations and events. An event calls an action at a fixed time. A jump to another time updates the
/// animations, but skips the events.
/// </summary>
public sealed class Timeline : Component
{
    readonly List<(float From, float To, Action<float> Apply, EaseDelegate Ease)> animations = [];
    readonly List<(float Time, Action Call)> events = [];
    float elapsed;
    int nextEvent, jumpCount;
    bool hasBegun;

    /// <summary>The length in seconds. It grows automatically to include each animation and event.</summary>
    public float Length { get; set; }

    public bool Loops { get; set; }

    public float Speed { get; set; } = 1;

    public bool IsPlaying { get; private set; }

    /// <summary>The current time in seconds. Setting it jumps to that time.</summary>
    public float Elapsed
    {
        get => elapsed;
        set
        {
            elapsed = Math.Clamp(value, 0, Length);
            jumpCount++;
            var index = events.FindIndex(entry => entry.Time >= elapsed);
            nextEvent = index >= 0 ? index : events.Count;
            ApplyAll();
        }
    }

    /// <summary>Raised when the timeline ends or is stopped.</summary>
    public event Action? Stopped;

    /// <summary>Raised when the timeline reaches a signal, with the signal's name and argument.</summary>
    public event Action<string, string>? Signalled;

    /// <summary>
    /// Adds an animation between two times. The action receives a value from 0 to 1, changed by the easing function.
    /// </summary>
    public Timeline Animate(float from, float to, Action<float> apply, Ease ease = Ease.OutQuad) =>
        Animate(from, to, apply, EaseFunc.Of(ease) ?? EaseFunc.OutQuad);

    public Timeline Animate(float from, float to, Action<float> apply, EaseDelegate ease)
    {
        animations.Add((from, to, apply, ease));
        Length = MathF.Max(Length, to);
        return this;
    }

    /// <summary>Calls an action when the timeline reaches this time.</summary>
    public Timeline SignalAt(float time, Action call)
    {
        var index = events.FindLastIndex(entry => entry.Time <= time) + 1;
        events.Insert(index, (time, call));
        Length = MathF.Max(Length, time);
        return this;
    }

    /// <summary>Raises <see cref="Signalled"/> when the timeline reaches this time.</summary>
    public Timeline SignalAt(float time, string signal, string argument = "") =>
        SignalAt(time, () => Signalled?.Invoke(signal, argument));

    /// <summary>Starts the timeline, or continues it after a pause.</summary>
    public void Play()
    {
        if (IsPlaying)
            return;
        IsPlaying = true;
        hasBegun = true;
        ApplyAll();
    }

    public void Pause() => IsPlaying = false;

    /// <summary>Stops the timeline and sets its time to 0. Animated values stay as they are.</summary>
    public void Stop()
    {
        if (!hasBegun)
            return;
        Rewind();
        Stopped?.Invoke();
    }

    public void Advance(float seconds)
    {
        var (previous, previousJumpCount) = (elapsed, jumpCount);
        var end = MathF.Min(elapsed + seconds * Speed, Length);
        while (nextEvent < events.Count && events[nextEvent].Time <= end)
        {
            var (time, call) = events[nextEvent++];
            // The animations are updated first, because the action may depend on them.
            ApplyBetween(previous, time);
            (previous, elapsed) = (time, time);
            call();
            // The action may have paused or stopped the timeline, or changed the time.
            if (!IsPlaying || jumpCount != previousJumpCount)
                return;
        }
        elapsed = end;
        ApplyBetween(previous, end);
        if (elapsed < Length)
            return;
        if (Loops)
            (elapsed, nextEvent) = (0, 0);
        else
            Stop();
    }

    protected override void OnDisable() => Rewind();

    protected internal override void Update()
    {
        if (IsPlaying)
            Advance(Time.Delta);
    }

    void Rewind()
    {
        (IsPlaying, hasBegun, elapsed, nextEvent) = (false, false, 0, 0);
        jumpCount++;
    }

    /// <summary>
    /// Updates all animations. Future ones are set to their start, in reverse order: if several change the same value,
    /// the one that was added first counts.
    /// </summary>
    void ApplyAll()
    {
        for (var i = animations.Count - 1; i >= 0; i--)
            if (animations[i].From > elapsed)
                animations[i].Apply(animations[i].Ease(0));
        ApplyBetween(0, elapsed);
    }

    void ApplyBetween(float previous, float now)
    {
        foreach (var (from, to, apply, ease) in animations)
            if (from <= now && to >= previous)
                apply(ease(to > from ? Math.Clamp((now - from) / (to - from), 0, 1) : 1));
    }
}
