/*
 * Starts the attribution service and keeps the id it delivers. InitEssentials calls
 * StartAttribution with the app token, and the service answers through
 * OnAttributionStartCompleted, which stores a first id and announces it through
 * onAttributionIdReceived. An id from an earlier session is announced before the service starts.
 * The tracking consent methods give fixed answers without asking the player.
 */
using Quorvell.Analytics;
using Quorvell.Data;

namespace Korvu.Analytics;

// Attribution finds out which advertisement brought a player. It is not available on desktop computers.
public sealed partial class AnalyticsService
{
    const string AttributionIdKey = "AdjustAdid";
    const int TrackingAllowedStatus = 3;

    Action<string>? onAttributionIdReceived;

    event Action<bool>? onTrackingAuthorisationComplete;

    static string StoredAttributionId => KeyedPlayerPrefs.Instance.ReadKeyedString(AttributionIdKey);

    public static int CheckATTStatus() => TrackingAllowedStatus;

    public static Task<bool> PollIOSTrackingConsent() => Task.FromResult(true);

    public static string GetDevicePlatformString() => "Android";

    /// <summary>
    /// Tells the subscribers first, then the caller's callback, both before it returns.
    /// </summary>
    public bool OnTrackingAuthorisationComplete(Action<bool>? onComplete)
    {
        onTrackingAuthorisationComplete?.Invoke(true);
        onComplete?.Invoke(true);
        return true;
    }

    void StartAttribution(string appToken)
    {
        if (IAttributionService.Current is not { } attributionService)
            return;
        if (appToken == "")
        {
            KorvuLog.LogError("The attribution app token is not set in the title data.");
            return;
        }
        KorvuLog.Log("Starting attribution");
        (AnalyticsDebugMenu.AttributionAppToken, AnalyticsDebugMenu.AttributionUsesSandbox) = (appToken, false);
        // Subscribed before the stored id is announced and before the service starts, so the debug
        // menu misses neither id.
        onAttributionIdReceived += attributionId => AnalyticsDebugMenu.AttributionId = attributionId;
        if (StoredAttributionId != "")
            onAttributionIdReceived(StoredAttributionId);
        attributionService.Start(appToken, OnAttributionStartCompleted);
        KorvuLog.Log($"Attribution id: {attributionService.AttributionId}, stored: {StoredAttributionId}");
    }

    /// <summary>
    /// Posts the work to the main thread, so the preferences and the listeners are not touched on
    /// the thread of the callback.
    /// </summary>
    void OnAttributionStartCompleted(bool succeeded, string attributionId) => World.MainThread.Post(_ =>
    {
        KorvuLog.Log($"Attribution session {(succeeded ? "started" : "failed")}");
        // Once an id is stored, a later one is neither saved nor announced.
        if (StoredAttributionId != "" || attributionId == "")
            return;
        KeyedPlayerPrefs.Instance.WriteKey(AttributionIdKey, attributionId);
        onAttributionIdReceived?.Invoke(attributionId);
    }, null);
}
