using System.Runtime.ExceptionServices;

namespace Korvu.Realtime;

/// <summary>Everybody who wants to know what happens.</summary>
internal sealed class CallbackList(SynchronizationContext thread)
{
    // Replaced, never changed, so that a listener may come or go while all are being told.
    IRealtimeCallbacks[] targets = [];

    public void Add(IRealtimeCallbacks target) => targets = [.. targets, target];

    public void Remove(IRealtimeCallbacks target) => targets = [.. targets.Where(other => other != target)];

    /// <summary>A listener that fails takes nothing from the others; its fault comes up where the thread deals with faults.</summary>
    public void Tell(Action<IRealtimeCallbacks> tell)
    {
        foreach (var target in targets)
        {
            try
            {
                tell(target);
            }
            catch (Exception error)
            {
                var fault = ExceptionDispatchInfo.Capture(error);
                thread.Post(_ => fault.Throw(), null);
            }
        }
    }

    /// <summary>Tells what is different about a room.</summary>
    public void TellChanges(Room old, Room next)
    {
        foreach (var item in old.Objects.ExceptBy(next.Objects.Select(other => other.ViewId), item => item.ViewId))
            Tell(target => target.OnObjectDestroyed(item));
        foreach (var player in old.Players.Where(player => next.Find(player.ActorNumber) == null))
            Tell(target => target.OnPlayerLeftRoom(player));
        if (next.MasterClient != old.MasterClient && next.Find(next.MasterClient) is { } master)
            Tell(target => target.OnMasterClientSwitched(master));
        foreach (var player in next.Players.Where(player => old.Find(player.ActorNumber) == null))
            Tell(target => target.OnPlayerEnteredRoom(player));
        if (next.PropertiesVersion != old.PropertiesVersion)
            Tell(target => target.OnRoomPropertiesUpdate(next));
        foreach (var item in next.Objects.ExceptBy(old.Objects.Select(other => other.ViewId), item => item.ViewId))
            Tell(target => target.OnObjectCreated(item));
    }
}
