namespace Quorvell.Events;

/// <summary>
/// The listeners of one event. Listeners can be added and removed while the event is being raised: new ones are still
/// called, and removed ones are not. Nobody is called twice or skipped.
/// </summary>
sealed class EventChannel
{
    readonly List<Delegate> listeners = [];

    /// <summary>
    /// The next listener of each call in progress. There are several if a listener raises the same event again.
    /// </summary>
    readonly List<int> rounds = new(capacity: 4);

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
        for (var i = 0; i < rounds.Count; i++)
            if (index < rounds[i])
                rounds[i]--;
    }

    public void RemoveAll()
    {
        listeners.Clear();
        for (var i = 0; i < rounds.Count; i++)
            rounds[i] = 0;
    }

    public int Begin()
    {
        rounds.Add(0);
        return rounds.Count - 1;
    }

    public Delegate? Next(int round) => rounds[round] < listeners.Count ? listeners[rounds[round]++] : null;

    public void End(int round) => rounds.RemoveAt(round);
}
