namespace Korvu.Server.Tests.Rooms;

/// <summary>Connects a test to the server as a player's device does.</summary>
public sealed class Device : IRealtimeCallbacks
{
    readonly TestThread thread;
    readonly RealtimeSettings settings;
    readonly TimeSpan usualAnswerTimeout;

    /// <param name="player">If null, the device connects without signing in.</param>
    public Device(TestThread thread, string address, TestPlayer? player) : this(thread, () => address, player) { }

    public Device(TestThread thread, Func<string> getAddress, TestPlayer? player)
    {
        this.thread = thread;
        settings = new RealtimeSettings
        {
            GetServerAddress = getAddress, AppVersion = "Prod1.2.5",
            GetTicket = () => player?.Connection.Session!.Ticket,
        };
        usualAnswerTimeout = settings.AnswerTimeout;
        Client = new RealtimeClient(settings) { NickName = "Momo" };
        Client.AddCallbacks(this);
    }

    public RealtimeClient Client { get; }
    public List<string> Log { get; } = [];
    public List<EventData> Events { get; } = [];
    public List<NetworkObject> Objects { get; } = [];
    public int[] Seeds { get; private set; } = [];
    public Action<DisconnectCause> DisconnectHandler { get; set; } = _ => { };

    /// <summary>Tries to connect until it succeeds.</summary>
    public async Task<Device> ConnectAsync()
    {
        await thread.WaitUntilAsync(() =>
        {
            Client.Connect();
            return Client.IsConnected;
        }, "a connection");
        return this;
    }

    public Task WaitForAsync(string logEntry) => thread.WaitUntilAsync(() => Log.Contains(logEntry), $"'{logEntry}'");

    public void LoseConnection(UnreliableProxy proxy)
    {
        // With the usual timeout, the client would try to reconnect for some time before it calls OnDisconnected.
        settings.AnswerTimeout = TimeSpan.Zero;
        proxy.BlockConnections();
    }

    public void OnDisconnected(DisconnectCause cause)
    {
        settings.AnswerTimeout = usualAnswerTimeout;
        Log.Add($"disconnected: {cause}");
        DisconnectHandler(cause);
    }

    public void OnInboxMessage() => Log.Add("inbox message");
    public void OnCreatedRoom() => Log.Add("created");
    public void OnCreateRoomFailed(string message) => Log.Add("not created");
    public void OnJoinedRoom() => Log.Add("joined");
    public void OnJoinRoomFailed(string message) => Log.Add("not joined");
    public void OnJoinRandomRoomFailed(string message) => Log.Add("no room found");
    public void OnLeftRoom() => Log.Add("left");
    public void OnPlayerEnteredRoom(RoomPlayer player) => Log.Add($"{player.ActorNumber} entered");
    public void OnPlayerLeftRoom(RoomPlayer player) => Log.Add($"{player.ActorNumber} left");
    public void OnMasterClientSwitched(RoomPlayer player) => Log.Add($"{player.ActorNumber} is master");
    public void OnRoomPropertiesUpdate(Room room) => Log.Add("properties");
    public void OnEvent(EventData data) => Events.Add(data);
    public void OnSeedsReceived(int[] seeds) => Seeds = seeds;

    public void OnObjectCreated(NetworkObject networkObject)
    {
        Objects.Add(networkObject);
        Log.Add($"object {networkObject.ViewId}");
    }

    public void OnObjectDestroyed(NetworkObject networkObject)
    {
        Objects.RemoveAll(other => other.ViewId == networkObject.ViewId);
        Log.Add($"no object {networkObject.ViewId}");
    }
}
