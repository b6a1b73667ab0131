namespace Korvu.Gameplay;

/// <param name="failedCallback">
/// Called if the queue refuses the action, or is cleared before the action starts.
/// </param>
public sealed class ActionQueueItem(IEnumerator queueFunction, Action? failedCallback = null)
{
    public IEnumerator queueFunction = queueFunction;
    public Action? failedCallback = failedCallback;
}
