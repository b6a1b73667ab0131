namespace Korvu.Gameplay;

/// <summary>
/// An action for the <see cref="GameplayActionQueue"/>. The queue calls <c>failedCallback</c> if it refuses or cancels
/// the action.
/// </summary>
public sealed class ActionQueueItem(IEnumerator queueFunction, Action? failedCallback = null)
{
    public IEnumerator queueFunction = queueFunction;
    public Action? failedCallback = failedCallback;
}
