using System.Diagnostics;

namespace Korvu.Realtime;

/// <summary>
/// Connects a player to the server and its rooms. All methods must be called on the thread that created the client.
/// After a lost connection, the client returns to its room and raises <see cref="IRealtimeCallbacks.OnJoinedRoom"/>
/// again.
/// </summary>
public sealed partial class RealtimeClient : IRoomListener
{
    readonly RealtimeSettings settings;
    readonly SynchronizationContext synchronizationContext;
    readonly CallbackList callbacks;
    ServerLink? link;
    IRoomService? roomService;
    Room? room;
    int ownActorNumber;
    Room? roomReceivedWhileJoining;
    EventHistory history = new();
    Recipient[] recipientsWithUnconfirmedEvents = [];
    readonly HashSet<int> actorsNotHeardSinceWeReconnected = [];
    int pingAnswersSinceEnteringRoom;
    readonly Stopwatch stopwatchSinceServerAnswer = new();
    readonly List<Action> pendingChangeRequests = [];
    int requestedSeedCount;
    // While the client restores a lost connection by itself, State stays InRoom.
    bool isReconnecting;
    Action<string> onEntryRefused = _ => { };
    string? lastSentSessionTicket;

    public RealtimeClient(RealtimeSettings settings)
    {
        this.settings = settings;
        synchronizationContext = SynchronizationContext.Current
            ?? throw new InvalidOperationException("The thread has no synchronisation context to come back to.");
        callbacks = new CallbackList(synchronizationContext);
    }

    /// <summary>Does the slow one-time work of the first connection in advance. Can be called on any thread.</summary>
    public static void PrepareFirstConnection()
    {
        _ = new ServerLink(new RealtimeSettings { GetServerAddress = () => "http://localhost" }, (_, _) => { });
        RealtimeFormat.Copy(new EnterRoomParams(Lobbies.Private, new RoomOptions()));
        RealtimeFormat.Copy(new RoomChange());
    }

    public ClientState State { get; private set; }
    public DisconnectCause LastDisconnectCause { get; private set; }
    public string NickName { get; set; } = "";

    public bool IsConnected =>
        State is not (ClientState.Disconnected or ClientState.Connecting or ClientState.Disconnecting);

    public bool IsConnectedAndReady => State is ClientState.ConnectedOutsideRoom or ClientState.InRoom;

    public ServerConnection Server =>
        !IsConnected ? ServerConnection.NotConnected
        : State == ClientState.ConnectedOutsideRoom ? ServerConnection.OutsideRoom
        : ServerConnection.InRoom;

    public int PlayerCountOutsideRooms => link?.PlayerCountOutsideRooms ?? 0;

    /// <summary>Measured with <see cref="Environment.TickCount"/>.</summary>
    public int LastPingAnsweredAt => link?.LastPingAnsweredAt ?? 0;

    public TimeSpan TimeSinceServerAnswer =>
        Room == null || OfflineMode ? default : stopwatchSinceServerAnswer.Elapsed;

    public bool SeemsSilent(RoomPlayer player) =>
        player.IsSilent
        // A restarted server does not know yet who is silent. So a player also seems silent if he has sent nothing
        // since this client entered the room again, and the server has answered three pings since then.
        || (pingAnswersSinceEnteringRoom >= 3 && actorsNotHeardSinceWeReconnected.Contains(player.ActorNumber));

    public Room? Room => State == ClientState.InRoom ? room : null;

    public RoomPlayer? LocalPlayer => Room?.Find(ownActorNumber);
    public bool IsMasterClient => Room?.MasterClient == ownActorNumber;

    /// <summary>
    /// Setting this to true ends the current connection. Setting it to false leaves the client disconnected.
    /// </summary>
    public bool OfflineMode
    {
        get => roomService is OfflineRooms;
        set
        {
            if (value == OfflineMode)
                return;
            CloseLink();
            if (room != null)
                ClearRoom();
            roomService = value ? new OfflineRooms(this) : null;
            SetState(value ? ClientState.ConnectedOutsideRoom : ClientState.Disconnected);
        }
    }

    public void AddCallbacks(IRealtimeCallbacks target) => callbacks.Add(target);

    public void RemoveCallbacks(IRealtimeCallbacks target) => callbacks.Remove(target);

    public bool CreateRoom(EnterRoomParams request) =>
        Enter(service => service.CreateAsync(OwnIdentity, RealtimeFormat.Copy(request)),
            message => callbacks.Raise(target => target.OnCreateRoomFailed(message)));

    public bool JoinRoom(string name) =>
        Enter(service => service.JoinAsync(OwnIdentity, name),
            message => callbacks.Raise(target => target.OnJoinRoomFailed(message)));

    public bool JoinRandomRoom(JoinRandomRoomParams request) =>
        Enter(service => service.JoinRandomAsync(OwnIdentity, request),
            message => callbacks.Raise(target => target.OnJoinRandomRoomFailed(message)));

    public bool JoinRandomOrCreateRoom(EnterRoomParams request) =>
        Enter(service => service.JoinRandomAsync(OwnIdentity, new JoinRandomRoomParams(request.Lobby)),
            _ => CreateRoom(request));

    /// <summary>Also cancels entering a room, or returning to a room after a lost connection.</summary>
    public bool LeaveRoom()
    {
        if (State == ClientState.Disconnected && room != null)
        {
            ClearRoom();
            return true;
        }
        if (State is not (ClientState.InRoom or ClientState.JoiningRoom))
            return false;
        SetState(ClientState.LeavingRoom);
        roomService!.LeaveAsync();
        return true;
    }

    /// <summary>Returns false if the client is not in a room or the change is too large for the server.</summary>
    public bool ChangeRoom(RoomChange change) =>
        RequestChange(change, (changeNumber, copy) => roomService!.ChangeAsync(changeNumber, copy));

    /// <summary>Returns false if the client is not in a room or the content is too large for the server.</summary>
    /// <param name="content">Null, a boolean, an integer, a string, or an array of these.</param>
    /// <param name="targetActors">If empty, <paramref name="receivers"/> decides.</param>
    public bool SendEvent(byte code, object? content = null,
        ReceiverGroup receivers = ReceiverGroup.Others, params int[] targetActors)
    {
        if (State != ClientState.InRoom)
            return false;
        var packedContent = PackedData.Value(content);
        if (packedContent.Length > RoomEndpoint.MaxEventBytes)
            return false;
        Recipient[] recipients =
        [
            .. room!.Players.Select(player => player.ActorNumber).Where(IsReceiver).Select(actorNumber =>
                new Recipient(actorNumber, history.AddSentEvent(actorNumber, code, packedContent))),
        ];
        // While the client reconnects, the event is only stored. The receivers request missed events later.
        if (!isReconnecting && recipients.Length > 0)
            roomService!.RaiseAsync(code, packedContent, recipients);
        return true;

        // Offline, targetActors is ignored, because both players have the same actor number.
        bool IsReceiver(int actorNumber) =>
            targetActors.Length > 0 && !OfflineMode ? targetActors.Contains(actorNumber) : receivers switch
            {
                ReceiverGroup.All => true,
                ReceiverGroup.MasterClient => actorNumber == room!.MasterClient,
                _ => actorNumber != ownActorNumber,
            };
    }

    /// <summary>
    /// Requests the first <paramref name="count"/> seeds of the match. They arrive in
    /// <see cref="IRealtimeCallbacks.OnSeedsReceived"/>.
    /// </summary>
    public void RequestSeeds(int count)
    {
        requestedSeedCount = count;
        if (State == ClientState.InRoom && !isReconnecting)
            roomService!.DrawRandomNumbersAsync(count);
    }

    public bool CreateNetworkObject(string templateName, object?[] data) =>
        RequestChange(new NetworkObject(ViewId: 0, ownActorNumber, templateName, data),
            (changeNumber, item) => roomService!.AddObjectAsync(changeNumber, item.Template, item.Data));

    /// <summary>Only the client that has created an object can destroy it.</summary>
    public bool DestroyNetworkObject(int viewId) =>
        RequestChange(viewId, (changeNumber, id) => roomService!.RemoveObjectAsync(changeNumber, id));

    PlayerIdentity OwnIdentity => new(settings.GetTicket(), NickName, settings.AppVersion);

    bool Enter(Func<IRoomService, Task> sendRequest, Action<string> onRefused)
    {
        if (State != ClientState.ConnectedOutsideRoom)
            return false;
        onEntryRefused = onRefused;
        SetState(ClientState.JoiningRoom);
        sendRequest(roomService!);
        return true;
    }

    // The request is repeated until the room contains the change.
    bool RequestChange<T>(T change, Func<int, T, Task> sendRequest)
    {
        if (State != ClientState.InRoom)
            return false;
        var bytes = RealtimeFormat.Write(change);
        if (bytes.Length > RoomEndpoint.MaxEventBytes)
            return false;
        var copy = RealtimeFormat.Read<T>(bytes);
        var changeNumber = CountOwnAppliedChanges(room!) + pendingChangeRequests.Count;
        pendingChangeRequests.Add(() => sendRequest(changeNumber, copy));
        if (!isReconnecting)
            sendRequest(changeNumber, copy);
        return true;
    }

    int CountOwnAppliedChanges(Room checkedRoom) => checkedRoom.Find(ownActorNumber)?.Changes ?? 0;

    void SetState(ClientState state)
    {
        var previous = State;
        State = state;
        callbacks.Raise(target => target.OnStateChanged(previous, state));
    }
}
