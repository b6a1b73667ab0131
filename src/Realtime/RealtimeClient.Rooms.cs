namespace Korvu.Realtime;

// Handles the messages from the server.
public sealed partial class RealtimeClient
{
    void IRoomListener.Entered(Room enteredRoom, int actorNumber)
    {
        if (State is not (ClientState.Joining or ClientState.Joined))
            return;
        lastAnswerTime = Environment.TickCount64;
        answerCount = 0;
        playersSilentSinceReturn.Clear();
        // If another player enters at almost the same time, a newer version of the room may arrive before this message.
        if (earlyRoomUpdate?.Name == enteredRoom.Name && earlyRoomUpdate.Version > enteredRoom.Version)
            enteredRoom = earlyRoomUpdate;
        earlyRoomUpdate = null;
        ownActorNumber = actorNumber;
        if (room?.Name != enteredRoom.Name)
            ClearRoomAndNotify();
        if (State != ClientState.Joined)
            SetState(ClientState.Joined);
        if (room != null)
        {
            // The client has returned to its room.
            isConnectionLost = false;
            playersSilentSinceReturn.UnionWith(enteredRoom.Players.Select(player => player.ActorNumber));
            RequestEventsFromSilentPlayers();
            ApplyRoom(enteredRoom);
            SendPendingChanges();
            callbacks.Raise(target => target.OnJoinedRoom());
            return;
        }
        room = enteredRoom;
        (history, isConnectionLost) = (new(), false);
        if (enteredRoom.Find(ownActorNumber) is { HasRejoined: true })
            foreach (var player in enteredRoom.Players.Where(player => player.ActorNumber != ownActorNumber))
                service!.RaiseAsync(HistoryLost, Packed.Value(null), [new(player.ActorNumber, EventNumber: 0)]);
        // If two players create the room at the same time, the second player joins the room of the first.
        if (isCreating && ownActorNumber == 1)
            callbacks.Raise(target => target.OnCreatedRoom());
        callbacks.Raise(target => target.OnJoinedRoom());
        foreach (var item in enteredRoom.Objects)
            callbacks.Raise(target => target.OnObjectCreated(item));
    }

    void IRoomListener.NotEntered(string reason)
    {
        if (State == ClientState.Joined)
            // The player has been removed from the room to which the client wanted to return.
            OnConnectionEnded(DisconnectCause.ServerTimeout);
        else if (State == ClientState.Joining)
            OnEntryRefused(reason);
    }

    void OnEntryRefused(string reason)
    {
        SetState(ClientState.ConnectedToMaster);
        ClearRoomAndNotify();
        onRefused(reason);
    }

    void IRoomListener.Left()
    {
        // The server also sends this if the same player enters a room on another device.
        SetState(ClientState.ConnectedToMaster);
        ClearRoom();
        callbacks.Raise(target => target.OnLeftRoom());
        callbacks.Raise(target => target.OnConnectedToMaster());
    }

    void IRoomListener.RoomChanged(Room changedRoom)
    {
        if (State == ClientState.Joined)
            ApplyRoom(changedRoom);
        else if (State == ClientState.Joining)
            earlyRoomUpdate = changedRoom;
    }

    void IRoomListener.EventReceived(EventData data)
    {
        if (State != ClientState.Joined)
            return;
        playersSilentSinceReturn.Remove(data.Sender);
        if (data.Code == HistoryLost)
            history.Reset(data.Sender);
        else if (data is { Code: ReturnNotice or MissedEventsRequest, Content: int receivedCount })
        {
            // While the sender was away, some of his events may have been lost.
            if (data.Code == ReturnNotice && data.Sender != ownActorNumber)
                RequestMissedEvents(data.Sender);
            ResendEvents(data.Sender, receivedCount);
        }
        else if (data.Code == ConfirmationRequest && data.Sender == ownActorNumber)
            ResendEvents(ownActorNumber, history.CountReceived(ownActorNumber));
        else if (data.Code == ConfirmationRequest)
            RequestMissedEvents(data.Sender);
        else if (history.TryReceive(data.Sender, data.EventNumber))
            callbacks.Raise(target => target.OnEvent(data));
        else if (history.TryAddGap(data.Sender, data.EventNumber))
            RequestMissedEvents(data.Sender);
    }

    void IRoomListener.RandomNumbersDrawn(int[] numbers)
    {
        // If the client has repeated its request, it receives several answers.
        if (State != ClientState.Joined || numbers.Length != requestedNumberCount)
            return;
        requestedNumberCount = 0;
        callbacks.Raise(target => target.OnRandomNumbersDrawn(numbers));
    }

    void IRoomListener.InboxMessageArrived() => callbacks.Raise(target => target.OnInboxMessage());

    void IRoomListener.ServerAnswered()
    {
        lastAnswerTime = Environment.TickCount64;
        // The player may sign in, or another player may replace him, long after the client has connected.
        if (State == ClientState.ConnectedToMaster && settings.Ticket() is { } ticket && ticket != introducedTicket)
            service!.IntroduceAsync(introducedTicket = ticket);
        if (State != ClientState.Joined || isConnectionLost)
            return;
        SendPendingChanges();
        RequestEventsFromSilentPlayers();
        if (requestedNumberCount > 0)
            DrawRandomNumbers(requestedNumberCount);
        history.ClearGaps();
        // A receiver cannot notice that the latest event is missing. So he is asked to confirm events that have
        // been unconfirmed since the server's previous answer.
        var previousRecipients = unconfirmedRecipients;
        unconfirmedRecipients =
            [.. history.FindUnconfirmedRecipients().Where(recipient => room!.Find(recipient.Actor) != null)];
        if (unconfirmedRecipients.Length > 0 && unconfirmedRecipients.SequenceEqual(previousRecipients))
            service!.RaiseAsync(ConfirmationRequest, Packed.Value(null), unconfirmedRecipients);
        if (++answerCount % AnswersPerRoomCheck == 0)
            service!.RequestNewerRoomAsync(room!.Version);
    }

    void RequestEventsFromSilentPlayers()
    {
        foreach (var member in playersSilentSinceReturn.Where(member => room!.Find(member) != null))
            RequestMissedEvents(member, ReturnNotice);
    }

    void RequestMissedEvents(int sender, byte requestCode = MissedEventsRequest) =>
        service!.RaiseAsync(requestCode, Packed.Value(history.CountReceived(sender)), [new(sender, EventNumber: 0)]);

    void ResendEvents(int receiver, int receivedCount)
    {
        history.Confirm(receiver, receivedCount);
        foreach (var (eventNumber, code, content) in history.GetSentEvents(receiver, receivedCount))
            service!.RaiseAsync(code, content, [new(receiver, eventNumber)]);
    }

    void ClearRoomAndNotify(bool evenWithoutRoom = false)
    {
        if (room == null && !evenWithoutRoom)
            return;
        ClearRoom();
        callbacks.Raise(target => target.OnLeftRoom());
    }

    void ClearRoom()
    {
        var objects = room?.Objects ?? [];
        room = null;
        requestedNumberCount = 0;
        pendingChanges.Clear();
        foreach (var item in objects)
            callbacks.Raise(target => target.OnObjectDestroyed(item));
    }

    void ApplyRoom(Room newRoom)
    {
        if (room is not { } oldRoom || newRoom.Version <= oldRoom.Version)
            return;
        var newlyAppliedCount =
            (newRoom.Find(ownActorNumber)?.Changes ?? 0) - (oldRoom.Find(ownActorNumber)?.Changes ?? 0);
        pendingChanges.RemoveRange(0, Math.Min(pendingChanges.Count, newlyAppliedCount));
        room = newRoom;
        callbacks.RaiseChanges(oldRoom, newRoom);
    }
}
