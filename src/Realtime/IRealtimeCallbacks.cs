namespace Korvu.Realtime;

/// <summary>
/// What happens to a client's connection and in its room, told to everybody added with
/// <see cref="RealtimeClient.AddCallbacks"/>. Implement what is of interest.
/// </summary>
public interface IRealtimeCallbacks
{
    void OnStateChanged(ClientState previous, ClientState state) { }
    void OnConnectedToMaster() { }
    void OnDisconnected(DisconnectCause cause) { }

    /// <summary>Somebody has written to the player, who is in no room. Where it is not told, he finds it when he looks.</summary>
    void OnNews() { }

    void OnCreatedRoom() { }
    void OnCreateRoomFailed(string message) { }
    void OnJoinedRoom() { }
    void OnJoinRoomFailed(string message) { }
    void OnJoinRandomFailed(string message) { }
    void OnLeftRoom() { }

    void OnPlayerEnteredRoom(RoomPlayer player) { }
    void OnPlayerLeftRoom(RoomPlayer player) { }
    void OnMasterClientSwitched(RoomPlayer player) { }
    void OnRoomPropertiesUpdate(Room room) { }

    void OnObjectCreated(NetworkObject item) { }
    void OnObjectDestroyed(NetworkObject item) { }
    void OnEvent(EventData data) { }

    /// <summary>The chance of the match in the room, as far as the client has asked for it.</summary>
    void OnLotsDrawn(int[] lots) { }
}
