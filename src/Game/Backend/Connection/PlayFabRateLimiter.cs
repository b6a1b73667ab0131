/*
 * Keeps the times of recent calls for each call type and holds back a new call while a period is
 * full. Callers await WaitPlayFabReadyAsync before their call; it checks the periods one after
 * another through WaitUntilReady and then records the call. Times come from the game's unscaled
 * clock, not from the date of the device.
 */
namespace Korvu.Server.PlayFab;

/// <summary>Delays calls, so that the server does not receive too many. Currently unused.</summary>
public static class PlayFabRateLimiter
{
    public const double WaitBufferTime = 1, MaxAllowedWaitTime = 8;

    /// <summary>
    /// Ordered from shortest to longest, because the last period decides how long call times are
    /// kept.
    /// </summary>
    static readonly (TimeSpan Period, string Name)[] Periods =
        [(TimeSpan.FromSeconds(15), "15 seconds"), (TimeSpan.FromMinutes(5), "5 minutes"),
            (TimeSpan.FromHours(1), "1 hour")];

    /// <summary>
    /// The limits are paired with Periods by position, so each array needs one number per period,
    /// and each call type needs an entry.
    /// </summary>
    static readonly Dictionary<ApiCallType, int[]> MaxCallsPerPeriod = new()
    {
        [ApiCallType.EntityProfileUpdate] = [8, 45, 850],
        [ApiCallType.PlayerDataUpdate] = [8, 140, 1750],
        [ApiCallType.CharacterDataUpdate] = [4, 28, 55],
    };

    static readonly Dictionary<ApiCallType, List<DateTime>> apiCalls = [];

    public enum ApiCallType { EntityProfileUpdate = 0, PlayerDataUpdate = 1, CharacterDataUpdate = 2 }

    // UnixEpoch stands for the moment when the game was started.
    static DateTime Now => DateTime.UnixEpoch.AddSeconds(World.Current.Clock.UnscaledNow);

    public static void Init() => apiCalls.Clear();

    public static async Task WaitPlayFabReadyAsync(ApiCallType _callType)
    {
        if (!apiCalls.TryGetValue(_callType, out var callTimes))
            apiCalls[_callType] = callTimes = [];
        callTimes.RemoveAll(time => time < Now - Periods[^1].Period);
        foreach (var ((period, name), maxCalls) in Periods.Zip(MaxCallsPerPeriod[_callType]))
            await WaitUntilReady(_callType, callTimes, period, maxCalls, name);
        // Recorded after the waits, so the list holds the time of release and stays in ascending
        // order.
        callTimes.Add(Now);
    }

    static async Task WaitUntilReady(
        ApiCallType callType, List<DateTime> callTimes, TimeSpan period, int maxCalls, string periodName)
    {
        var periodStart = Now - period;
        if (callTimes.Count(time => time > periodStart) < maxCalls)
            return;
        // The list is ascending, so the first match is the oldest call in the period.
        var oldestCallTime = callTimes.Find(time => time >= periodStart);
        // Waits until the oldest call leaves the period, plus the buffer. If it was made 10
        // seconds ago in the 15-second period, the wait is 15 - 10 + 1 = 6 seconds; if 3 seconds
        // ago, 13 seconds, which is cut to 8 below.
        var waitSeconds = (period - (Now - oldestCallTime)).TotalSeconds + WaitBufferTime;
        if (waitSeconds > MaxAllowedWaitTime)
        {
            Log.Error($"PlayFab call rate exceeded for call type {callType} in period({periodName}), "
                + $"max allowed wait time ({MaxAllowedWaitTime}s) exceeded, needed to wait {waitSeconds}");
            waitSeconds = MaxAllowedWaitTime;
        }
        Log.Warning($"PlayFab call rate exceeded for call type {callType} in period ({periodName}), "
            + $"waiting: {waitSeconds}");
        await World.Current.MainThread.Delay(waitSeconds);
    }
}
