using Microsoft.Extensions.Diagnostics.HealthChecks;
using StackExchange.Redis;

namespace Korvu.Server.Rooms;

/// <summary>
/// The Redis that carries messages between nodes. Without it, players on different nodes do not hear each other.
/// </summary>
public sealed class Backplane(string redis) : IHealthCheck
{
    // Long enough for Redis to be started anew, and short enough for whoever waits for an answer meanwhile.
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(2);

    readonly Lazy<Task<ConnectionMultiplexer>> line = new(() =>
    {
        var settings = ConfigurationOptions.Parse(redis);
        settings.AsyncTimeout = (int)Patience.TotalMilliseconds;
        // It may start after the server.
        settings.AbortOnConnectFail = false;
        return ConnectionMultiplexer.ConnectAsync(settings);
    });

    public async Task<IConnectionMultiplexer> ConnectAsync(TextWriter log) => await line.Value;

    public async Task<HealthCheckResult> CheckHealthAsync(HealthCheckContext context,
        CancellationToken cancellationToken = default)
    {
        await (await line.Value).GetDatabase().PingAsync();
        return HealthCheckResult.Healthy();
    }
}
