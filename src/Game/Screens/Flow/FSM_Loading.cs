/*
 * Takes the game from the splash screen to the hub or the tutorial. CheckFirstTimeLaunched chooses
 * the target and loads its scene without activating it, while the LoadingScreen state prepares and
 * fades in the loading panel. HandleTransitionAfterLoading brings the two together: it waits for
 * mayActivateNextScene and the scene operation, activates the scene and then changes the outer
 * state machine. If the tutorial match is needed, allowTransition also holds this back until the
 * match session has started.
 */
using Korvu.Engine.Tweens;
using Korvu.Environment;
using Korvu.Game.Battle.Network;
using Korvu.Game.Screens.MainMenu;
using Korvu.Game.Tutorial;

namespace Korvu.Game.Screens.Flow;

/// <summary>Shows the splash screen and the loading screen until the menu or the tutorial is ready.</summary>
[Inject(typeof(UIPanelService))]
static class FSM_Loading
{
    static readonly PanelSet loadingScreenSet = [Framework_UIPanelIds.Loading,
        Background_UIPanelIds.SolidColourBackdrop_2D];

    static StateMachine? fsm;
    static UIPanelService uiPanelService = null!;
    /// <summary>
    /// Null until StartSceneLoad has begun to load the scene, which HandleTransitionAfterLoading
    /// waits for.
    /// </summary>
    static SceneLoad? sceneLoadingOperation;
    static string targetFSMAfterLoad = "";

    /// <summary>
    /// True at once when no tutorial match is needed, and otherwise set by OnMatchmakingReady.
    /// </summary>
    static bool allowTransition;

    /// <summary>
    /// True if the loading screen opened before the transition was allowed. OnMatchmakingReady must
    /// then start the transition itself.
    /// </summary>
    static bool waitingAllowTransition;

    /// <summary>
    /// Whether the next scene may start. For the tutorial, the loading screen must be fully visible first.
    /// </summary>
    static bool mayActivateNextScene;

    /// <summary>Completes when the loading screen or the menu hides the whole splash screen.</summary>
    static TaskCompletionSource splashCovered = MainThread.CreateCompletionSource();

    public static StateMachine FSM => fsm.OrThrow();

    public static Task SplashCovered => splashCovered.Task;

    [FSMContructor(0)]
    static void ConstructLoadingFSM(StateMachineConstructor constructor)
    {
        fsm = new StateMachine("Loading", (_, _) => State_LoadingFSM_OnEnter())
            .AddState("LoadingScreen", State_LoadingScreen_OnEnter)
            .AddState("SplashScreen", State_SplashScreen_OnEnter)
            .AddTransition("SplashScreen", "LoadingScreen")
            .AddTransitionOnEvent<GameStartupCompleteEvent>("SplashScreen", "LoadingScreen")
            .SetStartState("SplashScreen");
        constructor.AddState(fsm).AddTransition("Loading", "Hub").AddTransition("Loading", "FTUE")
            .SetStartState("Loading");
    }

    static void State_LoadingFSM_OnEnter()
    {
        KorvuLog.Log("Starting Loading!");
        sceneLoadingOperation = null;
        // A completed source cannot be used again, so each loading run needs a new one. Code that
        // holds the earlier task does not see this run.
        splashCovered = MainThread.CreateCompletionSource();
        mayActivateNextScene = allowTransition = waitingAllowTransition = false;
    }

    static void State_SplashScreen_OnEnter()
    {
        KorvuLog.Log("Waiting for the player's statistics");
        // If the statistics have already arrived, the event may not come again, so waiting for it
        // could hang the splash screen.
        if (ServerService.UserStatisticsReceived)
            CheckFirstTimeLaunched();
        else
            ServerService.PlayerStatisticsSet += CheckFirstTimeLaunched;
    }

    /// <summary>Starts to load the menu or the tutorial.</summary>
    static void CheckFirstTimeLaunched()
    {
        // Has no effect when the method was called directly, and otherwise stops later statistics
        // updates from starting a second load.
        ServerService.PlayerStatisticsSet -= CheckFirstTimeLaunched;
        KorvuLog.Log("Checking First Match!");
        var needsTutorial = FTUEService.ShouldLaunchFTUE();
        // With checkpoint 2 and an unfinished tutorial, the target is still FTUE, but the lobby is
        // loaded and no match session is awaited.
        var needsTutorialMatch = needsTutorial && FTUEService.CheckCurrentCheckpoint() <= 1;
        KorvuLog.Log(needsTutorial ? "Loading FTUE!" : "Not loading FTUE!");
        allowTransition = !needsTutorialMatch;
        targetFSMAfterLoad = needsTutorial ? "FTUE" : "Hub";
        if (needsTutorialMatch)
            MatchmakingService.OnMatchmakingInitialised += JoinFTUEMatchmakingSession;
        GlobalCoroutine.StartGlobalCoroutine(
            StartSceneLoad(needsTutorialMatch ? SceneNames.ftueArena : SceneNames.lobby));
    }

    static IEnumerator StartSceneLoad(string sceneName)
    {
        // The lobby gets a completed task, so the same wait below serves both scenes and ends at
        // once for the lobby.
        var arenaPictureLoad = sceneName == SceneNames.ftueArena
            ? ArenaTemplates.PreloadPicture((int)EnvironmentId.TorviksBackyard) : Task.CompletedTask;
        yield return Wait.Seconds(0.1f);
        yield return Wait.Until(() => arenaPictureLoad.IsCompleted);
        // The scene loads in the background but does not replace the current one until
        // HandleTransitionAfterLoading allows it.
        sceneLoadingOperation = World.Current.LoadScene(sceneName, allowActivation: false);
    }

    static void JoinFTUEMatchmakingSession(MatchmakingService matchmaking)
    {
        // Unsubscribed first, so that matchmaking that initialises again does not create a second
        // tutorial match.
        MatchmakingService.OnMatchmakingInitialised -= JoinFTUEMatchmakingSession;
        KorvuLog.Log("Matchmaking Service Ready!");
        var session = matchmaking.CreateFTUEMatch();
        // Attached before StartSession, so that a session that starts immediately is not missed.
        session.OnMatchStart += OnMatchmakingReady;
        session.StartSession();
    }

    static void OnMatchmakingReady()
    {
        KorvuLog.Log("Matchmaking Ready!");
        allowTransition = true;
        // If the loading screen is not open yet, nothing starts here: State_LoadingScreen_OnEnter
        // will find allowTransition true and start the transition. Either way it starts once.
        if (waitingAllowTransition)
            TransitionToNextFSM();
    }

    static void State_LoadingScreen_OnEnter()
    {
        KorvuLog.Log("Loading Screen On Enter!");
        GlobalCoroutine.StartGlobalCoroutine(ShowLoadingScreen());
        waitingAllowTransition = !allowTransition;
        if (allowTransition)
            TransitionToNextFSM();
        else
            KorvuLog.Log("Waiting for transition!");
    }

    static IEnumerator ShowLoadingScreen()
    {
        // The menu is usually ready within this time and then needs no loading screen.
        const float loadingScreenDelay = 2;
        var (canvases, loadingScreen) = (World.Current.Canvases, uiPanelService.GetPanel<PNL_Loading>());
        var canvasOfAllPanels = loadingScreen.Object.GetInParents<Canvas>()!.Object;
        // The group sits on the canvas that holds the panels, so its alpha fades them together. At
        // 0 they can be painted without being seen.
        var canvasGroup = canvasOfAllPanels.Get<CanvasGroup>() ?? canvasOfAllPanels.Add<CanvasGroup>();
        canvasGroup.Alpha = 0;
        canvases.PaintsAsync = true;
        var isMenuNext = targetFSMAfterLoad == "Hub";
        loadingScreen.Content.SetActive(!isMenuNext);
        uiPanelService.ShowPanelSetOnly(loadingScreenSet);
        if (isMenuNext)
        {
            // The menu's scene may start behind the splash screen during the delay below. The
            // tutorial has to wait for the end of the fade.
            mayActivateNextScene = true;
            // If the menu is ready after 1.2 seconds, FSM_Hub closes the loading panel, the loop
            // ends early and the panel's content is never shown.
            for (var waitedSeconds = 0f; waitedSeconds < loadingScreenDelay && IsLoadingPanelOpen();
                waitedSeconds += World.Current.Clock.UnscaledDelta)
                yield return null;
            if (IsLoadingPanelOpen())
                loadingScreen.Content.SetActive(true);
        }
        var paintingTask = canvases.WaitUntilPainted();
        // Holds back the fade until the panel is painted and its pictures are ready. If the panel
        // closes in the meantime, there is nothing left to wait for.
        while (IsLoadingPanelOpen() && (!paintingTask.IsCompleted
            || !loadingScreen.Object.GetAllInChildren<IHasLoadingState>().All(static picture => picture.IsReady)))
            yield return null;
        var isMenuStillLoading = isMenuNext && World.Current.MainThread.IsGameLoading;
        // If the menu is still loading, FSM_Hub sets PaintsAsync to false when the menu is ready.
        if (!isMenuStillLoading)
            canvases.PaintsAsync = false;
        yield return canvasGroup.FadeTo(1, 0.25f);
        mayActivateNextScene = true;
        // For the menu, this point comes after either the loading screen or the menu itself has
        // faded in.
        splashCovered.TrySetResult();

        // A panel that is turning off no longer counts as open, so the waits end as soon as
        // closing begins.
        bool IsLoadingPanelOpen() => loadingScreen.CurrentState is UIPanel.PanelTurningOnState or UIPanel.PanelOnState;
    }

    static void TransitionToNextFSM() => GlobalCoroutine.StartGlobalCoroutine(HandleTransitionAfterLoading());

    static IEnumerator HandleTransitionAfterLoading()
    {
        KorvuLog.Log("Starting Loading Screen Transition");
        while (!mayActivateNextScene)
            yield return null;
        // The operation can still be missing here, because StartSceneLoad first waits 0.1 seconds
        // and for the arena picture.
        while (sceneLoadingOperation is null)
            yield return null;
        sceneLoadingOperation.AllowActivation = true;
        // The state changes only once the scene is active. State_Hub_OnEnter compares the active
        // scene's name and would otherwise load the lobby again.
        while (!sceneLoadingOperation.IsDone)
            yield return null;
        KorvuLog.Log("Scene Transitioned!" + targetFSMAfterLoad);
        GameFSM.FSM.ChangeState(targetFSMAfterLoad);
    }
}
