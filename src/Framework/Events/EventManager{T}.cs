namespace Quorvell.Events;

/// <summary>The channel of one event type. A static class of its own, so that firing looks nothing up.</summary>
static class EventManager<T> where T : struct
{
    static EventChannel? channel;

    /// <summary>
    /// Found at first use, and not by a static constructor: that one would be compiled anew for each event at each
    /// start of the game.
    /// </summary>
    internal static EventChannel Channel => channel ??= EventManager.ChannelOf(typeof(T));

    internal static void Fire(object _sender, T _event)
    {
        ArgumentNullException.ThrowIfNull(_sender);
        var round = Channel.Begin();
        try
        {
            while (Channel.Next(round) is { } listener)
                if (listener is Action<object, T> typed)
                    typed(_sender, _event);
                else
                    ((Action<object>)listener)(_sender);
        }
        finally
        {
            Channel.End(round);
        }
    }
}
