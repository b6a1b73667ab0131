using System.Net;
using System.Net.WebSockets;
using System.Threading.Channels;
using Microsoft.AspNetCore.Http.Connections;
using Microsoft.AspNetCore.Http.Connections.Client;
using Microsoft.AspNetCore.SignalR.Client;
using Microsoft.Extensions.DependencyInjection;

namespace Korvu.Realtime;

/// <summary>
/// A connection to the server. If its socket fails, it opens a new one without losing any messages, unless this takes
/// too long.
/// </summary>
internal sealed class ServerLink : IRoomService
{
    static readonly TimeSpan PingInterval = TimeSpan.FromSeconds(1.5);

    readonly RealtimeSettings settings;
    readonly Action<Action<IRoomListener>> dispatch;
    readonly HubConnection connection;
    readonly Channel<(string Method, object?[] Arguments)> outbox = Channel.CreateUnbounded<(string, object?[])>();
    readonly TaskCompletionSource<DisconnectCause> closed = new(TaskCreationOptions.RunContinuationsAsynchronously);
    readonly CancellationTokenSource stopped = new();
    Task sending = Task.CompletedTask;
    volatile bool isOpen;
    bool hasConnectedOnce;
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
            // If the server closes the connection before it is complete, it can be opened again.
            if (isOpen)
            {
                closed.TrySetResult(GetDisconnectCause(error));
                stopped.Cancel();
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
        connection.On(nameof(IRoomListener.NewsArrived), () => dispatch(listener => listener.NewsArrived()));
        connection.On(RoomEndpoint.IsThere, () => true);
    }

    /// <summary>The number of players who are connected but not in a room.</summary>
    public int PlayersOnMaster { get; private set; }

    /// <summary>The time of the server's last answer in <see cref="Environment.TickCount"/>.</summary>
    public int LastAnswer { get; private set; }

    /// <summary>Completes when the connection has ended, with the reason.</summary>
    public Task<DisconnectCause> Closed => closed.Task;

    /// <summary>Tries to connect until the timeout has passed, because the server may be restarting.</summary>
    public async Task<DisconnectCause> ReopenAsync()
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
        // The server can stop during the handshake without closing the connection.
        using var timeout = CancellationTokenSource.CreateLinkedTokenSource(stopped.Token);
        timeout.CancelAfter(settings.AnswerTimeout);
        try
        {
            await connection.StartAsync(timeout.Token).ConfigureAwait(false);
            await PingAsync().ConfigureAwait(false);
            isOpen = true;
            if (connection.State == HubConnectionState.Disconnected)
                throw new IOException("The server has hung up.");
            sending = SendAsync();
            _ = PingRegularlyAsync();
            return DisconnectCause.None;
        }
        catch (Exception) when (stopped.IsCancellationRequested)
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
        await Task.WhenAny(sending, Task.Delay(PingInterval)).ConfigureAwait(false);
        stopped.Cancel();
        await connection.DisposeAsync().ConfigureAwait(false);
    }

    public Task IntroduceAsync(string ticket) => Send(nameof(IntroduceAsync), ticket);
    public Task CreateAsync(Visitor visitor, EnterRoomParams request) => Send(nameof(CreateAsync), visitor, request);
    public Task JoinAsync(Visitor visitor, string name) => Send(nameof(JoinAsync), visitor, name);
    public Task ReturnAsync(Visitor visitor, string name) => Send(nameof(ReturnAsync), visitor, name);
    public Task JoinRandomAsync(Visitor visitor, JoinRandomRoomParams request) =>
        Send(nameof(JoinRandomAsync), visitor, request);
    public Task LeaveAsync() => Send(nameof(LeaveAsync));
    public Task RaiseAsync(byte code, Packed content, Recipient[] recipients) =>
        Send(nameof(RaiseAsync), code, content, recipients);
    public Task ChangeAsync(int place, RoomChange change) => Send(nameof(ChangeAsync), place, change);
    public Task AddObjectAsync(int place, string template, object?[] data) =>
        Send(nameof(AddObjectAsync), place, template, data);
    public Task RemoveObjectAsync(int place, int viewId) => Send(nameof(RemoveObjectAsync), place, viewId);
    public Task DrawRandomNumbersAsync(int count) => Send(nameof(DrawRandomNumbersAsync), count);
    public Task LookAsync(long version) => Send(nameof(LookAsync), version);

    Task Send(string method, params object?[] arguments)
    {
        outbox.Writer.TryWrite((method, arguments));
        return Task.CompletedTask;
    }

    // Sends one message after the other, because the connection does not guarantee the order of simultaneous calls.
    async Task SendAsync()
    {
        try
        {
            await foreach (var (method, arguments) in outbox.Reader.ReadAllAsync(stopped.Token).ConfigureAwait(false))
                await connection.SendCoreAsync(method, arguments, stopped.Token).ConfigureAwait(false);
            // Closing a connection discards messages that have not been sent. After this answer, all of them have
            // arrived.
            await PingAsync().ConfigureAwait(false);
        }
        catch (Exception)
        {
            // The connection has ended and raises its own event.
        }
    }

    async Task PingRegularlyAsync()
    {
        try
        {
            while (true)
            {
                await Task.Delay(PingInterval, stopped.Token).ConfigureAwait(false);
                await PingAsync().ConfigureAwait(false);
                dispatch(listener => listener.ServerAnswered());
            }
        }
        catch (Exception)
        {
            // The connection has ended and raises its own event.
        }
    }

    async Task PingAsync()
    {
        PlayersOnMaster = await connection.InvokeAsync<int>("CountPlayers", stopped.Token).ConfigureAwait(false);
        LastAnswer = Environment.TickCount;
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
                var isConnectionUnknown = socket.HttpStatusCode == HttpStatusCode.NotFound;
                socket.Dispose();
                if (isConnectionUnknown)
                    lossCause = DisconnectCause.ServerTimeout;
                if (isConnectionUnknown || !hasConnectedOnce)
                    throw;
                await Task.Delay(PingInterval / 6, timeout.Token).ConfigureAwait(false);
            }
        }
    }

    DisconnectCause GetDisconnectCause(Exception? error) =>
        lossCause ?? (error == null ? DisconnectCause.DisconnectByServerLogic : DisconnectCause.ClientTimeout);
}
