namespace Quorvell.Events;

/// <summary>
/// The listeners of one event. Listeners can be added and removed while the event is being raised. New listeners are
/// then called, and removed ones are not.
/// </summary>
sealed class EventChannel
{
    readonly List<Delegate> listeners = [];

    /// <summary>
    /// For each event that is being raised, the index of the next listener. There are several entries if a listener
    /// raises the same event again.
    /// </summary>
    readonly List<int> activeCalls = new(capacity: 4);

    public void Add(Delegate _callback)
    {
        ArgumentNullException.ThrowIfNull(_callback);
        if (!listeners.Contains(_callback))
            listeners.Add(_callback);
    }

    public void Remove(Delegate? _callback)
    {
        var index = _callback is null ? -1 : listeners.IndexOf(_callback);
        if (index < 0)
            return;
        listeners.RemoveAt(index);
        for (var i = 0; i < activeCalls.Count; i++)
            if (index < activeCalls[i])
                activeCalls[i]--;
    }

    public void RemoveAll()
    {
        listeners.Clear();
        for (var i = 0; i < activeCalls.Count; i++)
            activeCalls[i] = 0;
    }

    public int BeginCall()
    {
        activeCalls.Add(0);
        return activeCalls.Count - 1;
    }

    public Delegate? NextListener(int call) =>
        activeCalls[call] < listeners.Count ? listeners[activeCalls[call]++] : null;

    public void EndCall(int call) => activeCalls.RemoveAt(call);
}
