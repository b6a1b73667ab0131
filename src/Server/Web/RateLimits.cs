using System.Threading.RateLimiting;
using Korvu.Records.Calls;

namespace Korvu.Server.Web;

/// <summary>Keeps any one address from trying out accounts, and any one player from crowding out the others.</summary>
public sealed class RateLimits(ServerOptions options) : IDisposable
{
    readonly PartitionedRateLimiter<string> strangers = PartitionedRateLimiter.Create<string, string>(address =>
        RateLimitPartition.GetFixedWindowLimiter(address, _ => new()
        {
            PermitLimit = options.SignInsPerMinute,
            Window = TimeSpan.FromMinutes(1),
        }));

    readonly PartitionedRateLimiter<string> players = PartitionedRateLimiter.Create<string, string>(player =>
        RateLimitPartition.GetTokenBucketLimiter(player, _ => new()
        {
            TokenLimit = options.CallsPerSecond * 10,
            TokensPerPeriod = options.CallsPerSecond,
            ReplenishmentPeriod = TimeSpan.FromSeconds(1),
        }));

    /// <summary>Counts an attempt to get at an account: a sign-in, or a wrong ticket.</summary>
    public void CountAttempt(HttpContext http) => Count(strangers, http.Connection.RemoteIpAddress?.ToString() ?? "");

    public void CountCall(string playerId) => Count(players, playerId);

    public void Dispose()
    {
        strangers.Dispose();
        players.Dispose();
    }

    static void Count(PartitionedRateLimiter<string> limiter, string who)
    {
        using var lease = limiter.AttemptAcquire(who);
        if (!lease.IsAcquired)
            throw new CallException(CallError.TooManyCalls, "Too many calls. Please wait a minute.");
    }
}
