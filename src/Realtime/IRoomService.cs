namespace Korvu.Realtime;

/// <summary>A client's requests to the server. <see cref="IRoomListener"/> receives the answers.</summary>
public interface IRoomService
{
    /// <summary>Lets the server announce new inbox messages before the player enters a room.</summary>
    Task IntroduceAsync(string ticket);

    Task CreateAsync(Visitor visitor, EnterRoomParams request);

    Task JoinAsync(Visitor visitor, string roomName);

    /// <summary>Enters a room again if the player is still a member.</summary>
    Task ReturnAsync(Visitor visitor, string roomName);

    Task JoinRandomAsync(Visitor visitor, JoinRandomRoomParams request);
    Task LeaveAsync();
    Task RaiseAsync(byte code, Packed content, Recipient[] recipients);

    /// <summary>Each client numbers its changes, so that none is applied twice or left out.</summary>
    Task ChangeAsync(int changeNumber, RoomChange change);

    Task AddObjectAsync(int changeNumber, string template, object?[] data);
    Task RemoveObjectAsync(int changeNumber, int viewId);

    /// <summary>
    /// Requests the first <paramref name="count"/> random seeds of the match. Only the referee receives an answer. A
    /// request that comes too early is ignored.
    /// </summary>
    Task DrawRandomNumbersAsync(int count);

    Task RequestNewerRoomAsync(long knownVersion);
}
