namespace Quorvell.Events;

/// <summary>
/// The listeners of one type of event. Listeners can be added and removed while an event is being raised. New ones are
/// still called, and removed ones are not.
/// </summary>
sealed class EventChannel
{
    readonly List<Delegate> listeners = [];

    /// <summary>
    /// The index of the next listener, for each dispatch in progress. There are several dispatches while a listener
    /// raises the same event again.
    /// </summary>
    readonly List<int> nextIndices = new(capacity: 4);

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
        for (var i = 0; i < nextIndices.Count; i++)
            if (index < nextIndices[i])
                nextIndices[i]--;
    }

    public void RemoveAll()
    {
        listeners.Clear();
        for (var i = 0; i < nextIndices.Count; i++)
            nextIndices[i] = 0;
    }

    public int BeginDispatch()
    {
        nextIndices.Add(0);
        return nextIndices.Count - 1;
    }

    public Delegate? TakeNextListener(int dispatchIndex) =>
        nextIndices[dispatchIndex] < listeners.Count ? listeners[nextIndices[dispatchIndex]++] : null;

    public void EndDispatch(int dispatchIndex) => nextIndices.RemoveAt(dispatchIndex);
}
