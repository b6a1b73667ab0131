namespace Korvu.Realtime;

// Handles the messages about rooms.
public sealed partial class RealtimeClient
{
    void IRoomListener.Entered(Room entered, int asActor)
    {
        if (State is not (ClientState.Joining or ClientState.Joined))
            return;
        lastHeard = Environment.TickCount64;
        answers = 0;
        silentSinceReturn.Clear();
        // If another player has entered at almost the same time, his change may have arrived first.
        if (earlyRoom?.Name == entered.Name && earlyRoom.Version > entered.Version)
            entered = earlyRoom;
        earlyRoom = null;
        actor = asActor;
        if (room?.Name != entered.Name)
            EndRoom();
        if (State != ClientState.Joined)
            SetState(ClientState.Joined);
        if (room != null)
        {
            // The client has returned to its room.
            isAway = false;
            silentSinceReturn.UnionWith(entered.Players.Select(player => player.ActorNumber));
            RequestFromSilentPlayers();
            ApplyRoom(entered);
            RequestChanges();
            callbacks.Raise(target => target.OnJoinedRoom());
            return;
        }
        room = entered;
        (history, isAway) = (new(), false);
        if (entered.Find(actor) is { HasRejoined: true })
            foreach (var player in entered.Players.Where(player => player.ActorNumber != actor))
                service!.RaiseAsync(Anew, Packed.Value(null), [new(player.ActorNumber, Place: 0)]);
        // If another player has created the room at the same time, he was there first.
        if (isCreating && actor == 1)
            callbacks.Raise(target => target.OnCreatedRoom());
        callbacks.Raise(target => target.OnJoinedRoom());
        foreach (var item in entered.Objects)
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
        EndRoom();
        onRefused(reason);
    }

    void IRoomListener.Left()
    {
        // Also happens without a request if the same player has entered on another device.
        SetState(ClientState.ConnectedToMaster);
        ClearRoom();
        callbacks.Raise(target => target.OnLeftRoom());
        callbacks.Raise(target => target.OnConnectedToMaster());
    }

    void IRoomListener.RoomChanged(Room changed)
    {
        if (State == ClientState.Joined)
            ApplyRoom(changed);
        else if (State == ClientState.Joining)
            earlyRoom = changed;
    }

    void IRoomListener.EventReceived(EventData data)
    {
        if (State != ClientState.Joined)
            return;
        silentSinceReturn.Remove(data.Sender);
        if (data.Code == Anew)
            history.Reset(data.Sender);
        else if (data is { Code: Returned or RequestMissed, Content: int place })
        {
            // Some events from a player who was away may not have arrived.
            if (data.Code == Returned && data.Sender != actor)
                RequestMissedEvents(data.Sender);
            ResendEvents(data.Sender, place);
        }
        else if (data.Code == RequestConfirmation && data.Sender == actor)
            ResendEvents(actor, history.CountReceived(actor));
        else if (data.Code == RequestConfirmation)
            RequestMissedEvents(data.Sender);
        else if (history.TryReceive(data.Sender, data.Place))
            callbacks.Raise(target => target.OnEvent(data));
        else if (history.IsNewGap(data.Sender, data.Place))
            RequestMissedEvents(data.Sender);
    }

    void IRoomListener.RandomNumbersDrawn(int[] numbers)
    {
        // If the client has repeated its request, it receives several answers.
        if (State != ClientState.Joined || numbers.Length != awaitedNumbers)
            return;
        awaitedNumbers = 0;
        callbacks.Raise(target => target.OnRandomNumbersDrawn(numbers));
    }

    void IRoomListener.NewsArrived() => callbacks.Raise(target => target.OnNews());

    void IRoomListener.ServerAnswered()
    {
        lastHeard = Environment.TickCount64;
        // The player can sign in long after the client has connected, and another player after him.
        if (State == ClientState.ConnectedToMaster && settings.Ticket() is { } ticket && ticket != introducedTicket)
            service!.IntroduceAsync(introducedTicket = ticket);
        if (State != ClientState.Joined || isAway)
            return;
        RequestChanges();
        RequestFromSilentPlayers();
        if (awaitedNumbers > 0)
            DrawRandomNumbers(awaitedNumbers);
        history.ForgetGaps();
        // If the last event of a player is lost, nobody notices. So events that are not confirmed for some time are
        // announced to the receivers.
        var before = unconfirmed;
        unconfirmed = [.. history.FindUnconfirmed().Where(recipient => room!.Find(recipient.Actor) != null)];
        if (unconfirmed.Length > 0 && unconfirmed.SequenceEqual(before))
            service!.RaiseAsync(RequestConfirmation, Packed.Value(null), unconfirmed);
        if (++answers % LookEvery == 0)
            service!.LookAsync(room!.Version);
    }

    void RequestFromSilentPlayers()
    {
        foreach (var member in silentSinceReturn.Where(member => room!.Find(member) != null))
            RequestMissedEvents(member, Returned);
    }

    void RequestMissedEvents(int sender, byte question = RequestMissed) =>
        service!.RaiseAsync(question, Packed.Value(history.CountReceived(sender)), [new(sender, Place: 0)]);

    void ResendEvents(int receiver, int place)
    {
        history.Confirm(receiver, place);
        foreach (var missed in history.SentSince(receiver, place))
            service!.RaiseAsync(missed.Code, missed.Content, [new(receiver, missed.Place)]);
    }

    /// Whether somebody waits for the event that the player has left, even if he had not entered yet.
    void EndRoom(bool isLeaving = false)
    {
        if (room == null && !isLeaving)
            return;
        ClearRoom();
        callbacks.Raise(target => target.OnLeftRoom());
    }

    void ClearRoom()
    {
        var objects = room?.Objects ?? [];
        room = null;
        awaitedNumbers = 0;
        changes.Clear();
        foreach (var item in objects)
            callbacks.Raise(target => target.OnObjectDestroyed(item));
    }

    void ApplyRoom(Room next)
    {
        if (room is not { } old || next.Version <= old.Version)
            return;
        changes.RemoveRange(0,
            Math.Min(changes.Count, (next.Find(actor)?.Changes ?? 0) - (old.Find(actor)?.Changes ?? 0)));
        room = next;
        callbacks.RaiseChanges(old, next);
    }
}
