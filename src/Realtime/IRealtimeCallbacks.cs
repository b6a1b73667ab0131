namespace Korvu.Realtime;

/// <summary>Register implementations with <see cref="RealtimeClient.AddCallbacks"/>.</summary>
public interface IRealtimeCallbacks
{
    void OnStateChanged(ClientState previous, ClientState state) { }

    /// <summary>Called when the client has connected to the server, and when it has left a room.</summary>
    void OnConnectedOutsideRoom() { }

    void OnDisconnected(DisconnectCause cause) { }

    /// <summary>Called when the server has stored a challenge to the player, unless the player is in a room.</summary>
    void OnInboxMessage() { }

    void OnCreatedRoom() { }
    void OnCreateRoomFailed(string message) { }
    void OnJoinedRoom() { }
    void OnJoinRoomFailed(string message) { }
    void OnJoinRandomRoomFailed(string message) { }
    void OnLeftRoom() { }

    void OnPlayerEnteredRoom(RoomPlayer player) { }
    void OnPlayerLeftRoom(RoomPlayer player) { }
    void OnMasterClientSwitched(RoomPlayer newMaster) { }
    void OnRoomPropertiesUpdate(Room room) { }

    void OnObjectCreated(NetworkObject networkObject) { }
    void OnObjectDestroyed(NetworkObject networkObject) { }
    void OnEvent(EventData data) { }
    void OnSeedsReceived(int[] seeds) { }
}
