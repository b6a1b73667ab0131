using Dapper;

namespace Korvu.Server.Storage;

/// <summary>
/// The current time according to the database's clock, so that all servers agree even if their own clocks are wrong.
/// </summary>
public sealed class SharedTime(Database database, TimeProvider own) : TimeProvider, IHostedService
{
    // The server's own clock may be changed while it runs.
    static readonly TimeSpan Round = TimeSpan.FromMinutes(1);

    TimeSpan difference;
    ITimer? round;

    public override DateTimeOffset GetUtcNow() => own.GetUtcNow() + difference;

    public async Task StartAsync(CancellationToken cancellationToken)
    {
        await CompareAsync();
        // If the database is unavailable, the last difference is still used.
        round = CreateTimer(_ => _ = CompareAsync(), null, Round, Round);
    }

    public async Task StopAsync(CancellationToken cancellationToken) => await round!.DisposeAsync();

    async Task CompareAsync()
    {
        var before = own.GetUtcNow();
        var shared =
            await database.ReadAsync(connection => connection.ExecuteScalarAsync<long>($"SELECT {database.Clock}"));
        difference = DateTimeOffset.FromUnixTimeMilliseconds(shared) - before - (own.GetUtcNow() - before) / 2;
    }
}
