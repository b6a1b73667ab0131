/*
 * Tracks the connections of this node in memory and in the database, which all nodes share. The
 * hub calls AddAsync and RemoveAsync as connections open and close, and room changes go out
 * through SendUpdateAsync: connections of this node have a MessageQueue, others are reached
 * through SignalR. A background round every five seconds retries removals that failed, compares
 * the queues with the stored connections, and empties the seats of connections whose node is gone.
 * StartAsync must store the node before rounds and connections refer to its id.
 */
using System.Collections.Concurrent;
using System.Data.Common;
using Korvu.Realtime;
using Microsoft.AspNetCore.SignalR;

namespace Korvu.Server.Rooms;

/// <summary>
/// Manages the players' connections to this server. Each server that uses the same database is a node.
/// </summary>
public sealed class RoomConnections(
    RoomStore rooms, IHubContext<RoomHub> hub, ServerOptions options, IHostApplicationLifetime lifetime,
    ILogger<RoomConnections> log) : BackgroundService
{
    static readonly TimeSpan CleanUpInterval = TimeSpan.FromSeconds(5);
    static readonly TimeSpan ResponseTimeout = TimeSpan.FromSeconds(3);

    readonly string nodeId = Guid.NewGuid().ToString();
    readonly ConcurrentDictionary<string, MessageQueue> messageQueues = [];
    /// <summary>
    /// Removals that failed because of the database, kept with the decision about the seat until
    /// CleanUpAsync has carried them out.
    /// </summary>
    readonly ConcurrentQueue<(string ConnectionId, bool KeepsSeat)> pendingRemovals = [];
    /// <summary>
    /// Also counts a connection that AddAsync has just refused, until RemoveAsync runs for it.
    /// Changed with Interlocked because connections open and close in parallel.
    /// </summary>
    int connectionCount;

    /// <summary>Includes the players on all nodes.</summary>
    public int PlayerCountOutsideRooms { get; private set; }

    /// <summary>
    /// Uses &gt;= because the newcomer is not counted yet, while AddAsync uses &gt; because it has
    /// counted him. With a limit of 100, both let the 100th in and turn the 101st away.
    /// </summary>
    public bool RefusesNewPlayers => Volatile.Read(ref connectionCount) >= options.PlayersAtOnce
        || lifetime.ApplicationStopping.IsCancellationRequested;

    public async Task AddAsync(HubCallerContext context)
    {
        // Counting before comparing keeps two simultaneous newcomers from both taking the last
        // place. A refused connection stays counted here, because its end leads to RemoveAsync,
        // which subtracts it.
        if (Interlocked.Increment(ref connectionCount) > options.PlayersAtOnce)
        {
            context.Abort();
            return;
        }
        try
        {
            await rooms.AddConnectionAsync(context.ConnectionId, nodeId);
        }
        catch
        {
            // RemoveAsync is not called if this method throws an exception.
            Interlocked.Decrement(ref connectionCount);
            throw;
        }
        // The queue follows the stored row, so a queue that CleanUpAsync sees belongs to a
        // connection that was stored before.
        messageQueues[context.ConnectionId] = new MessageQueue(context, hub.Clients.Client(context.ConnectionId));
    }

    public async Task RemoveAsync(string connection, bool keepsSeat)
    {
        Interlocked.Decrement(ref connectionCount);
        // A connection that AddAsync refused has no queue, so keepsSeat then stays as the caller
        // gave it.
        if (messageQueues.TryRemove(connection, out var queue))
        {
            queue.Close();
            // A disconnection by the server can look like a player who left on purpose, so the
            // queue's own record overrules the caller and saves the seat.
            keepsSeat |= queue.WasDisconnectedByServer;
        }
        // A stopping server leaves the stored connection and its seat untouched, so that its
        // players are not taken out of their rooms by the shutdown.
        if (lifetime.ApplicationStopping.IsCancellationRequested)
            return;
        try
        {
            await LeaveRoomOrKeepSeatAsync(connection, keepsSeat);
        }
        catch (DbException)
        {
            // The connection will not be reported as closed again, so the removal has to be
            // remembered here. The error still reaches the caller.
            pendingRemovals.Enqueue((connection, keepsSeat));
            throw;
        }
    }

    /// <summary>The player may reconnect and return to the room.</summary>
    public void Disconnect(string connection)
    {
        if (messageQueues.TryGetValue(connection, out var queue))
            queue.Disconnect();
    }

    /// <summary>
    /// Keeping the seat sends nothing to the room, while leaving tells the remaining players. Used
    /// for a first attempt and for the retries alike.
    /// </summary>
    async Task LeaveRoomOrKeepSeatAsync(string connectionId, bool keepsSeat)
    {
        if (keepsSeat)
            await rooms.KeepSeatAsync(connectionId);
        else
            await SendUpdateAsync(await rooms.LeaveRoomAndDeleteConnectionAsync(connectionId));
    }

    /// <summary>
    /// Asks the player's seated connections one after another, so each silent one can add up to
    /// three seconds to the wait.
    /// </summary>
    public async Task LeaveRoomsOfLostConnectionsAsync(string playerId)
    {
        foreach (var connectionId in await rooms.FindSeatedConnectionsAsync(playerId))
            if (!await IsRespondingAsync(connectionId))
                await SendUpdateAsync(await rooms.LeaveRoomAndDeleteConnectionAsync(connectionId));
    }

    public async Task LeaveOtherRoomsAsync(string playerId, string newRoomName)
    {
        foreach (var connectionId in await rooms.FindSeatedConnectionsAsync(playerId, exceptRoom: newRoomName))
        {
            // The others in the old room hear of the change first, then the left connection
            // itself, which stays open.
            await SendUpdateAsync(await rooms.LeaveAsync(connectionId));
            await SendAsync(connectionId, nameof(IRoomListener.Left));
        }
    }

    /// <summary>
    /// Yields the client's own answer, or false if it takes longer than three seconds or the
    /// connection cannot be reached (IOException). Other errors go to the caller, so that they do
    /// not cost a player his seat.
    /// </summary>
    async Task<bool> IsRespondingAsync(string connectionId)
    {
        using var timeout = new CancellationTokenSource(ResponseTimeout);
        try
        {
            return await hub.Clients.Client(connectionId)
                .InvokeAsync<bool>(RoomEndpoint.ServerPingMethod, timeout.Token);
        }
        catch (Exception error) when (timeout.IsCancellationRequested || error is IOException)
        {
            return false;
        }
    }

    public async Task NotifyOfInboxMessageAsync(string playerId)
    {
        // The news is an extra, so a failure is logged and does not fail the action that caused
        // it.
        try
        {
            foreach (var connectionId in await rooms.FindConnectionsOutsideRoomsAsync(playerId))
                await SendAsync(connectionId, nameof(IRoomListener.InboxMessageArrived));
        }
        catch (Exception error)
        {
            log.LogWarning(error, "A player was not told of news.");
        }
    }

    /// <summary>
    /// Accepts null, so that a result from the store can be passed on directly even when nothing
    /// has changed.
    /// </summary>
    public async Task SendUpdateAsync(RoomUpdate? update, string? exceptConnectionId = null)
    {
        if (update != null)
            await SendAsync(update.ConnectionIds.Where(connectionId => connectionId != exceptConnectionId),
                nameof(IRoomListener.RoomChanged), update.Room);
    }

    public Task SendAsync(string connection, string method, params object[] arguments) =>
        SendAsync([connection], method, arguments);

    // Do not pass all connections to SignalR together: it handles a list of connections slowly.
    Task SendAsync(IEnumerable<string> connectionIds, string method, params object[] arguments)
    {
        // Packed once before the loop, so all receivers share the same data and the cost does not
        // grow with their number.
        var packedArguments = Array.ConvertAll(arguments, PackedData.FromRecord);
        return Task.WhenAll(connectionIds.Select(connectionId =>
        {
            // Only connections to this node have a queue.
            if (!messageQueues.TryGetValue(connectionId, out var queue))
                return hub.Clients.Client(connectionId).SendCoreAsync(method, packedArguments);
            // Hands the message over without waiting for delivery, so a slow client does not hold
            // up the others.
            queue.Send(method, packedArguments);
            return Task.CompletedTask;
        }));
    }

    public async Task CleanUpAsync()
    {
        // The node renews its own sign of life before dead nodes are deleted further down, so that
        // a late round does not delete the node it runs on.
        await rooms.KeepNodeAliveAsync(nodeId);
        PlayerCountOutsideRooms = await rooms.CountConnectionsOutsideRoomsAsync();
        // An entry is taken out after it has succeeded. If the database fails again, the entry
        // stays in front for the next round. This relies on rounds not overlapping, as peek and
        // dequeue must meet the same entry.
        while (pendingRemovals.TryPeek(out var pendingRemoval))
        {
            await LeaveRoomOrKeepSeatAsync(pendingRemoval.ConnectionId, pendingRemoval.KeepsSeat);
            pendingRemovals.TryDequeue(out _);
        }
        // The queues must be copied before the stored ids are read. In the other order, a
        // connection added in between would have a queue but no id in the list, and would be
        // disconnected for nothing.
        var openQueues = messageQueues.ToArray();
        var storedConnectionIds = await rooms.FindConnectionsAsync(nodeId);
        // Another node may have deleted open connections while this node could not reach the database. The players
        // must reconnect to learn whether they still have a seat.
        foreach (var (connectionId, queue) in openQueues)
            if (!storedConnectionIds.Contains(connectionId))
                queue.Disconnect();
        // Deleting the dead nodes first lets the same round find the connections they leave
        // behind.
        await rooms.DeleteDeadNodesAsync();
        foreach (var connectionId in await rooms.FindConnectionsWithoutNodeAsync())
            await SendUpdateAsync(await rooms.LeaveRoomAndDeleteConnectionAsync(connectionId));
    }

    public override async Task StartAsync(CancellationToken cancellationToken)
    {
        await rooms.AddNodeAsync(nodeId);
        await base.StartAsync(cancellationToken);
    }

    protected override async Task ExecuteAsync(CancellationToken stoppingToken)
    {
        using var timer = new PeriodicTimer(CleanUpInterval);
        // The first round comes five seconds after the start. Rounds do not overlap, since the
        // next tick is awaited after the round has ended. Stopping cancels the wait and ends the
        // loop.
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
