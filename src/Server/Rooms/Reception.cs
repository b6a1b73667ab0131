using Korvu.Realtime;
using Microsoft.AspNetCore.SignalR;

namespace Korvu.Server.Rooms;

/// <summary>
/// Knows the connections of this node, tells members what becomes of their rooms, and clears up after nodes that died.
/// </summary>
public sealed class Reception(RoomStore rooms, IHubContext<RoomHub> hub, ServerOptions options, ILogger<Reception> log) : BackgroundService
{
    static readonly TimeSpan Round = TimeSpan.FromSeconds(5);

    // Players of a dead node have as long to come back as others whose connection broke.
    static readonly TimeSpan Patience = 3 * Round;

    readonly string node = Guid.NewGuid().ToString();
    int connected;

    /// <summary>Players on all nodes who are in no room, as of a few seconds ago.</summary>
    public int PlayersOnMaster { get; private set; }

    public bool IsFull => Volatile.Read(ref connected) >= options.PlayersAtOnce;

    public async Task ArriveAsync(string connection)
    {
        await rooms.ConnectAsync(connection, node);
        Interlocked.Increment(ref connected);
    }

    /// <summary>Whoever left has left his room too. Whoever lost his connection by a fault may come back to it.</summary>
    public async Task DepartAsync(string connection, bool byFault)
    {
        Interlocked.Decrement(ref connected);
        if (byFault)
            await rooms.AbandonAsync(connection);
        else
            await TellAsync(await rooms.DisconnectAsync(connection));
    }

    /// <summary>Tells the room's members how it is now.</summary>
    public async Task TellAsync(RoomNews? news, string? except = null)
    {
        if (news != null)
            await SendAsync(news.Connections.Where(connection => connection != except), nameof(IRoomListener.RoomChanged), news.Room);
    }

    // One by one: a send to a list of connections looks through all that there are.
    public Task SendAsync(IEnumerable<string> connections, string method, object message) =>
        Task.WhenAll(connections.Select(connection => hub.Clients.Client(connection).SendAsync(method, message)));

    /// <summary>One round: this node lives, others may not.</summary>
    public async Task MakeRoundAsync()
    {
        PlayersOnMaster = await rooms.ReportAsync(node);
        foreach (var connection in await rooms.FindOrphansAsync(Patience))
            await TellAsync(await rooms.DisconnectAsync(connection));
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
