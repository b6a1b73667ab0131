/*
 * Carries room requests to the server over a SignalR connection and hands the server's messages
 * back as actions on an IRoomListener. OpenAsync starts the connection, then the send loop and the
 * ping loop. The request methods only append to the outbox, and SendQueueAsync sends its entries
 * in that order. OpenSocketAsync replaces a lost socket, while CloseAsync or the event
 * connection.Closed ends the link. The first cause stored in disconnectCause wins and completes
 * Closed, and cancellation stops both loops.
 */
using System.Net;
using System.Net.WebSockets;
using System.Threading.Channels;
using Microsoft.AspNetCore.Http.Connections;
using Microsoft.AspNetCore.Http.Connections.Client;
using Microsoft.AspNetCore.SignalR.Client;
using Microsoft.Extensions.DependencyInjection;

namespace Korvu.Realtime;

/// <summary>The game's connection to the server, which survives the loss of its socket.</summary>
internal sealed class ServerLink : IRoomService
{
    static readonly TimeSpan PingInterval = TimeSpan.FromSeconds(1.5);

    readonly RealtimeSettings settings;
    /// <summary>
    /// Receives this link too, so that the handler can tell which link a message came from. Nothing
    /// here switches back to the thread that created the link.
    /// </summary>
    readonly Action<ServerLink, Action<IRoomListener>> handleMessage;
    readonly HubConnection connection;
    /// <summary>
    /// Requests made before the connection is open wait here until OpenAsync starts SendQueueAsync.
    /// </summary>
    readonly Channel<(string Method, object?[] Arguments)> outbox = Channel.CreateUnbounded<(string, object?[])>();
    /// <summary>
    /// Without this option, code that awaits Closed could run inside TrySetResult, before the lines
    /// after it, such as cancellation.Cancel().
    /// </summary>
    readonly TaskCompletionSource<DisconnectCause> disconnectCause =
        new(TaskCreationOptions.RunContinuationsAsynchronously);
    readonly CancellationTokenSource cancellation = new();
    /// <summary>
    /// Completed from the start, so that CloseAsync does not wait if the link was never opened.
    /// </summary>
    Task sendTask = Task.CompletedTask;
    /// <summary>
    /// Decides who handles errors: OpenAsync while it is false, OpenSocketAsync and
    /// connection.Closed once it is true. It is volatile because these can run on different
    /// threads.
    /// </summary>
    volatile bool hasOpenedConnection;

    public ServerLink(RealtimeSettings settings, Action<ServerLink, Action<IRoomListener>> handleMessage)
    {
        (this.settings, this.handleMessage) = (settings, handleMessage);
        // Only builds the connection. Nothing is sent before OpenAsync.
        connection = new HubConnectionBuilder()
            .WithUrl(settings.GetServerAddress().TrimEnd('/') + RoomEndpoint.Path, options =>
            {
                options.Transports = HttpTransportType.WebSockets;
                options.WebSocketFactory = OpenSocketAsync;
            })
            .AddMessagePackProtocol(options => options.SerializerOptions = RealtimeFormat.Options)
            .WithStatefulReconnect()
            .WithServerTimeout(settings.AnswerTimeout)
            .Build();
        connection.Closed += error =>
        {
            if (hasOpenedConnection)
            {
                // Has no effect if a cause is already known. After OpenSocketAsync has stored
                // ServerTimeout, for example, the error that arrives here does not turn it into
                // ClientTimeout.
                disconnectCause.TrySetResult(
                    error == null ? DisconnectCause.DisconnectByServerLogic : DisconnectCause.ClientTimeout);
                cancellation.Cancel();
            }
            return Task.CompletedTask;
        };
        connection.On<Room, int>(nameof(IRoomListener.Entered),
            (room, actorNumber) => Notify(listener => listener.Entered(room, actorNumber)));
        connection.On<string>(nameof(IRoomListener.NotEntered),
            reason => Notify(listener => listener.NotEntered(reason)));
        connection.On(nameof(IRoomListener.Left), () => Notify(listener => listener.Left()));
        connection.On<Room>(nameof(IRoomListener.RoomChanged),
            room => Notify(listener => listener.RoomChanged(room)));
        connection.On<EventData>(nameof(IRoomListener.EventReceived),
            data => Notify(listener => listener.EventReceived(data)));
        connection.On<int[]>(nameof(IRoomListener.RandomNumbersDrawn),
            numbers => Notify(listener => listener.RandomNumbersDrawn(numbers)));
        connection.On(nameof(IRoomListener.InboxMessageArrived),
            () => Notify(listener => listener.InboxMessageArrived()));
        connection.On(RoomEndpoint.ServerPingMethod, () => true);
    }

    public int PlayerCountOutsideRooms { get; private set; }

    public int LastPingAnsweredAt { get; private set; }

    /// <summary>
    /// An attempt that fails before the link was open leaves this task pending, so that another
    /// attempt can follow.
    /// </summary>
    public Task<DisconnectCause> Closed => disconnectCause.Task;

    public async Task<DisconnectCause> OpenWithRetriesAsync()
    {
        var start = Environment.TickCount64;
        while (true)
        {
            var cause = await OpenAsync().ConfigureAwait(false);
            if (cause is DisconnectCause.None or DisconnectCause.DisconnectByClientLogic)
                return cause;
            // Checked only after an attempt. With the default timeout of 25 seconds, an attempt
            // that fails after 24 seconds is followed by another, so the total can be much longer.
            // The cause of the last failure is replaced by ClientTimeout.
            if (Environment.TickCount64 - start > settings.AnswerTimeout.TotalMilliseconds)
                return DisconnectCause.ClientTimeout;
        }
    }

    public async Task<DisconnectCause> OpenAsync()
    {
        // Without a timeout, StartAsync could wait forever for a server that has stopped.
        using var timeout = CancellationTokenSource.CreateLinkedTokenSource(cancellation.Token);
        timeout.CancelAfter(settings.AnswerTimeout);
        try
        {
            await connection.StartAsync(timeout.Token).ConfigureAwait(false);
            // Proves that the server answers calls, and sets the player count before the opening
            // counts as successful.
            await PingAsync().ConfigureAwait(false);
            hasOpenedConnection = true;
            // If the connection ended before hasOpenedConnection was true, the event connection.Closed had no effect.
            if (connection.State == HubConnectionState.Disconnected)
                throw new IOException("The server has hung up.");
            // Kept, unlike the ping task, because CloseAsync waits for the queue to empty.
            sendTask = SendQueueAsync();
            _ = PingRegularlyAsync();
            return DisconnectCause.None;
        }
        catch (Exception) when (cancellation.IsCancellationRequested)
        {
            // Does not wait for long, because a cause is always stored before cancellation is
            // requested. Keep that order.
            return await disconnectCause.Task.ConfigureAwait(false);
        }
        catch (Exception error)
        {
            // The next attempt must get its socket errors itself, instead of leaving them to the
            // retry loop in OpenSocketAsync.
            hasOpenedConnection = false;
            // Without a delay, repeated attempts would flood the server.
            await Task.Delay(PingInterval).ConfigureAwait(false);
            return error is HttpRequestException { StatusCode: HttpStatusCode.ServiceUnavailable }
                ? DisconnectCause.MaxCcuReached
                : DisconnectCause.ExceptionOnConnect;
        }
    }

    /// <summary>
    /// The cause is stored first, so that the shutdown counts as the client's own. Completing the
    /// outbox lets SendQueueAsync send what is left, such as a LeaveAsync made just before, for at
    /// most 1.5 seconds. Only then does the cancellation stop the loops.
    /// </summary>
    public async Task CloseAsync()
    {
        disconnectCause.TrySetResult(DisconnectCause.DisconnectByClientLogic);
        outbox.Writer.TryComplete();
        await Task.WhenAny(sendTask, Task.Delay(PingInterval)).ConfigureAwait(false);
        cancellation.Cancel();
        await connection.DisposeAsync().ConfigureAwait(false);
    }

    /// <summary>
    /// In this and the following methods, nameof also gives the name that is sent to the server, so
    /// renaming a method changes the message.
    /// </summary>
    public Task IntroduceAsync(string ticket) => Enqueue(nameof(IntroduceAsync), ticket);

    public Task CreateAsync(PlayerIdentity identity, EnterRoomParams request) =>
        Enqueue(nameof(CreateAsync), identity, request);
    public Task JoinAsync(PlayerIdentity identity, string roomName) => Enqueue(nameof(JoinAsync), identity, roomName);
    public Task ReturnAsync(PlayerIdentity identity, string roomName) =>
        Enqueue(nameof(ReturnAsync), identity, roomName);
    public Task JoinRandomAsync(PlayerIdentity identity, JoinRandomRoomParams request) =>
        Enqueue(nameof(JoinRandomAsync), identity, request);
    public Task LeaveAsync() => Enqueue(nameof(LeaveAsync));
    public Task RaiseAsync(byte eventCode, PackedData content, Recipient[] recipients) =>
        Enqueue(nameof(RaiseAsync), eventCode, content, recipients);
    public Task ChangeAsync(int changeNumber, RoomChange change) =>
        Enqueue(nameof(ChangeAsync), changeNumber, change);
    public Task AddObjectAsync(int changeNumber, string template, object?[] data) =>
        Enqueue(nameof(AddObjectAsync), changeNumber, template, data);
    public Task RemoveObjectAsync(int changeNumber, int viewId) =>
        Enqueue(nameof(RemoveObjectAsync), changeNumber, viewId);
    public Task DrawRandomNumbersAsync(int count) => Enqueue(nameof(DrawRandomNumbersAsync), count);

    public Task RequestNewerRoomAsync(long knownVersion) => Enqueue(nameof(RequestNewerRoomAsync), knownVersion);

    Task Enqueue(string method, params object?[] arguments)
    {
        // The completed task means queued, not sent. After CloseAsync, TryWrite returns false and
        // the request is dropped. Arguments are kept by reference until they are sent, so callers
        // must not alter them.
        outbox.Writer.TryWrite((method, arguments));
        return Task.CompletedTask;
    }

    void Notify(Action<IRoomListener> handle) => handleMessage(this, handle);

    async Task SendQueueAsync()
    {
        try
        {
            var messages = outbox.Reader.ReadAllAsync(cancellation.Token);
            // Sends one message at a time, because simultaneous calls could arrive in another order.
            await foreach (var (method, arguments) in messages.ConfigureAwait(false))
                await connection.SendCoreAsync(method, arguments, cancellation.Token).ConfigureAwait(false);
            // When the server answers this ping, it has received all messages.
            await PingAsync().ConfigureAwait(false);
        }
        catch (Exception)
        {
            // The event connection.Closed reports the end of the connection.
        }
    }

    async Task PingRegularlyAsync()
    {
        try
        {
            while (true)
            {
                // Waits first, because OpenAsync has just pinged. The next wait starts only after
                // an answer, so a silent server causes no PingAnswered.
                await Task.Delay(PingInterval, cancellation.Token).ConfigureAwait(false);
                await PingAsync().ConfigureAwait(false);
                Notify(listener => listener.PingAnswered());
            }
        }
        catch (Exception)
        {
            // The event connection.Closed reports the end of the connection.
        }
    }

    async Task PingAsync()
    {
        PlayerCountOutsideRooms =
            await connection.InvokeAsync<int>("CountPlayers", cancellation.Token).ConfigureAwait(false);
        // TickCount wraps to negative numbers after about 25 days, so compare two values by
        // subtracting them.
        LastPingAnsweredAt = Environment.TickCount;
    }

    async ValueTask<WebSocket> OpenSocketAsync(WebSocketConnectionContext request, CancellationToken cancellationToken)
    {
        using var timeout = CancellationTokenSource.CreateLinkedTokenSource(cancellationToken);
        timeout.CancelAfter(settings.AnswerTimeout);
        while (true)
        {
            var socket = new ClientWebSocket();
            // Without this, HttpStatusCode would not be filled in, and the check for NotFound
            // below could not work.
            socket.Options.CollectHttpResponseDetails = true;
            socket.Options.KeepAliveInterval = PingInterval;
            // Gives up a dead socket after 3 seconds without an answer, which leaves most of the
            // default 25 seconds for replacing it.
            socket.Options.KeepAliveTimeout = 2 * PingInterval;
            try
            {
                await socket.ConnectAsync(request.Uri, timeout.Token).ConfigureAwait(false);
                return socket;
            }
            // Until the connection has been opened once, OpenAsync handles all errors.
            catch (Exception) when (hasOpenedConnection)
            {
                // NotFound ends the retries at once, because the server no longer knows the
                // connection that the new socket should continue.
                var hasServerForgottenConnection = socket.HttpStatusCode == HttpStatusCode.NotFound;
                if (hasServerForgottenConnection || timeout.IsCancellationRequested)
                {
                    disconnectCause.TrySetResult(
                        hasServerForgottenConnection ? DisconnectCause.ServerTimeout : DisconnectCause.ClientTimeout);
                    throw;
                }
                // 1.5 / 6 = 0.25 seconds, so that a short loss of the network is repaired quickly.
                var retryDelay = PingInterval / 6;
                await Task.Delay(retryDelay).ConfigureAwait(false);
            }
        }
    }
}
