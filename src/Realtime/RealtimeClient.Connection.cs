namespace Korvu.Realtime;

public sealed partial class RealtimeClient
{
    public bool Connect()
    {
        if (State != ClientState.Disconnected)
            return false;
        // Without a room, ReconnectAndRejoin only connects.
        if (room != null)
            ClearRoom();
        return ReconnectAndRejoin();
    }

    /// <summary>
    /// Returns to the room if <see cref="IRealtimeCallbacks.OnDisconnected"/> calls it after a lost connection.
    /// </summary>
    public bool ReconnectAndRejoin()
    {
        if (State != ClientState.Disconnected)
            return false;
        link = CreateLink();
        _ = KeepConnectionAsync(link);
        return true;
    }

    public void Disconnect()
    {
        if (link == null)
            return;
        SetState(ClientState.Disconnecting);
        _ = link.CloseAsync();
    }

    ServerLink CreateLink()
    {
        lastSentSessionTicket = null;
        return new ServerLink(settings, HandleMessage);
    }

    void HandleMessage(ServerLink sender, Action<IRoomListener> handle) => synchronizationContext.Post(_ =>
    {
        if (sender == link)
            handle(this);
    }, null);

    async Task KeepConnectionAsync(ServerLink currentLink)
    {
        SetState(ClientState.Connecting);
        // Without Task.Run, the first connection would block the main thread for a while.
        var disconnectCause = await Task.Run(currentLink.OpenAsync);
        if (disconnectCause == DisconnectCause.None)
        {
            if (link == currentLink && State == ClientState.Connecting)
                OnConnected(currentLink);
            disconnectCause = await currentLink.Closed;
            // DisconnectByServerLogic: the server has closed the connection. ServerTimeout: the server could not
            // resume a lost connection. In both cases, the player returns to the room over a new connection.
            while (link == currentLink && IsInRoomOrReturning
                && disconnectCause is DisconnectCause.DisconnectByServerLogic or DisconnectCause.ServerTimeout)
            {
                isReconnecting = true;
                CloseLink();
                roomService = link = currentLink = CreateLink();
                // The link sends this request as soon as the connection is open.
                _ = currentLink.ReturnAsync(OwnIdentity, room!.Name);
                disconnectCause = await currentLink.OpenWithRetriesAsync();
                if (disconnectCause == DisconnectCause.None)
                    disconnectCause = await currentLink.Closed;
            }
        }
        else if (State == ClientState.Disconnecting)
            disconnectCause = DisconnectCause.DisconnectByClientLogic;
        else if (room != null && disconnectCause == DisconnectCause.ExceptionOnConnect)
            // ClientTimeout means a lost connection, so EndConnection keeps the room for another attempt.
            disconnectCause = DisconnectCause.ClientTimeout;
        if (link == currentLink)
            EndConnection(disconnectCause);
    }

    bool IsInRoomOrReturning => State == ClientState.InRoom || (State == ClientState.JoiningRoom && room != null);

    void OnConnected(ServerLink newLink)
    {
        roomService = newLink;
        SetState(ClientState.ConnectedOutsideRoom);
        callbacks.Raise(target => target.OnConnectedOutsideRoom());
        if (room != null)
            Enter(service => service.ReturnAsync(OwnIdentity, room.Name),
                message => callbacks.Raise(target => target.OnJoinRoomFailed(message)));
    }

    void EndConnection(DisconnectCause cause)
    {
        CloseLink();
        roomService = null;
        LastDisconnectCause = cause;
        var isLeaving = State == ClientState.LeavingRoom;
        var isEntering = State == ClientState.JoiningRoom && room == null;
        if (State != ClientState.Disconnecting)
            SetState(ClientState.Disconnecting);

        // After a lost connection, OnDisconnected may call ReconnectAndRejoin, which needs the room.
        if (isLeaving || (room != null && cause != DisconnectCause.ClientTimeout))
            ClearRoom();
        SetState(ClientState.Disconnected);
        if (isEntering)
            onEntryRefused(cause.ToString());
        callbacks.Raise(target => target.OnDisconnected(cause));
        if (room != null && State == ClientState.Disconnected)
            ClearRoom();
    }

    void CloseLink()
    {
        if (link != null)
            _ = link.CloseAsync();
        link = null;
    }
}
