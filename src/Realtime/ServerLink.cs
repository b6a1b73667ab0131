using System.Net;
using System.Net.WebSockets;
using System.Threading.Channels;
using Microsoft.AspNetCore.Http.Connections;
using Microsoft.AspNetCore.Http.Connections.Client;
using Microsoft.AspNetCore.SignalR.Client;
using Microsoft.Extensions.DependencyInjection;

namespace Korvu.Realtime;

/// <summary>
/// The game's connection to the server. When the socket fails, a new one replaces it, and no message is lost. The
/// connection ends if that takes too long.
/// </summary>
internal sealed class ServerLink : IRoomService
{
    static readonly TimeSpan PingInterval = TimeSpan.FromSeconds(1.5);

    readonly RealtimeSettings settings;
    readonly Action<Action<IRoomListener>> dispatch;
    readonly HubConnection connection;
    readonly Channel<(string Method, object?[] Arguments)> outbox = Channel.CreateUnbounded<(string, object?[])>();
    readonly TaskCompletionSource<DisconnectCause> closed = new(TaskCreationOptions.RunContinuationsAsynchronously);
    readonly CancellationTokenSource cancellation = new();
    Task sendTask = Task.CompletedTask;
    volatile bool isOpen;
    bool hasConnectedOnce;

    /// <summary>
    /// The cause to report if the connection ends because no socket could be opened. Null while a socket is open.
    /// </summary>
    DisconnectCause? lossCause;

    /// <summary>Passes all messages from the server to <paramref name="dispatch"/> in order.</summary>
    public ServerLink(RealtimeSettings settings, Action<Action<IRoomListener>> dispatch)
    {
        (this.settings, this.dispatch) = (settings, dispatch);
        connection = new HubConnectionBuilder()
            .WithUrl(settings.Address().TrimEnd('/') + RoomEndpoint.Path, http =>
            {
                http.Transports = HttpTransportType.WebSockets;
                http.WebSocketFactory = OpenSocketAsync;
            })
            .AddMessagePackProtocol(format => format.SerializerOptions = RealtimeFormat.Options)
            .WithStatefulReconnect()
            .WithServerTimeout(settings.AnswerTimeout)
            .Build();
        connection.Closed += error =>
        {
            // Only an open connection can end. A failed attempt to connect can be repeated.
            if (isOpen)
            {
                closed.TrySetResult(GetDisconnectCause(error));
                cancellation.Cancel();
            }
            return Task.CompletedTask;
        };
        connection.On<Room, int>(nameof(IRoomListener.Entered),
            (room, actor) => dispatch(listener => listener.Entered(room, actor)));
        connection.On<string>(nameof(IRoomListener.NotEntered),
            reason => dispatch(listener => listener.NotEntered(reason)));
        connection.On(nameof(IRoomListener.Left), () => dispatch(listener => listener.Left()));
        connection.On<Room>(nameof(IRoomListener.RoomChanged),
            room => dispatch(listener => listener.RoomChanged(room)));
        connection.On<EventData>(nameof(IRoomListener.EventReceived),
            data => dispatch(listener => listener.EventReceived(data)));
        connection.On<int[]>(nameof(IRoomListener.RandomNumbersDrawn),
            numbers => dispatch(listener => listener.RandomNumbersDrawn(numbers)));
        connection.On(nameof(IRoomListener.InboxMessageArrived),
            () => dispatch(listener => listener.InboxMessageArrived()));
        connection.On(RoomEndpoint.IsThere, () => true);
    }

    public int PlayerCountOutsideRooms { get; private set; }

    /// <summary>When the server last answered a ping, in <see cref="Environment.TickCount"/>.</summary>
    public int LastPingTime { get; private set; }

    /// <summary>Completes with the reason when the connection has ended.</summary>
    public Task<DisconnectCause> Closed => closed.Task;

    /// <summary>Tries to connect until the timeout has passed, because the server may be restarting.</summary>
    public async Task<DisconnectCause> OpenWithRetriesAsync()
    {
        var start = Environment.TickCount64;
        while (true)
        {
            var cause = await OpenAsync().ConfigureAwait(false);
            if (cause is DisconnectCause.None or DisconnectCause.DisconnectByClientLogic)
                return cause;
            if (Environment.TickCount64 - start > settings.AnswerTimeout.TotalMilliseconds)
                return DisconnectCause.ClientTimeout;
        }
    }

    /// <summary>
    /// Connects, and returns <see cref="DisconnectCause.None"/> or the reason for the failure. A failed attempt takes
    /// some time, so that repeated attempts do not flood the server.
    /// </summary>
    public async Task<DisconnectCause> OpenAsync()
    {
        // Without a timeout, the client would wait forever if the server stops during the attempt.
        using var timeout = CancellationTokenSource.CreateLinkedTokenSource(cancellation.Token);
        timeout.CancelAfter(settings.AnswerTimeout);
        try
        {
            await connection.StartAsync(timeout.Token).ConfigureAwait(false);
            await PingAsync().ConfigureAwait(false);
            isOpen = true;
            if (connection.State == HubConnectionState.Disconnected)
                throw new IOException("The server has hung up.");
            sendTask = SendQueueAsync();
            _ = PingRegularlyAsync();
            return DisconnectCause.None;
        }
        catch (Exception) when (cancellation.IsCancellationRequested)
        {
            return await closed.Task.ConfigureAwait(false);
        }
        catch (Exception error)
        {
            isOpen = false;
            await Task.Delay(PingInterval).ConfigureAwait(false);
            return error is HttpRequestException { StatusCode: HttpStatusCode.ServiceUnavailable }
                ? DisconnectCause.MaxCcuReached
                : DisconnectCause.ExceptionOnConnect;
        }
    }

    /// <summary>Sends all waiting messages, closes the connection and leaves the room.</summary>
    public async Task CloseAsync()
    {
        closed.TrySetResult(DisconnectCause.DisconnectByClientLogic);
        outbox.Writer.TryComplete();
        await Task.WhenAny(sendTask, Task.Delay(PingInterval)).ConfigureAwait(false);
        cancellation.Cancel();
        await connection.DisposeAsync().ConfigureAwait(false);
    }

    public Task IntroduceAsync(string ticket) => Enqueue(nameof(IntroduceAsync), ticket);
    public Task CreateAsync(Visitor visitor, EnterRoomParams request) => Enqueue(nameof(CreateAsync), visitor, request);
    public Task JoinAsync(Visitor visitor, string name) => Enqueue(nameof(JoinAsync), visitor, name);
    public Task ReturnAsync(Visitor visitor, string name) => Enqueue(nameof(ReturnAsync), visitor, name);
    public Task JoinRandomAsync(Visitor visitor, JoinRandomRoomParams request) =>
        Enqueue(nameof(JoinRandomAsync), visitor, request);
    public Task LeaveAsync() => Enqueue(nameof(LeaveAsync));
    public Task RaiseAsync(byte code, Packed content, Recipient[] recipients) =>
        Enqueue(nameof(RaiseAsync), code, content, recipients);
    public Task ChangeAsync(int changeNumber, RoomChange change) => Enqueue(nameof(ChangeAsync), changeNumber, change);
    public Task AddObjectAsync(int changeNumber, string template, object?[] data) =>
        Enqueue(nameof(AddObjectAsync), changeNumber, template, data);
    public Task RemoveObjectAsync(int changeNumber, int viewId) =>
        Enqueue(nameof(RemoveObjectAsync), changeNumber, viewId);
    public Task DrawRandomNumbersAsync(int count) => Enqueue(nameof(DrawRandomNumbersAsync), count);
    public Task RequestNewerRoomAsync(long knownVersion) => Enqueue(nameof(RequestNewerRoomAsync), knownVersion);

    Task Enqueue(string method, params object?[] arguments)
    {
        outbox.Writer.TryWrite((method, arguments));
        return Task.CompletedTask;
    }

    // Sends one message after the other, because the connection does not guarantee the order of simultaneous calls.
    async Task SendQueueAsync()
    {
        try
        {
            var messages = outbox.Reader.ReadAllAsync(cancellation.Token);
            await foreach (var (method, arguments) in messages.ConfigureAwait(false))
                await connection.SendCoreAsync(method, arguments, cancellation.Token).ConfigureAwait(false);
            // When the server answers this ping, it has received all messages, and the connection can be closed.
            await PingAsync().ConfigureAwait(false);
        }
        catch (Exception)
        {
            // The connection has ended. Its Closed event reports this.
        }
    }

    async Task PingRegularlyAsync()
    {
        try
        {
            while (true)
            {
                await Task.Delay(PingInterval, cancellation.Token).ConfigureAwait(false);
                await PingAsync().ConfigureAwait(false);
                dispatch(listener => listener.ServerAnswered());
            }
        }
        catch (Exception)
        {
            // The connection has ended. Its Closed event reports this.
        }
    }

    async Task PingAsync()
    {
        PlayerCountOutsideRooms =
            await connection.InvokeAsync<int>("CountPlayers", cancellation.Token).ConfigureAwait(false);
        LastPingTime = Environment.TickCount;
    }

    // Called for the first socket and for each replacement.
    async ValueTask<WebSocket> OpenSocketAsync(WebSocketConnectionContext request, CancellationToken cancel)
    {
        lossCause = DisconnectCause.ClientTimeout;
        using var timeout = CancellationTokenSource.CreateLinkedTokenSource(cancel);
        timeout.CancelAfter(settings.AnswerTimeout);
        while (true)
        {
            var socket = new ClientWebSocket();
            socket.Options.CollectHttpResponseDetails = true;
            // Detects a socket that has failed without an error.
            socket.Options.KeepAliveInterval = PingInterval;
            socket.Options.KeepAliveTimeout = 2 * PingInterval;
            try
            {
                await socket.ConnectAsync(request.Uri, timeout.Token).ConfigureAwait(false);
                lossCause = null;
                hasConnectedOnce = true;
                return socket;
            }
            catch (WebSocketException)
            {
                var hasServerForgottenConnection = socket.HttpStatusCode == HttpStatusCode.NotFound;
                socket.Dispose();
                if (hasServerForgottenConnection)
                    lossCause = DisconnectCause.ServerTimeout;
                if (hasServerForgottenConnection || !hasConnectedOnce)
                    throw;
                await Task.Delay(PingInterval / 6, timeout.Token).ConfigureAwait(false);
            }
        }
    }

    DisconnectCause GetDisconnectCause(Exception? error) =>
        lossCause ?? (error == null ? DisconnectCause.DisconnectByServerLogic : DisconnectCause.ClientTimeout);
}
