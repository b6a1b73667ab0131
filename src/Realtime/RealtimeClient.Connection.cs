namespace Korvu.Realtime;

// Opens, restores and closes the connection to the server.
public sealed partial class RealtimeClient
{
    /// <summary>
    /// Starts to connect, and informs the callbacks about the result. Returns false if the client is not disconnected.
    /// </summary>
    public bool Connect()
    {
        if (State != ClientState.Disconnected)
            return false;
        shouldReturn = false;
        link = CreateLink();
        _ = KeepConnectionAsync(link);
        return true;
    }

    /// <summary>Connects and returns to the room in which the connection was lost.</summary>
    public bool ReconnectAndRejoin()
    {
        if (!Connect())
            return false;
        shouldReturn = room != null;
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
        introducedTicket = null;
        ServerLink newLink = null!;
        return newLink = new ServerLink(settings, deliver => thread.Post(_ =>
        {
            if (link == newLink)
                deliver(this);
        }, null));
    }

    async Task KeepConnectionAsync(ServerLink currentLink)
    {
        SetState(ClientState.Connecting);
        // Preparing the first connection takes too long for the main thread.
        var cause = await Task.Run(currentLink.OpenAsync);
        if (cause == DisconnectCause.None)
        {
            if (link == currentLink && State == ClientState.Connecting)
                OnConnected(currentLink);
            cause = await currentLink.Closed;
            while (link == currentLink && IsInRoomOrReturning
                && cause is DisconnectCause.DisconnectByServerLogic or DisconnectCause.ServerTimeout)
            {
                // The player is still in the room, so the client returns to it.
                isConnectionLost = true;
                CloseLink();
                service = link = currentLink = CreateLink();
                _ = currentLink.ReturnAsync(Visitor, room!.Name);
                cause = await currentLink.OpenWithRetriesAsync();
                if (cause == DisconnectCause.None)
                    cause = await currentLink.Closed;
            }
        }
        else if (State == ClientState.Disconnecting)
            cause = DisconnectCause.DisconnectByClientLogic;
        else if (shouldReturn && cause == DisconnectCause.ExceptionOnConnect)
            cause = DisconnectCause.ClientTimeout;
        if (link == currentLink)
            OnConnectionEnded(cause);
    }

    bool IsInRoomOrReturning => State == ClientState.Joined || (State == ClientState.Joining && room != null);

    void OnConnected(ServerLink newLink)
    {
        service = newLink;
        SetState(ClientState.ConnectedToMaster);
        callbacks.Raise(target => target.OnConnectedToMaster());
        if (shouldReturn && room != null)
        {
            isCreating = false;
            Enter(rooms => rooms.ReturnAsync(Visitor, room.Name),
                message => callbacks.Raise(target => target.OnJoinRoomFailed(message)));
        }
    }

    void OnConnectionEnded(DisconnectCause cause)
    {
        CloseLink();
        service = null;
        DisconnectedCause = cause;
        var isLeaving = State == ClientState.Leaving;
        var isEntering = State == ClientState.Joining && room == null;
        if (State != ClientState.Disconnecting)
            SetState(ClientState.Disconnecting);

        // After a timeout, the player may still be in the room. He only leaves it if the client does not reconnect.
        var keptRoom = cause == DisconnectCause.ClientTimeout && !isLeaving ? room : null;
        if (keptRoom == null)
            ClearRoomAndNotify(isLeaving);
        shouldReturn = false;
        SetState(ClientState.Disconnected);
        // The server will no longer answer the request to enter a room.
        if (isEntering)
            onRefused(cause.ToString());
        callbacks.Raise(target => target.OnDisconnected(cause));
        if (keptRoom != null && room == keptRoom && !shouldReturn)
            ClearRoomAndNotify();
    }

    void CloseLink()
    {
        if (link != null)
            _ = link.CloseAsync();
        link = null;
    }
}
