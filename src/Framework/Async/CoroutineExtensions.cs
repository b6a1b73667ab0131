namespace Quorvell.Async;

/// <summary>
/// Calls methods later. The call is cancelled if the component's object is deactivated. Currently unused: components
/// start their own routines, and other classes use <c>GlobalCoroutine</c>.
/// </summary>
public static class CoroutineExtensions
{
    /// <summary>Without a duration, the callback is called immediately.</summary>
    public static Routine? WaitToExecute(this Component _behaviour, float _duration, Action? _callback,
        bool _useRealtime = false)
    {
        if (_duration > 0)
            return _behaviour.CallAfter(
                _useRealtime ? Wait.RealSeconds(_duration) : Wait.Seconds(_duration), _callback);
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

    /// <summary>
    /// Calls the callback as soon as the condition is true or the time is over, possibly immediately.
    /// </summary>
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
