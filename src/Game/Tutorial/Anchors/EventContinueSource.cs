using Quorvell.Events;

namespace Korvu.Game.Tutorial.Anchors;

/// <summary>Continues the tutorial after the next event of type <typeparamref name="T"/>.</summary>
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
