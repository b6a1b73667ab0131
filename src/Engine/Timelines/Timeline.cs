using Korvu.Engine.Tweens;

namespace Korvu.Engine.Timelines;

public sealed class Timeline : Component
{
    readonly List<(float StartTime, float EndTime, Action<float> Apply, EaseDelegate Ease)> animations = [];
    readonly List<(float Time, Action Action)> timedActions = [];
    float currentTime;
    int nextActionIndex, jumpCount;
    bool hasBegun;

    /// <summary>In seconds. Grows automatically to include every animation and action.</summary>
    public float Length { get; set; }

    public bool Loops { get; set; }

    public float Speed { get; set; } = 1;

    public bool IsPlaying { get; private set; }

    /// <summary>Setting the time updates the animations, but calls no actions.</summary>
    public float CurrentTime
    {
        get => currentTime;
        set
        {
            currentTime = Math.Clamp(value, 0, Length);
            jumpCount++;
            var index = timedActions.FindIndex(entry => entry.Time >= currentTime);
            nextActionIndex = index >= 0 ? index : timedActions.Count;
            ApplyAllAnimations();
        }
    }

    /// <summary>Also raised when the timeline ends by itself.</summary>
    public event Action? Stopped;

    /// <summary>Receives the name and the argument of the signal.</summary>
    public event Action<string, string>? Signalled;

    /// <param name="from">The start time in seconds.</param>
    /// <param name="apply">Receives the eased progress: 0 at the start and 1 at the end.</param>
    public Timeline Animate(float from, float to, Action<float> apply, Ease ease = Ease.OutQuad) =>
        Animate(from, to, apply, EaseFunc.FindFunction(ease) ?? EaseFunc.OutQuad);

    public Timeline Animate(float from, float to, Action<float> apply, EaseDelegate ease)
    {
        animations.Add((from, to, apply, ease));
        Length = MathF.Max(Length, to);
        return this;
    }

    public Timeline CallAt(float time, Action action)
    {
        var index = timedActions.FindLastIndex(entry => entry.Time <= time) + 1;
        timedActions.Insert(index, (time, action));
        Length = MathF.Max(Length, time);
        return this;
    }

    public Timeline SignalAt(float time, string signalName, string argument = "") =>
        CallAt(time, () => Signalled?.Invoke(signalName, argument));

    public void Play()
    {
        if (IsPlaying)
            return;
        IsPlaying = true;
        hasBegun = true;
        ApplyAllAnimations();
    }

    public void Pause() => IsPlaying = false;

    /// <summary>Stops the timeline and sets its time to 0. Animated values stay as they are.</summary>
    public void Stop()
    {
        if (!hasBegun)
            return;
        Reset();
        Stopped?.Invoke();
    }

    public void Advance(float seconds)
    {
        var (previousTime, previousJumpCount) = (currentTime, jumpCount);
        var endTime = MathF.Min(currentTime + seconds * Speed, Length);
        while (nextActionIndex < timedActions.Count && timedActions[nextActionIndex].Time <= endTime)
        {
            var (time, action) = timedActions[nextActionIndex++];
            // The animations come first, because the action may depend on the animated values.
            ApplyAnimations(previousTime, time);
            (previousTime, currentTime) = (time, time);
            action();
            // The action may have paused or stopped the timeline, or changed the time.
            if (!IsPlaying || jumpCount != previousJumpCount)
                return;
        }
        currentTime = endTime;
        ApplyAnimations(previousTime, endTime);
        if (currentTime < Length)
            return;
        if (Loops)
            (currentTime, nextActionIndex) = (0, 0);
        else
            Stop();
    }

    protected override void OnDisable() => Reset();

    protected internal override void Update()
    {
        if (IsPlaying)
            Advance(Time.Delta);
    }

    void Reset()
    {
        (IsPlaying, hasBegun, currentTime, nextActionIndex) = (false, false, 0, 0);
        jumpCount++;
    }

    void ApplyAllAnimations()
    {
        // Animations that have not started yet show their start value. If several of these animations change the same
        // value, the one that was added first wins, so this loop runs backwards.
        for (var i = animations.Count - 1; i >= 0; i--)
            if (animations[i].StartTime > currentTime)
                animations[i].Apply(animations[i].Ease(0));
        ApplyAnimations(previousTime: 0, currentTime);
    }

    void ApplyAnimations(float previousTime, float newTime)
    {
        foreach (var (startTime, endTime, apply, ease) in animations)
            if (startTime <= newTime && endTime >= previousTime)
                apply(ease(endTime > startTime
                    ? Math.Clamp((newTime - startTime) / (endTime - startTime), 0, 1) : 1));
    }
}
