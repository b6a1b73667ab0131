namespace Korvu.Realtime;

public sealed partial class RealtimeClient
{
    public bool Connect()
    {
        if (State != ClientState.Disconnected)
            return false;
        shouldReturnToRoom = false;
        link = CreateLink();
        _ = KeepConnectionAsync(link);
        return true;
    }

    public bool ReconnectAndRejoin()
    {
        if (!Connect())
            return false;
        shouldReturnToRoom = room != null;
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
        ServerLink newLink = null!;
        return newLink = new ServerLink(settings, notifyListener: action => synchronizationContext.Post(_ =>
        {
            if (link == newLink)
                action(this);
        }, null));
    }

    async Task KeepConnectionAsync(ServerLink currentLink)
    {
        SetState(ClientState.Connecting);
        // Without Task.Run, the first connection would block the main thread for a while.
        var cause = await Task.Run(currentLink.OpenAsync);
        if (cause == DisconnectCause.None)
        {
            if (link == currentLink && State == ClientState.Connecting)
                OnConnected(currentLink);
            cause = await currentLink.Closed;
            // DisconnectByServerLogic: the server has closed the connection. ServerTimeout: the server could not
            // resume a lost connection. In both cases, the player returns to the room over a new connection.
            while (link == currentLink && IsInRoomOrReturning
                && cause is DisconnectCause.DisconnectByServerLogic or DisconnectCause.ServerTimeout)
            {
                isReconnecting = true;
                CloseLink();
                roomService = link = currentLink = CreateLink();
                // The link sends this request as soon as the connection is open.
                _ = currentLink.ReturnAsync(OwnIdentity, room!.Name);
                cause = await currentLink.OpenWithRetriesAsync();
                if (cause == DisconnectCause.None)
                    cause = await currentLink.Closed;
            }
        }
        else if (State == ClientState.Disconnecting)
            cause = DisconnectCause.DisconnectByClientLogic;
        else if (shouldReturnToRoom && cause == DisconnectCause.ExceptionOnConnect)
            // ClientTimeout means a lost connection, so OnConnectionEnded keeps the room for another attempt.
            cause = DisconnectCause.ClientTimeout;
        if (link == currentLink)
            OnConnectionEnded(cause);
    }

    bool IsInRoomOrReturning => State == ClientState.InRoom || (State == ClientState.JoiningRoom && room != null);

    void OnConnected(ServerLink newLink)
    {
        roomService = newLink;
        SetState(ClientState.ConnectedOutsideRoom);
        callbacks.Raise(target => target.OnConnectedOutsideRoom());
        if (shouldReturnToRoom && room != null)
        {
            isCreatingRoom = false;
            Enter(service => service.ReturnAsync(OwnIdentity, room.Name),
                message => callbacks.Raise(target => target.OnJoinRoomFailed(message)));
        }
    }

    void OnConnectionEnded(DisconnectCause cause)
    {
        CloseLink();
        roomService = null;
        LastDisconnectCause = cause;
        var isLeaving = State == ClientState.LeavingRoom;
        var isEntering = State == ClientState.JoiningRoom && room == null;
        if (State != ClientState.Disconnecting)
            SetState(ClientState.Disconnecting);

        // After a lost connection, OnDisconnected may call ReconnectAndRejoin, which needs the room.
        var keptRoom = cause == DisconnectCause.ClientTimeout && !isLeaving ? room : null;
        if (keptRoom == null)
            ClearRoomAndNotify(notifyEvenWithoutRoom: isLeaving);
        shouldReturnToRoom = false;
        SetState(ClientState.Disconnected);
        if (isEntering)
            onEntryRefused(cause.ToString());
        callbacks.Raise(target => target.OnDisconnected(cause));
        if (keptRoom != null && room == keptRoom && !shouldReturnToRoom)
            ClearRoomAndNotify();
    }

    void CloseLink()
    {
        if (link != null)
            _ = link.CloseAsync();
        link = null;
    }
}
