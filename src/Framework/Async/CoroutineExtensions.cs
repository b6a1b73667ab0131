/*
 * Delays a callback by time, frames or a condition, with a routine on the given component. The
 * public methods pick what to wait for and leave the rest to CallAfter, which accepts a null
 * callback and then only waits.
 */
namespace Quorvell.Async;

/// <summary>Currently unused.</summary>
public static class CoroutineExtensions
{
    public static Routine? WaitToExecute(this Component _behaviour, float _duration, Action? _callback,
        bool _useRealtime = false)
    {
        if (_duration > 0)
            return _behaviour.CallAfter(
                _useRealtime ? Wait.RealSeconds(_duration) : Wait.Seconds(_duration), _callback);
        // Without a positive duration the callback runs before this method returns, so there is no
        // routine to stop.
        _callback?.Invoke();
        return null;
    }

    public static Routine ExecuteAtEndOfFrame(this Component _behaviour, Action? _callback) =>
        _behaviour.CallAfter(Wait.EndOfFrame, _callback);

    public static Routine ExecuteAfterFrames(this Component _behaviour, int _frames, Action? _callback)
    {
        var frameCount = 0;
        // The counter grows with each check: for 2 frames the checks see 0, 1 and 2, and the third
        // lets the callback run.
        return _behaviour.CallAfter(Wait.Until(() => frameCount++ >= _frames), _callback);
    }

    public static Routine ExecuteOnConditionOrAfterTime(
        this Component _behaviour, Func<bool> _condition, float _maxDuration, Action? _callback,
        bool _useRealtime = false)
    {
        var clock = _behaviour.Time;
        var endTime = Now() + _maxDuration;
        // The time is tested first, so the condition is not evaluated once the limit is reached.
        return _behaviour.CallAfter(Wait.Until(() => Now() >= endTime || _condition()), _callback);

        double Now() => _useRealtime ? clock.UnscaledNow : clock.Now;
    }

    static Routine CallAfter(this Component behaviour, object wait, Action? callback)
    {
        return behaviour.StartRoutine(WaitAndCall());

        IEnumerator WaitAndCall()
        {
            yield return wait;
            callback?.Invoke();
        }
    }
}
