/*
 * Holds the server's request limits, kept in memory per address or per player. Requests without a
 * valid sign-in are counted by address, and calls by player id. Most limits refuse at once with a
 * CallException or a false result, while call slots and room traffic make the caller wait. A call
 * by a player is first counted in recentCalls and then takes a slot from simultaneousCalls, which
 * its caller must give back by disposing it.
 */
using System.Net;
using System.Threading.RateLimiting;
using Korvu.Realtime;
using Korvu.Records.Calls;

namespace Korvu.Server.Web;

public sealed class RateLimits(ServerOptions options) : IDisposable
{
    // A call with a long parameter counts as several calls.
    const int CharactersPerExtraCall = 16 * 1024;

    readonly PartitionedRateLimiter<IPAddress> anonymousRequests =
        PartitionedRateLimiter.Create<IPAddress, IPAddress>(address =>
            RateLimitPartition.GetFixedWindowLimiter(address, _ => new()
            {
                PermitLimit = options.SignInsPerMinute,
                Window = TimeSpan.FromMinutes(1),
            }));

    // The key contains the IP address, so that wrong guesses do not lock out the owner of the account.
    readonly PartitionedRateLimiter<(IPAddress IpAddress, string Email)> wrongPasswords =
        PartitionedRateLimiter.Create<(IPAddress, string), (IPAddress, string)>(key =>
            RateLimitPartition.GetTokenBucketLimiter(key, _ => new()
            {
                TokenLimit = 10,
                TokensPerPeriod = 1,
                ReplenishmentPeriod = TimeSpan.FromMinutes(1.5),
            }));

    /// <summary>
    /// Four calls of a player run at once and 100 more wait; a further one is refused immediately.
    /// </summary>
    readonly PartitionedRateLimiter<string> simultaneousCalls =
        PartitionedRateLimiter.Create<string, string>(playerId =>
            RateLimitPartition.GetConcurrencyLimiter(playerId, _ => new() { PermitLimit = 4, QueueLimit = 100 }));

    /// <summary>
    /// The bucket holds ten seconds' worth of calls. With CallsPerSecond = 5, a player may make 50
    /// calls at once and then 5 per second.
    /// </summary>
    readonly PartitionedRateLimiter<string> recentCalls = PartitionedRateLimiter.Create<string, string>(playerId =>
        RateLimitPartition.GetTokenBucketLimiter(playerId, _ => new()
        {
            TokenLimit = GetMaxCallBurst(options),
            TokensPerPeriod = options.CallsPerSecond,
            ReplenishmentPeriod = TimeSpan.FromSeconds(1),
        }));

    /// <summary>
    /// The queue is practically unbounded, so traffic above the rate is delayed instead of refused.
    /// </summary>
    readonly PartitionedRateLimiter<string> roomTraffic = PartitionedRateLimiter.Create<string, string>(playerId =>
        RateLimitPartition.GetTokenBucketLimiter(playerId, _ => new()
        {
            TokenLimit = GetMaxTrafficBurstBytes(options),
            TokensPerPeriod = GetTrafficBytesPerSecond(options),
            ReplenishmentPeriod = TimeSpan.FromSeconds(1),
            QueueLimit = int.MaxValue,
        }));

    /// <exception cref="CallException">This address has sent too many requests without signing in.</exception>
    public void RefuseTooManyAnonymousRequests(HttpContext http) =>
        CountOrThrow(anonymousRequests, ClientNetwork.GetAddressForLimits(http.Connection.RemoteIpAddress));

    /// <summary>
    /// Only looks at the remaining tries without using one up, so correct passwords cost nothing.
    /// Wrong ones must be reported through CountWrongPassword. After ten in a row, a new try
    /// becomes available every 90 seconds.
    /// </summary>
    public bool MayTryPassword(IPAddress ipAddress, string email) =>
        wrongPasswords.GetStatistics((ipAddress, email)) is not { CurrentAvailablePermits: 0 };

    public void CountWrongPassword(IPAddress ipAddress, string email) =>
        wrongPasswords.AttemptAcquire((ipAddress, email)).Dispose();

    /// <exception cref="CallException">The player has made too many calls.</exception>
    public void CountOneCall(string playerId) => CountOrThrow(recentCalls, playerId);

    public bool TryCountCall(string playerId) => TryCount(recentCalls, playerId);

    /// <summary>
    /// Counts whole blocks of 16,384 characters, so 40,000 characters cost 2. The cap is needed
    /// because the limiter throws an ArgumentOutOfRangeException when asked for more than its
    /// bucket can hold.
    /// </summary>
    public void CountExtraCalls(string playerId, int characterCount) =>
        CountOrThrow(recentCalls, playerId,
            Math.Min(characterCount / CharactersPerExtraCall, GetMaxCallBurst(options)));

    /// <summary>Dispose the result after the call, so that the player's next call can start.</summary>
    public async Task<IDisposable> WaitForCallSlotAsync(string playerId) =>
        await simultaneousCalls.AcquireAsync(playerId) is { IsAcquired: true } permit
            ? permit
            : throw CreateTooManyCallsError();

    /// <summary>
    /// Completes when the bytes fit into the player's rate. A count above the bucket's size is
    /// charged as one full bucket, since the limiter would throw for more. Disposing the lease does
    /// not give the bytes back.
    /// </summary>
    public async Task ThrottleTrafficAsync(string playerId, int byteCount) =>
        (await roomTraffic.AcquireAsync(playerId, Math.Min(byteCount, GetMaxTrafficBurstBytes(options)))).Dispose();

    public void Dispose()
    {
        roomTraffic.Dispose();
        anonymousRequests.Dispose();
        wrongPasswords.Dispose();
        recentCalls.Dispose();
        simultaneousCalls.Dispose();
    }

    static int GetMaxCallBurst(ServerOptions options) => options.CallsPerSecond * 10;

    static int GetTrafficBytesPerSecond(ServerOptions options) => options.CallsPerSecond * 200;

    /// <summary>
    /// The bucket must hold at least one event of the largest size, even if the rate per second is
    /// lower, or such an event would be charged for less than its length.
    /// </summary>
    static int GetMaxTrafficBurstBytes(ServerOptions options) =>
        Math.Max(RoomEndpoint.MaxEventBytes, GetTrafficBytesPerSecond(options));

    static CallException CreateTooManyCallsError() =>
        new(CallError.TooManyCalls, "Too many calls. Please wait a minute.");

    static void CountOrThrow<T>(PartitionedRateLimiter<T> limiter, T key, int count = 1)
    {
        if (!TryCount(limiter, key, count))
            throw CreateTooManyCallsError();
    }

    /// <summary>
    /// Suits limiters that count over time, where disposing the lease returns nothing. A
    /// concurrency limiter must not be used here, because its slot would be free again at once.
    /// </summary>
    static bool TryCount<T>(PartitionedRateLimiter<T> limiter, T key, int count = 1)
    {
        using var lease = limiter.AttemptAcquire(key, count);
        return lease.IsAcquired;
    }
}
