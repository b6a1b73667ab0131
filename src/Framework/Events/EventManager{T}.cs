namespace Quorvell.Events;

/// <summary>The listeners of one event type. A static class of its own, so that firing looks nothing up.</summary>
static class EventManager<T> where T : struct
{
    static List<Action<object, T>>? listeners;

    /// <summary>Where each running <see cref="Fire"/> stands; more than one when a listener fires the same event again.</summary>
    static List<int> cursors = null!;

    /// <summary>Made at first use, and not by a static constructor: that one would be compiled anew for each event at each start of the game.</summary>
    static List<Action<object, T>> Listeners
    {
        get
        {
            if (listeners is null)
            {
                (listeners, cursors) = ([], new(capacity: 4));
                EventManager.RegisterChannel(RemoveAllListeners);
            }
            return listeners;
        }
    }

    /// <summary>
    /// Walks the living list: who joins meanwhile is called too, who leaves before its turn is not, and nobody is called twice or missed.
    /// </summary>
    internal static void Fire(object _sender, T _event)
    {
        ArgumentNullException.ThrowIfNull(_sender);
        var called = Listeners;
        var depth = cursors.Count;
        cursors.Add(0);
        try
        {
            for (; cursors[depth] < called.Count; cursors[depth]++)
                called[cursors[depth]](_sender, _event);
        }
        finally
        {
            cursors.RemoveAt(depth);
        }
    }

    internal static void Listen(Action<object, T> _callback)
    {
        ArgumentNullException.ThrowIfNull(_callback);
        if (!Listeners.Contains(_callback))
            Listeners.Add(_callback);
    }

    internal static void RemoveListener(Action<object, T>? _callback)
    {
        var index = _callback is null ? -1 : Listeners.IndexOf(_callback);
        if (index >= 0)
            RemoveAt(index);
    }

    internal static void RemoveAllListeners()
    {
        while (Listeners.Count > 0)
            RemoveAt(Listeners.Count - 1);
    }

    static void RemoveAt(int index)
    {
        Listeners.RemoveAt(index);
        for (var i = 0; i < cursors.Count; i++)
            if (index <= cursors[i])
                cursors[i]--;
    }
}
