namespace Korvu.Realtime;

/// <summary>A client's requests to the server. <see cref="IRoomListener"/> receives the answers.</summary>
public interface IRoomService
{
    /// <summary>
    /// Tells the server who the player is, so that it can announce new inbox messages before the player enters a room.
    /// </summary>
    Task IntroduceAsync(string ticket);

    Task CreateAsync(PlayerIdentity identity, EnterRoomParams request);

    Task JoinAsync(PlayerIdentity identity, string roomName);

    /// <summary>Enters a room again if the player is still a member.</summary>
    Task ReturnAsync(PlayerIdentity identity, string roomName);

    Task JoinRandomAsync(PlayerIdentity identity, JoinRandomRoomParams request);
    Task LeaveAsync();

    Task RaiseAsync(byte eventCode, PackedData content, Recipient[] recipients);

    /// <summary>Each client numbers its changes, so that none is applied twice or left out.</summary>
    Task ChangeAsync(int changeNumber, RoomChange change);

    Task AddObjectAsync(int changeNumber, string template, object?[] data);

    Task RemoveObjectAsync(int changeNumber, int viewId);

    /// <summary>
    /// Requests the first <paramref name="count"/> random seeds of the match. Only the referee receives an answer. The
    /// first seed is available when both players have sent their decks to the referee, the others when both players
    /// have chosen their starting hands. The server ignores a request that comes too early.
    /// </summary>
    Task DrawRandomNumbersAsync(int count);

    Task RequestNewerRoomAsync(long knownVersion);
}
