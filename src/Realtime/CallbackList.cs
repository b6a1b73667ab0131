using System.Runtime.ExceptionServices;

namespace Korvu.Realtime;

internal sealed class CallbackList(SynchronizationContext thread)
{
    // Add and Remove replace the array instead of changing it, because Raise may be going through it.
    IRealtimeCallbacks[] targets = [];

    public void Add(IRealtimeCallbacks target) => targets = [.. targets, target];

    public void Remove(IRealtimeCallbacks target) => targets = [.. targets.Where(other => other != target)];

    /// <summary>Exceptions of targets do not reach the caller. They are thrown later on the client's thread.</summary>
    public void Raise(Action<IRealtimeCallbacks> raiseEvent)
    {
        foreach (var target in targets)
        {
            try
            {
                raiseEvent(target);
            }
            catch (Exception error)
            {
                var captured = ExceptionDispatchInfo.Capture(error);
                thread.Post(_ => captured.Throw(), null);
            }
        }
    }

    public void RaiseChanges(Room oldRoom, Room newRoom)
    {
        foreach (var destroyed in oldRoom.Objects.ExceptBy(newRoom.Objects.Select(GetObjectId), GetObjectId))
            Raise(target => target.OnObjectDestroyed(destroyed));
        foreach (var player in oldRoom.Players.Where(player => newRoom.Find(player.ActorNumber) == null))
            Raise(target => target.OnPlayerLeftRoom(player));
        if (newRoom.MasterClient != oldRoom.MasterClient && newRoom.Find(newRoom.MasterClient) is { } master)
            Raise(target => target.OnMasterClientSwitched(master));
        foreach (var player in newRoom.Players.Where(player => oldRoom.Find(player.ActorNumber) == null))
            Raise(target => target.OnPlayerEnteredRoom(player));
        if (newRoom.PropertiesVersion != oldRoom.PropertiesVersion)
            Raise(target => target.OnRoomPropertiesUpdate(newRoom));
        foreach (var created in newRoom.Objects.ExceptBy(oldRoom.Objects.Select(GetObjectId), GetObjectId))
            Raise(target => target.OnObjectCreated(created));

        static int GetObjectId(NetworkObject networkObject) => networkObject.ViewId;
    }
}
