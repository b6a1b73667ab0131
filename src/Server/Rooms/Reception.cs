using System.Collections.Concurrent;
using System.Data.Common;
using Korvu.Realtime;
using Microsoft.AspNetCore.SignalR;

namespace Korvu.Server.Rooms;

/// <summary>
/// Knows the connections of this node, tells members what becomes of their rooms, and clears up after nodes that died.
/// </summary>
public sealed class Reception(
    RoomStore rooms, IHubContext<RoomHub> hub, ServerOptions options, IHostApplicationLifetime life,
    ILogger<Reception> log) : BackgroundService
{
    static readonly TimeSpan Round = TimeSpan.FromSeconds(5);

    // Whoever waits for it looks at a menu that is loading.
    static readonly TimeSpan AnswerTime = TimeSpan.FromSeconds(3);

    readonly string node = Guid.NewGuid().ToString();
    readonly ConcurrentDictionary<string, Mailbox> players = [];
    readonly ConcurrentQueue<(string Connection, bool ByFault)> departed = [];
    int connected;

    /// <summary>Players on all nodes who are in no room, as of a few seconds ago.</summary>
    public int PlayersOnMaster { get; private set; }

    /// <summary>
    /// Whether nobody else is taken in. Whoever is told that the server ends shall come back to the next one.
    /// </summary>
    public bool IsFull => Volatile.Read(ref connected) >= options.PlayersAtOnce
        || life.ApplicationStopping.IsCancellationRequested;

    public async Task ArriveAsync(HubCallerContext player)
    {
        // Asked again here, since many may have knocked at the same moment.
        if (Interlocked.Increment(ref connected) > options.PlayersAtOnce)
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
            // Nobody is told that he departs who has never arrived.
            Interlocked.Decrement(ref connected);
            throw;
        }
        players[player.ConnectionId] = new Mailbox(player, hub.Clients.Client(player.ConnectionId));
    }

    /// <summary>
    /// Whoever left has left his room too. Whoever lost his connection by a fault may come back to it, and so may all
    /// when the server ends.
    /// </summary>
    public async Task DepartAsync(string connection, bool byFault)
    {
        Interlocked.Decrement(ref connected);
        if (players.TryRemove(connection, out var mailbox))
        {
            mailbox.Close();
            byFault |= mailbox.WasHungUpOn;
        }
        if (life.ApplicationStopping.IsCancellationRequested)
            return;
        try
        {
            await ReleaseAsync(connection, byFault);
        }
        catch (DbException)
        {
            // The database is away for a moment. He must not sit there for ever.
            departed.Enqueue((connection, byFault));
            throw;
        }
    }

    /// <summary>Ends a connection. The player may come back to his seat.</summary>
    public void HangUp(string connection)
    {
        if (players.TryGetValue(connection, out var mailbox))
            mailbox.HangUp();
    }

    async Task ReleaseAsync(string connection, bool byFault)
    {
        if (byFault)
            await rooms.AbandonAsync(connection);
        else
            await TellAsync(await rooms.DisconnectAsync(connection));
    }

    /// <summary>
    /// Gives up the seats that are kept for the player: a game that starts anew knows nothing of the match it was in. A
    /// device that still answers plays on.
    /// </summary>
    public async Task StartAnewAsync(string playerId)
    {
        foreach (var connection in await rooms.FindSeatsAsync(playerId))
            if (!await AnswersAsync(connection))
                await TellAsync(await rooms.DisconnectAsync(connection));
    }

    /// <summary>
    /// Whoever takes a seat gives up the one that he has in another room, and with it the match there.
    /// </summary>
    public async Task GiveUpSeatsAsync(string playerId, string? butNotIn)
    {
        foreach (var connection in await rooms.FindSeatsAsync(playerId, butNotIn))
        {
            await TellAsync(await rooms.LeaveAsync(connection));
            await SendAsync(connection, nameof(IRoomListener.Left));
        }
    }

    async Task<bool> AnswersAsync(string connection)
    {
        using var end = new CancellationTokenSource(AnswerTime);
        try
        {
            return await hub.Clients.Client(connection).InvokeAsync<bool>(RoomEndpoint.IsThere, end.Token);
        }
        catch (Exception error) when (end.IsCancellationRequested || error is IOException)
        {
            return false;
        }
    }

    /// <summary>
    /// Lets a player know that there is something for him. If that does not reach him, he finds it when he looks
    /// himself.
    /// </summary>
    public async Task AnnounceAsync(string playerId)
    {
        try
        {
            foreach (var connection in await rooms.FindIdleAsync(playerId))
                await SendAsync(connection, nameof(IRoomListener.NewsArrived));
        }
        catch (Exception error)
        {
            log.LogWarning(error, "A player was not told of news.");
        }
    }

    /// <summary>Tells the room's members how it is now.</summary>
    public async Task TellAsync(RoomNews? news, string? except = null)
    {
        if (news != null)
            await SendAsync(news.Connections.Where(connection => connection != except),
                nameof(IRoomListener.RoomChanged), news.Room);
    }

    public Task SendAsync(string connection, string method, params object[] arguments) =>
        SendAsync([connection], method, arguments);

    // One by one: a send to a list of connections looks through all that there are.
    Task SendAsync(IEnumerable<string> connections, string method, params object[] arguments)
    {
        // Packed once, and small while it waits for whoever does not read.
        var packed = Array.ConvertAll(arguments, Packed.Record);
        return Task.WhenAll(connections.Select(connection =>
        {
            if (!players.TryGetValue(connection, out var mailbox))
                return hub.Clients.Client(connection).SendCoreAsync(method, packed);
            mailbox.Send(method, packed);
            return Task.CompletedTask;
        }));
    }

    /// <summary>One round: this node lives, others may not.</summary>
    public async Task MakeRoundAsync()
    {
        PlayersOnMaster = await rooms.ReportAsync(node);
        while (departed.TryPeek(out var late))
        {
            await ReleaseAsync(late.Connection, late.ByFault);
            departed.TryDequeue(out _);
        }
        // Others may have taken this node for dead, and its players for gone. Whoever is hung up on comes back, or
        // hears that his seat is lost.
        var present = players.ToArray();
        var known = await rooms.FindConnectionsAsync(node);
        foreach (var (_, mailbox) in present.Where(player => !known.Contains(player.Key)))
            mailbox.HangUp();
        foreach (var connection in await rooms.FindOrphansAsync(RoomEndpoint.ReconnectTimeout))
            await TellAsync(await rooms.DisconnectAsync(connection));
    }

    public override async Task StartAsync(CancellationToken cancellationToken)
    {
        await rooms.OpenAsync(node);
        await base.StartAsync(cancellationToken);
    }

    protected override async Task ExecuteAsync(CancellationToken stoppingToken)
    {
        using var timer = new PeriodicTimer(Round);
        while (await timer.WaitForNextTickAsync(stoppingToken))
        {
            try
            {
                await MakeRoundAsync();
            }
            catch (Exception error) when (error is not OperationCanceledException)
            {
                // The database may be away for a moment. That must not end the server.
                log.LogWarning(error, "A round among the rooms failed.");
            }
        }
    }
}
