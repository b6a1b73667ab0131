/*
 * Finds out whether the player allows data collection and reports the answer to callbacks.
 * PollTrackingConsent answers at once from a stored value; otherwise it queues the callback and
 * starts a routine that shows the dialog and checks the store every frame. The dialog's callbacks,
 * ConfirmTracking and DeclineTracking, only write the answer to KeyedData, where the routine
 * notices it. Queued callbacks survive disabling, and OnEnable then starts the request again for
 * them.
 */
using Quorvell.Attributes;
using Quorvell.Data;
using Quorvell.Interfaces;
using Quorvell.Objects;
using Quorvell.Singleton;

namespace Quorvell.Privacy;

/// <summary>Asks the player once for permission to collect data, and stores the answer on this machine.</summary>
public sealed class TrackingConsent : MonoSingleton<TrackingConsent>
{
    public const string RESULT_PREF_KEY = "QV_PRIV_CONSENT_RESULT";

    public ConfirmationDialogInterface inGamePrompt = new();
    public KeyedDataInterface keyedDataContainer = new();
    Action<ConsentState>? onStateRecieved;
    Routine? consentRoutine;
    bool isRunning;

    /// <summary>Currently unused.</summary>
    [FeatureDefineOptions("Toggle functionality that will be used for determining privacy tracking", "")]
    public enum TrackingConsentFeatures
    {
        [FeatureSymbolDefinition("QV_PRIV_NATIVE_IOS",
            "Asks for permission through the pop-up of iOS 14 and its support package", "")]
        Ios14SupportPackage = 0,
    }

    public static bool IsGranted => ReadState(KeyedPlayerPrefs.Instance) == ConsentState.Authorized;

    [AllowNull]
    public IKeyedData KeyedData
    {
        get => keyedDataContainer ? keyedDataContainer.Interface : KeyedPlayerPrefs.Instance;
        set => keyedDataContainer.Interface = value;
    }

    /// <summary>
    /// Calls the callback with the player's answer. Asks the player first if there is no answer yet.
    /// </summary>
    public void PollTrackingConsent(Action<ConsentState>? _onStateDetermined)
    {
        if (isRunning)
        {
            // A request is already in progress, so the callback joins the queue instead of opening
            // a second dialog.
            onStateRecieved += _onStateDetermined;
            return;
        }
        if (GetConsentState() is var state and not ConsentState.Unknown)
        {
            _onStateDetermined?.Invoke(state);
            return;
        }
        // Queued before the enabled check, so that OnEnable can pick it up if this object is
        // disabled now.
        onStateRecieved += _onStateDetermined;
        if (IsActiveAndEnabled)
            StartConsentRoutine();
        else
            QVLog.Error("TrackingConsent is unable to wait for the consent state, as this object is disabled");
    }

    public void ConfirmTracking() => KeyedData.WriteKey(RESULT_PREF_KEY, (int)ConsentState.Authorized);

    public void DeclineTracking() => KeyedData.WriteKey(RESULT_PREF_KEY, (int)ConsentState.Denied);

    protected override void OnEnable()
    {
        if (onStateRecieved is not null)
            StartConsentRoutine();
    }

    protected override void OnDisable()
    {
        // The stopped routine never reaches its own reset, and a flag left true would make later
        // polls wait for nothing.
        isRunning = false;
        StopRoutine(consentRoutine);
    }

    static ConsentState ReadState(IKeyedData data) => (ConsentState)data.ReadKeyedInt(RESULT_PREF_KEY);

    ConsentState GetConsentState() => ReadState(KeyedData);

    void StartConsentRoutine()
    {
        // Set before the routine starts, so that the routine's own reset to false cannot be
        // overwritten.
        isRunning = true;
        consentRoutine = StartRoutine(RequestConsentAndWait());
    }

    IEnumerator RequestConsentAndWait()
    {
        RequestConsent();
        while (GetConsentState() == ConsentState.Unknown)
            yield return null;
        // The queue is emptied before the call, so a callback that polls again does not join a
        // list that is already being served.
        var callbacks = onStateRecieved;
        (onStateRecieved, isRunning) = (null, false);
        callbacks?.Invoke(GetConsentState());
    }

    void RequestConsent()
    {
        if (inGamePrompt && inGamePrompt.Interface.ShowDialog(ConfirmTracking, DeclineTracking))
            return;
        QVLog.Error("TrackingConsent is unable to request tracking permission from the player. Assuming denied");
        // Storing a denial ends the wait in RequestConsentAndWait, which lasts until an answer is
        // written. Later polls return this denial without asking.
        DeclineTracking();
    }

    public sealed class ConfirmationDialogInterface : SerialisableInterface<IConfirmationDialog>;

    public sealed class KeyedDataInterface : SerialisableInterface<IKeyedData>;
}
