using System.Net;
using System.Threading.RateLimiting;
using Korvu.Realtime;
using Korvu.Records.Calls;

namespace Korvu.Server.Web;

/// <summary>Limits how often an address may try to sign in, and how much each player may send.</summary>
public sealed class RateLimits(ServerOptions options) : IDisposable
{
    const int CharactersPerExtraCall = 16 * 1024;

    readonly PartitionedRateLimiter<IPAddress> anonymousRequests =
        PartitionedRateLimiter.Create<IPAddress, IPAddress>(address =>
            RateLimitPartition.GetFixedWindowLimiter(address, _ => new()
            {
                PermitLimit = options.SignInsPerMinute,
                Window = TimeSpan.FromMinutes(1),
            }));

    // After ten wrong passwords for an account, an address may only try one more every 90 seconds. The owner of the
    // account can still sign in, because he has another address.
    readonly PartitionedRateLimiter<(IPAddress Guesser, string Account)> passwordAttempts =
        PartitionedRateLimiter.Create<(IPAddress, string), (IPAddress, string)>(key =>
            RateLimitPartition.GetTokenBucketLimiter(key, _ => new()
            {
                TokenLimit = 10,
                TokensPerPeriod = 1,
                ReplenishmentPeriod = TimeSpan.FromMinutes(1.5),
            }));

    readonly PartitionedRateLimiter<string> simultaneousCalls = PartitionedRateLimiter.Create<string, string>(player =>
        RateLimitPartition.GetConcurrencyLimiter(player, _ => new() { PermitLimit = 4, QueueLimit = 100 }));

    readonly PartitionedRateLimiter<string> playerCalls = PartitionedRateLimiter.Create<string, string>(player =>
        RateLimitPartition.GetTokenBucketLimiter(player, _ => new()
        {
            TokenLimit = GetMaxCallBurst(options),
            TokensPerPeriod = options.CallsPerSecond,
            ReplenishmentPeriod = TimeSpan.FromSeconds(1),
        }));

    // Limits the bytes that a player sends to others in his room, because their connections may be slow.
    readonly PartitionedRateLimiter<string> roomTraffic = PartitionedRateLimiter.Create<string, string>(player =>
        RateLimitPartition.GetTokenBucketLimiter(player, _ => new()
        {
            TokenLimit = GetMaxTrafficBurst(options),
            TokensPerPeriod = GetBytesPerSecond(options),
            ReplenishmentPeriod = TimeSpan.FromSeconds(1),
            QueueLimit = int.MaxValue,
        }));

    /// <summary>
    /// Counts a request by somebody who is not signed in, such as an attempt to sign in. Throws an exception if there
    /// were too many from this address.
    /// </summary>
    public void LimitAnonymousRequests(HttpContext http) =>
        CountOrThrow(anonymousRequests, ClientNetwork.GetNetworkAddress(http.Connection.RemoteIpAddress));

    /// <summary>Whether this address may still try passwords for the account.</summary>
    public bool MayTryPassword(IPAddress guesser, string account) =>
        passwordAttempts.GetStatistics((guesser, account)) is not { CurrentAvailablePermits: 0 };

    public void CountWrongPassword(IPAddress guesser, string account) =>
        passwordAttempts.AttemptAcquire((guesser, account)).Dispose();

    /// <summary>Counts a call, and throws an exception if the player has made too many.</summary>
    public void LimitCalls(string playerId) => CountOrThrow(playerCalls, playerId);

    /// <summary>Counts a call and returns whether it is allowed.</summary>
    public bool TryCountCall(string playerId) => TryCount(playerCalls, playerId);

    /// <summary>Counts a long request as additional calls, because it takes as much work as several.</summary>
    public void LimitLongRequests(string playerId, int characterCount) =>
        CountOrThrow(playerCalls, playerId,
            Math.Min(characterCount / CharactersPerExtraCall, GetMaxCallBurst(options)));

    /// <summary>
    /// Waits while the server is answering too many other calls of this player. Dispose the result after the call.
    /// </summary>
    public async Task<IDisposable> WaitForOtherCallsAsync(string playerId) =>
        await simultaneousCalls.AcquireAsync(playerId) is { IsAcquired: true } permit ? permit : throw TooManyCalls;

    /// <summary>
    /// Called after a player has sent something to others. If he has sent much, this waits, so that slow connections
    /// can receive it.
    /// </summary>
    public async Task LimitTrafficAsync(string playerId, int byteCount) =>
        (await roomTraffic.AcquireAsync(playerId, Math.Min(byteCount, GetMaxTrafficBurst(options)))).Dispose();

    public void Dispose()
    {
        roomTraffic.Dispose();
        anonymousRequests.Dispose();
        passwordAttempts.Dispose();
        playerCalls.Dispose();
        simultaneousCalls.Dispose();
    }

    static int GetMaxCallBurst(ServerOptions options) => options.CallsPerSecond * 10;

    static int GetBytesPerSecond(ServerOptions options) => options.CallsPerSecond * 200;

    static int GetMaxTrafficBurst(ServerOptions options) =>
        Math.Max(RoomEndpoint.MaxEventSize, GetBytesPerSecond(options));

    static CallException TooManyCalls => new(CallError.TooManyCalls, "Too many calls. Please wait a minute.");

    static void CountOrThrow<T>(PartitionedRateLimiter<T> limiter, T key, int times = 1)
    {
        if (!TryCount(limiter, key, times))
            throw TooManyCalls;
    }

    static bool TryCount<T>(PartitionedRateLimiter<T> limiter, T key, int times = 1)
    {
        using var lease = limiter.AttemptAcquire(key, times);
        return lease.IsAcquired;
    }
}
