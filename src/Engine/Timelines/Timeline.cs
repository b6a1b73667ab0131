using Korvu.Engine.Tweens;

namespace Korvu.Engine.Timelines;

/// <summary>
/// A sequence of animations and events. Animations always match the current time, even after a jump. Events are raised
/// when the time passes them, but not during a jump.
/// </summary>
public sealed class Timeline : Component
{
    readonly List<(float From, float To, Action<float> Apply, EaseDelegate Ease)> animations = [];
    readonly List<(float Time, Action Call)> events = [];
    float elapsed;
    int nextEvent, jumps;
    bool hasBegun;

    /// <summary>The length in seconds. It increases automatically with the last animation or event.</summary>
    public float Length { get; set; }

    public bool Loops { get; set; }

    public float Speed { get; set; } = 1;

    /// <summary>Whether the time is running.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>The current time in seconds. Setting it jumps to that time.</summary>
    public float Elapsed
    {
        get => elapsed;
        set
        {
            elapsed = Math.Clamp(value, 0, Length);
            jumps++;
            nextEvent = events.FindIndex(marker => marker.Time >= elapsed) is >= 0 and var next ? next
                : events.Count;
            ApplyAll();
        }
    }

    /// <summary>Raised at the end, and when a running sequence is stopped.</summary>
    public event Action? Stopped;

    /// <summary>Raised by named events.</summary>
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

    /// <summary>Calls an action at this time.</summary>
    public Timeline At(float time, Action call)
    {
        var index = events.FindLastIndex(marker => marker.Time <= time) + 1;
        events.Insert(index, (time, call));
        Length = MathF.Max(Length, time);
        return this;
    }

    /// <summary>Adds a named event, which raises <see cref="Signalled"/>.</summary>
    public Timeline At(float time, string signal, string argument = "") =>
        At(time, () => Signalled?.Invoke(signal, argument));

    /// <summary>Starts the sequence, or continues it after a pause.</summary>
    public void Play()
    {
        if (IsPlaying)
            return;
        IsPlaying = true;
        hasBegun = true;
        ApplyAll();
    }

    public void Pause() => IsPlaying = false;

    /// <summary>Stops the sequence. The next time it starts from the beginning.</summary>
    public void Stop()
    {
        if (!hasBegun)
            return;
        Rewind();
        Stopped?.Invoke();
    }

    /// <summary>Advances the time manually.</summary>
    public void Advance(float seconds)
    {
        var (before, jumpsBefore) = (elapsed, jumps);
        var end = MathF.Min(elapsed + seconds * Speed, Length);
        while (nextEvent < events.Count && events[nextEvent].Time <= end)
        {
            var (time, call) = events[nextEvent++];
            // Animations are updated first, so that the event sees the state at its own time.
            ApplyBetween(before, time);
            (before, elapsed) = (time, time);
            call();
            // The event may have paused or stopped the sequence, or changed the time.
            if (!IsPlaying || jumps != jumpsBefore)
                return;
        }
        elapsed = end;
        ApplyBetween(before, end);
        if (elapsed < Length)
            return;
        if (Loops)
            (elapsed, nextEvent) = (0, 0);
        else
            Stop();
    }

    /// <summary>A sequence that is disabled has not reached its end, so <see cref="Stopped"/> is not raised.</summary>
    protected override void OnDisable() => Rewind();

    protected internal override void Update()
    {
        if (IsPlaying)
            Advance(Time.Delta);
    }

    void Rewind()
    {
        (IsPlaying, hasBegun, elapsed, nextEvent) = (false, false, 0, 0);
        jumps++;
    }

    /// <summary>
    /// Future animations are at their start. If several animations change the same value, the earliest one is applied
    /// last.
    /// </summary>
    void ApplyAll()
    {
        for (var i = animations.Count - 1; i >= 0; i--)
            if (animations[i].From > elapsed)
                animations[i].Apply(animations[i].Ease(0));
        ApplyBetween(0, elapsed);
    }

    void ApplyBetween(float before, float now)
    {
        foreach (var (from, to, apply, ease) in animations)
            if (from <= now && to >= before)
                apply(ease(to > from ? Math.Clamp((now - from) / (to - from), 0, 1) : 1));
    }
}
