namespace Korvu.Analytics.Events;

/// <summary>Load times that are told one after the other, so that a burst of them costs no frame.</summary>
public static class AnalyticsServiceLoadQueue
{
    static readonly Queue<GameLoadEvent> queuedEvents = new();

    public static event Action? OnEventQueued;

    public static int Count => queuedEvents.Count;

    public static void QueueServiceLoadedEvent(GameLoadEvent _event)
    {
        queuedEvents.Enqueue(_event);
        OnEventQueued?.Invoke();
    }

    public static GameLoadEvent PopQueue() => queuedEvents.Dequeue();
}
