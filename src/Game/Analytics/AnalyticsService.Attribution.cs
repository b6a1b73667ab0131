using Quorvell.Analytics;
using Quorvell.Data;

namespace Korvu.Analytics;

// Records which advertisement brought the player, if the player allows it.
public sealed partial class AnalyticsService
{
    const string AttributionIdKey = "AdjustAdid";
    const int Authorised = 3;

    Action<string>? onAttributionIdReceived;

    event Action<bool>? onTrackingAuthorisationComplete;

    static string StoredAttributionId => KeyedPlayerPrefs.Instance.ReadKeyedString(AttributionIdKey);

    public static int CheckATTStatus() => Authorised;

    public static Task<bool> PollIOSTrackingConsent() => Task.FromResult(true);

    public static string GetDevicePlatformString() => "Android";

    public bool OnTrackingAuthorisationComplete(Action<bool>? onComplete)
    {
        onTrackingAuthorisationComplete?.Invoke(true);
        onComplete?.Invoke(true);
        return true;
    }

    void StartAttribution(string appToken)
    {
        if (IAttributionService.Device is not { } service)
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
        service.Start(appToken, OnSessionStarted);
        KorvuLog.Log($"Attribution id: {service.AdvertisingId}, stored: {StoredAttributionId}");
    }

    /// <summary>Can be called on any thread. Only the first id is stored.</summary>
    void OnSessionStarted(bool succeeded, string id) => World.MainThread.Post(_ =>
    {
        KorvuLog.Log($"Attribution session {(succeeded ? "started" : "failed")}");
        if (StoredAttributionId != "" || id == "")
            return;
        KeyedPlayerPrefs.Instance.WriteKey(AttributionIdKey, id);
        onAttributionIdReceived?.Invoke(id);
    }, null);
}
