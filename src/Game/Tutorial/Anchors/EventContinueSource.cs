using Quorvell.Events;

namespace Korvu.Game.Tutorial.Anchors;

/// <summary>Waits for an event of this type, whatever card or target it is about.</summary>
public abstract class EventContinueSource<T> : UIOverlayContinueSource where T : struct
{
    protected override void Listen() => EventManager.Listen<T>(OnDone);

    protected virtual void StopListening() => EventManager.RemoveListener<T>(OnDone);

    protected virtual void Complete() => Continue?.Invoke();

    void OnDone(object sender, T done)
    {
        StopListening();
        Complete();
    }
}
