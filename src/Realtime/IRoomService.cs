namespace Korvu.Realtime;

/// <summary>
/// The requests that a client can send to the server, or to itself in offline mode. The answers arrive at
/// <see cref="IRoomListener"/>.
/// </summary>
public interface IRoomService
{
    /// <summary>Identifies the player, so that he is informed about new messages before he enters a room.</summary>
    Task IntroduceAsync(string ticket);

    Task CreateAsync(Visitor visitor, EnterRoomParams request);

    Task JoinAsync(Visitor visitor, string name);

    /// <summary>Returns to the room with this name if the player is still a member.</summary>
    Task ReturnAsync(Visitor visitor, string name);

    Task JoinRandomAsync(Visitor visitor, JoinRandomRoomParams request);
    Task LeaveAsync();
    Task RaiseAsync(byte code, Packed content, Recipient[] recipients);

    /// <summary>Changes the room. Each client numbers its changes, so that none is applied twice or left out.</summary>
    Task ChangeAsync(int changeNumber, RoomChange change);

    Task AddObjectAsync(int changeNumber, string template, object?[] data);
    Task RemoveObjectAsync(int changeNumber, int viewId);

    /// <summary>
    /// Requests the first <paramref name="count"/> random seeds of the match. Only the referee receives them: one seed
    /// when both players have registered, and the others when both have chosen their starting hands.
    /// </summary>
    Task DrawRandomNumbersAsync(int count);

    /// <summary>Requests the current room if it is newer than this version.</summary>
    Task RequestNewerRoomAsync(long knownVersion);
}
