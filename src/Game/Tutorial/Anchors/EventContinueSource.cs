using Quorvell.Events;

namespace Korvu.Game.Tutorial.Anchors;

/// <summary>Waits for an event of this type, whatever card or target it is about.</summary>
public abstract class EventContinueSource<T> : UIOverlayContinueSource where T : struct
{
    protected override void Listen() => EventManager.Listen<T>(OnEvent);

    protected virtual void StopListening() => EventManager.RemoveListener<T>(OnEvent);

    protected virtual void Complete() => Continue?.Invoke();

    void OnEvent(object sender, T message)
    {
        StopListening();
        Complete();
    }
}
