namespace Korvu.Gameplay;

/// <summary>
/// An animation in the queue, with a callback that is called if the item is removed before it starts.
/// </summary>
public sealed class ActionQueueItem(IEnumerator queueFunction, Action? failedCallback = null)
{
    public IEnumerator queueFunction = queueFunction;
    public Action? failedCallback = failedCallback;
}
