using Quorvell.Events;

namespace Korvu.Game.Tutorial.Anchors;

/// <summary>Waits for an action that begins with a drag. Also reports when a drag begins or is cancelled.</summary>
public abstract class DragContinueSource<TBegin, TCancel, TDone> : EventContinueSource<TDone> where TBegin : struct
    where TCancel : struct where TDone : struct
{
    bool isDone;

    protected override void Listen()
    {
        base.Listen();
        EventManager.Listen<TBegin>(OnBegin);
        EventManager.Listen<TCancel>(OnCancel);
    }

    protected override void StopListening()
    {
        isDone = true;
        base.StopListening();
        EventManager.RemoveListener<TBegin>(OnBegin);
        EventManager.RemoveListener<TCancel>(OnCancel);
    }

    protected override void Complete()
    {
        PlayerStartAction?.Invoke();
        base.Complete();
    }

    void OnBegin(object sender, TBegin message) => PlayerStartAction?.Invoke();

    void OnCancel(object sender, TCancel message) => GlobalCoroutine.StartGlobalCoroutine(ReportCancellation());

    /// <summary>First waits for all queued actions, because the drag may have succeeded.</summary>
    IEnumerator ReportCancellation()
    {
        while (GameplayService.Instance?.gameplayActionQueue is { IsIdle: false })
            yield return null;
        if (!isDone)
            PlayerEndAction?.Invoke();
    }
}
