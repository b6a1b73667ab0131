namespace Korvu.Gameplay;

/// <summary>A visible step of a match, and what to do if it never comes to it.</summary>
public sealed class ActionQueueItem(IEnumerator queueFunction, Action? failedCallback = null)
{
    public IEnumerator queueFunction = queueFunction;
    public Action? failedCallback = failedCallback;
}
