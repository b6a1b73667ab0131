namespace Korvu.Server.PlayFab;

/// <summary>
/// Delays calls, so that the server does not receive too many. Currently unused: the server limits calls itself.
/// </summary>
public static class PlayFabRateLimiter
{
    public const double WaitBufferTime = 1;
    public const double MaxAllowedWaitTime = 8;

    static readonly (TimeSpan Period, string Name)[] Periods =
        [(TimeSpan.FromSeconds(15), "15 seconds"), (TimeSpan.FromMinutes(5), "5 minutes"),
            (TimeSpan.FromHours(1), "1 hour")];

    // How many calls are allowed in each of the periods.
    static readonly Dictionary<ApiCallType, int[]> AllowedCalls = new()
    {
        [ApiCallType.EntityProfileUpdate] = [8, 45, 850],
        [ApiCallType.PlayerDataUpdate] = [8, 140, 1750],
        [ApiCallType.CharacterDataUpdate] = [4, 28, 55],
    };

    static readonly Dictionary<ApiCallType, List<DateTime>> apiCalls = [];

    public enum ApiCallType { EntityProfileUpdate = 0, PlayerDataUpdate = 1, CharacterDataUpdate = 2 }

    static DateTime Now => DateTime.UnixEpoch.AddSeconds(World.Current.Clock.RealNow);

    public static void Init() => apiCalls.Clear();

    /// <summary>
    /// Waits until a call of this kind is allowed, and counts it. The wait for each period ends after
    /// <see cref="MaxAllowedWaitTime"/> seconds at the latest.
    /// </summary>
    public static async Task WaitPlayFabReadyAsync(ApiCallType _callType)
    {
        if (!apiCalls.TryGetValue(_callType, out var calls))
            apiCalls[_callType] = calls = [];
        calls.RemoveAll(call => call < Now - Periods[^1].Period);
        foreach (var ((period, name), allowed) in Periods.Zip(AllowedCalls[_callType]))
            await WaitUntilReady(_callType, calls, period, allowed, name);
        calls.Add(Now);
    }

    static async Task WaitUntilReady(ApiCallType _callType, List<DateTime> _apiCalls, TimeSpan _ratePeriod,
        int _allowedCallsPerPeriod, string _periodName)
    {
        var periodStart = Now - _ratePeriod;
        if (_apiCalls.Count(call => call > periodStart) < _allowedCallsPerPeriod)
            return;
        var oldestCall = _apiCalls.Find(call => call >= periodStart);
        var wait = (_ratePeriod - (Now - oldestCall)).TotalSeconds + WaitBufferTime;
        if (wait > MaxAllowedWaitTime)
        {
            Log.Error($"PlayFab call rate exceeded for call type {_callType} in period({_periodName}), "
                + $"max allowed wait time ({MaxAllowedWaitTime}s) exceeded, needed to wait {wait}");
            wait = MaxAllowedWaitTime;
        }
        Log.Warning($"PlayFab call rate exceeded for call type {_callType} in period ({_periodName}), waiting: {wait}");
        await World.Current.MainThread.Delay(wait);
    }
}
