using System.Net;
using System.Threading.RateLimiting;
using Korvu.Realtime;
using Korvu.Records.Calls;

namespace Korvu.Server.Web;

/// <summary>Limits the attempts from one address and the calls of one player.</summary>
public sealed class RateLimits(ServerOptions options) : IDisposable
{
    // Reading this number of characters takes about as long as the rest of a call.
    const int CharactersPerCall = 16 * 1024;

    readonly PartitionedRateLimiter<IPAddress> signInAttempts =
        PartitionedRateLimiter.Create<IPAddress, IPAddress>(address =>
            RateLimitPartition.GetFixedWindowLimiter(address, _ => new()
            {
                PermitLimit = options.SignInsPerMinute,
                Window = TimeSpan.FromMinutes(1),
            }));

    // After ten wrong passwords, an address can only try another one from time to time. The owner of the account has a
    // different address, so he is not affected.
    readonly PartitionedRateLimiter<(IPAddress Guesser, string Account)> passwordAttempts =
        PartitionedRateLimiter.Create<(IPAddress, string), (IPAddress, string)>(key =>
            RateLimitPartition.GetTokenBucketLimiter(key, _ => new()
            {
                TokenLimit = 10,
                TokensPerPeriod = 1,
                ReplenishmentPeriod = TimeSpan.FromMinutes(1.5),
            }));

    // The game sends several calls at the same time. A player with more of them has to wait.
    readonly PartitionedRateLimiter<string> simultaneousCalls = PartitionedRateLimiter.Create<string, string>(player =>
        RateLimitPartition.GetConcurrencyLimiter(player, _ => new() { PermitLimit = 4, QueueLimit = 100 }));

    readonly PartitionedRateLimiter<string> playerCalls = PartitionedRateLimiter.Create<string, string>(player =>
        RateLimitPartition.GetTokenBucketLimiter(player, _ => new()
        {
            TokenLimit = MaxCallsAtOnce(options),
            TokensPerPeriod = options.CallsPerSecond,
            ReplenishmentPeriod = TimeSpan.FromSeconds(1),
        }));

    // The bytes that a player may send to others, so that a slow connection can receive them. The longest turn of
    // 20,000 matches had 1,900.
    readonly PartitionedRateLimiter<string> roomTraffic = PartitionedRateLimiter.Create<string, string>(player =>
        RateLimitPartition.GetTokenBucketLimiter(player, _ => new()
        {
            TokenLimit = MaxTrafficAtOnce(options),
            TokensPerPeriod = TrafficPerSecond(options),
            ReplenishmentPeriod = TimeSpan.FromSeconds(1),
            QueueLimit = int.MaxValue,
        }));

    /// <summary>Counts an attempt to get into an account: a sign-in or an invalid ticket.</summary>
    public void CountAttempt(HttpContext http) =>
        Count(signInAttempts, ClientNetwork.FromAddress(http.Connection.RemoteIpAddress));

    /// <summary>Whether this address may still try passwords for the account.</summary>
    public bool MayTryPassword(IPAddress guesser, string account) =>
        passwordAttempts.GetStatistics((guesser, account)) is not { CurrentAvailablePermits: 0 };

    public void CountWrongPassword(IPAddress guesser, string account) =>
        passwordAttempts.AttemptAcquire((guesser, account)).Dispose();

    public void CountCall(string playerId) => Count(playerCalls, playerId);

    /// <summary>Counts a call and returns whether it is allowed.</summary>
    public bool MayCall(string playerId) => TryCount(playerCalls, playerId);

    /// <summary>A long request takes as much work as several calls, so it counts as several.</summary>
    public void CountSize(string playerId, int length) =>
        Count(playerCalls, playerId, Math.Min(length / CharactersPerCall, MaxCallsAtOnce(options)));

    /// <summary>
    /// Waits until few enough of the player's calls are being answered. Disposing the result ends this one.
    /// </summary>
    public async Task<IDisposable> WaitForTurnAsync(string playerId) =>
        await simultaneousCalls.AcquireAsync(playerId) is { IsAcquired: true } turn ? turn : throw TooManyCalls;

    /// <summary>
    /// Must be called after a player has sent something to others. If it was much, this waits until a slow connection
    /// has received it.
    /// </summary>
    public async Task LimitTrafficAsync(string playerId, int length) =>
        (await roomTraffic.AcquireAsync(playerId, Math.Min(length, MaxTrafficAtOnce(options)))).Dispose();

    public void Dispose()
    {
        roomTraffic.Dispose();
        signInAttempts.Dispose();
        passwordAttempts.Dispose();
        playerCalls.Dispose();
        simultaneousCalls.Dispose();
    }

    static int MaxCallsAtOnce(ServerOptions options) => options.CallsPerSecond * 10;

    static int TrafficPerSecond(ServerOptions options) => options.CallsPerSecond * 200;

    static int MaxTrafficAtOnce(ServerOptions options) =>
        Math.Max(RoomEndpoint.MaxEventSize, TrafficPerSecond(options));

    static CallException TooManyCalls => new(CallError.TooManyCalls, "Too many calls. Please wait a minute.");

    static void Count<T>(PartitionedRateLimiter<T> limiter, T key, int times = 1)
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
