namespace Korvu.Realtime;

/// <summary>
/// The events of a client. A class implements only the methods that it needs, and is registered with
/// <see cref="RealtimeClient.AddCallbacks"/>.
/// </summary>
public interface IRealtimeCallbacks
{
    void OnStateChanged(ClientState previous, ClientState state) { }
    void OnConnectedToMaster() { }
    void OnDisconnected(DisconnectCause cause) { }

    /// <summary>
    /// The player's inbox on the server has a new message. Not raised while the player is in a room, so the game also
    /// has to check the inbox regularly.
    /// </summary>
    void OnInboxMessage() { }

    void OnCreatedRoom() { }
    void OnCreateRoomFailed(string message) { }
    void OnJoinedRoom() { }
    void OnJoinRoomFailed(string message) { }
    void OnJoinRandomFailed(string message) { }
    void OnLeftRoom() { }

    void OnPlayerEnteredRoom(RoomPlayer player) { }
    void OnPlayerLeftRoom(RoomPlayer player) { }
    void OnMasterClientSwitched(RoomPlayer newMaster) { }
    void OnRoomPropertiesUpdate(Room room) { }

    void OnObjectCreated(NetworkObject item) { }
    void OnObjectDestroyed(NetworkObject item) { }
    void OnEvent(EventData data) { }

    /// <summary>The numbers that <see cref="RealtimeClient.DrawRandomNumbers"/> requested have arrived.</summary>
    void OnRandomNumbersDrawn(int[] numbers) { }
}
