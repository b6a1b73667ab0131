namespace Quorvell.Events;

/// <summary>
/// The channel of one event type. A static class for each type avoids a dictionary look-up for each event.
/// </summary>
static class EventManager<T> where T : struct
{
    static EventChannel? channel;

    /// <summary>
    /// The channel is created at first use. A static constructor would have to be compiled for each event type at every
    /// start.
    /// </summary>
    internal static EventChannel Channel => channel ??= EventManager.GetChannel(typeof(T));

    internal static void Fire(object _sender, T _event)
    {
        ArgumentNullException.ThrowIfNull(_sender);
        var call = Channel.BeginCall();
        try
        {
            while (Channel.NextListener(call) is { } listener)
                if (listener is Action<object, T> typed)
                    typed(_sender, _event);
                else
                    ((Action<object>)listener)(_sender);
        }
        finally
        {
            Channel.EndCall(call);
        }
    }
}
