using System.Collections.Concurrent;
using System.Data.Common;
using Korvu.Realtime;
using Microsoft.AspNetCore.SignalR;

namespace Korvu.Server.Rooms;

/// <summary>
/// Manages the players' connections to this server, and tells players when their room changes. If several servers share
/// a database, each of them is a node. A player in a room has a seat there, which he keeps for a while if his
/// connection breaks.
/// </summary>
public sealed class RoomConnections(
    RoomStore rooms, IHubContext<RoomHub> hub, ServerOptions options, IHostApplicationLifetime lifetime,
    ILogger<RoomConnections> log) : BackgroundService
{
    static readonly TimeSpan CleanUpInterval = TimeSpan.FromSeconds(5);
    static readonly TimeSpan ResponseTimeout = TimeSpan.FromSeconds(3);

    readonly string node = Guid.NewGuid().ToString();
    readonly ConcurrentDictionary<string, MessageQueue> messageQueues = [];

    // Closed connections that are still in the database, because it was unavailable.
    readonly ConcurrentQueue<(string Connection, bool KeepsSeat)> pendingRemovals = [];
    int connectionCount;

    /// <summary>How many players on all nodes are not in a room. Updated every few seconds.</summary>
    public int PlayerCountOutsideRooms { get; private set; }

    /// <summary>Whether this node is full or shutting down.</summary>
    public bool RefusesNewPlayers => Volatile.Read(ref connectionCount) >= options.PlayersAtOnce
        || lifetime.ApplicationStopping.IsCancellationRequested;

    public async Task AddAsync(HubCallerContext context)
    {
        if (Interlocked.Increment(ref connectionCount) > options.PlayersAtOnce)
        {
            context.Abort();
            return;
        }
        try
        {
            await rooms.AddConnectionAsync(context.ConnectionId, node);
        }
        catch
        {
            // After an exception here, RemoveAsync is not called.
            Interlocked.Decrement(ref connectionCount);
            throw;
        }
        messageQueues[context.ConnectionId] = new MessageQueue(context, hub.Clients.Client(context.ConnectionId));
    }

    /// <summary>
    /// Removes a closed connection. The player leaves his room, unless he keeps his seat. He always keeps it if the
    /// server has closed the connection or is shutting down.
    /// </summary>
    public async Task RemoveAsync(string connection, bool keepsSeat)
    {
        Interlocked.Decrement(ref connectionCount);
        if (messageQueues.TryRemove(connection, out var queue))
        {
            queue.Close();
            keepsSeat |= queue.WasDisconnectedByServer;
        }
        if (lifetime.ApplicationStopping.IsCancellationRequested)
            return;
        try
        {
            await LeaveRoomOrKeepSeatAsync(connection, keepsSeat);
        }
        catch (DbException)
        {
            pendingRemovals.Enqueue((connection, keepsSeat));
            throw;
        }
    }

    /// <summary>Closes a connection. The player keeps his seat and may reconnect.</summary>
    public void Disconnect(string connection)
    {
        if (messageQueues.TryGetValue(connection, out var queue))
            queue.Disconnect();
    }

    async Task LeaveRoomOrKeepSeatAsync(string connection, bool keepsSeat)
    {
        if (keepsSeat)
            await rooms.KeepSeatAsync(connection);
        else
            await SendUpdateAsync(await rooms.LeaveRoomAndDeleteConnectionAsync(connection));
    }

    /// <summary>
    /// Removes the player from all rooms in which his device no longer responds. Called when he starts the game, which
    /// cannot continue an earlier match.
    /// </summary>
    public async Task GiveUpAbandonedSeatsAsync(string playerId)
    {
        foreach (var connection in await rooms.FindSeatedConnectionsAsync(playerId))
            if (!await IsRespondingAsync(connection))
                await SendUpdateAsync(await rooms.LeaveRoomAndDeleteConnectionAsync(connection));
    }

    /// <summary>Removes the player from all rooms except <paramref name="newRoom"/>, which he is entering.</summary>
    public async Task LeaveOtherRoomsAsync(string playerId, string newRoom)
    {
        foreach (var connection in await rooms.FindSeatedConnectionsAsync(playerId, exceptRoom: newRoom))
        {
            await SendUpdateAsync(await rooms.LeaveAsync(connection));
            await SendAsync(connection, nameof(IRoomListener.Left));
        }
    }

    async Task<bool> IsRespondingAsync(string connection)
    {
        using var timeout = new CancellationTokenSource(ResponseTimeout);
        try
        {
            return await hub.Clients.Client(connection).InvokeAsync<bool>(RoomEndpoint.IsThere, timeout.Token);
        }
        catch (Exception error) when (timeout.IsCancellationRequested || error is IOException)
        {
            return false;
        }
    }

    /// <summary>
    /// Tells a player that his inbox has a new message, unless he is in a room. Failures are only logged, because his
    /// game also checks the inbox regularly.
    /// </summary>
    public async Task NotifyOfNewMessageAsync(string playerId)
    {
        try
        {
            foreach (var connection in await rooms.FindUnseatedConnectionsAsync(playerId))
                await SendAsync(connection, nameof(IRoomListener.InboxMessageArrived));
        }
        catch (Exception error)
        {
            log.LogWarning(error, "A player was not told of news.");
        }
    }

    /// <summary>Sends the changed room to its members.</summary>
    public async Task SendUpdateAsync(RoomUpdate? update, string? exceptConnection = null)
    {
        if (update != null)
            await SendAsync(update.Connections.Where(connection => connection != exceptConnection),
                nameof(IRoomListener.RoomChanged), update.Room);
    }

    public Task SendAsync(string connection, string method, params object[] arguments) =>
        SendAsync([connection], method, arguments);

    // Sends to each connection separately, because SignalR handles a list of connections slowly.
    Task SendAsync(IEnumerable<string> connections, string method, params object[] arguments)
    {
        var packed = Array.ConvertAll(arguments, Packed.Record);
        return Task.WhenAll(connections.Select(connection =>
        {
            // Only connections to this node have a queue.
            if (!messageQueues.TryGetValue(connection, out var queue))
                return hub.Clients.Client(connection).SendCoreAsync(method, packed);
            queue.Send(method, packed);
            return Task.CompletedTask;
        }));
    }

    /// <summary>
    /// Saves that this node is alive. Removes players from their rooms if their connection or their node is gone.
    /// </summary>
    public async Task CleanUpAsync()
    {
        PlayerCountOutsideRooms = await rooms.KeepNodeAliveAndCountUnseatedPlayersAsync(node);
        while (pendingRemovals.TryPeek(out var pending))
        {
            await LeaveRoomOrKeepSeatAsync(pending.Connection, pending.KeepsSeat);
            pendingRemovals.TryDequeue(out _);
        }
        var openConnections = messageQueues.ToArray();
        var storedConnections = await rooms.FindConnectionsAsync(node);
        // If this node could not reach the database for a while, another node may have deleted its connections. These
        // players are disconnected, so that they reconnect and learn whether they still have a seat.
        foreach (var (connection, queue) in openConnections)
            if (!storedConnections.Contains(connection))
                queue.Disconnect();
        var orphanedConnections = await rooms.DeleteDeadNodesAsync(RoomEndpoint.ReconnectTimeout);
        foreach (var connection in orphanedConnections)
            await SendUpdateAsync(await rooms.LeaveRoomAndDeleteConnectionAsync(connection));
    }

    public override async Task StartAsync(CancellationToken cancellationToken)
    {
        await rooms.AddNodeAsync(node);
        await base.StartAsync(cancellationToken);
    }

    protected override async Task ExecuteAsync(CancellationToken stoppingToken)
    {
        using var timer = new PeriodicTimer(CleanUpInterval);
        while (await timer.WaitForNextTickAsync(stoppingToken))
        {
            try
            {
                await CleanUpAsync();
            }
            catch (Exception error) when (error is not OperationCanceledException)
            {
                // The server must not stop when the database is unavailable for a moment.
                log.LogWarning(error, "A round among the rooms failed.");
            }
        }
    }
}
