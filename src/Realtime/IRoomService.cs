namespace Korvu.Realtime;

/// <summary>
/// What a client may ask of whoever keeps the rooms: the server, or the client itself while it is offline. The answers come
/// to <see cref="IRoomListener"/>, in order with all else that happens in the room.
/// </summary>
public interface IRoomService
{
    /// <summary>Says who is there, so that he can be told of news before he enters any room.</summary>
    Task IntroduceAsync(string ticket);

    Task CreateAsync(Visitor visitor, EnterRoomParams request);

    Task JoinAsync(Visitor visitor, string name);

    /// <summary>Takes the seat again that the player still has in the room of this name, if he has one.</summary>
    Task ReturnAsync(Visitor visitor, string name);

    Task JoinRandomAsync(Visitor visitor, JoinRandomRoomParams request);
    Task LeaveAsync();
    Task RaiseAsync(byte code, Packed content, Recipient[] recipients);

    /// <summary>Changes the room. Place is the change's among all that the client has made there.</summary>
    Task ChangeAsync(int place, RoomChange change);

    Task AddObjectAsync(int place, string template, object?[] data);
    Task RemoveObjectAsync(int place, int viewId);

    /// <summary>
    /// Asks for the chance of the room's match, from which it follows together with what the players do. Only the referee may know it, and he
    /// too no more than is due: who begins, once both players are there, and the rest when both have chosen their first cards.
    /// </summary>
    Task DrawLotsAsync(int count);

    /// <summary>Asks for the room if there is a newer one than this.</summary>
    Task LookAsync(long version);
}
