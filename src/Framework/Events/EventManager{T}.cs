namespace Quorvell.Events;

/// <summary>The listeners of one event type. A static class of its own, so that firing looks nothing up.</summary>
static class EventManager<T> where T : struct
{
    static readonly List<Action<object, T>> listeners = [];

    /// <summary>Where each running <see cref="Fire"/> stands; more than one when a listener fires the same event again.</summary>
    static readonly List<int> cursors = new(capacity: 4);

    static EventManager() => EventManager.RegisterChannel(RemoveAllListeners);

    /// <summary>
    /// Walks the living list: who joins meanwhile is called too, who leaves before its turn is not, and nobody is called twice or missed.
    /// </summary>
    internal static void Fire(object _sender, T _event)
    {
        ArgumentNullException.ThrowIfNull(_sender);
        var depth = cursors.Count;
        cursors.Add(0);
        try
        {
            for (; cursors[depth] < listeners.Count; cursors[depth]++)
                listeners[cursors[depth]](_sender, _event);
        }
        finally
        {
            cursors.RemoveAt(depth);
        }
    }

    internal static void Listen(Action<object, T> _callback)
    {
        ArgumentNullException.ThrowIfNull(_callback);
        if (!listeners.Contains(_callback))
            listeners.Add(_callback);
    }

    internal static void RemoveListener(Action<object, T>? _callback)
    {
        var index = _callback is null ? -1 : listeners.IndexOf(_callback);
        if (index >= 0)
            RemoveAt(index);
    }

    internal static void RemoveAllListeners()
    {
        while (listeners.Count > 0)
            RemoveAt(listeners.Count - 1);
    }

    static void RemoveAt(int index)
    {
        listeners.RemoveAt(index);
        for (var i = 0; i < cursors.Count; i++)
            if (index <= cursors[i])
                cursors[i]--;
    }
}
