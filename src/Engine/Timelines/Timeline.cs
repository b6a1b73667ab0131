using Korvu.Engine.Tweens;

namespace Korvu.Engine.Timelines;

/// <summary>
/// A staged sequence: changes that are always as far as the time says, forwards, backwards and after a jump, and
/// markers that call out when the time passes them. A jump passes no marker.
/// </summary>
public sealed class Timeline : Component
{
    readonly List<(float From, float To, Action<float> Apply, EaseDelegate Ease)> changes = [];
    readonly List<(float Time, Action Call)> markers = [];
    float elapsed;
    int nextMarker, jumps;
    bool hasBegun;

    /// <summary>Seconds from start to end: at least until the last change or marker.</summary>
    public float Length { get; set; }

    public bool Loops { get; set; }

    public float Speed { get; set; } = 1;

    /// <summary>Whether the time runs: not before the start, after the end, or in a pause.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>Seconds since the start. Setting it jumps there.</summary>
    public float Elapsed
    {
        get => elapsed;
        set
        {
            elapsed = Math.Clamp(value, 0, Length);
            jumps++;
            nextMarker = markers.FindIndex(marker => marker.Time >= elapsed) is >= 0 and var next ? next
                : markers.Count;
            ShowAll();
        }
    }

    /// <summary>Raised at the end, and when a sequence that has begun is stopped.</summary>
    public event Action? Stopped;

    /// <summary>Raised by each marker that has a name.</summary>
    public event Action<string, string>? Signalled;

    /// <summary>
    /// Changes something from one time to another. What it receives runs from 0 to 1, or as the ease says.
    /// </summary>
    public Timeline Over(float from, float to, Action<float> apply, Ease ease = Ease.OutQuad) =>
        Over(from, to, apply, EaseFunc.Of(ease) ?? EaseFunc.OutQuad);

    public Timeline Over(float from, float to, Action<float> apply, EaseDelegate ease)
    {
        changes.Add((from, to, apply, ease));
        Length = MathF.Max(Length, to);
        return this;
    }

    /// <summary>Calls an action when the time passes.</summary>
    public Timeline At(float time, Action call)
    {
        var place = markers.FindLastIndex(marker => marker.Time <= time) + 1;
        markers.Insert(place, (time, call));
        Length = MathF.Max(Length, time);
        return this;
    }

    /// <summary>A marker with a name, for those who listen to <see cref="Signalled"/>.</summary>
    public Timeline At(float time, string signal, string argument = "") =>
        At(time, () => Signalled?.Invoke(signal, argument));

    /// <summary>Begins, or goes on after a pause.</summary>
    public void Play()
    {
        if (IsPlaying)
            return;
        IsPlaying = true;
        hasBegun = true;
        ShowAll();
    }

    public void Pause() => IsPlaying = false;

    /// <summary>Ends it where it is; the next time it begins from the start.</summary>
    public void Stop()
    {
        if (!hasBegun)
            return;
        Rewind();
        Stopped?.Invoke();
    }

    /// <summary>Moves on by hand.</summary>
    public void Advance(float seconds)
    {
        var (before, jumpsBefore) = (elapsed, jumps);
        var end = MathF.Min(elapsed + seconds * Speed, Length);
        while (nextMarker < markers.Count && markers[nextMarker].Time <= end)
        {
            var (time, call) = markers[nextMarker++];
            // The marker finds everything as it stands at its own time.
            Show(before, time);
            (before, elapsed) = (time, time);
            call();
            // It may have paused, stopped or moved the time.
            if (!IsPlaying || jumps != jumpsBefore)
                return;
        }
        elapsed = end;
        Show(before, end);
        if (elapsed < Length)
            return;
        if (Loops)
            (elapsed, nextMarker) = (0, 0);
        else
            Stop();
    }

    /// <summary>A sequence that is switched off has not come to its end, so nobody hears of it.</summary>
    protected override void OnDisable() => Rewind();

    protected internal override void Update()
    {
        if (IsPlaying)
            Advance(Time.Delta);
    }

    void Rewind()
    {
        (IsPlaying, hasBegun, elapsed, nextMarker) = (false, false, 0, 0);
        jumps++;
    }

    /// <summary>
    /// What is still to come waits at its beginning. The earliest change has the last word on what several of them
    /// move.
    /// </summary>
    void ShowAll()
    {
        for (var i = changes.Count - 1; i >= 0; i--)
            if (changes[i].From > elapsed)
                changes[i].Apply(changes[i].Ease(0));
        Show(0, elapsed);
    }

    void Show(float before, float now)
    {
        foreach (var (from, to, apply, ease) in changes)
            if (from <= now && to >= before)
                apply(ease(to > from ? Math.Clamp((now - from) / (to - from), 0, 1) : 1));
    }
}
