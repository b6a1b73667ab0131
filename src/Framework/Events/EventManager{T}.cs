namespace Quorvell.Events;

/// <summary>Raises events of one type without looking up their listeners in a dictionary.</summary>
static class EventManager<T> where T : struct
{
    static EventChannel? channel;

    /// <summary>A static initialiser for every event type would slow down the start of the game.</summary>
    internal static EventChannel Channel => channel ??= EventManager.GetOrAddChannel(typeof(T));

    internal static void Fire(object _sender, T _event)
    {
        ArgumentNullException.ThrowIfNull(_sender);
        var dispatch = Channel.BeginDispatch();
        try
        {
            while (Channel.AdvanceToNextListener(dispatch) is { } listener)
                if (listener is Action<object, T> typedListener)
                    typedListener(_sender, _event);
                else
                    ((Action<object>)listener)(_sender);
        }
        finally
        {
            Channel.EndDispatch(dispatch);
        }
    }
}
