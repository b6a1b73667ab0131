using System.Globalization;
using Korvu.Engine.Diagnostics;
using Quorvell.Singleton;

namespace Quorvell.Analytics;

/// <summary>
/// Sends events to <see cref="Destination"/>. During the start of the game, events have to wait. The methods that send
/// an event return false if it has to wait or cannot be sent, and true if it was sent or if the settings suppress it.
/// </summary>
public sealed class AnalyticsManager : MonoSingleton<AnalyticsManager>
{
    public const string DEFAULT_ADVERTISING_ID = "00000000-0000-0000-0000-000000000000";

    static readonly Queue<(string Name, Dictionary<string, object>? Parameters)> pending = new();
    static bool sendsImmediately;

    public bool autoInitialise = true;
    bool initilised;
    bool? isInFocus, isPaused;

    /// <summary>The file that receives all events, or null if they are ignored.</summary>
    public static AnalyticsFile? Destination { get; set; }

    public static string AdvertisingID { get; private set; } = DEFAULT_ADVERTISING_ID;

    /// <summary>When the game was last brought to the front, in real seconds since its start.</summary>
    public static float TimeOfSessionOpened { get; private set; }

    /// <summary>How long the game has been running, in seconds.</summary>
    public static float TotalGamePlayTime { get; private set; }

    public static float SessionLengthSinceLastSuspension => (float)World.Current.Clock.RealNow - TimeOfSessionOpened;

    public static bool HasTrackingConsent { get; private set; }

    public static bool InitialisationComplete { get; private set; }

    public static string UserId => DEFAULT_ADVERTISING_ID;

    public static AnalyticsOverrides AnalyticsOverrides => AnalyticsOverrides.Instance!;

    public static AnalyticsEventNames AnalyticsEventNames => AnalyticsOverrides.analyticsEventNames;

    public static AnalyticsParamsNames AnalyticsParamsNames => AnalyticsOverrides.analyticsParamsNames;

    public static bool CanSendAnalyticsEvents => AnalyticsOverrides.sendAnalyticsEvents;

    public override bool AutoInitialise => autoInitialise;

    public static bool AppIsInFocus
    {
        set
        {
            SetCrashMetadata("application_focused", value);
            if (value)
                TimeOfSessionOpened = (float)World.Current.Clock.RealNow;
            else
                SendSessionEvent(AnalyticsEventNames.appSessionSuspended);
        }
    }

    public static bool AppIsPaused
    {
        set => SetCrashMetadata("application_paused", value);
    }

    public static bool AppIsQuitting
    {
        set
        {
            SetCrashMetadata("application_quitting", value);
            if (value)
                SendSessionEvent(AnalyticsEventNames.appSessionClosed);
        }
    }

    public static bool SendAnalyticEvent(string _analyticEventName, AnalyticsServices _sendToServices) =>
        TrySendAnalyticEvent(_analyticEventName, null, null, _sendToServices);

    public static bool SendAnalyticEvent(
        string _analyticEventName, string _analyticParamName, object _analyticParamValue,
        AnalyticsServices _sendToServices) =>
        TrySendAnalyticEvent(_analyticEventName,
            new() { [_analyticParamName] = _analyticParamValue }, null, _sendToServices);

    public static bool SendAnalyticEvent(
        string _analyticEventName, Dictionary<string, object> _analyticsParams, AnalyticsServices _sendToServices) =>
        TrySendAnalyticEvent(_analyticEventName, _analyticsParams, null, _sendToServices);

    public static bool TrySendAnalyticEvent(
        string _analyticEventName, Dictionary<string, object>? _analyticsParams, string? _importantParam,
        AnalyticsServices _sendToServices)
    {
        if (!_sendToServices.HasFlag(AnalyticsServices.Product) || string.IsNullOrWhiteSpace(_analyticEventName)
            || !AnalyticsOverrides.CanSendTo(AnalyticsOverrides.AnalyticsSystems.Product))
            return true;
        if (sendsImmediately)
            return Send(_analyticEventName, _analyticsParams);
        QVLog.Log($"[AnalyticsManager] Still initialising: the event {_analyticEventName} waits");
        pending.Enqueue((_analyticEventName, _analyticsParams));
        return false;
    }

    public static bool SendAnalyticEventWithTotalGamePlayTime(string _analyticEventName) =>
        SendAnalyticEventWithTotalGamePlayTime(_analyticEventName, []);

    public static bool SendAnalyticEventWithTotalGamePlayTime(
        string _analyticEventName, string _analyticParamName, object _analyticParamValue) =>
        SendAnalyticEventWithTotalGamePlayTime(_analyticEventName,
            new() { [_analyticParamName] = _analyticParamValue });

    public static bool SendAnalyticEventWithTotalGamePlayTime(string _analyticEventName,
        Dictionary<string, object>? _analyticsParams)
    {
        _analyticsParams ??= [];
        _analyticsParams[AnalyticsParamsNames.sessionLength] = SessionLengthSinceLastSuspension;
        _analyticsParams[AnalyticsParamsNames.totalGamePlayTime] = TotalGamePlayTime;
        return SendAnalyticEvent(_analyticEventName, _analyticsParams, AnalyticsServices.All);
    }

    /// <summary>
    /// Returns false if the name is empty or starts with a capital letter. The corrected name starts with a small one.
    /// </summary>
    public static bool PerformAnalyticsEventNameErrorChecking(string _analyticEventName, out string _correctedName)
    {
        _correctedName = _analyticEventName;
        if (_analyticEventName == "")
        {
            QVLog.Error(
                "Trying to send an Analytic Event. But the Analytic Event Name was passed in as an empty string. "
                + "Unable to proceed.");
            return false;
        }
        if (!char.IsUpper(_analyticEventName[0]))
            return true;
        _correctedName = char.ToLowerInvariant(_analyticEventName[0]) + _analyticEventName[1..];
        QVLog.Error($"The Analytic Event '{_analyticEventName}' must begin with a small letter: '{_correctedName}'.");
        return false;
    }

    public override bool Initialise()
    {
        if (initilised)
            return true;
        initilised = true;
        AppIsPaused = false;
        SetCrashMetadata("application_quitting", false);
        (TimeOfSessionOpened, TotalGamePlayTime) = (0, 0);
        StartRoutine(StartUp());
        return base.Initialise();
    }

    protected override void Update()
    {
        if (!initilised)
            return;
        TotalGamePlayTime += Time.Delta;
        if (isInFocus != World.Screen.HasFocus)
            AppIsInFocus = (isInFocus = World.Screen.HasFocus).Value;
        if (isPaused != World.Screen.IsMinimized)
            AppIsPaused = (isPaused = World.Screen.IsMinimized).Value;
    }

    protected override void OnQuit()
    {
        base.OnQuit();
        if (initilised)
            AppIsQuitting = true;
    }

    IEnumerator StartUp()
    {
        QVLog.Log("Initialising Analytics SDKs");
        InitialisationComplete = false;
        // Desktop computers have no advertising id.
        (HasTrackingConsent, AdvertisingID) = (false, DEFAULT_ADVERTISING_ID);
        AnalyticsDebugMenu.AdvertisingID = AdvertisingID;
        QVLog.Log("Received Advertising ID: " + AdvertisingID);
        yield return null;

        TrySend("the user's properties", () =>
            Destination?.SetUserProperty("AnalyticsUserPropertyAllowAdPersonalizationSignals",
                HasTrackingConsent.ToString()));
        sendsImmediately = true;
        while (pending.TryDequeue(out var delayed))
        {
            QVLog.Log($"[AnalyticsManager] Sending delayed message {delayed.Name}");
            Send(delayed.Name, delayed.Parameters);
        }
        yield return null;
        InitialisationComplete = true;
    }

    static bool Send(string name, Dictionary<string, object>? parameters) => Destination is not { } destination
        || TrySend($"the event '{name}'", () =>
        {
            QVLog.Log($"[AnalyticsManager] Sending the event {name}");
            var converted = (parameters ?? []).ToDictionary(entry => entry.Key, entry => Convert(entry.Value));
            destination.LogEvent(name, converted);
            if (AnalyticsOverrides.IsDebugBuild)
                QVLog.Log($"[AnalyticsManager] Sent the event {name}:\n" + Describe(converted));
        });

    static string Describe(Dictionary<string, object> parameters) => parameters.Count == 0 ? "<No Parameters>"
        : string.Join('\n',
            parameters.Select(entry => string.Create(CultureInfo.InvariantCulture, $"{entry.Key}: {entry.Value}")));

    /// <summary>Converts a parameter to an integer, a decimal number or a string.</summary>
    static object Convert(object value) => value switch
    {
        long or int or uint or short or byte => System.Convert.ToInt64(value),
        double or float => System.Convert.ToDouble(value),
        _ => System.Convert.ToString(value, CultureInfo.InvariantCulture) ?? "",
    };

    static bool TrySend(string description, Action send)
    {
        try
        {
            send();
            return true;
        }
        catch (Exception error)
        {
            QVLog.Error($"Analytics lost {description}: {error.Message}");
            return false;
        }
    }

    static void SendSessionEvent(string name)
    {
        if (InitialisationComplete && AnalyticsOverrides.sendAppSessionEvents)
            SendAnalyticEventWithTotalGamePlayTime(name);
    }

    static void SetCrashMetadata(string key, bool value) => CrashMetadata.Set(key, value ? "TRUE" : "FALSE");
}
