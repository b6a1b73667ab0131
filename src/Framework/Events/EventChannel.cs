namespace Quorvell.Events;

/// <summary>
/// The listeners of one type of event. Listeners that are added while an event is being raised also receive the event,
/// and removed listeners do not.
/// </summary>
sealed class EventChannel
{
    readonly List<Delegate> listeners = [];

    // One index for each dispatch in progress, because a listener may raise the event again.
    readonly List<int> nextListenerIndices = new(capacity: 4);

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
        for (var i = 0; i < nextListenerIndices.Count; i++)
            if (index < nextListenerIndices[i])
                nextListenerIndices[i]--;
    }

    public void RemoveAll()
    {
        listeners.Clear();
        for (var i = 0; i < nextListenerIndices.Count; i++)
            nextListenerIndices[i] = 0;
    }

    public int BeginDispatch()
    {
        nextListenerIndices.Add(0);
        return nextListenerIndices.Count - 1;
    }

    public Delegate? AdvanceToNextListener(int dispatchIndex) =>
        nextListenerIndices[dispatchIndex] < listeners.Count ? listeners[nextListenerIndices[dispatchIndex]++] : null;

    public void EndDispatch(int dispatchIndex) => nextListenerIndices.RemoveAt(dispatchIndex);
}
