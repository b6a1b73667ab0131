/*
 * Wraps a RealtimeClient and registers itself as its callbacks, so that what the client reports
 * can be checked in Log, Events, Objects and RandomNumbers. A test calls ConnectAsync first, then
 * acts through Client and waits for the matching entry with WaitForAsync. Events and random
 * numbers leave no entry in Log, so a test has to wait on those properties themselves. The
 * settings object stays shared with the client, which lets a test shorten the answer timeout while
 * the client is in use.
 */
namespace Korvu.Server.Tests.Rooms;

/// <summary>A test client for the rooms of the server. It records everything that the server reports.</summary>
public sealed class Guest : IRealtimeCallbacks
{
    readonly TestThread thread;
    readonly RealtimeSettings settings;
    readonly TimeSpan usualTimeout;

    public Guest(TestThread thread, string address, TestPlayer? player) : this(thread, () => address, player) { }

    /// <summary>
    /// Address and ticket are functions, so they are evaluated when they are called and can change
    /// after construction. Without a player the ticket is null; with one, his Session must exist by
    /// the time the ticket is read.
    /// </summary>
    public Guest(TestThread thread, Func<string> address, TestPlayer? player)
    {
        this.thread = thread;
        settings = new RealtimeSettings
        {
            Address = address, AppVersion = "Prod1.2.5", Ticket = () => player?.Connection.Session!.Ticket,
        };
        // Kept because DisconnectAndTimeOut overwrites the setting with zero and OnDisconnected
        // has to put it back.
        usualTimeout = settings.AnswerTimeout;
        Client = new RealtimeClient(settings) { NickName = "Momo" };
        Client.AddCallbacks(this);
    }

    public RealtimeClient Client { get; }
    /// <summary>
    /// Nothing in this class removes entries, so waiting for a text that was logged before, such as
    /// a second "joined", ends at once.
    /// </summary>
    public List<string> Log { get; } = [];
    public List<EventData> Events { get; } = [];
    public List<NetworkObject> Objects { get; } = [];

    /// <summary>The random numbers that the server has revealed in this match so far.</summary>
    public int[] RandomNumbers { get; private set; } = [];

    /// <summary>Called when the connection is lost.</summary>
    public Action<DisconnectCause> DisconnectHandler { get; set; } = _ => { };

    /// <summary>Tries to connect until it succeeds, as the game does.</summary>
    public async Task<Guest> ConnectAsync()
    {
        // The condition itself calls Connect, so each check is also a new attempt.
        await thread.WaitUntilAsync(() =>
        {
            Client.Connect();
            return Client.IsConnected;
        }, "a connection");
        return this;
    }

    /// <summary>Waits until <see cref="Log"/> contains this entry.</summary>
    public Task WaitForAsync(string entry) => thread.WaitUntilAsync(() => Log.Contains(entry), $"'{entry}'");

    /// <summary>Breaks the connection. The client gives up at once instead of reconnecting.</summary>
    public void DisconnectAndTimeOut(UnreliableProxy proxy)
    {
        // The timeout has to be zero before the line breaks, or the client could start to wait
        // with the usual one.
        settings.AnswerTimeout = TimeSpan.Zero;
        proxy.Disconnect();
    }

    public void OnDisconnected(DisconnectCause cause)
    {
        // Restored before the handler runs, so that a handler that connects again does so with the
        // usual timeout.
        settings.AnswerTimeout = usualTimeout;
        Log.Add($"disconnected: {cause}");
        DisconnectHandler(cause);
    }

    public void OnInboxMessage() => Log.Add("inbox message");
    public void OnCreatedRoom() => Log.Add("created");
    public void OnCreateRoomFailed(string message) => Log.Add("not created");
    public void OnJoinedRoom() => Log.Add("joined");
    public void OnJoinRoomFailed(string message) => Log.Add("not joined");
    public void OnJoinRandomFailed(string message) => Log.Add("no room found");
    public void OnLeftRoom() => Log.Add("left");
    public void OnPlayerEnteredRoom(RoomPlayer player) => Log.Add($"{player.ActorNumber} entered");
    public void OnPlayerLeftRoom(RoomPlayer player) => Log.Add($"{player.ActorNumber} left");
    public void OnMasterClientSwitched(RoomPlayer player) => Log.Add($"{player.ActorNumber} is master");
    public void OnRoomPropertiesUpdate(Room room) => Log.Add("properties");
    public void OnEvent(EventData data) => Events.Add(data);
    public void OnRandomNumbersDrawn(int[] numbers) => RandomNumbers = numbers;

    public void OnObjectCreated(NetworkObject item)
    {
        Objects.Add(item);
        Log.Add($"object {item.ViewId}");
    }

    public void OnObjectDestroyed(NetworkObject item)
    {
        // Compares view ids, not references. Log keeps both entries: after object 2 is gone it
        // holds "object 2" and "no object 2".
        Objects.RemoveAll(other => other.ViewId == item.ViewId);
        Log.Add($"no object {item.ViewId}");
    }
}
