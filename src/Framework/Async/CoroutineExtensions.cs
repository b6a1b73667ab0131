namespace Quorvell.Async;

/// <summary>
/// Delayed calls that are cancelled if their component is disabled. Currently unused: components start their own
/// routines, and all others use <c>GlobalCoroutine</c>.
/// </summary>
public static class CoroutineExtensions
{
    /// <summary>Calls immediately if there is nothing to wait for.</summary>
    public static Routine? WaitToExecute(this Component _behaviour, float _duration, Action? _callback,
        bool _useRealtime = false)
    {
        if (_duration > 0)
            return _behaviour.CallAfter(_useRealtime ? Wait.RealSeconds(_duration)
                : Wait.Seconds(_duration), _callback);
        _callback?.Invoke();
        return null;
    }

    public static Routine ExecuteAtEndOfFrame(this Component _behaviour, Action? _callback) =>
        _behaviour.CallAfter(Wait.EndOfFrame, _callback);

    public static Routine ExecuteAfterFrames(this Component _behaviour, int _frames, Action? _callback)
    {
        var frame = 0;
        return _behaviour.CallAfter(Wait.For(() => frame++ >= _frames), _callback);
    }

    /// <summary>Calls as soon as the condition is true or the time is over, possibly immediately.</summary>
    public static Routine ExecuteOnConditionOrAfterTime(
        this Component _behaviour, Func<bool> _condition, float _maxDuration, Action? _callback,
        bool _useRealtime = false)
    {
        var clock = _behaviour.Time;
        var end = Now() + _maxDuration;
        return _behaviour.CallAfter(Wait.For(() => Now() >= end || _condition()), _callback);

        double Now() => _useRealtime ? clock.RealNow : clock.Now;
    }

    static Routine CallAfter(this Component behaviour, object wait, Action? callback)
    {
        return behaviour.StartRoutine(Steps());

        IEnumerator Steps()
        {
            yield return wait;
            callback?.Invoke();
        }
    }
}
