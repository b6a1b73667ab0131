using System.Net;
using System.Net.WebSockets;
using System.Threading.Channels;
using Microsoft.AspNetCore.Http.Connections;
using Microsoft.AspNetCore.Http.Connections.Client;
using Microsoft.AspNetCore.SignalR.Client;
using Microsoft.Extensions.DependencyInjection;

namespace Korvu.Realtime;

/// <summary>
/// One connection to the server. When its socket breaks, another takes over without a message lost, as long as that happens
/// before the server is given up; nobody in the room notices.
/// </summary>
internal sealed class ServerLink : IRoomService
{
    static readonly TimeSpan Pulse = TimeSpan.FromSeconds(1.5);

    readonly RealtimeSettings settings;
    readonly Action<Action<IRoomListener>> tell;
    readonly HubConnection connection;
    readonly Channel<(string Method, object?[] Arguments)> outbox = Channel.CreateUnbounded<(string, object?[])>();
    readonly TaskCompletionSource<DisconnectCause> closed = new(TaskCreationOptions.RunContinuationsAsynchronously);
    readonly CancellationTokenSource end = new();
    Task sending = Task.CompletedTask;
    volatile bool isOpen;
    bool hasOpened;
    DisconnectCause? lossCause;

    /// <summary>Whatever the server says is passed on with <paramref name="tell"/>, in order.</summary>
    public ServerLink(RealtimeSettings settings, Action<Action<IRoomListener>> tell)
    {
        (this.settings, this.tell) = (settings, tell);
        connection = new HubConnectionBuilder()
            .WithUrl(settings.Address().TrimEnd('/') + RoomEndpoint.Path, http =>
            {
                http.Transports = HttpTransportType.WebSockets;
                http.WebSocketFactory = OpenSocketAsync;
            })
            .AddMessagePackProtocol(format => format.SerializerOptions = RealtimeFormat.Options)
            .WithStatefulReconnect()
            .WithServerTimeout(settings.Patience)
            .Build();
        connection.Closed += error =>
        {
            // A server that hangs up on the way in can be asked again.
            if (isOpen)
            {
                closed.TrySetResult(Explain(error));
                end.Cancel();
            }
            return Task.CompletedTask;
        };
        connection.On<Room, int>(nameof(IRoomListener.Entered), (room, actor) => tell(listener => listener.Entered(room, actor)));
        connection.On<string>(nameof(IRoomListener.NotEntered), reason => tell(listener => listener.NotEntered(reason)));
        connection.On(nameof(IRoomListener.Left), () => tell(listener => listener.Left()));
        connection.On<Room>(nameof(IRoomListener.RoomChanged), room => tell(listener => listener.RoomChanged(room)));
        connection.On<EventData>(nameof(IRoomListener.EventReceived), data => tell(listener => listener.EventReceived(data)));
        connection.On<int[]>(nameof(IRoomListener.LotsDrawn), lots => tell(listener => listener.LotsDrawn(lots)));
        connection.On(nameof(IRoomListener.NewsArrived), () => tell(listener => listener.NewsArrived()));
        connection.On(RoomEndpoint.IsThere, () => true);
    }

    /// <summary>Players who are connected and in no room.</summary>
    public int PlayersOnMaster { get; private set; }

    /// <summary>When the server last answered, on this machine's millisecond clock.</summary>
    public int LastAnswer { get; private set; }

    /// <summary>Ends with the connection, and says why it did.</summary>
    public Task<DisconnectCause> Closed => closed.Task;

    /// <summary>Connects, and tries it again for as long as the server's patience lasts, since it may just be starting.</summary>
    public async Task<DisconnectCause> ReopenAsync()
    {
        var start = Environment.TickCount64;
        while (true)
        {
            var cause = await OpenAsync().ConfigureAwait(false);
            if (cause is DisconnectCause.None or DisconnectCause.DisconnectByClientLogic)
                return cause;
            if (Environment.TickCount64 - start > settings.Patience.TotalMilliseconds)
                return DisconnectCause.ClientTimeout;
        }
    }

    /// <summary>Connects, or says why it cannot. A server that is not there is not asked again at once.</summary>
    public async Task<DisconnectCause> OpenAsync()
    {
        // A server that dies in the middle of the greeting says nothing more.
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(end.Token);
        patience.CancelAfter(settings.Patience);
        try
        {
            await connection.StartAsync(patience.Token).ConfigureAwait(false);
            await AskAsync().ConfigureAwait(false);
            isOpen = true;
            if (connection.State == HubConnectionState.Disconnected)
                throw new IOException("The server has hung up.");
            sending = SendAsync();
            _ = AskRegularlyAsync();
            return DisconnectCause.None;
        }
        catch (Exception) when (end.IsCancellationRequested)
        {
            return await closed.Task.ConfigureAwait(false);
        }
        catch (Exception error)
        {
            isOpen = false;
            await Task.Delay(Pulse).ConfigureAwait(false);
            return error is HttpRequestException { StatusCode: HttpStatusCode.ServiceUnavailable }
                ? DisconnectCause.MaxCcuReached
                : DisconnectCause.ExceptionOnConnect;
        }
    }

    /// <summary>Sends what was still to be sent, ends the connection and gives up the seat.</summary>
    public async Task CloseAsync()
    {
        closed.TrySetResult(DisconnectCause.DisconnectByClientLogic);
        outbox.Writer.TryComplete();
        await Task.WhenAny(sending, Task.Delay(Pulse)).ConfigureAwait(false);
        end.Cancel();
        await connection.DisposeAsync().ConfigureAwait(false);
    }

    public Task IntroduceAsync(string ticket) => Send(nameof(IntroduceAsync), ticket);
    public Task CreateAsync(Visitor visitor, EnterRoomParams request) => Send(nameof(CreateAsync), visitor, request);
    public Task JoinAsync(Visitor visitor, string name) => Send(nameof(JoinAsync), visitor, name);
    public Task ReturnAsync(Visitor visitor, string name) => Send(nameof(ReturnAsync), visitor, name);
    public Task JoinRandomAsync(Visitor visitor, JoinRandomRoomParams request) => Send(nameof(JoinRandomAsync), visitor, request);
    public Task LeaveAsync() => Send(nameof(LeaveAsync));
    public Task RaiseAsync(byte code, Packed content, Recipient[] recipients) => Send(nameof(RaiseAsync), code, content, recipients);
    public Task ChangeAsync(int place, RoomChange change) => Send(nameof(ChangeAsync), place, change);
    public Task AddObjectAsync(int place, string template, object?[] data) => Send(nameof(AddObjectAsync), place, template, data);
    public Task RemoveObjectAsync(int place, int viewId) => Send(nameof(RemoveObjectAsync), place, viewId);
    public Task DrawLotsAsync(int count) => Send(nameof(DrawLotsAsync), count);
    public Task LookAsync(long version) => Send(nameof(LookAsync), version);

    Task Send(string method, params object?[] arguments)
    {
        outbox.Writer.TryWrite((method, arguments));
        return Task.CompletedTask;
    }

    // One after the other, since the connection itself does not promise to keep the order of calls made at once.
    async Task SendAsync()
    {
        try
        {
            await foreach (var (method, arguments) in outbox.Reader.ReadAllAsync(end.Token).ConfigureAwait(false))
                await connection.SendCoreAsync(method, arguments, end.Token).ConfigureAwait(false);
            // A connection that is ended drops what it has not yet written. The answer proves that all has arrived.
            await AskAsync().ConfigureAwait(false);
        }
        catch (Exception)
        {
            // The connection has ended, and says so itself.
        }
    }

    async Task AskRegularlyAsync()
    {
        try
        {
            while (true)
            {
                await Task.Delay(Pulse, end.Token).ConfigureAwait(false);
                await AskAsync().ConfigureAwait(false);
                tell(listener => listener.ServerAnswered());
            }
        }
        catch (Exception)
        {
            // As above.
        }
    }

    async Task AskAsync()
    {
        PlayersOnMaster = await connection.InvokeAsync<int>("CountPlayers", end.Token).ConfigureAwait(false);
        LastAnswer = Environment.TickCount;
    }

    // Called for the first socket and for each that replaces a broken one.
    async ValueTask<WebSocket> OpenSocketAsync(WebSocketConnectionContext request, CancellationToken cancel)
    {
        lossCause = DisconnectCause.ClientTimeout;
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(cancel);
        patience.CancelAfter(settings.Patience);
        while (true)
        {
            var socket = new ClientWebSocket();
            socket.Options.CollectHttpResponseDetails = true;
            // A socket may be dead without saying so.
            socket.Options.KeepAliveInterval = Pulse;
            socket.Options.KeepAliveTimeout = 2 * Pulse;
            try
            {
                await socket.ConnectAsync(request.Uri, patience.Token).ConfigureAwait(false);
                lossCause = null;
                hasOpened = true;
                return socket;
            }
            catch (WebSocketException)
            {
                var isForgotten = socket.HttpStatusCode == HttpStatusCode.NotFound;
                socket.Dispose();
                if (isForgotten)
                    lossCause = DisconnectCause.ServerTimeout;
                if (isForgotten || !hasOpened)
                    throw;
                await Task.Delay(Pulse / 6, patience.Token).ConfigureAwait(false);
            }
        }
    }

    DisconnectCause Explain(Exception? error) =>
        lossCause ?? (error == null ? DisconnectCause.DisconnectByServerLogic : DisconnectCause.ClientTimeout);
}
