/*
 * Keeps load events in order of arrival until AnalyticsService takes them out one by one.
 */
namespace Korvu.Analytics.Events;

/// <summary>Currently, this queue is always empty.</summary>
public static class AnalyticsServiceLoadQueue
{
    static readonly Queue<GameLoadEvent> queuedEvents = new();

    public static event Action? OnEventQueued;

    public static int Count => queuedEvents.Count;

    public static void QueueServiceLoadedEvent(GameLoadEvent _event)
    {
        queuedEvents.Enqueue(_event);
        // Raised after the event is in the queue, so listeners already see it in Count.
        OnEventQueued?.Invoke();
    }

    /// <summary>
    /// Throws if the queue is empty, so check Count first.
    /// </summary>
    public static GameLoadEvent PopQueue() => queuedEvents.Dequeue();
}
