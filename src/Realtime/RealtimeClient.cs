namespace Korvu.Realtime;

/// <summary>
/// A player's way into rooms with others. Use it on one thread: everything that it tells comes there, in order. In offline
/// mode the same calls serve a room for one, answered before they return.
/// <para>A seat outlasts a broken line without anybody noticing. When the server itself was away, as when it is started anew,
/// <see cref="IRealtimeCallbacks.OnJoinedRoom"/> comes once more, and events of that moment come late, but in their order.</para>
/// </summary>
public sealed partial class RealtimeClient : IRoomListener
{
    /// <summary>Between the clients alone, like all above it: the one who says it knows nothing of what was said before, as on another device.</summary>
    public const byte Anew = 252;

    // How many events the other one should have heard, and from which one on somebody wants to hear him again, having been away or not.
    const byte Said = 255, Return = 254, Ask = 253;

    // So often the server answers between two questions for the room, and until somebody counts as silent.
    const int LookEvery = 4, SilentAfter = 3;

    readonly RealtimeSettings settings;
    readonly SynchronizationContext thread;
    readonly CallbackList callbacks;
    ServerLink? link;
    IRoomService? service;
    Room? room;
    int actor;
    Room? early;
    EventHistory history = new();
    Recipient[] unconfirmed = [];
    readonly HashSet<int> unheard = [];
    int answers;
    long lastHeard;
    readonly List<Func<IRoomService, int, Task>> changes = [];
    int awaitedLots;
    bool isAway;
    bool isCreating;
    bool isReturning;
    Action<string> refused = _ => { };
    string? introduced;

    /// <summary>Belongs to the thread whose synchronisation context is current.</summary>
    public RealtimeClient(RealtimeSettings settings)
    {
        this.settings = settings;
        thread = SynchronizationContext.Current ?? throw new InvalidOperationException("The thread has no synchronisation context to come back to.");
        callbacks = new CallbackList(thread);
    }

    /// <summary>Does beforehand what would hold up the first connection; any thread may call it.</summary>
    public static void Prepare()
    {
        _ = new ServerLink(new RealtimeSettings { Address = () => "http://localhost" }, _ => { });
        RealtimeFormat.Copy(new EnterRoomParams(Lobbies.Private, new RoomOptions()));
        RealtimeFormat.Copy(new RoomChange());
    }

    public ClientState State { get; private set; }
    public DisconnectCause DisconnectedCause { get; private set; }
    public string NickName { get; set; } = "";

    public bool IsConnected => State is not (ClientState.Disconnected or ClientState.Connecting or ClientState.Disconnecting);

    /// <summary>Connected, and not on the way into or out of a room.</summary>
    public bool IsConnectedAndReady => State is ClientState.ConnectedToMaster or ClientState.Joined;

    public ServerConnection Server =>
        !IsConnected ? ServerConnection.NameServer
        : State == ClientState.ConnectedToMaster ? ServerConnection.MasterServer
        : ServerConnection.GameServer;

    /// <summary>How many players are connected and in no room.</summary>
    public int PlayersOnMaster => link?.PlayersOnMaster ?? 0;

    /// <summary>When the server last answered, on this machine's millisecond clock. It is asked all the time.</summary>
    public int LastAnswer => link?.LastAnswer ?? 0;

    /// <summary>How long the server has not been heard of, while the client is in a room of its.</summary>
    public TimeSpan Silence => Room == null || OfflineMode ? default : TimeSpan.FromMilliseconds(Environment.TickCount64 - lastHeard);

    /// <summary>
    /// Whether nothing is heard of a member's device: by the server, or by this client since it came back to its seat. A server that has just
    /// been started does not know whom to miss.
    /// </summary>
    public bool IsSilent(RoomPlayer player) => player.IsSilent || (answers >= SilentAfter && unheard.Contains(player.ActorNumber));

    /// <summary>The room as it is now, while the client is in one.</summary>
    public Room? Room => State == ClientState.Joined ? room : null;

    public RoomPlayer? LocalPlayer => Room?.Find(actor);
    public bool IsMasterClient => Room?.MasterClient == actor;

    /// <summary>Switched on, it drops whatever connection there is; switched off, it leaves the client disconnected.</summary>
    public bool OfflineMode
    {
        get => service is OfflineRooms;
        set
        {
            if (value == OfflineMode)
                return;
            DropLink();
            LoseRoom();
            service = value ? new OfflineRooms(this) : null;
            SetState(value ? ClientState.ConnectedToMaster : ClientState.Disconnected);
        }
    }

    public void AddCallbacks(IRealtimeCallbacks target) => callbacks.Add(target);

    public void RemoveCallbacks(IRealtimeCallbacks target) => callbacks.Remove(target);

    public bool CreateRoom(EnterRoomParams request)
    {
        isCreating = true;
        return Enter(rooms => rooms.CreateAsync(Visitor, RealtimeFormat.Copy(request)), message => callbacks.Tell(target => target.OnCreateRoomFailed(message)));
    }

    public bool JoinRoom(string name)
    {
        isCreating = false;
        return Enter(rooms => rooms.JoinAsync(Visitor, name), message => callbacks.Tell(target => target.OnJoinRoomFailed(message)));
    }

    public bool JoinRandomRoom(JoinRandomRoomParams request)
    {
        isCreating = false;
        return Enter(rooms => rooms.JoinRandomAsync(Visitor, request), message => callbacks.Tell(target => target.OnJoinRandomFailed(message)));
    }

    public bool JoinRandomOrCreateRoom(EnterRoomParams request)
    {
        isCreating = false;
        return Enter(rooms => rooms.JoinRandomAsync(Visitor, new JoinRandomRoomParams(request.Lobby)), _ => CreateRoom(request));
    }

    /// <summary>Also takes back the wish to enter a room, or to return to the one that the connection was lost in.</summary>
    public bool LeaveRoom()
    {
        if (State == ClientState.Disconnected && room != null)
        {
            LoseRoom();
            return true;
        }
        if (State is not (ClientState.Joined or ClientState.Joining))
            return false;
        SetState(ClientState.Leaving);
        service!.LeaveAsync();
        return true;
    }

    /// <summary>False when the client is in no room, or the change is larger than the server reads. The same holds for objects.</summary>
    public bool ChangeRoom(RoomChange change) => Change(change, (rooms, place, wish) => rooms.ChangeAsync(place, wish));

    /// <summary>
    /// Tells the room something: nothing, a boolean, an integer, a text, or an array of these. Where there are
    /// targets, actor numbers, it goes to them and to nobody else. The sender's own copy makes the round trip as well. False when
    /// the client is in no room, or has more to say than the server reads.
    /// </summary>
    public bool Raise(byte code, object? content = null, ReceiverGroup receivers = ReceiverGroup.Others, params int[] targets)
    {
        if (State != ClientState.Joined)
            return false;
        var said = Packed.Value(content);
        if (said.Length > RoomEndpoint.LargestEvent)
            return false;
        Recipient[] recipients = [.. room!.Players.Select(player => player.ActorNumber).Where(IsMeant)
            .Select(receiver => new Recipient(receiver, history.Tell(receiver, code, said)))];
        // What is said without a seat follows when the others ask for it.
        if (!isAway && recipients.Length > 0)
            service!.RaiseAsync(code, said, recipients);
        return true;

        // Alone there is nobody to aim at.
        bool IsMeant(int receiver) => targets.Length > 0 && !OfflineMode ? targets.Contains(receiver) : receivers switch
        {
            ReceiverGroup.All => true,
            ReceiverGroup.MasterClient => receiver == room!.MasterClient,
            _ => receiver != actor,
        };
    }

    /// <summary>Asks for the first random numbers of the room's match, until they are told.</summary>
    public void DrawLots(int count)
    {
        awaitedLots = count;
        if (State == ClientState.Joined && !isAway)
            service!.DrawLotsAsync(count);
    }

    /// <summary>Makes an object appear on every member's device, this one included.</summary>
    public bool CreateObject(string template, object?[] data) =>
        Change(new NetworkObject(0, actor, template, data), (rooms, place, item) => rooms.AddObjectAsync(place, item.Template, item.Data));

    /// <summary>Removes an object of this client's from every device.</summary>
    public bool DestroyObject(int viewId) => Change(viewId, (rooms, place, wish) => rooms.RemoveObjectAsync(place, wish));

    Visitor Visitor => new(settings.Ticket(), NickName, settings.AppVersion);

    bool Enter(Func<IRoomService, Task> ask, Action<string> whenRefused)
    {
        if (State != ClientState.ConnectedToMaster)
            return false;
        refused = whenRefused;
        SetState(ClientState.Joining);
        ask(service!);
        return true;
    }

    // It is asked for until the room shows it.
    bool Change<T>(T content, Func<IRoomService, int, T, Task> ask)
    {
        if (State != ClientState.Joined)
            return false;
        var bytes = RealtimeFormat.Write(content);
        if (bytes.Length > RoomEndpoint.LargestEvent)
            return false;
        var wish = RealtimeFormat.Read<T>(bytes);
        changes.Add((rooms, place) => ask(rooms, place, wish));
        if (!isAway)
            AskForChanges(changes.Count - 1);
        return true;
    }

    void AskForChanges(int from = 0)
    {
        var done = room!.Find(actor)?.Changes ?? 0;
        // Offline they are done inside the call, and gone from the list.
        foreach (var (index, ask) in changes.Index().Skip(from).ToArray())
            ask(service!, done + index);
    }

    void SetState(ClientState state)
    {
        var previous = State;
        State = state;
        callbacks.Tell(target => target.OnStateChanged(previous, state));
    }
}
