using Quorvell.Events;

namespace Korvu.Game.Tutorial.Anchors;

/// <summary>Continues the tutorial after an action that begins with a drag.</summary>
public abstract class DragContinueSource<TDragBegin, TDragEnd, TAction> : EventContinueSource<TAction>
    where TDragBegin : struct where TDragEnd : struct where TAction : struct
{
    bool isActionDone;

    protected override void Listen()
    {
        base.Listen();
        EventManager.Listen<TDragBegin>(OnDragBegin);
        EventManager.Listen<TDragEnd>(OnDragEnd);
    }

    protected override void StopListening()
    {
        // This method is only called after the requested action.
        isActionDone = true;
        base.StopListening();
        EventManager.RemoveListener<TDragBegin>(OnDragBegin);
        EventManager.RemoveListener<TDragEnd>(OnDragEnd);
    }

    protected override void Complete()
    {
        // Some actions raise no TDragBegin, such as playing a spell with a target.
        PlayerStartAction?.Invoke();
        base.Complete();
    }

    void OnDragBegin(object sender, TDragBegin message) => PlayerStartAction?.Invoke();

    void OnDragEnd(object sender, TDragEnd message) => GlobalCoroutine.StartGlobalCoroutine(ReportIfCancelled());

    IEnumerator ReportIfCancelled()
    {
        // After a successful drag, the action may still be in the queue.
        while (GameplayService.Instance?.gameplayActionQueue is { IsIdle: false })
            yield return null;
        if (!isActionDone)
            PlayerEndAction?.Invoke();
    }
}
