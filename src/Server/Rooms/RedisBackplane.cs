/*
 * Opens one Redis connection on first use and shares it between the message forwarding, which asks
 * for it through ConnectAsync, and the health check. Both await the same task, so whichever comes
 * first starts the connection.
 */
using Microsoft.Extensions.Diagnostics.HealthChecks;
using StackExchange.Redis;

namespace Korvu.Server.Rooms;

/// <summary>Forwards messages between several game servers, so that their players can meet.</summary>
public sealed class RedisBackplane(string address) : IHealthCheck
{
    static readonly TimeSpan ResponseTimeout = TimeSpan.FromSeconds(2);

    readonly Lazy<Task<ConnectionMultiplexer>> connection = new(() =>
    {
        var settings = ConfigurationOptions.Parse(address);
        settings.AsyncTimeout = (int)ResponseTimeout.TotalMilliseconds;
        // Redis may start after the game server.
        settings.AbortOnConnectFail = false;
        return ConnectionMultiplexer.ConnectAsync(settings);
    });

    public async Task<IConnectionMultiplexer> ConnectAsync(TextWriter log) => await connection.Value;

    public async Task<HealthCheckResult> CheckHealthAsync(HealthCheckContext context,
        CancellationToken cancellationToken = default)
    {
        // A Redis that does not answer makes the ping throw once the two seconds of AsyncTimeout
        // are over, so Healthy is not reached.
        await (await connection.Value).GetDatabase().PingAsync();
        return HealthCheckResult.Healthy();
    }
}
