using System.Net;
using System.Threading.RateLimiting;
using Korvu.Realtime;
using Korvu.Records.Calls;

namespace Korvu.Server.Web;

/// <summary>Keeps any one address from trying out accounts, and any one player from crowding out the others.</summary>
public sealed class RateLimits(ServerOptions options) : IDisposable
{
    // Reading that many characters takes about as long as the rest of a call.
    const int SizeOfCall = 16 * 1024;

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

    // The game asks for several things at once. Whoever asks for more waits, and leaves the server to the others.
    readonly PartitionedRateLimiter<string> turns = PartitionedRateLimiter.Create<string, string>(player =>
        RateLimitPartition.GetConcurrencyLimiter(player, _ => new() { PermitLimit = 4, QueueLimit = 100 }));

    readonly PartitionedRateLimiter<string> players = PartitionedRateLimiter.Create<string, string>(player =>
        RateLimitPartition.GetTokenBucketLimiter(player, _ => new()
        {
            TokenLimit = MostAtOnce(options),
            TokensPerPeriod = options.CallsPerSecond,
            ReplenishmentPeriod = TimeSpan.FromSeconds(1),
        }));

    // Bytes that players tell each other, few enough for a slow line. The longest turn of 20,000 matches had 1,900.
    readonly PartitionedRateLimiter<string> talk = PartitionedRateLimiter.Create<string, string>(player =>
        RateLimitPartition.GetTokenBucketLimiter(player, _ => new()
        {
            TokenLimit = MostTalkAtOnce(options),
            TokensPerPeriod = TalkPerSecond(options),
            ReplenishmentPeriod = TimeSpan.FromSeconds(1),
            QueueLimit = int.MaxValue,
        }));

    /// <summary>Counts an attempt to get at an account: a sign-in, or a wrong ticket.</summary>
    public void CountAttempt(HttpContext http) => Count(strangers, Neighbourhood.Of(http.Connection.RemoteIpAddress));

    /// <summary>Whether somebody at this address may still try passwords of an account.</summary>
    public bool MayGuess(IPAddress guesser, string account) => guesses.GetStatistics((guesser, account)) is not { CurrentAvailablePermits: 0 };

    public void CountWrongGuess(IPAddress guesser, string account) => guesses.AttemptAcquire((guesser, account)).Dispose();

    public void CountCall(string playerId) => Count(players, playerId);

    /// <summary>Counts a call, and answers whether it may be made.</summary>
    public bool MayCall(string playerId) => MayDo(players, playerId);

    /// <summary>What is long takes as much work as many calls, and counts for as many.</summary>
    public void CountSize(string playerId, int length) => Count(players, playerId, Math.Min(length / SizeOfCall, MostAtOnce(options)));

    /// <summary>Waits until few enough of the player's calls are being answered. This one is until the turn is disposed of.</summary>
    public async Task<IDisposable> WaitForTurnAsync(string playerId) => await turns.AcquireAsync(playerId) is { IsAcquired: true } turn ? turn : throw TooManyCalls;

    /// <summary>
    /// Call it after a player has told others something. If he has said much, it waits until a slow line has taken it.
    /// </summary>
    public async Task TakeBreathAsync(string playerId, int length) =>
        (await talk.AcquireAsync(playerId, Math.Min(length, MostTalkAtOnce(options)))).Dispose();

    public void Dispose()
    {
        talk.Dispose();
        strangers.Dispose();
        guesses.Dispose();
        players.Dispose();
        turns.Dispose();
    }

    static int MostAtOnce(ServerOptions options) => options.CallsPerSecond * 10;

    static int TalkPerSecond(ServerOptions options) => options.CallsPerSecond * 200;

    static int MostTalkAtOnce(ServerOptions options) => Math.Max(RoomEndpoint.LargestEvent, TalkPerSecond(options));

    static CallException TooManyCalls => new(CallError.TooManyCalls, "Too many calls. Please wait a minute.");

    static void Count<T>(PartitionedRateLimiter<T> limiter, T who, int times = 1)
    {
        if (!MayDo(limiter, who, times))
            throw TooManyCalls;
    }

    static bool MayDo<T>(PartitionedRateLimiter<T> limiter, T who, int times = 1)
    {
        using var lease = limiter.AttemptAcquire(who, times);
        return lease.IsAcquired;
    }
}
