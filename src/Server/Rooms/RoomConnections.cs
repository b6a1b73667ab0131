using System.Collections.Concurrent;
using System.Data.Common;
using Korvu.Realtime;
using Microsoft.AspNetCore.SignalR;

namespace Korvu.Server.Rooms;

/// <summary>
/// Manages the players' connections to this node and sends them the changes of their rooms. Also removes the players of
/// other nodes that have died.
/// </summary>
public sealed class RoomConnections(
    RoomStore rooms, IHubContext<RoomHub> hub, ServerOptions options, IHostApplicationLifetime lifetime,
    ILogger<RoomConnections> log) : BackgroundService
{
    static readonly TimeSpan CleanUpInterval = TimeSpan.FromSeconds(5);

    // The player sees a loading screen while the server waits for his other device.
    static readonly TimeSpan ResponseTimeout = TimeSpan.FromSeconds(3);

    readonly string node = Guid.NewGuid().ToString();
    readonly ConcurrentDictionary<string, MessageQueue> messageQueues = [];

    // Connections that could not be removed from their rooms yet, because the database was unavailable.
    readonly ConcurrentQueue<(string Connection, bool KeepsSeat)> pendingRemovals = [];
    int connectionCount;

    /// <summary>The number of connections on all nodes that are not in a room. It can be a few seconds old.</summary>
    public int PlayersOnMaster { get; private set; }

    /// <summary>
    /// Whether new players are refused. This includes the time in which the server shuts down, because players who
    /// reconnect should reach the next server.
    /// </summary>
    public bool IsFull => Volatile.Read(ref connectionCount) >= options.PlayersAtOnce
        || lifetime.ApplicationStopping.IsCancellationRequested;

    public async Task AddAsync(HubCallerContext player)
    {
        // IsFull has been checked before, but several players may have connected since then.
        if (Interlocked.Increment(ref connectionCount) > options.PlayersAtOnce)
        {
            player.Abort();
            return;
        }
        try
        {
            await rooms.ConnectAsync(player.ConnectionId, node);
        }
        catch
        {
            // RemoveAsync is not called for a connection that could not be added.
            Interlocked.Decrement(ref connectionCount);
            throw;
        }
        messageQueues[player.ConnectionId] = new MessageQueue(player, hub.Clients.Client(player.ConnectionId));
    }

    /// <summary>
    /// Removes a closed connection. The player leaves his room, unless he keeps his seat. All players keep their seats
    /// when the server shuts down, and when the server itself has closed the connection.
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
            await RemoveFromRoomAsync(connection, keepsSeat);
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

    async Task RemoveFromRoomAsync(string connection, bool keepsSeat)
    {
        if (keepsSeat)
            await rooms.KeepSeatAsync(connection);
        else
            await SendUpdateAsync(await rooms.DisconnectAsync(connection));
    }

    /// <summary>
    /// Called when the player's game has started. It cannot continue an earlier match, so the player loses his old
    /// seats, except on other devices that still respond.
    /// </summary>
    public async Task GiveUpAbandonedSeatsAsync(string playerId)
    {
        foreach (var connection in await rooms.FindSeatedConnectionsAsync(playerId))
            if (!await IsRespondingAsync(connection))
                await SendUpdateAsync(await rooms.DisconnectAsync(connection));
    }

    /// <summary>
    /// Called when the player enters the room <paramref name="newRoom"/>. He leaves all other rooms and their matches.
    /// </summary>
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
    /// Tells a player in the menu that his inbox has a new message. Failures are only logged, because his game also
    /// checks the inbox regularly.
    /// </summary>
    public async Task NotifyAsync(string playerId)
    {
        try
        {
            foreach (var connection in await rooms.FindIdleConnectionsAsync(playerId))
                await SendAsync(connection, nameof(IRoomListener.NewsArrived));
        }
        catch (Exception error)
        {
            log.LogWarning(error, "A player was not told of news.");
        }
    }

    /// <summary>Sends the changed room to its members. Does nothing if there is no update.</summary>
    public async Task SendUpdateAsync(RoomUpdate? update, string? exceptConnection = null)
    {
        if (update != null)
            await SendAsync(update.Connections.Where(connection => connection != exceptConnection),
                nameof(IRoomListener.RoomChanged), update.Room);
    }

    public Task SendAsync(string connection, string method, params object[] arguments) =>
        SendAsync([connection], method, arguments);

    // Sends to each connection separately. SignalR would search all connections of the server for a list.
    Task SendAsync(IEnumerable<string> connections, string method, params object[] arguments)
    {
        var packed = Array.ConvertAll(arguments, Packed.Record);
        return Task.WhenAll(connections.Select(connection =>
        {
            // Connections to other nodes have no queue here.
            if (!messageQueues.TryGetValue(connection, out var queue))
                return hub.Clients.Client(connection).SendCoreAsync(method, packed);
            queue.Send(method, packed);
            return Task.CompletedTask;
        }));
    }

    /// <summary>Reports that this node is alive, and removes players whose connection or node is gone.</summary>
    public async Task CleanUpAsync()
    {
        PlayersOnMaster = await rooms.KeepNodeAliveAsync(node);
        while (pendingRemovals.TryPeek(out var pending))
        {
            await RemoveFromRoomAsync(pending.Connection, pending.KeepsSeat);
            pendingRemovals.TryDequeue(out _);
        }
        // If this node was unreachable, another one may have removed its players from their rooms. They are
        // disconnected here, so that they reconnect and learn whether they still have a seat.
        var connected = messageQueues.ToArray();
        var stored = await rooms.FindConnectionsAsync(node);
        foreach (var (connection, queue) in connected)
            if (!stored.Contains(connection))
                queue.Disconnect();
        foreach (var connection in await rooms.FindOrphanedConnectionsAsync(RoomEndpoint.ReconnectTimeout))
            await SendUpdateAsync(await rooms.DisconnectAsync(connection));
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
