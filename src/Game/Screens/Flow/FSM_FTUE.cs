/*
 * Runs the tutorial as a nested state machine whose start state either plays the tutorial match or
 * resumes the steps after it. The player's checkpoint decides: before the match is done, a
 * coroutine starts it, waits for the gameplay and the opponent's model, and then hands over to
 * FTUEService.CheckFTUE; otherwise CheckFTUE runs at once behind a black overlay.
 * FTUEService.inBattle carries that choice to the exit handler, which leaves the match only while
 * the flag is set.
 */
using Korvu.Game.Creatures.Modelling;
using Korvu.Game.Tutorial;
using Korvu.Game.Tutorial.Overlays;
using Korvu.Realtime;

namespace Korvu.Game.Screens.Flow;

/// <summary>The states of the tutorial.</summary>
[Inject(typeof(UIPanelService), typeof(GameplayService), typeof(FTUEService))]
static class FSM_FTUE
{
    static StateMachine? fsm;
    static UIPanelService uiPanelService = null!;
    static GameplayService gameplayService = null!;
    static FTUEService ftueService = null!;

    public static StateMachine FSM => fsm.OrThrow();

    [FSMContructor(_callOrder: 0)]
    static void ConstructFTUEWorldFSM(StateMachineConstructor constructor)
    {
        // The state "FTUE_Intro" is the whole tutorial, including the match. The state "FTUE_Battle" is unused.
        fsm = new StateMachine("FTUE", (_, _) => State_FTUE_OnEnter(), null, _ => State_FTUE_OnExit())
            .AddState("FTUE_Intro", StartOrResumeTutorial,
                onExit: () => AIMastersService.instance.SetSelectedMaster(0))
            .AddState("FTUE_Battle")
            .AddTransitions("FTUE_Intro", "FTUE_Battle")
            .SetStartState("FTUE_Intro");
        constructor.AddState(fsm).AddTransition("Loading", "FTUE").AddTransition("FTUE", "Hub")
            .AddTransition("FTUE", "Loading");
    }

    static void State_FTUE_OnEnter()
    {
        KorvuLog.Log("FTUE FSM Enter");
        uiPanelService.HideAll();
    }

    static void StartOrResumeTutorial()
    {
        // The comparison is strict: a checkpoint equal to CheckpointAfterTutorialMatch means that
        // the match is already done, so it is skipped.
        FTUEService.inBattle = FTUEService.CheckCurrentCheckpoint() < UserStatisticKeys.CheckpointAfterTutorialMatch;
        if (!FTUEService.inBattle)
        {
            ShowBlackScreen();
            ftueService.CheckFTUE();
            return;
        }
        GameplayService.SetLaunchContext(GameplayService.GameplayLaunchContext.FTUE);
        // This choice lasts as long as the state, because the exit handler of FTUE_Intro selects
        // master 0 again.
        AIMastersService.instance.SetSelectedMasterToAIDojoMaster();
        GlobalCoroutine.StartGlobalCoroutine(RunStartupSequence());
    }

    static void State_FTUE_OnExit()
    {
        if (FTUEService.inBattle)
            gameplayService.LeaveMatch();
    }

    /// <summary>Starts the tutorial match, in which the player does not choose a starting hand.</summary>
    static IEnumerator RunStartupSequence()
    {
        uiPanelService.Show(Framework_UIPanelIds.Loading);
        gameplayService.StartGame();
        yield return null;
        uiPanelService.Show(CardGame_UIPanelIds.Gameplay);
        var isInitialised = false;
        // Subscribed before InitialiseGameplay, because an event raised during that call would
        // otherwise be missed and the wait below would never end.
        gameplayService.GameplayInitalised += AfterGameplayInitialised;
        gameplayService.InitialiseGameplay();
        yield return Wait.Until(() => isInitialised);
        var opponentModelTask = TraitMeshes.PrepareFor(GameplayService.gameState.currentOpponent!.korvuData!);
        // IsCompleted is also true for a failed task, so the match starts even if the model could
        // not be prepared.
        yield return Wait.Until(() => opponentModelTask.IsCompleted);
        var battleUI = GameplayService.gameplayUIManager!;
        var emptySelection = new StartingHandSelectionMessage
        {
            playerNetId = GameplayService.gameState.currentPlayer!.photonID, cardIds = [],
        };
        // The master client receives an empty choice in this player's name, and the local pool is
        // emptied below to match it.
        GameNetworkClient.Instance!.RaiseNetworkEvent(actorID: null, NetworkProtocol.StartingHandSelection,
            ReceiverGroup.MasterClient, emptySelection.SeralizeData());
        battleUI.startingHandPool = [];
        yield return null;
        battleUI.playerPlinthTarget.OnGameStart();
        battleUI.opponentPlinthTarget.OnGameStart();
        MasterServerManager.Instance!.SetupGame();
        gameplayService.gameplayController!.SetupGame();
        // The black overlay goes up before the loading panel is hidden, so that the arena does not
        // show between the two.
        ShowBlackScreen();
        uiPanelService.Hide(Framework_UIPanelIds.Loading);
        ftueService.CheckFTUE();
        // Painted only after CheckFTUE, so that preparing the later panels does not hold up the
        // first tutorial step.
        foreach (var panelAfterMatch in (ReadOnlySpan<PanelID>)
            [CardGame_UIPanelIds.FTUE_PostBattle_ResultsPopup, Hub_UIPanelIds.KavomariCreation,
                Hub_UIPanelIds.RewardOpeningPopup])
            World.Current.Canvases.PaintAhead(uiPanelService.GetPanel(panelAfterMatch).Object);

        void AfterGameplayInitialised()
        {
            gameplayService.GameplayInitalised -= AfterGameplayInitialised;
            isInitialised = true;
            // The tutorial Korvu goes into both the local game state and the master server's
            // record of the same player. If only one were changed, the two would disagree about
            // the player's Korvu.
            var tutorialKorvu = KorvuService.instance.FtueKorvuData;
            GameplayService.gameState.currentPlayer!.korvuData = tutorialKorvu;
            MasterServerManager.Instance!.gameState.GetPlayer(GameplayService.gameState.currentPlayer.photonID)!
                .korvuData = tutorialKorvu;
            GameplayService.gameplayUIManager!.playerPlinthTarget.korvuController.KorvuBuilderManager.BuildFullKorvu(
                tutorialKorvu, force: false);
        }
    }

    static void ShowBlackScreen() =>
        ((PNL_FTUEOverlays)uiPanelService.Show(General_UIPanelIds.FTUEOverlays)).FadeToBlack(duration: 0);
}
