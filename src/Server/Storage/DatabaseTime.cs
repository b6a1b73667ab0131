using Dapper;

namespace Korvu.Server.Storage;

/// <summary>
/// The current time according to the database's clock, so that all servers agree even if their own clocks are wrong.
/// </summary>
public sealed class DatabaseTime(Database database, TimeProvider localTime) : TimeProvider, IHostedService
{
    static readonly TimeSpan UpdateInterval = TimeSpan.FromMinutes(1);

    TimeSpan clockDifference;
    ITimer? updateTimer;

    public override DateTimeOffset GetUtcNow() => localTime.GetUtcNow() + clockDifference;

    public async Task StartAsync(CancellationToken cancellationToken)
    {
        await MeasureClockDifferenceAsync();
        // Repeated, because the local clock may be changed while the server runs.
        updateTimer = CreateTimer(_ => _ = MeasureClockDifferenceAsync(), null, UpdateInterval, UpdateInterval);
    }

    public async Task StopAsync(CancellationToken cancellationToken) => await updateTimer!.DisposeAsync();

    async Task MeasureClockDifferenceAsync()
    {
        var start = localTime.GetUtcNow();
        var databaseTime = await database.ReadAsync(connection =>
            connection.ExecuteScalarAsync<long>($"SELECT {database.CurrentTimeSql}"));
        clockDifference = DateTimeOffset.FromUnixTimeMilliseconds(databaseTime) - start
            - (localTime.GetUtcNow() - start) / 2;
    }
}
