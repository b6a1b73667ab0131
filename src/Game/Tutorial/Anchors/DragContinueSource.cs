using Quorvell.Events;

namespace Korvu.Game.Tutorial.Anchors;

/// <summary>
/// Waits for an action that begins with a drag. Also reports when a drag begins, and when it ends without the action.
/// </summary>
public abstract class DragContinueSource<TDragBegin, TDragEnd, TAction> : EventContinueSource<TAction>
    where TDragBegin : struct where TDragEnd : struct where TAction : struct
{
    bool isDone;

    protected override void Listen()
    {
        base.Listen();
        EventManager.Listen<TDragBegin>(OnDragBegin);
        EventManager.Listen<TDragEnd>(OnDragEnd);
    }

    protected override void StopListening()
    {
        isDone = true;
        base.StopListening();
        EventManager.RemoveListener<TDragBegin>(OnDragBegin);
        EventManager.RemoveListener<TDragEnd>(OnDragEnd);
    }

    protected override void Complete()
    {
        PlayerStartAction?.Invoke();
        base.Complete();
    }

    void OnDragBegin(object sender, TDragBegin message) => PlayerStartAction?.Invoke();

    void OnDragEnd(object sender, TDragEnd message) => GlobalCoroutine.StartGlobalCoroutine(ReportIfCancelled());

    /// <summary>First waits for all queued actions, because a successful drag ends with the same event.</summary>
    IEnumerator ReportIfCancelled()
    {
        while (GameplayService.Instance?.gameplayActionQueue is { IsIdle: false })
            yield return null;
        if (!isDone)
            PlayerEndAction?.Invoke();
    }
}
