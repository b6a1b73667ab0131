namespace Korvu.Realtime;

public sealed partial class RealtimeClient
{
    /// <summary>The highest code that an event of a match may have.</summary>
    public const byte MaxMatchEventCode = 251;

    /// <summary>Tells the other players that a restarted game no longer has the earlier events.</summary>
    public const byte GameRestartedCode = 252;

    const byte ConfirmationRequestCode = 255, ReconnectedCode = 254, ReceivedEventCountCode = 253;

    void IRoomListener.Entered(Room enteredRoom, int actorNumber)
    {
        if (State is not (ClientState.JoiningRoom or ClientState.InRoom))
            return;
        stopwatchSinceServerAnswer.Restart();
        pingAnswersSinceEnteringRoom = 0;
        actorsNotHeardSinceWeReconnected.Clear();
        // If another player enters at the same time, a newer version of the room may arrive before this message.
        if (roomReceivedWhileJoining?.Name == enteredRoom.Name
            && roomReceivedWhileJoining.Version > enteredRoom.Version)
            enteredRoom = roomReceivedWhileJoining;
        roomReceivedWhileJoining = null;
        ownActorNumber = actorNumber;
        if (room != null && room.Name != enteredRoom.Name)
            ClearRoom();
        if (State != ClientState.InRoom)
            SetState(ClientState.InRoom);
        isReconnecting = false;
        var stillKnowsRoom = room != null;
        if (stillKnowsRoom)
        {
            actorsNotHeardSinceWeReconnected.UnionWith(enteredRoom.Players.Select(player => player.ActorNumber));
            RequestEventsFromPlayersNotHeardYet();
            ApplyRoom(enteredRoom);
            pendingChangeRequests.ForEach(sendRequest => sendRequest());
            callbacks.Raise(target => target.OnJoinedRoom());
            return;
        }
        (room, history) = (enteredRoom, new());
        // After a restart, the game no longer has the earlier events, and tells the other players so.
        if (enteredRoom.Find(ownActorNumber) is { HasRejoined: true })
            foreach (var player in enteredRoom.Players.Where(player => player.ActorNumber != ownActorNumber))
                roomService!.RaiseAsync(
                    GameRestartedCode, PackedData.Value(null), [new(player.ActorNumber, EventNumber: 0)]);
        // The first player in a room has created it.
        else if (ownActorNumber == 1)
            callbacks.Raise(target => target.OnCreatedRoom());
        callbacks.Raise(target => target.OnJoinedRoom());
        foreach (var item in enteredRoom.Objects)
            callbacks.Raise(target => target.OnObjectCreated(item));
    }

    /// <summary>Called if the player cannot enter a room, or has lost his place in the room.</summary>
    void IRoomListener.NotEntered(string reason)
    {
        if (State == ClientState.InRoom)
            EndConnection(DisconnectCause.ServerTimeout);
        else if (State == ClientState.JoiningRoom)
        {
            SetState(ClientState.ConnectedOutsideRoom);
            if (room != null)
                ClearRoom();
            onEntryRefused(reason);
        }
    }

    void IRoomListener.Left()
    {
        SetState(ClientState.ConnectedOutsideRoom);
        ClearRoom();
        callbacks.Raise(target => target.OnConnectedOutsideRoom());
    }

    void IRoomListener.RoomChanged(Room changedRoom)
    {
        if (State == ClientState.InRoom)
            ApplyRoom(changedRoom);
        else if (State == ClientState.JoiningRoom)
            roomReceivedWhileJoining = changedRoom;
    }

    void IRoomListener.EventReceived(EventData data)
    {
        if (State != ClientState.InRoom)
            return;
        actorsNotHeardSinceWeReconnected.Remove(data.Sender);
        if (data.Code == GameRestartedCode)
            history.Reset(data.Sender);
        else if (data is { Code: ReconnectedCode or ReceivedEventCountCode, Content: int receivedCount })
        {
            if (data.Code == ReconnectedCode && data.Sender != ownActorNumber)
                RequestMissingEvents(data.Sender);
            ResendMissingEvents(data.Sender, receivedCount);
        }
        else if (data.Code == ConfirmationRequestCode && data.Sender == ownActorNumber)
            // The client also sends events to itself. Those that have not arrived before this request are missing.
            ResendMissingEvents(ownActorNumber, history.CountReceived(ownActorNumber));
        else if (data.Code == ConfirmationRequestCode)
            // RequestMissingEvents also confirms the events that have arrived.
            RequestMissingEvents(data.Sender);
        else if (history.TryReceive(data.Sender, data.EventNumber))
            callbacks.Raise(target => target.OnEvent(data));
        else if (history.ShouldRequestMissingEvents(data.Sender, data.EventNumber))
            RequestMissingEvents(data.Sender);
    }

    void IRoomListener.RandomNumbersDrawn(int[] numbers)
    {
        // If the client has repeated its request, it receives several answers.
        if (State != ClientState.InRoom || numbers.Length != requestedSeedCount)
            return;
        requestedSeedCount = 0;
        callbacks.Raise(target => target.OnSeedsReceived(numbers));
    }

    void IRoomListener.InboxMessageArrived() => callbacks.Raise(target => target.OnInboxMessage());

    void IRoomListener.PingAnswered()
    {
        stopwatchSinceServerAnswer.Restart();
        // The player may sign in long after the client has connected.
        if (State == ClientState.ConnectedOutsideRoom
            && settings.GetTicket() is { } ticket && ticket != lastSentSessionTicket)
            roomService!.IntroduceAsync(lastSentSessionTicket = ticket);
        if (State != ClientState.InRoom || isReconnecting)
            return;
        pendingChangeRequests.ForEach(sendRequest => sendRequest());
        RequestEventsFromPlayersNotHeardYet();
        if (requestedSeedCount > 0)
            RequestSeeds(requestedSeedCount);
        // Earlier requests for missing events may have been lost, so they can be repeated.
        history.AllowEventRequestsAgain();
        // A receiver cannot notice that the latest event is missing. So he is asked to confirm it if he has not
        // done so since the previous ping.
        var previousRecipients = recipientsWithUnconfirmedEvents;
        recipientsWithUnconfirmedEvents =
            [.. history.FindReceiversWithUnconfirmedEvents().Where(recipient => room!.Find(recipient.Actor) != null)];
        if (recipientsWithUnconfirmedEvents.Length > 0
            && recipientsWithUnconfirmedEvents.SequenceEqual(previousRecipients))
            roomService!.RaiseAsync(ConfirmationRequestCode, PackedData.Value(null), recipientsWithUnconfirmedEvents);
        if (++pingAnswersSinceEnteringRoom % 4 == 0)
            roomService!.RequestNewerRoomAsync(room!.Version);
    }

    void RequestEventsFromPlayersNotHeardYet()
    {
        foreach (var actorNumber in actorsNotHeardSinceWeReconnected.Where(actorNumber =>
            room!.Find(actorNumber) != null))
            RequestMissingEvents(actorNumber, ReconnectedCode);
    }

    /// <summary>Tells a player how many of his events have arrived, so that he sends the missing ones again.</summary>
    void RequestMissingEvents(int actorNumber, byte messageCode = ReceivedEventCountCode) =>
        roomService!.RaiseAsync(
            messageCode, PackedData.Value(history.CountReceived(actorNumber)), [new(actorNumber, EventNumber: 0)]);

    void ResendMissingEvents(int receiver, int receivedCount)
    {
        history.Confirm(receiver, receivedCount);
        foreach (var (eventNumber, code, content) in history.GetSentEvents(receiver, receivedCount))
            roomService!.RaiseAsync(code, content, [new(receiver, eventNumber)]);
    }

    void ClearRoom()
    {
        var objects = room?.Objects ?? [];
        room = null;
        requestedSeedCount = 0;
        pendingChangeRequests.Clear();
        foreach (var item in objects)
            callbacks.Raise(target => target.OnObjectDestroyed(item));
        callbacks.Raise(target => target.OnLeftRoom());
    }

    void ApplyRoom(Room newRoom)
    {
        if (room is not { } oldRoom || newRoom.Version <= oldRoom.Version)
            return;
        var newlyAppliedChangeCount = CountOwnAppliedChanges(newRoom) - CountOwnAppliedChanges(oldRoom);
        pendingChangeRequests.RemoveRange(0, Math.Min(pendingChangeRequests.Count, newlyAppliedChangeCount));
        room = newRoom;
        callbacks.RaiseChanges(oldRoom, newRoom);
    }
}
