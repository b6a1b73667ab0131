using Korvu.Realtime;

namespace Korvu.Game.Battle.Network;

/// <summary>Raises events about the connection to the server, and reconnects automatically.</summary>
public abstract class AsyncPunCallback : Component, IRealtimeCallbacks
{
    /// <summary>Raised after connecting, and after leaving a room.</summary>
    public Action? OnConnectedToMasterEvent;

    /// <summary>Raised when the player of this game has entered a room.</summary>
    public Action? OnPlayerJoinedRoomEvent;

    /// <summary>Raised when another player has entered this player's room.</summary>
    public Action<RoomPlayer>? OnPlayerEnteredRoomEvent;

    /// <summary>Raised when the player of this game has left the room.</summary>
    public Action? OnPlayerLeftRoomEvent;

    /// <summary>Raised when the server has stored a message for the player, such as a challenge.</summary>
    public Action? OnInboxMessageEvent;

    /// <summary>Raised when the connection of this game has ended, even on purpose.</summary>
    public Action? OnPlayerDisconnectedEvent;

    public Action? OnTimeout;

    protected bool setOfflineAfterDisconnect;

    protected abstract RealtimeClient Connection { get; }

    void IRealtimeCallbacks.OnConnectedOutsideRoom() => OnConnectedToMasterEvent?.Invoke();

    void IRealtimeCallbacks.OnInboxMessage() => OnInboxMessageEvent?.Invoke();

    void IRealtimeCallbacks.OnJoinedRoom() => OnPlayerJoinedRoomEvent?.Invoke();

    void IRealtimeCallbacks.OnPlayerEnteredRoom(RoomPlayer player) => OnPlayerEnteredRoomEvent?.Invoke(player);

    void IRealtimeCallbacks.OnLeftRoom() => OnPlayerLeftRoomEvent?.Invoke();

    void IRealtimeCallbacks.OnDisconnected(DisconnectCause cause)
    {
        switch (cause)
        {
            case DisconnectCause.ClientTimeout:
                Log.Info("Connection timed out: Reconnecting");
                OnTimeout?.Invoke();
                Connection.ReconnectAndRejoin();
                break;
            case DisconnectCause.MaxCcuReached:
                // The server is full.
                Log.Error("Trying to connect, but CCU Limit reached. Please increase CCU Limit!!");
                Connection.Connect();
                break;
            case DisconnectCause.DisconnectByClientLogic:
                if (setOfflineAfterDisconnect)
                    Connection.OfflineMode = true;
                setOfflineAfterDisconnect = false;
                break;
            default:
                Log.Info($"Disconnected: {cause}");
                Connection.Connect();
                break;
        }
        OnPlayerDisconnectedEvent?.Invoke();
    }

    // The only network objects are the players of a match.
    void IRealtimeCallbacks.OnObjectCreated(NetworkObject item) => CreatePlayer(item);

    void IRealtimeCallbacks.OnObjectDestroyed(NetworkObject item) => DestroyPlayer(item);

    protected abstract void CreatePlayer(NetworkObject item);

    protected abstract void DestroyPlayer(NetworkObject item);
}
