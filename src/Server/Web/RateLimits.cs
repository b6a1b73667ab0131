using System.Net;
using System.Threading.RateLimiting;
using Korvu.Records.Calls;

namespace Korvu.Server.Web;

/// <summary>Keeps any one address from trying out accounts, and any one player from crowding out the others.</summary>
public sealed class RateLimits(ServerOptions options) : IDisposable
{
    readonly PartitionedRateLimiter<IPAddress> strangers = PartitionedRateLimiter.Create<IPAddress, IPAddress>(address =>
        RateLimitPartition.GetFixedWindowLimiter(address, _ => new()
        {
            PermitLimit = options.SignInsPerMinute,
            Window = TimeSpan.FromMinutes(1),
        }));

    // Whoever tries more gets one guess now and then. The owner, who is elsewhere, notices nothing.
    readonly PartitionedRateLimiter<(IPAddress Guesser, string Account)> guesses = PartitionedRateLimiter.Create<(IPAddress, string), (IPAddress, string)>(who =>
        RateLimitPartition.GetTokenBucketLimiter(who, _ => new()
        {
            TokenLimit = 10,
            TokensPerPeriod = 1,
            ReplenishmentPeriod = TimeSpan.FromMinutes(1.5),
        }));

    readonly PartitionedRateLimiter<string> players = PartitionedRateLimiter.Create<string, string>(player =>
        RateLimitPartition.GetTokenBucketLimiter(player, _ => new()
        {
            TokenLimit = options.CallsPerSecond * 10,
            TokensPerPeriod = options.CallsPerSecond,
            ReplenishmentPeriod = TimeSpan.FromSeconds(1),
        }));

    /// <summary>Counts an attempt to get at an account: a sign-in, or a wrong ticket.</summary>
    public void CountAttempt(HttpContext http) => Count(strangers, Neighbourhood.Of(http.Connection.RemoteIpAddress));

    /// <summary>Whether somebody at this address may still try passwords of an account.</summary>
    public bool MayGuess(IPAddress guesser, string account) => guesses.GetStatistics((guesser, account)) is not { CurrentAvailablePermits: 0 };

    public void CountWrongGuess(IPAddress guesser, string account) => guesses.AttemptAcquire((guesser, account)).Dispose();

    public void CountCall(string playerId) => Count(players, playerId);

    public void Dispose()
    {
        strangers.Dispose();
        guesses.Dispose();
        players.Dispose();
    }

    static void Count<T>(PartitionedRateLimiter<T> limiter, T who)
    {
        using var lease = limiter.AttemptAcquire(who);
        if (!lease.IsAcquired)
            throw new CallException(CallError.TooManyCalls, "Too many calls. Please wait a minute.");
    }
}
