/*
 * Takes the player through the tutorial stages, each led by an instruction controller loaded from
 * a resource path. CheckFTUE loads the controllers and starts the one at the stored checkpoint.
 * When a controller raises AllInstructionsComplete, TryStartNextCheckpoint moves on to the next,
 * and LoadCheckpoint stores the new checkpoint and reports the time spent. Finishing the last
 * stage and cancelling both end in OnFTUECompleted, which closes the overlays and stores the final
 * checkpoint. Stage durations go into the preferences, so that their total can be reported at the
 * end.
 */
using Korvu.Analytics;
using Korvu.Engine.Storage;
using Korvu.Game.Audio;
using Korvu.Game.Screens.Flow;
using Korvu.Game.Tutorial.Controllers;
using Korvu.Game.Tutorial.Overlays;
using Korvu.Server;
using Event = Korvu.Analytics.AnalyticsEventNames;
using Parameter = Korvu.Analytics.AnalyticsParameterNames;

namespace Korvu.Game.Tutorial;

/// <summary>
/// Runs the tutorial: the choice of a name, the first match, the creation of the first Korvu and a tour of the menus.
/// </summary>
[DependsOn(typeof(StatisticsService), typeof(UIPanelService))]
public sealed partial class FTUEService : IServiceStandard
{
    const string IntroControllerPath = "FTUEControllers/IntroInstructionController";
    const string MatchControllerPath = "FTUEControllers/MatchInstructionController";
    const string KorvCreationControllerPath = "FTUEControllers/KorvCreationInstructionController";
    const string MainMenuControllerPath = "FTUEControllers/MainMenuInstructionController";
    const string FTUEVOAudioController = "VO/_Au_FTUEDialogue";
    /// <summary>
    /// Followed by the index of the stage, so the duration of stage 0 is under
    /// "tutCheckpointTime_0".
    /// </summary>
    const string StageDurationKeyPrefix = "tutCheckpointTime_";

    /// <summary>
    /// The index in this list is the checkpoint at which a controller starts.
    /// </summary>
    readonly List<IFTUEInstructionController> loadedControllers = [];
    UIPanelService uiPanelService = null!;
    IFTUEInstructionController? currentController;
    int currentControllerIndex;

    /// <summary>The stage whose duration is being measured, or -1 if no stage has begun.</summary>
    int startCheckpoint = -1;
    DateTime startCheckpointTime;

    /// <summary>
    /// True from CheckFTUE until OnFTUECompleted. CancelFTUE does nothing while it is false, and
    /// DialogueInstruction gives up.
    /// </summary>
    public bool IsRunning { get; private set; }

    public void InitEssentials() { }

    public void InitFinal() { }

    /// <summary>Starts the tutorial at the stage that the player has reached.</summary>
    public void CheckFTUE()
    {
        // A negative checkpoint counts as 0, because the value is used as an index into
        // loadedControllers.
        currentControllerIndex = Math.Max(CheckCurrentCheckpoint(), 0);
        if (currentControllerIndex >= NUM_CHECKPOINTS)
            return;
        KorvuLog.Log("Starting FTUE");
        IsRunning = true;
        // Removing the handler first keeps it subscribed just once if this method runs again.
        AccountCreation.OnSignedInToExistingAccount -= CancelTutorialInNextFrame;
        AccountCreation.OnSignedInToExistingAccount += CancelTutorialInNextFrame;
        InitialiseFTUEData();
        LoadCheckpoint(currentControllerIndex);
    }

    /// <summary>Ends the tutorial, which then counts as completed.</summary>
    public void CancelFTUE()
    {
        // The sign-in handler stays subscribed after the tutorial has ended, so a later sign-in
        // gets this far and must change nothing.
        if (!IsRunning)
            return;
        OnFTUECompleted();
        foreach (var controller in loadedControllers)
            controller.Cleanup();
        loadedControllers.Clear();
        uiPanelService.Hide(Hub_UIPanelIds.DialoguePopup);
        uiPanelService.Show(Framework_UIPanelIds.Loading);
        // The loading panel stays up until the account data has arrived and GoToHub changes the
        // state. Both handlers unsubscribe themselves when they first run.
        ServerService.OnPlayfabDataSet += GoToHub;
        ServerService.PlayerStatisticsSet += StoreCompletionAgain;
    }

    /// <summary>
    /// Reports to analytics how much time has passed since the previous checkpoint, and starts timing again.
    /// </summary>
    /// <param name="checkpoint">The number of completed stages.</param>
    public void LoadCheckpointAnalytics(int checkpoint)
    {
        var now = DateTime.Now;
        // When the tutorial resumes at a later stage, nothing has been timed yet, so this call
        // just starts the clock.
        if (startCheckpoint >= 0)
        {
            var seconds = (int)(now - startCheckpointTime).TotalSeconds;
            // The time belongs to the stage that has just ended: checkpoint 2 stores the duration
            // of stage 1. Checkpoint 0 is reported when the account has been created, within stage
            // 0, and has no earlier stage to store.
            if (checkpoint > 0)
                World.Current.Preferences.SetInt(StageDurationKeyPrefix + (checkpoint - 1), seconds);
            if (checkpoint == 1)
                tutMatchTimeStart = (int)World.Current.Clock.Now;
            if (analyticsNameByCheckpoint.ElementAtOrDefault(checkpoint) is { } checkpointName)
                AnalyticsService.LogEvent(Event.tutCheckPointCompleted,
                    (Parameter.tutorialCheckpoint, checkpointName), (Parameter.tutStepTime, seconds));
        }
        (startCheckpoint, startCheckpointTime) = (checkpoint, now);
        if (checkpoint != NUM_CHECKPOINTS)
            return;
        // A stage without a stored duration yields -1. The total is reported only if each stage
        // took at least one whole second: 40, 300, 90 and 60 give 490, but a missing stage
        // suppresses the event.
        var stageDurations = Enumerable.Range(0, NUM_CHECKPOINTS)
            .Select(static stage => World.Current.Preferences.GetInt(StageDurationKeyPrefix + stage, -1)).ToArray();
        if (stageDurations.All(static duration => duration >= 1))
            AnalyticsService.LogEvent(Event.tutorialTotalTime, (Parameter.tutorialTotalTime, stageDurations.Sum()));
    }

    void InitialiseFTUEData()
    {
        Service.Get<FTUEOverlayService>().InitialiseService();
        // The order of the paths must match the order of the stages, since LoadCheckpoint uses the
        // checkpoint as an index. There must be NUM_CHECKPOINTS of them.
        foreach (var path in (ReadOnlySpan<string>)[IntroControllerPath, MatchControllerPath,
            KorvCreationControllerPath, MainMenuControllerPath])
            loadedControllers.Add(LoadController(path));
        StaticAudioLoadingManager.LoadFTUEAudioData(FTUEVOAudioController);
    }

    static IFTUEInstructionController LoadController(string path)
    {
        var template = Resources.Load<Template>(path)
            ?? throw new NullReferenceException("Could not load IFTUEInstructionController from " + path);
        var controllerObject = template.Instantiate();
        // An object without a controller is destroyed before the exception, so that it does not
        // stay behind in the scene.
        if (controllerObject.Get<IFTUEInstructionController>() is not { } controller)
        {
            controllerObject.DestroyNow();
            throw new NullReferenceException("Cannot load FTUE Controller!");
        }
        controllerObject.KeepAcrossScenes();
        return controller;
    }

    void LoadCheckpoint(int checkpoint)
    {
        if (checkpoint >= loadedControllers.Count)
        {
            CancelFTUE();
            throw new IndexOutOfRangeException("Tried to load a checkpoint index without a controller");
        }
        // Stage 0 starts its clock without a report. CreateAccountInstruction makes the first
        // report, with the time since this point.
        if (checkpoint < 1)
            (startCheckpoint, startCheckpointTime) = (0, DateTime.Now);
        else
            LoadCheckpointAnalytics(checkpoint);
        // Stored before the stage runs, so a player who leaves in the middle comes back to this
        // stage.
        StoreCheckpoint(checkpoint);
        currentController = loadedControllers[checkpoint];
        // Subscribed before the start, so that a controller that completes at once is not missed.
        currentController.AllInstructionsComplete += TryStartNextCheckpoint;
        currentController.StartController();
        uiPanelService.Show(General_UIPanelIds.FTUEOverlays);
        // Keeps the overlays open when all panels are hidden.
        uiPanelService.GetPanel(General_UIPanelIds.FTUEOverlays).Locked = true;
    }

    void TryStartNextCheckpoint()
    {
        // Must come before LoadCheckpoint, which replaces currentController.
        currentController!.AllInstructionsComplete -= TryStartNextCheckpoint;
        currentControllerIndex++;
        if (currentControllerIndex < NUM_CHECKPOINTS)
        {
            LoadCheckpoint(currentControllerIndex);
            return;
        }
        // The last stage has no successor whose LoadCheckpoint would report it, so this is done
        // here.
        LoadCheckpointAnalytics(NUM_CHECKPOINTS);
        AnalyticsService.TutorialFinishTime = AnalyticsService.TotalGamePlayTime;
        OnFTUECompleted();
    }

    void OnFTUECompleted()
    {
        // Not awaited: the tutorial stops running and the overlays close while the message may
        // still be open.
        ShowCommunityMessageAndStoreCompletion().Forget();
        IsRunning = false;
        var overlays = uiPanelService.GetPanel(General_UIPanelIds.FTUEOverlays);
        overlays.Locked = false;
        uiPanelService.Hide(overlays);
        StaticAudioLoadingManager.UnloadFTUEAudioData();
        FSM_Hub.promptAccountLinking = true;
    }

    static async Task ShowCommunityMessageAndStoreCompletion()
    {
        try
        {
            await FSM_Hub.DisplayCommunityMessage();
        }
        finally
        {
            // Completion is stored even if the message fails, so that the tutorial does not start
            // again.
            StoreCheckpoint(NUM_CHECKPOINTS);
        }
    }

    /// <summary>
    /// Waiting a frame lets the sign-in event return before CancelFTUE tears down the controllers.
    /// </summary>
    static void CancelTutorialInNextFrame() => GlobalCoroutine.StartGlobalCoroutine(WaitAndCancelTutorial());

    static IEnumerator WaitAndCancelTutorial()
    {
        yield return null;
        Service.Get<FTUEService>().CancelFTUE();
    }

    /// <summary>
    /// After a sign-in to an existing account, the statistics of that account may have replaced the checkpoint that
    /// <see cref="OnFTUECompleted"/> has stored.
    /// </summary>
    static void StoreCompletionAgain()
    {
        ServerService.PlayerStatisticsSet -= StoreCompletionAgain;
        StoreCheckpoint(NUM_CHECKPOINTS);
    }

    static void GoToHub()
    {
        // Unsubscribed at once, so that later account data does not send the player back to the
        // hub.
        ServerService.OnPlayfabDataSet -= GoToHub;
        GameFSM.FSM.ChangeState("Hub");
    }
}
