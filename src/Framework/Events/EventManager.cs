using System.Runtime.CompilerServices;

namespace Quorvell.Events;

/// <summary>
/// How the parts of the game tell each other that something happened, without knowing each other.
/// An event is a small value type; firing it runs its listeners, in the order in which they came, before the call
/// returns.
/// Main thread only.
/// </summary>
public static class EventManager
{
    static readonly Dictionary<Type, EventChannel> channels = [];

    /// <summary>The listeners of events that are known by a text instead of a type.</summary>
    static readonly Dictionary<string, List<Action<object?>>> standardEventListeners = [];

    public static void Fire<T>(object _sender, T _event) where T : struct => EventManager<T>.Fire(_sender, _event);

    /// <summary>
    /// Adds a listener; one that calls the same method of the same object is there already and stays alone.
    /// </summary>
    public static void Listen<T>(Action<object, T> _callback) where T : struct =>
        EventManager<T>.Channel.Add(_callback);

    /// <summary>
    /// Adds a listener that cares for neither sender nor event. It is new each time and cannot be removed by itself.
    /// </summary>
    public static void Listen<T>(Action _callback) where T : struct
    {
        ArgumentNullException.ThrowIfNull(_callback);
        EventManager<T>.Channel.Add((Action<object>)(_ => _callback()));
    }

    /// <summary>
    /// Adds a listener that wants to know the sender alone. Whoever listens to many events saves the start of the game
    /// that something is compiled for each.
    /// </summary>
    public static void Listen(Type _eventType, Action<object> _callback) => ChannelOf(_eventType).Add(_callback);

    public static void RemoveListener<T>(Action<object, T>? _callback) where T : struct =>
        EventManager<T>.Channel.Remove(_callback);

    public static void RemoveAllListeners<T>() where T : struct => EventManager<T>.Channel.RemoveAll();

    /// <summary>Calls the listeners of a text event. They must not change who listens to it meanwhile.</summary>
    public static void Fire(string _eventId, object? _sender)
    {
        foreach (var callback in ListenersOf(_eventId) ?? [])
            callback(_sender);
    }

    public static void Listen(string _eventId, Action<object?> _callback)
    {
        var listeners = ListenersOf(_eventId);
        ArgumentNullException.ThrowIfNull(_callback);
        if (listeners is null)
            standardEventListeners[_eventId] = listeners = [];
        if (!listeners.Contains(_callback))
            listeners.Add(_callback);
    }

    public static void RemoveListener(string _eventId, Action<object?> _callback)
    {
        var listeners = ListenersOf(_eventId);
        ArgumentNullException.ThrowIfNull(_callback);
        listeners?.Remove(_callback);
    }

    public static void RemoveAllListeners(string _eventId) => ListenersOf(_eventId)?.Clear();

    /// <summary>Silences the whole bus.</summary>
    public static void RemoveAllListeners()
    {
        foreach (var channel in channels.Values)
            channel.RemoveAll();
        foreach (var listeners in standardEventListeners.Values)
            listeners.Clear();
    }

    /// <summary>Starts the bus afresh, before the first scene.</summary>
    public static void Init()
    {
        RemoveAllListeners();
        standardEventListeners.Clear();
    }

    internal static EventChannel ChannelOf(Type eventType) =>
        channels.TryGetValue(eventType, out var channel) ? channel : channels[eventType] = new EventChannel();

    static List<Action<object?>>? ListenersOf(string _eventId,
        [CallerArgumentExpression(nameof(_eventId))] string? name = null) =>
        string.IsNullOrWhiteSpace(_eventId) ? throw new ArgumentNullException(name)
        : standardEventListeners.GetValueOrDefault(_eventId);
}
