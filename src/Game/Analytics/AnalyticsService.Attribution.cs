using Quorvell.Analytics;
using Quorvell.Data;

namespace Korvu.Analytics;

// Attribution: finds out which advertisement brought the player. Desktop computers have no service for it.
public sealed partial class AnalyticsService
{
    const string AttributionIdKey = "AdjustAdid";
    const int TrackingAllowedStatus = 3;

    Action<string>? onAttributionIdReceived;

    event Action<bool>? onTrackingAuthorisationComplete;

    static string StoredAttributionId => KeyedPlayerPrefs.Instance.ReadKeyedString(AttributionIdKey);

    /// <summary>The number with which iOS reports that tracking is allowed. Currently unused.</summary>
    public static int CheckATTStatus() => TrackingAllowedStatus;

    /// <summary>Currently unused.</summary>
    public static Task<bool> PollIOSTrackingConsent() => Task.FromResult(true);

    /// <summary>Currently unused.</summary>
    public static string GetDevicePlatformString() => "Android";

    /// <summary>Currently unused.</summary>
    public bool OnTrackingAuthorisationComplete(Action<bool>? onComplete)
    {
        onTrackingAuthorisationComplete?.Invoke(true);
        onComplete?.Invoke(true);
        return true;
    }

    void StartAttribution(string appToken)
    {
        if (IAttributionService.Current is not { } service)
            return;
        if (appToken == "")
        {
            KorvuLog.LogError("The attribution app token is not set in the title data.");
            return;
        }
        KorvuLog.Log("Starting attribution");
        (AnalyticsDebugMenu.AttributionAppToken, AnalyticsDebugMenu.AttributionIsSandbox) = (appToken, false);
        onAttributionIdReceived += id => AnalyticsDebugMenu.AttributionAdvertisingID = id;
        if (StoredAttributionId != "")
            onAttributionIdReceived(StoredAttributionId);
        service.Start(appToken, OnStartCompleted);
        KorvuLog.Log($"Attribution id: {service.AttributionId}, stored: {StoredAttributionId}");
    }

    /// <summary>Stores the first attribution id and ignores later ones. Can be called on any thread.</summary>
    void OnStartCompleted(bool succeeded, string id) => World.MainThread.Post(_ =>
    {
        KorvuLog.Log($"Attribution session {(succeeded ? "started" : "failed")}");
        if (StoredAttributionId != "" || id == "")
            return;
        KeyedPlayerPrefs.Instance.WriteKey(AttributionIdKey, id);
        onAttributionIdReceived?.Invoke(id);
    }, null);
}
