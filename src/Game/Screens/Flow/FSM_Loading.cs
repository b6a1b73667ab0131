using Korvu.Engine.Tweens;
using Korvu.Environment;
using Korvu.Game.Battle.Network;
using Korvu.Game.Screens.MainMenu;
using Korvu.Game.Tutorial;

namespace Korvu.Game.Screens.Flow;

/// <summary>
/// The states from the start of the game to its first screen, which is the menu or the tutorial. The next scene
/// loads while the services start, and is activated when all of them are ready.
/// </summary>
[Inject(typeof(UIPanelService))]
static class FSM_Loading
{
    static readonly PanelSet loadingScreenSet = [Framework_UIPanelIds.Loading,
        Background_UIPanelIds.SolidColourBackdrop_2D];

    static StateMachine? fsm;
    static UIPanelService uiPanelService = null!;
    static SceneLoad? sceneLoadingOperation;
    static string targetFSMAfterLoad = "";

    /// <summary>Whether the next scene is chosen and, if it is the tutorial's match, the match is ready.</summary>
    static bool allowTransition;

    /// <summary>Whether the next scene may replace the visible screen.</summary>
    static bool mayShowNextScene;

    static TaskCompletionSource splashCovered = MainThread.CreateCompletionSource();

    /// <summary>Whether all services have started, but the tutorial's match is not ready yet.</summary>
    static bool waitingAllowTransition;

    public static StateMachine FSM => fsm.OrThrow();

    /// <summary>Completes when the loading screen covers the splash screen.</summary>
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
        splashCovered = MainThread.CreateCompletionSource();
        mayShowNextScene = allowTransition = waitingAllowTransition = false;
    }

    static void State_SplashScreen_OnEnter()
    {
        KorvuLog.Log("Waiting for the player's statistics");
        if (ServerService.UserStatisticsReceived)
            CheckFirstTimeLaunched();
        else
            ServerService.PlayerStatisticsSet += CheckFirstTimeLaunched;
    }

    /// <summary>Chooses between the menu and the tutorial, and starts to load the scene.</summary>
    static void CheckFirstTimeLaunched()
    {
        ServerService.PlayerStatisticsSet -= CheckFirstTimeLaunched;
        KorvuLog.Log("Checking First Match!");
        var needsTutorial = FTUEService.ShouldLaunchFTUE();
        var needsMatch = needsTutorial && FTUEService.CheckCurrentCheckpoint() <= 1;
        KorvuLog.Log(needsTutorial ? "Loading FTUE!" : "Not loading FTUE!");
        allowTransition = !needsMatch;
        targetFSMAfterLoad = needsTutorial ? "FTUE" : "Hub";
        if (needsMatch)
            MatchmakingService.OnMatchmakingInitialised += JoinFTUEMatchmakingSession;
        GlobalCoroutine.StartGlobalCoroutine(StartSceneLoad(needsMatch ? SceneNames.ftueArena : SceneNames.lobby));
    }

    static IEnumerator StartSceneLoad(string sceneName)
    {
        var preloadTask = sceneName == SceneNames.ftueArena
            ? ArenaTemplates.PreloadPicture((int)EnvironmentId.TorviksBackyard) : Task.CompletedTask;
        yield return Wait.Seconds(0.1f);
        yield return Wait.Until(() => preloadTask.IsCompleted);
        sceneLoadingOperation = World.Current.LoadScene(sceneName, allowActivation: false);
    }

    static void JoinFTUEMatchmakingSession(MatchmakingService matchmaking)
    {
        MatchmakingService.OnMatchmakingInitialised -= JoinFTUEMatchmakingSession;
        KorvuLog.Log("Matchmaking Service Ready!");
        var session = matchmaking.CreateFTUEMatch();
        session.OnMatchStart += OnMatchmakingReady;
        session.StartSession();
    }

    static void OnMatchmakingReady()
    {
        KorvuLog.Log("Matchmaking Ready!");
        allowTransition = true;
        if (waitingAllowTransition)
            TransitionToNextFSM();
    }

    static void State_LoadingScreen_OnEnter()
    {
        KorvuLog.Log("Loading Screen On Enter!");
        GlobalCoroutine.StartGlobalCoroutine(CoverSplash());
        waitingAllowTransition = !allowTransition;
        if (allowTransition)
            TransitionToNextFSM();
        else
            KorvuLog.Log("Waiting for transition!");
    }

    /// <summary>
    /// Shows the loading screen as soon as it is completely painted. Before the menu, the loading screen appears only
    /// after two seconds, because the menu is usually ready sooner.
    /// </summary>
    static IEnumerator CoverSplash()
    {
        const float maxDelay = 2;
        var (canvases, loadingScreen) = (World.Current.Canvases, uiPanelService.GetPanel<PNL_Loading>());
        var canvasObject = loadingScreen.Object.GetInParents<Canvas>()!.Object;
        var canvasGroup = canvasObject.Get<CanvasGroup>() ?? canvasObject.Add<CanvasGroup>();
        canvasGroup.Alpha = 0;
        canvases.PaintsInBackground = true;
        var isMenuNext = targetFSMAfterLoad == "Hub";
        loadingScreen.Town.SetActive(!isMenuNext);
        uiPanelService.ShowPanelSetOnly(loadingScreenSet);
        if (isMenuNext)
        {
            mayShowNextScene = true;
            for (var waitedSeconds = 0f; waitedSeconds < maxDelay && IsLoadingScreenOn();
                waitedSeconds += World.Current.Clock.RealDelta)
                yield return null;
            if (IsLoadingScreenOn())
                loadingScreen.Town.SetActive(true);
        }
        var paintingTask = canvases.WaitUntilPainted();
        while (IsLoadingScreenOn() && (!paintingTask.IsCompleted
            || !loadingScreen.Object.GetAllInChildren<IAsyncPicture>().All(static picture => picture.IsPainted)))
            yield return null;
        // While the menu is still loading, its pictures are painted in the background.
        canvases.PaintsInBackground &= isMenuNext && World.Current.MainThread.IsLoading;
        yield return canvasGroup.FadeTo(1, 0.25f);
        mayShowNextScene = true;
        splashCovered.TrySetResult();

        bool IsLoadingScreenOn() => loadingScreen.CurrentState is UIPanel.PanelTurningOnState or UIPanel.PanelOnState;
    }

    static void TransitionToNextFSM() => GlobalCoroutine.StartGlobalCoroutine(HandleTransitionAfterLoading());

    static IEnumerator HandleTransitionAfterLoading()
    {
        KorvuLog.Log("Starting Loading Screen Transition");
        while (!mayShowNextScene)
            yield return null;
        // The services may be ready before the scene starts to load.
        while (sceneLoadingOperation is null)
            yield return null;
        sceneLoadingOperation.AllowActivation = true;
        while (!sceneLoadingOperation.IsDone)
            yield return null;
        KorvuLog.Log("Scene Transitioned!" + targetFSMAfterLoad);
        GameFSM.FSM.ChangeState(targetFSMAfterLoad);
    }
}
