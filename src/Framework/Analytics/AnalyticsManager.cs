/*
 * Takes analytics events from the game, filters them by AnalyticsOverrides and writes them to
 * Destination. Initialise starts a routine; until it sets isReadyToSend, events wait in a static
 * queue, which the routine then empties in order of arrival. Update turns changes of the window's
 * focus and minimised state into session events and crash metadata, and OnQuit reports the end.
 * The sending methods lead to TrySendAnalyticEvent, and from there to SendNow, where errors are
 * caught and logged.
 */
using System.Globalization;
using Korvu.Engine.Diagnostics;
using Quorvell.Singleton;

namespace Quorvell.Analytics;

public sealed class AnalyticsManager : MonoSingleton<AnalyticsManager>
{
    public const string DEFAULT_ADVERTISING_ID = "00000000-0000-0000-0000-000000000000";

    static readonly Queue<(string Name, Dictionary<string, object>? Parameters)> delayedEvents = new();
    /// <summary>
    /// Opens the way for events in general, whereas InitialisationComplete, set one step later,
    /// opens it for session events.
    /// </summary>
    static bool isReadyToSend;

    public bool autoInitialise = true;
    bool initilised;
    /// <summary>
    /// Null at the start differs from both true and false, so the first Update after the
    /// initialisation reports the actual state.
    /// </summary>
    bool? wasInFocus, wasMinimized;

    public static AnalyticsFile? Destination { get; set; }

    public static string AdvertisingID { get; private set; } = DEFAULT_ADVERTISING_ID;

    /// <summary>When the window last got the focus, in real seconds since the start of the game.</summary>
    public static float TimeOfSessionOpened { get; private set; }

    /// <summary>How long the game has been running, in seconds.</summary>
    public static float TotalGamePlayTime { get; private set; }

    /// <summary>
    /// Counts from the last time the window got the focus: with focus at 100 s, the value at 130 s
    /// is 30.
    /// </summary>
    public static float SessionLengthSinceLastSuspension =>
        (float)World.Current.Clock.UnscaledNow - TimeOfSessionOpened;

    public static bool HasTrackingConsent { get; private set; }

    public static bool InitialisationComplete { get; private set; }

    /// <summary>Currently unused.</summary>
    public static string UserId => DEFAULT_ADVERTISING_ID;

    public static AnalyticsOverrides AnalyticsOverrides => AnalyticsOverrides.Instance!;

    public static AnalyticsEventNames AnalyticsEventNames => AnalyticsOverrides.analyticsEventNames;

    public static AnalyticsParamsNames AnalyticsParamsNames => AnalyticsOverrides.analyticsParamsNames;

    /// <summary>
    /// Tells only whether the main switch is on; a single system can still be disabled, which
    /// CanSendTo checks.
    /// </summary>
    public static bool CanSendAnalyticsEvents => AnalyticsOverrides.sendAnalyticsEvents;

    public override bool AutoInitialise => autoInitialise;

    /// <summary>
    /// Getting the focus starts a new session length. Losing it sends the suspension event, which
    /// still carries the length of the session that ends, because the start time stays until the
    /// focus returns.
    /// </summary>
    public static bool AppIsInFocus
    {
        set
        {
            SetCrashMetadata("application_focused", value);
            if (value)
                TimeOfSessionOpened = (float)World.Current.Clock.UnscaledNow;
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
        TrySendAnalyticEvent(_analyticEventName, _analyticsParams: null, _importantParam: null, _sendToServices);

    public static bool SendAnalyticEvent(
        string _analyticEventName, string _analyticParamName, object _analyticParamValue,
        AnalyticsServices _sendToServices) =>
        TrySendAnalyticEvent(_analyticEventName,
            new() { [_analyticParamName] = _analyticParamValue }, _importantParam: null, _sendToServices);

    public static bool SendAnalyticEvent(
        string _analyticEventName, Dictionary<string, object> _analyticsParams, AnalyticsServices _sendToServices) =>
        TrySendAnalyticEvent(_analyticEventName, _analyticsParams, _importantParam: null, _sendToServices);

    /// <summary>Returns false if the event has to wait for the initialisation, or if sending fails.</summary>
    /// <param name="_importantParam">Currently unused.</param>
    public static bool TrySendAnalyticEvent(
        string _analyticEventName, Dictionary<string, object>? _analyticsParams, string? _importantParam,
        AnalyticsServices _sendToServices)
    {
        // Only product analytics are implemented.
        if (!_sendToServices.HasFlag(AnalyticsServices.Product) || string.IsNullOrWhiteSpace(_analyticEventName)
            || !AnalyticsOverrides.CanSendTo(AnalyticsOverrides.AnalyticsSystems.Product))
            return true;
        // Events that were filtered out have already returned true, so true does not prove that
        // anything was written.
        if (isReadyToSend)
            return SendNow(_analyticEventName, _analyticsParams);
        QVLog.Log($"[AnalyticsManager] Still initialising: the event {_analyticEventName} waits");
        // The queue keeps a reference to the dictionary, so changes that the caller makes before
        // sending would still reach the event.
        delayedEvents.Enqueue((_analyticEventName, _analyticsParams));
        return false;
    }

    public static bool SendAnalyticEventWithTotalGamePlayTime(string _analyticEventName) =>
        SendAnalyticEventWithTotalGamePlayTime(_analyticEventName, []);

    public static bool SendAnalyticEventWithTotalGamePlayTime(
        string _analyticEventName, string _analyticParamName, object _analyticParamValue) =>
        SendAnalyticEventWithTotalGamePlayTime(_analyticEventName,
            new() { [_analyticParamName] = _analyticParamValue });

    /// <summary>
    /// Adds the two times to the dictionary that was passed in, replacing entries with the same
    /// keys. Callers that reuse a dictionary will find them there. The times are taken now, so they
    /// stay right if the event has to wait.
    /// </summary>
    public static bool SendAnalyticEventWithTotalGamePlayTime(string _analyticEventName,
        Dictionary<string, object>? _analyticsParams)
    {
        _analyticsParams ??= [];
        _analyticsParams[AnalyticsParamsNames.sessionLength] = SessionLengthSinceLastSuspension;
        _analyticsParams[AnalyticsParamsNames.totalGamePlayTime] = TotalGamePlayTime;
        return SendAnalyticEvent(_analyticEventName, _analyticsParams, AnalyticsServices.All);
    }

    /// <summary>Currently unused.</summary>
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
        // Offers a usable name although the check fails: "LevelUp" gives false and "levelUp".
        // Names that begin with a digit or an underscore pass.
        _correctedName = char.ToLowerInvariant(_analyticEventName[0]) + _analyticEventName[1..];
        QVLog.Error($"The Analytic Event '{_analyticEventName}' must begin with a small letter: '{_correctedName}'.");
        return false;
    }

    public override bool Initialise()
    {
        // Makes repeated calls harmless to the running times: they are reset only once, and the
        // routine starts only once.
        if (initilised)
            return true;
        initilised = true;
        AppIsPaused = false;
        SetCrashMetadata("application_quitting", false);
        (TimeOfSessionOpened, TotalGamePlayTime) = (0, 0);
        StartRoutine(FinishInitialisation());
        return base.Initialise();
    }

    protected override void Update()
    {
        if (!initilised)
            return;
        TotalGamePlayTime += Time.Delta;
        // Stores the new state and passes it to the setter, which therefore runs only on a change
        // and not in each frame.
        if (wasInFocus != World.Screen.HasFocus)
            AppIsInFocus = (wasInFocus = World.Screen.HasFocus).Value;
        if (wasMinimized != World.Screen.IsMinimized)
            AppIsPaused = (wasMinimized = World.Screen.IsMinimized).Value;
    }

    protected override void OnQuit()
    {
        base.OnQuit();
        // Without an initialisation there is no session whose end could be reported.
        if (initilised)
            AppIsQuitting = true;
    }

    /// <summary>
    /// The order matters: the user property goes first, then the waiting events, and only after
    /// another pause does InitialisationComplete allow session events.
    /// </summary>
    IEnumerator FinishInitialisation()
    {
        QVLog.Log("Initialising Analytics SDKs");
        InitialisationComplete = false;
        (HasTrackingConsent, AdvertisingID) = (false, DEFAULT_ADVERTISING_ID);
        AnalyticsDebugMenu.AdvertisingID = AdvertisingID;
        QVLog.Log("Received Advertising ID: " + AdvertisingID);
        yield return null;

        // Runs inside TrySend, so that a failed write cannot stop the routine and leave the events
        // waiting.
        TrySend("the user's properties", () =>
            Destination?.SetUserProperty("AnalyticsUserPropertyAllowAdPersonalizationSignals",
                HasTrackingConsent.ToString()));
        // Set before the queue is emptied, so that new events go out directly and do not join it.
        isReadyToSend = true;
        while (delayedEvents.TryDequeue(out var delayedEvent))
        {
            QVLog.Log($"[AnalyticsManager] Sending delayed message {delayedEvent.Name}");
            // The result is ignored: a delayed event that fails is logged and not queued again.
            SendNow(delayedEvent.Name, delayedEvent.Parameters);
        }
        yield return null;
        InitialisationComplete = true;
    }

    /// <summary>
    /// Without a destination the event is dropped and counts as sent. Otherwise the parameters are
    /// copied with converted values, so the caller's dictionary stays as it is, and null becomes an
    /// empty set.
    /// </summary>
    static bool SendNow(string name, Dictionary<string, object>? parameters) => Destination is not { } destination
        || TrySend($"the event '{name}'", () =>
        {
            QVLog.Log($"[AnalyticsManager] Sending the event {name}");
            var loggedParameters = (parameters ?? [])
                .ToDictionary(entry => entry.Key, entry => ToLongDoubleOrString(entry.Value));
            destination.LogEvent(name, loggedParameters);
            if (AnalyticsOverrides.IsDebugBuild)
                QVLog.Log($"[AnalyticsManager] Sent the event {name}:\n" + Describe(loggedParameters));
        });

    /// <summary>
    /// The invariant culture keeps decimal points the same on each machine.
    /// </summary>
    static string Describe(Dictionary<string, object> parameters) => parameters.Count == 0 ? "<No Parameters>"
        : string.Join('\n',
            parameters.Select(entry => string.Create(CultureInfo.InvariantCulture, $"{entry.Key}: {entry.Value}")));

    /// <summary>
    /// Reduces values to three types: 3 becomes a long, 0.5f a double, and the rest text, such as
    /// "True" for true and "" for null. Other number types, for example decimal, also become text.
    /// </summary>
    static object ToLongDoubleOrString(object value) => value switch
    {
        long or int or uint or short or byte => Convert.ToInt64(value),
        double or float => Convert.ToDouble(value),
        _ => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "",
    };

    /// <summary>
    /// Catches each exception, because a full disk or a value that cannot be converted must not
    /// interrupt the game. The description appears only in the log.
    /// </summary>
    static bool TrySend(string contentDescription, Action send)
    {
        try
        {
            send();
            return true;
        }
        catch (Exception error)
        {
            QVLog.Error($"Analytics lost {contentDescription}: {error.Message}");
            return false;
        }
    }

    /// <summary>
    /// Session events that occur before the initialisation is complete are dropped, unlike other
    /// events, which wait in the queue.
    /// </summary>
    static void SendSessionEvent(string name)
    {
        if (InitialisationComplete && AnalyticsOverrides.sendAppSessionEvents)
            SendAnalyticEventWithTotalGamePlayTime(name);
    }

    static void SetCrashMetadata(string key, bool value) => CrashMetadata.Set(key, value ? "TRUE" : "FALSE");
}
