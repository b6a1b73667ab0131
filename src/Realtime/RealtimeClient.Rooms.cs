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
        unheard.Clear();
        // If another player has entered at almost the same time, his change may have arrived first.
        if (early?.Name == entered.Name && early.Version > entered.Version)
            entered = early;
        early = null;
        actor = asActor;
        if (room?.Name != entered.Name)
            LoseRoom();
        if (State != ClientState.Joined)
            SetState(ClientState.Joined);
        if (room != null)
        {
            // The client has returned to its room.
            isAway = false;
            unheard.UnionWith(entered.Players.Select(player => player.ActorNumber));
            AskUnheard();
            Show(entered);
            AskForChanges();
            callbacks.Tell(target => target.OnJoinedRoom());
            return;
        }
        room = entered;
        (history, isAway) = (new(), false);
        if (entered.Find(actor) is { HasRejoined: true })
            foreach (var player in entered.Players.Where(player => player.ActorNumber != actor))
                service!.RaiseAsync(Anew, Packed.Value(null), [new(player.ActorNumber, Place: 0)]);
        // If another player has created the room at the same time, he was there first.
        if (isCreating && actor == 1)
            callbacks.Tell(target => target.OnCreatedRoom());
        callbacks.Tell(target => target.OnJoinedRoom());
        foreach (var item in entered.Objects)
            callbacks.Tell(target => target.OnObjectCreated(item));
    }

    void IRoomListener.NotEntered(string reason)
    {
        if (State == ClientState.Joined)
            // The player has been removed from the room to which the client wanted to return.
            End(DisconnectCause.ServerTimeout);
        else if (State == ClientState.Joining)
            Refuse(reason);
    }

    void Refuse(string reason)
    {
        SetState(ClientState.ConnectedToMaster);
        LoseRoom();
        refused(reason);
    }

    void IRoomListener.Left()
    {
        // Also happens without a request if the same player has entered on another device.
        SetState(ClientState.ConnectedToMaster);
        Forget();
        callbacks.Tell(target => target.OnLeftRoom());
        callbacks.Tell(target => target.OnConnectedToMaster());
    }

    void IRoomListener.RoomChanged(Room changed)
    {
        if (State == ClientState.Joined)
            Show(changed);
        else if (State == ClientState.Joining)
            early = changed;
    }

    void IRoomListener.EventReceived(EventData data)
    {
        if (State != ClientState.Joined)
            return;
        unheard.Remove(data.Sender);
        if (data.Code == Anew)
            history.Forget(data.Sender);
        else if (data is { Code: Returned or RequestMissed, Content: int place })
        {
            // Some events from a player who was away may not have arrived.
            if (data.Code == Returned && data.Sender != actor)
                AskForMissed(data.Sender);
            TellAgain(data.Sender, place);
        }
        else if (data.Code == RequestConfirmation && data.Sender == actor)
            TellAgain(actor, history.CountHeard(actor));
        else if (data.Code == RequestConfirmation)
            AskForMissed(data.Sender);
        else if (history.Hear(data.Sender, data.Place))
            callbacks.Tell(target => target.OnEvent(data));
        else if (history.HasMissed(data.Sender, data.Place))
            AskForMissed(data.Sender);
    }

    void IRoomListener.LotsDrawn(int[] lots)
    {
        // If the client has repeated its request, it receives several answers.
        if (State != ClientState.Joined || lots.Length != awaitedLots)
            return;
        awaitedLots = 0;
        callbacks.Tell(target => target.OnLotsDrawn(lots));
    }

    void IRoomListener.NewsArrived() => callbacks.Tell(target => target.OnNews());

    void IRoomListener.ServerAnswered()
    {
        lastHeard = Environment.TickCount64;
        // The player can sign in long after the client has connected, and another player after him.
        if (State == ClientState.ConnectedToMaster && settings.Ticket() is { } ticket && ticket != introduced)
            service!.IntroduceAsync(introduced = ticket);
        if (State != ClientState.Joined || isAway)
            return;
        AskForChanges();
        AskUnheard();
        if (awaitedLots > 0)
            DrawLots(awaitedLots);
        history.AskAgain();
        // If the last event of a player is lost, nobody notices. So events that are not confirmed for some time are
        // announced to the receivers.
        var before = unconfirmed;
        unconfirmed = [.. history.FindUnconfirmed().Where(recipient => room!.Find(recipient.Actor) != null)];
        if (unconfirmed.Length > 0 && unconfirmed.SequenceEqual(before))
            service!.RaiseAsync(RequestConfirmation, Packed.Value(null), unconfirmed);
        if (++answers % LookEvery == 0)
            service!.LookAsync(room!.Version);
    }

    void AskUnheard()
    {
        foreach (var member in unheard.Where(member => room!.Find(member) != null))
            AskForMissed(member, Returned);
    }

    void AskForMissed(int sender, byte question = RequestMissed) =>
        service!.RaiseAsync(question, Packed.Value(history.CountHeard(sender)), [new(sender, Place: 0)]);

    void TellAgain(int receiver, int place)
    {
        history.Confirm(receiver, place);
        foreach (var missed in history.ToldSince(receiver, place))
            service!.RaiseAsync(missed.Code, missed.Content, [new(receiver, missed.Place)]);
    }

    /// Whether somebody waits for the event that the player has left, even if he had not entered yet.
    void LoseRoom(bool isLeaving = false)
    {
        if (room == null && !isLeaving)
            return;
        Forget();
        callbacks.Tell(target => target.OnLeftRoom());
    }

    void Forget()
    {
        var objects = room?.Objects ?? [];
        room = null;
        awaitedLots = 0;
        changes.Clear();
        foreach (var item in objects)
            callbacks.Tell(target => target.OnObjectDestroyed(item));
    }

    void Show(Room next)
    {
        if (room is not { } old || next.Version <= old.Version)
            return;
        changes.RemoveRange(0,
            Math.Min(changes.Count, (next.Find(actor)?.Changes ?? 0) - (old.Find(actor)?.Changes ?? 0)));
        room = next;
        callbacks.TellChanges(old, next);
    }
}
