using Dapper;

namespace Korvu.Server.Storage;

/// <summary>
/// The current time according to the database's clock, so that all servers agree even if their own clocks are wrong.
/// </summary>
public sealed class DatabaseTime(Database database, TimeProvider localTime) : TimeProvider, IHostedService
{
    // The server's own clock may be changed while it runs.
    static readonly TimeSpan ComparisonInterval = TimeSpan.FromMinutes(1);

    TimeSpan difference;
    ITimer? comparisonTimer;

    public override DateTimeOffset GetUtcNow() => localTime.GetUtcNow() + difference;

    public async Task StartAsync(CancellationToken cancellationToken)
    {
        await CompareAsync();
        // If the database is unavailable, the last difference is still used.
        comparisonTimer = CreateTimer(_ => _ = CompareAsync(), null, ComparisonInterval, ComparisonInterval);
    }

    public async Task StopAsync(CancellationToken cancellationToken) => await comparisonTimer!.DisposeAsync();

    async Task CompareAsync()
    {
        var before = localTime.GetUtcNow();
        var shared = await database.ReadAsync(connection =>
            connection.ExecuteScalarAsync<long>($"SELECT {database.CurrentTimeSql}"));
        difference = DateTimeOffset.FromUnixTimeMilliseconds(shared) - before - (localTime.GetUtcNow() - before) / 2;
    }
}
