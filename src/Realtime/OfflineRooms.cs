namespace Korvu.Realtime;

/// <summary>
/// A room for a single player, without a server. Matches against the computer use it, so that they work like matches
/// between two players. Each request is answered before the call returns.
/// </summary>
internal sealed class OfflineRooms(IRoomListener listener) : IRoomService
{
    const int ActorNumber = 1;

    Room? room;

    public Task IntroduceAsync(string ticket) => Task.CompletedTask;

    public Task CreateAsync(Visitor visitor, EnterRoomParams request)
    {
        room = Room.Create(request, visitor.AppVersion).Enter("", visitor.NickName);
        listener.Entered(room, ActorNumber);
        return Task.CompletedTask;
    }

    public Task JoinAsync(Visitor visitor, string name) => Refuse();

    public Task ReturnAsync(Visitor visitor, string name) => Refuse();

    public Task JoinRandomAsync(Visitor visitor, JoinRandomRoomParams request) => Refuse();

    public Task LeaveAsync()
    {
        room = null;
        listener.Left();
        return Task.CompletedTask;
    }

    public Task RaiseAsync(byte code, Packed content, Recipient[] recipients)
    {
        foreach (var recipient in recipients)
            listener.EventReceived(new EventData(code, content.Unpack(), ActorNumber, recipient.EventNumber));
        return Task.CompletedTask;
    }

    public Task ChangeAsync(int changeNumber, RoomChange change) => Change(changeNumber, room => room.Change(change));

    public Task AddObjectAsync(int changeNumber, string template, object?[] data) =>
        Change(changeNumber, room => room.AddObject(ActorNumber, template, data));

    public Task RemoveObjectAsync(int changeNumber, int viewId) =>
        Change(changeNumber, room => room.RemoveObject(ActorNumber, viewId));

    public Task DrawRandomNumbersAsync(int count)
    {
        listener.RandomNumbersDrawn([.. Enumerable.Range(0, count).Select(static _ => Random.Shared.Next())]);
        return Task.CompletedTask;
    }

    public Task RequestNewerRoomAsync(long knownVersion) => Task.CompletedTask;

    Task Refuse()
    {
        listener.NotEntered("There are no other rooms offline.");
        return Task.CompletedTask;
    }

    Task Change(int changeNumber, Func<Room, Room> change)
    {
        if (room == null)
            return Task.CompletedTask;
        room = room.ChangeInOrder(ActorNumber, changeNumber, change) with { Version = room.Version + 1 };
        listener.RoomChanged(room);
        return Task.CompletedTask;
    }
}
