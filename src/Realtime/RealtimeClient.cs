namespace Korvu.Realtime;

/// <summary>
/// Connects a player to the server and its rooms. All methods must be called on the same thread, on which the client
/// also raises its events. In offline mode, the client uses a room for a single player instead. <para>If the connection
/// breaks, the player stays in the room for a while. When the client has returned to the room, it raises
/// <see cref="IRealtimeCallbacks.OnJoinedRoom"/> again, and the missed events arrive in order.</para>
/// </summary>
public sealed partial class RealtimeClient : IRoomListener
{
    /// <summary>
    /// The code of an event whose sender does not know any earlier events, for example because he now plays on another
    /// device. The events of the game itself have lower codes.
    /// </summary>
    public const byte HistoryLost = 252;

    const byte ConfirmationRequest = 255, ReturnNotice = 254, MissedEventsRequest = 253;

    // Two periods, counted in the server's regular answers.
    const int AnswersPerRoomCheck = 4, AnswersUntilSilent = 3;

    readonly RealtimeSettings settings;
    readonly SynchronizationContext thread;
    readonly CallbackList callbacks;
    ServerLink? link;
    IRoomService? service;
    Room? room;
    int ownActorNumber;
    Room? earlyRoomUpdate;
    EventHistory history = new();
    Recipient[] unconfirmedRecipients = [];
    readonly HashSet<int> playersSilentSinceReturn = [];
    int answerCount;
    long lastAnswerTime;
    readonly List<Func<IRoomService, int, Task>> pendingChanges = [];
    int requestedNumberCount;
    bool isConnectionLost;
    bool isCreating;
    bool shouldReturn;
    Action<string> onRefused = _ => { };
    string? introducedTicket;

    /// <summary>Raises all events on the current thread, which must have a synchronisation context.</summary>
    public RealtimeClient(RealtimeSettings settings)
    {
        this.settings = settings;
        thread = SynchronizationContext.Current
            ?? throw new InvalidOperationException("The thread has no synchronisation context to come back to.");
        callbacks = new CallbackList(thread);
    }

    /// <summary>
    /// Prepares the first connection, which would otherwise take longer. Can be called on any thread.
    /// </summary>
    public static void PrepareFirstConnection()
    {
        _ = new ServerLink(new RealtimeSettings { Address = () => "http://localhost" }, _ => { });
        RealtimeFormat.Copy(new EnterRoomParams(Lobbies.Private, new RoomOptions()));
        RealtimeFormat.Copy(new RoomChange());
    }

    public ClientState State { get; private set; }
    public DisconnectCause DisconnectedCause { get; private set; }
    public string NickName { get; set; } = "";

    public bool IsConnected =>
        State is not (ClientState.Disconnected or ClientState.Connecting or ClientState.Disconnecting);

    /// <summary>Whether the client is connected and not entering or leaving a room.</summary>
    public bool IsConnectedAndReady => State is ClientState.ConnectedToMaster or ClientState.Joined;

    public ServerConnection Server =>
        !IsConnected ? ServerConnection.NameServer
        : State == ClientState.ConnectedToMaster ? ServerConnection.MasterServer
        : ServerConnection.GameServer;

    /// <summary>The number of players who are connected but not in a room.</summary>
    public int PlayerCountOutsideRooms => link?.PlayerCountOutsideRooms ?? 0;

    /// <summary>
    /// When the server last answered one of the client's regular pings, in <see cref="Environment.TickCount"/>.
    /// </summary>
    public int LastPingTime => link?.LastPingTime ?? 0;

    /// <summary>The time since the server's last answer, or zero if the client is not in a room.</summary>
    public TimeSpan TimeSinceServerAnswer =>
        Room == null || OfflineMode ? default : TimeSpan.FromMilliseconds(Environment.TickCount64 - lastAnswerTime);

    /// <summary>
    /// Whether a player's device does not respond. The server reports this, but not immediately after its own restart.
    /// So the client also checks whether the player has sent anything since the client returned to the room.
    /// </summary>
    public bool IsSilent(RoomPlayer player) =>
        player.IsSilent
        || (answerCount >= AnswersUntilSilent && playersSilentSinceReturn.Contains(player.ActorNumber));

    public Room? Room => State == ClientState.Joined ? room : null;

    public RoomPlayer? LocalPlayer => Room?.Find(ownActorNumber);
    public bool IsMasterClient => Room?.MasterClient == ownActorNumber;

    /// <summary>
    /// Setting this to true ends the current connection. Setting it to false leaves the client disconnected.
    /// </summary>
    public bool OfflineMode
    {
        get => service is OfflineRooms;
        set
        {
            if (value == OfflineMode)
                return;
            CloseLink();
            ClearRoomAndNotify();
            service = value ? new OfflineRooms(this) : null;
            SetState(value ? ClientState.ConnectedToMaster : ClientState.Disconnected);
        }
    }

    public void AddCallbacks(IRealtimeCallbacks target) => callbacks.Add(target);

    public void RemoveCallbacks(IRealtimeCallbacks target) => callbacks.Remove(target);

    public bool CreateRoom(EnterRoomParams request)
    {
        isCreating = true;
        return Enter(rooms => rooms.CreateAsync(Visitor, RealtimeFormat.Copy(request)),
            message => callbacks.Raise(target => target.OnCreateRoomFailed(message)));
    }

    public bool JoinRoom(string name)
    {
        isCreating = false;
        return Enter(rooms => rooms.JoinAsync(Visitor, name),
            message => callbacks.Raise(target => target.OnJoinRoomFailed(message)));
    }

    public bool JoinRandomRoom(JoinRandomRoomParams request)
    {
        isCreating = false;
        return Enter(rooms => rooms.JoinRandomAsync(Visitor, request),
            message => callbacks.Raise(target => target.OnJoinRandomFailed(message)));
    }

    public bool JoinRandomOrCreateRoom(EnterRoomParams request)
    {
        isCreating = false;
        return Enter(rooms => rooms.JoinRandomAsync(Visitor, new JoinRandomRoomParams(request.Lobby)),
            _ => CreateRoom(request));
    }

    /// <summary>
    /// Leaves the room. Also cancels entering a room, or returning to a room after a lost connection.
    /// </summary>
    public bool LeaveRoom()
    {
        if (State == ClientState.Disconnected && room != null)
        {
            ClearRoomAndNotify();
            return true;
        }
        if (State is not (ClientState.Joined or ClientState.Joining))
            return false;
        SetState(ClientState.Leaving);
        service!.LeaveAsync();
        return true;
    }

    /// <summary>Returns false if the client is not in a room or the change is too large for the server.</summary>
    public bool ChangeRoom(RoomChange change) =>
        RequestChange(change, (rooms, changeNumber, content) => rooms.ChangeAsync(changeNumber, content));

    /// <summary>
    /// Sends an event to players in the room. Returns false if the client is not in a room or the content is too large
    /// for the server.
    /// </summary>
    /// <param name="content">Null, a boolean, an integer, a string, or an array of these.</param>
    /// <param name="targets">The actor numbers of the receivers. If empty, the receiver group decides.</param>
    public bool SendEvent(byte code, object? content = null,
        ReceiverGroup receivers = ReceiverGroup.Others, params int[] targets)
    {
        if (State != ClientState.Joined)
            return false;
        var packedContent = Packed.Value(content);
        if (packedContent.Length > RoomEndpoint.MaxEventSize)
            return false;
        Recipient[] recipients = [.. room!.Players.Select(player => player.ActorNumber).Where(IsReceiver)
            .Select(receiver => new Recipient(receiver, history.AddSent(receiver, code, packedContent)))];
        // Without a connection, the event is only stored. It is sent when the receivers request missed events.
        if (!isConnectionLost && recipients.Length > 0)
            service!.RaiseAsync(code, packedContent, recipients);
        return true;

        // In offline mode, the room has no other players, so the targets are ignored.
        bool IsReceiver(int receiver) =>
            targets.Length > 0 && !OfflineMode ? targets.Contains(receiver) : receivers switch
            {
                ReceiverGroup.All => true,
                ReceiverGroup.MasterClient => receiver == room!.MasterClient,
                _ => receiver != ownActorNumber,
            };
    }

    /// <summary>Requests the random seeds of the match, and repeats the request until they arrive.</summary>
    public void DrawRandomNumbers(int count)
    {
        requestedNumberCount = count;
        if (State == ClientState.Joined && !isConnectionLost)
            service!.DrawRandomNumbersAsync(count);
    }

    /// <summary>Creates an object on the devices of all players in the room.</summary>
    public bool CreateObject(string template, object?[] data) =>
        RequestChange(new NetworkObject(0, ownActorNumber, template, data),
            (rooms, changeNumber, item) => rooms.AddObjectAsync(changeNumber, item.Template, item.Data));

    /// <summary>Removes an object from all devices. This client must have created it.</summary>
    public bool DestroyObject(int viewId) =>
        RequestChange(viewId, (rooms, changeNumber, id) => rooms.RemoveObjectAsync(changeNumber, id));

    Visitor Visitor => new(settings.Ticket(), NickName, settings.AppVersion);

    bool Enter(Func<IRoomService, Task> request, Action<string> whenRefused)
    {
        if (State != ClientState.ConnectedToMaster)
            return false;
        onRefused = whenRefused;
        SetState(ClientState.Joining);
        request(service!);
        return true;
    }

    // The request is repeated until the room contains the change.
    bool RequestChange<T>(T content, Func<IRoomService, int, T, Task> request)
    {
        if (State != ClientState.Joined)
            return false;
        var bytes = RealtimeFormat.Write(content);
        if (bytes.Length > RoomEndpoint.MaxEventSize)
            return false;
        var copy = RealtimeFormat.Read<T>(bytes);
        pendingChanges.Add((rooms, changeNumber) => request(rooms, changeNumber, copy));
        if (!isConnectionLost)
            SendPendingChanges(pendingChanges.Count - 1);
        return true;
    }

    void SendPendingChanges(int firstIndex = 0)
    {
        var confirmedCount = room!.Find(ownActorNumber)?.Changes ?? 0;
        // The loop needs a copy of the list, because in offline mode each request removes its change immediately.
        foreach (var (index, request) in pendingChanges.Index().Skip(firstIndex).ToArray())
            request(service!, confirmedCount + index);
    }

    void SetState(ClientState state)
    {
        var previous = State;
        State = state;
        callbacks.Raise(target => target.OnStateChanged(previous, state));
    }
}
