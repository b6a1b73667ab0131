using Dapper;

namespace Korvu.Server.Storage;

/// <summary>
/// The current time according to the database's clock, so that all servers agree even if their own clocks are wrong.
/// </summary>
public sealed class DatabaseTime(Database database, TimeProvider localClock) : TimeProvider, IHostedService
{
    static readonly TimeSpan UpdateInterval = TimeSpan.FromMinutes(1);

    TimeSpan clockDifference;
    ITimer? updateTimer;

    public override DateTimeOffset GetUtcNow() => localClock.GetUtcNow() + clockDifference;

    public async Task StartAsync(CancellationToken cancellationToken)
    {
        await MeasureClockDifferenceAsync();
        // Repeated, because the local clock may be changed while the server runs.
        updateTimer = CreateTimer(state => _ = MeasureClockDifferenceAsync(), null, UpdateInterval, UpdateInterval);
    }

    public async Task StopAsync(CancellationToken cancellationToken) => await updateTimer!.DisposeAsync();

    async Task MeasureClockDifferenceAsync()
    {
        var queryStart = localClock.GetUtcNow();
        var databaseMilliseconds = await database.ReadAsync(connection =>
            connection.ExecuteScalarAsync<long>($"SELECT {database.CurrentTimeSql}"));
        var halfQueryDuration = (localClock.GetUtcNow() - queryStart) / 2;
        clockDifference =
            DateTimeOffset.FromUnixTimeMilliseconds(databaseMilliseconds) - queryStart - halfQueryDuration;
    }
}
