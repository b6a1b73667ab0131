using System.Runtime.CompilerServices;

namespace Quorvell.Events;

/// <summary>
/// Lets parts of the game notify each other without depending on each other. Can only be used on the main thread.
/// </summary>
public static class EventManager
{
    static readonly Dictionary<Type, EventChannel> channels = [];

    static readonly Dictionary<string, List<Action<object?>>> standardEventListeners = [];

    public static void Fire<T>(object _sender, T _event) where T : struct => EventManager<T>.Fire(_sender, _event);

    public static void Listen<T>(Action<object, T> _callback) where T : struct =>
        EventManager<T>.Channel.Add(_callback);

    /// <summary>A callback without parameters can only be removed together with all other listeners.</summary>
    public static void Listen<T>(Action _callback) where T : struct
    {
        ArgumentNullException.ThrowIfNull(_callback);
        EventManager<T>.Channel.Add((Action<object>)(_ => _callback()));
    }

    /// <param name="_callback">Receives only the sender of the event.</param>
    public static void Listen(Type _eventType, Action<object> _callback) => GetOrAddChannel(_eventType).Add(_callback);

    public static void RemoveListener<T>(Action<object, T>? _callback) where T : struct =>
        EventManager<T>.Channel.Remove(_callback);

    public static void RemoveAllListeners<T>() where T : struct => EventManager<T>.Channel.RemoveAll();

    /// <summary>The listeners must not add or remove listeners of this event.</summary>
    public static void Fire(string _eventId, object? _sender)
    {
        foreach (var callback in GetListeners(_eventId) ?? [])
            callback(_sender);
    }

    public static void Listen(string _eventId, Action<object?> _callback)
    {
        var listeners = GetListeners(_eventId);
        ArgumentNullException.ThrowIfNull(_callback);
        if (listeners is null)
            standardEventListeners[_eventId] = listeners = [];
        if (!listeners.Contains(_callback))
            listeners.Add(_callback);
    }

    public static void RemoveListener(string _eventId, Action<object?> _callback)
    {
        var listeners = GetListeners(_eventId);
        ArgumentNullException.ThrowIfNull(_callback);
        listeners?.Remove(_callback);
    }

    public static void RemoveAllListeners(string _eventId) => GetListeners(_eventId)?.Clear();

    public static void RemoveAllListeners()
    {
        foreach (var channel in channels.Values)
            channel.RemoveAll();
        foreach (var listeners in standardEventListeners.Values)
            listeners.Clear();
    }

    /// <summary>Removes the listeners of an earlier start of the game in the same process, as in tests.</summary>
    public static void Init()
    {
        RemoveAllListeners();
        standardEventListeners.Clear();
    }

    internal static EventChannel GetOrAddChannel(Type eventType) =>
        channels.TryGetValue(eventType, out var channel) ? channel : channels[eventType] = new EventChannel();

    static List<Action<object?>>? GetListeners(string _eventId,
        [CallerArgumentExpression(nameof(_eventId))] string? parameterName = null) =>
        string.IsNullOrWhiteSpace(_eventId) ? throw new ArgumentNullException(parameterName)
        : standardEventListeners.GetValueOrDefault(_eventId);
}
