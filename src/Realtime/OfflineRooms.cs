namespace Korvu.Realtime;

/// <summary>Provides a room for a match against the computer, without a server.</summary>
internal sealed class OfflineRooms(IRoomListener listener) : IRoomService
{
    const int ActorNumber = 1;
    Room? room;

    public Task IntroduceAsync(string ticket) => Task.CompletedTask;

    public Task CreateAsync(PlayerIdentity identity, EnterRoomParams request)
    {
        room = Room.Create(request, identity.AppVersion).Enter(userId: "", identity.NickName);
        listener.Entered(room, ActorNumber);
        return Task.CompletedTask;
    }

    public Task JoinAsync(PlayerIdentity identity, string roomName) => RefuseEntry();

    public Task ReturnAsync(PlayerIdentity identity, string roomName) => RefuseEntry();

    public Task JoinRandomAsync(PlayerIdentity identity, JoinRandomRoomParams request) => RefuseEntry();

    public Task LeaveAsync()
    {
        room = null;
        listener.Left();
        return Task.CompletedTask;
    }

    public Task RaiseAsync(byte eventCode, PackedData content, Recipient[] recipients)
    {
        // The only possible recipient is this player.
        foreach (var (_, eventNumber) in recipients)
            listener.EventReceived(new EventData(eventCode, content.UnpackValue(), ActorNumber, eventNumber));
        return Task.CompletedTask;
    }

    public Task ChangeAsync(int changeNumber, RoomChange change) =>
        ApplyChange(changeNumber, oldRoom => oldRoom.Apply(change));

    public Task AddObjectAsync(int changeNumber, string template, object?[] data) =>
        ApplyChange(changeNumber, oldRoom => oldRoom.AddObject(ActorNumber, template, data));

    public Task RemoveObjectAsync(int changeNumber, int viewId) =>
        ApplyChange(changeNumber, oldRoom => oldRoom.RemoveObject(ActorNumber, viewId));

    public Task DrawRandomNumbersAsync(int count)
    {
        listener.RandomNumbersDrawn([.. Enumerable.Range(0, count).Select(static _ => Random.Shared.Next())]);
        return Task.CompletedTask;
    }

    public Task RequestNewerRoomAsync(long knownVersion) => Task.CompletedTask;

    Task RefuseEntry()
    {
        listener.NotEntered("There are no other rooms offline.");
        return Task.CompletedTask;
    }

    Task ApplyChange(int changeNumber, Func<Room, Room> change)
    {
        if (room == null)
            return Task.CompletedTask;
        room = room.ChangeInOrder(ActorNumber, changeNumber, change) with { Version = room.Version + 1 };
        listener.RoomChanged(room);
        return Task.CompletedTask;
    }
}
