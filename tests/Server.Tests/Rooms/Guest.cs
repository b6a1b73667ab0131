namespace Korvu.Server.Tests.Rooms;

/// <summary>A player in front of the rooms, who writes down what he is told.</summary>
public sealed class Guest : IRealtimeCallbacks
{
    readonly TestThread thread;
    readonly RealtimeSettings settings;
    readonly TimeSpan patience;

    public Guest(TestThread thread, string address, TestPlayer? player) : this(thread, () => address, player) { }

    public Guest(TestThread thread, Func<string> address, TestPlayer? player)
    {
        this.thread = thread;
        settings = new RealtimeSettings
        {
            Address = address, AppVersion = "Prod1.2.5", Ticket = () => player?.Connection.Session!.Ticket,
        };
        patience = settings.AnswerTimeout;
        Client = new RealtimeClient(settings) { NickName = "Momo" };
        Client.AddCallbacks(this);
    }

    public RealtimeClient Client { get; }
    public List<string> Diary { get; } = [];
    public List<EventData> Events { get; } = [];
    public List<NetworkObject> Objects { get; } = [];

    /// <summary>The chance of his match, as far as he knows it.</summary>
    public int[] RandomNumbers { get; private set; } = [];

    /// <summary>What to do when the connection is lost.</summary>
    public Action<DisconnectCause> WhenDisconnected { get; set; } = _ => { };

    /// <summary>Connects, and tries it again for as long as it takes, as the game does.</summary>
    public async Task<Guest> ConnectAsync()
    {
        await thread.UntilAsync(() =>
        {
            Client.Connect();
            return Client.IsConnected;
        }, "a connection");
        return this;
    }

    public Task HearsAsync(string entry) => thread.UntilAsync(() => Diary.Contains(entry), $"'{entry}'");

    /// <summary>Pulls his cable out, and he loses his patience at once.</summary>
    public void GiveUp(Cable cable)
    {
        settings.AnswerTimeout = TimeSpan.Zero;
        cable.PullOut();
    }

    public void OnDisconnected(DisconnectCause cause)
    {
        settings.AnswerTimeout = patience;
        Diary.Add($"disconnected: {cause}");
        WhenDisconnected(cause);
    }

    public void OnNews() => Diary.Add("news");
    public void OnCreatedRoom() => Diary.Add("created");
    public void OnCreateRoomFailed(string message) => Diary.Add("not created");
    public void OnJoinedRoom() => Diary.Add("joined");
    public void OnJoinRoomFailed(string message) => Diary.Add("not joined");
    public void OnJoinRandomFailed(string message) => Diary.Add("no match");
    public void OnLeftRoom() => Diary.Add("left");
    public void OnPlayerEnteredRoom(RoomPlayer player) => Diary.Add($"{player.ActorNumber} entered");
    public void OnPlayerLeftRoom(RoomPlayer player) => Diary.Add($"{player.ActorNumber} left");
    public void OnMasterClientSwitched(RoomPlayer player) => Diary.Add($"{player.ActorNumber} is master");
    public void OnRoomPropertiesUpdate(Room room) => Diary.Add("properties");
    public void OnEvent(EventData data) => Events.Add(data);
    public void OnRandomNumbersDrawn(int[] numbers) => RandomNumbers = numbers;

    public void OnObjectCreated(NetworkObject item)
    {
        Objects.Add(item);
        Diary.Add($"object {item.ViewId}");
    }

    public void OnObjectDestroyed(NetworkObject item)
    {
        Objects.RemoveAll(other => other.ViewId == item.ViewId);
        Diary.Add($"no object {item.ViewId}");
    }
}
