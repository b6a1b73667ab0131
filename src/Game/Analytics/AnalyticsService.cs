/*
 * Sends the player's actions as named events to AnalyticsManager and counts the playing time.
 * InitEssentials waits for the sign-in, starts the manager and the attribution, and begins to
 * listen for load events. InitFinal sends the load events that wait in AnalyticsServiceLoadQueue,
 * then subscribes to later ones and to menu changes. LogButtonPressed and OnGameLoad both go
 * through LogEvent, which adds the standard parameters.
 */
using Korvu.Analytics.Events;
using Korvu.Game.Screens.Flow;
using Quorvell.Analytics;
using Quorvell.Data;
using Quorvell.Events;
using Quorvell.Privacy;
using Event = Korvu.Analytics.AnalyticsEventNames;
using Parameter = Korvu.Analytics.AnalyticsParameterNames;

namespace Korvu.Analytics;

/// <summary>Records the player's actions in a file on this machine.</summary>
[DependsOn(typeof(ServerService))]
public sealed partial class AnalyticsService : Component, IServiceAsync, ILoadingScreenService
{
    /// <summary>
    /// In seconds, waited before each queued event.
    /// </summary>
    const float queuePopDelay = 0.1f;
    const string PlayTimeKey = "TotalGamePlayTimePrefs", TutorialFinishKey = "TutorialFinishTime";

    /// <summary>
    /// Static, so the comparison in LogButtonPressed covers all buttons together.
    /// </summary>
    static string lastButtonPressed = "";

    /// <summary>
    /// True while the coroutine empties the queue, so that PopQueue does not start a second one.
    /// </summary>
    bool poppingQueue;

    public static ServicePrefab Prefab { get; } = new(typeof(AnalyticsService),
        new Template(nameof(AnalyticsService), serviceObject =>
        {
            serviceObject.Add<AnalyticsService>();
            var analyticsObject = new SceneObject("Analytics", serviceObject);
            // InitEssentials initialises the manager itself after the sign-in, so it must not
            // start on its own.
            analyticsObject.Add<AnalyticsManager>(manager => manager.autoInitialise = false);
            analyticsObject.Add<TrackingConsent>();
            analyticsObject.Add<AnalyticsDebugMenu>();
        }));

    /// <summary>In seconds, including earlier sessions.</summary>
    public static float TotalGamePlayTime { get; set; }

    /// <summary>The total playing time when the tutorial's chest began to open. -1 if it is not opening.</summary>
    public static float StartTutChestOpenTime { get; set; } = -1;

    /// <summary>The total playing time when the player completed the tutorial. -1 before that.</summary>
    public static float TutorialFinishTime
    {
        get => KeyedPlayerPrefs.Instance.ReadKeyedFloat(TutorialFinishKey, -1);
        set => KeyedPlayerPrefs.Instance.WriteKey(TutorialFinishKey, value);
    }

    /// <summary>The stored total playing time. It is only updated when the game quits.</summary>
    public static float TotalGamePlayTimePrefs
    {
        get => KeyedPlayerPrefs.Instance.ReadKeyedFloat(PlayTimeKey);
        set => KeyedPlayerPrefs.Instance.WriteKey(PlayTimeKey, value);
    }

    public string EssentialsLoadingMessage => "Loading Analytics";

    public string FinalLoadingMessage => "Analytics Loaded";

    public string LoadingScreenMessage => "Analytics Loading";

    public float PercentComplete => 0;

    /// <summary>
    /// Can be called without an instance of this service, since it uses only static members.
    /// </summary>
    public static void LogEvent(string _eventName, params (string, object)[] _parameters)
    {
        var allParameters = new Dictionary<string, object>
        {
            [Parameter.deviceSpecifcID] = AnalyticsManager.AdvertisingID,
            [Parameter.buildVersion] = Quorvell.CurrentBundleVersion.Version,
            [Parameter.isDeveloper] = BuildKind.IsDevelopment,
        };
        // The caller's values come last and the indexer overwrites, so a repeated name replaces
        // the earlier value, even a standard one, instead of throwing as Add would.
        foreach (var (name, value) in _parameters)
            allParameters[name] = value;
        AnalyticsManager.SendAnalyticEvent(_eventName, allParameters, AnalyticsServices.All);
    }

    /// <summary>
    /// Leaves out repeats of the same button in a row: presses of A, A, B, A send A, B, A.
    /// </summary>
    public static void LogButtonPressed(string buttonName)
    {
        if (buttonName == lastButtonPressed)
            return;
        lastButtonPressed = buttonName;
        LogEvent(Event.buttonClicked, (Parameter.buttonID, buttonName));
    }

    /// <summary>Converts a version to a number, for example "1.2.5" to 1002005.</summary>
    public static int GetVersion(string version)
    {
        var parts = version.Trim().Split('.');
        if (parts.Length > 3)
            throw new InvalidOperationException("Version string cannot be longer then 3 levels deep, given string: "
                + version);
        // "1.2.5" gives 1 * 1000000 + 2 * 1000 + 5 = 1002005, and "1.2" gives 1002000. Minor and
        // patch must stay below 1000 to keep versions distinct. Quorvell.Server.Version uses other
        // weights, so do not compare its numbers with these.
        ReadOnlySpan<int> partWeights = [1_000_000, 1_000, 1];
        var versionNumber = 0;
        for (var i = 0; i < parts.Length; i++)
            versionNumber += int.Parse(parts[i]) * partWeights[i];
        return versionNumber;
    }

    public async Task InitEssentials()
    {
        // Checks once per frame with no time limit, so this step lasts until the player has signed
        // in. The token below is read from the signed-in user's data.
        while (!ServerService.UserSignedIn)
            await World.MainThread.NextFrame();
        var appToken = ServerService.User.UserContentTitleData.analyticsKeysData.AdjustAppToken;
        AnalyticsManager.Instance!.Initialise();
        while (!AnalyticsManager.InitialisationComplete)
            await World.MainThread.NextFrame();
        StartAttribution(appToken);
        // From here on load events are sent as they arrive, without passing through the queue.
        EventManager.Listen<GameLoadEvent>(OnGameLoad);
    }

    public Task InitFinal()
    {
        // Events queued before the subscription below have raised their notification already, so
        // they are fetched here.
        PopQueue();
        AnalyticsServiceLoadQueue.OnEventQueued += PopQueue;
        FSM_Hub.OnMenuChanged += AskForConsentInMainMenu;
        return Task.CompletedTask;
    }

    /// <summary>
    /// Starts from the stored total of earlier sessions. Update adds to it, and OnQuit writes it
    /// back.
    /// </summary>
    protected override void OnCreate() => TotalGamePlayTime = TotalGamePlayTimePrefs;

    protected override void Update() => TotalGamePlayTime += Time.Delta;

    protected override void OnQuit() => TotalGamePlayTimePrefs = TotalGamePlayTime;

    /// <summary>
    /// The queue's event is static and outlives this component, so a handler left behind would keep
    /// the component in memory and still call it. Removing a C# event handler that was never added
    /// does nothing, so these two lines also work if InitFinal has not run.
    /// </summary>
    protected override void OnDestroy()
    {
        AnalyticsServiceLoadQueue.OnEventQueued -= PopQueue;
        FSM_Hub.OnMenuChanged -= AskForConsentInMainMenu;
        EventManager.RemoveListener<GameLoadEvent>(OnGameLoad);
    }

    /// <summary>
    /// Serves both the live events from EventManager and the queued ones from PopQueue.
    /// </summary>
    static void OnGameLoad(object sender, GameLoadEvent loadEvent) => LogEvent(Event.gameLoadEvent,
        (Parameter.gameLoadName, loadEvent.GameLoadName),
        (Parameter.gameLoadStatus, loadEvent.GameLoadStatus),
        (Parameter.gameLoadTime, loadEvent.GameLoadTime));

    void PopQueue()
    {
        // An event that arrives while the coroutine runs needs no new one, because the loop reads
        // Count again after each send.
        if (!poppingQueue)
            GlobalCoroutine.StartGlobalCoroutine(SendQueuedEvents());

        IEnumerator SendQueuedEvents()
        {
            poppingQueue = true;
            while (AnalyticsServiceLoadQueue.Count > 0)
            {
                // The wait also precedes the first event, so three queued events take at least
                // about 0.3 seconds.
                yield return Wait.Seconds(queuePopDelay);
                OnGameLoad(this, AnalyticsServiceLoadQueue.PopQueue());
            }
            poppingQueue = false;
        }
    }
}
