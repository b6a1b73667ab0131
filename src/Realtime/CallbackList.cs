using System.Runtime.ExceptionServices;

namespace Korvu.Realtime;

/// <summary>The objects that receive the events of a <see cref="RealtimeClient"/>.</summary>
internal sealed class CallbackList(SynchronizationContext thread)
{
    // The array is replaced instead of changed, so that objects can be added and removed during an event.
    IRealtimeCallbacks[] targets = [];

    public void Add(IRealtimeCallbacks target) => targets = [.. targets, target];

    public void Remove(IRealtimeCallbacks target) => targets = [.. targets.Where(other => other != target)];

    /// <summary>
    /// If a callback throws, the others are still called. The exception is thrown again later on the client's thread.
    /// </summary>
    public void Raise(Action<IRealtimeCallbacks> callback)
    {
        foreach (var target in targets)
        {
            try
            {
                callback(target);
            }
            catch (Exception error)
            {
                var captured = ExceptionDispatchInfo.Capture(error);
                thread.Post(_ => captured.Throw(), null);
            }
        }
    }

    /// <summary>Raises the events for all differences between two versions of a room.</summary>
    public void RaiseChanges(Room oldRoom, Room newRoom)
    {
        foreach (var destroyed in oldRoom.Objects.ExceptBy(newRoom.Objects.Select(item => item.ViewId),
            item => item.ViewId))
            Raise(target => target.OnObjectDestroyed(destroyed));
        foreach (var player in oldRoom.Players.Where(player => newRoom.Find(player.ActorNumber) == null))
            Raise(target => target.OnPlayerLeftRoom(player));
        if (newRoom.MasterClient != oldRoom.MasterClient && newRoom.Find(newRoom.MasterClient) is { } master)
            Raise(target => target.OnMasterClientSwitched(master));
        foreach (var player in newRoom.Players.Where(player => oldRoom.Find(player.ActorNumber) == null))
            Raise(target => target.OnPlayerEnteredRoom(player));
        if (newRoom.PropertiesVersion != oldRoom.PropertiesVersion)
            Raise(target => target.OnRoomPropertiesUpdate(newRoom));
        foreach (var created in newRoom.Objects.ExceptBy(oldRoom.Objects.Select(item => item.ViewId),
            item => item.ViewId))
            Raise(target => target.OnObjectCreated(created));
    }
}
