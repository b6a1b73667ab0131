using Dapper;

namespace Korvu.Server.Storage;

/// <summary>
/// The time by the database's clock. All servers that share the database use it, however wrong their own clocks are.
/// </summary>
public sealed class SharedTime(Database database, TimeProvider own) : TimeProvider, IHostedService
{
    // A server's own clock may be set while it runs.
    static readonly TimeSpan Round = TimeSpan.FromMinutes(1);

    TimeSpan difference;
    ITimer? round;

    public override DateTimeOffset GetUtcNow() => own.GetUtcNow() + difference;

    public async Task StartAsync(CancellationToken cancellationToken)
    {
        await CompareAsync();
        // When the database is away, the last comparison still holds.
        round = CreateTimer(_ => _ = CompareAsync(), null, Round, Round);
    }

    public async Task StopAsync(CancellationToken cancellationToken) => await round!.DisposeAsync();

    async Task CompareAsync()
    {
        var before = own.GetUtcNow();
        var shared = await database.ReadAsync(connection => connection.ExecuteScalarAsync<long>($"SELECT {database.Clock}"));
        difference = DateTimeOffset.FromUnixTimeMilliseconds(shared) - before - (own.GetUtcNow() - before) / 2;
    }
}
