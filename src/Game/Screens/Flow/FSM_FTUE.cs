using Korvu.Game.Creatures.Modelling;
using Korvu.Game.Tutorial;
using Korvu.Game.Tutorial.Overlays;
using Korvu.Realtime;

namespace Korvu.Game.Screens.Flow;

/// <summary>The frame of the tutorial: its match where the player has not won it yet, else what comes after.</summary>
[Inject(typeof(UIPanelService), typeof(GameplayService), typeof(FTUEService))]
static class FSM_FTUE
{
    static StateMachine? fsm;
    static UIPanelService uiPanelService = null!;
    static GameplayService gameplayService = null!;
    static FTUEService tutorial = null!;

    public static StateMachine FSM => fsm.OrFail();

    [FSMContructor(0)]
    static void ConstructFTUEWorldFSM(StateMachineConstructor constructor)
    {
        fsm = new StateMachine("FTUE", (_, _) => State_FTUE_OnEnter(), null, _ => State_FTUE_OnExit())
            .AddState("FTUE_Intro", State_FTUE_Intro_OnEnter, () => AIMastersService.instance.SetSelectedMaster(0))
            .AddState("FTUE_Battle")
            .Permit("FTUE_Intro", "FTUE_Battle")
            .SetStartState("FTUE_Intro");
        constructor.AddState(fsm).AddTransition("Loading", "FTUE").AddTransition("FTUE", "Hub").AddTransition("FTUE", "Loading");
    }

    static void State_FTUE_OnEnter()
    {
        KorvuLog.Log("FTUE FSM Enter");
        uiPanelService.HideAll();
    }

    static void State_FTUE_Intro_OnEnter()
    {
        FTUEService.inBattle = FTUEService.CheckCurrentCheckpoint() < 2;
        if (!FTUEService.inBattle)
        {
            RaiseCurtain();
            tutorial.CheckFTUE();
            return;
        }
        GameplayService.SetLaunchContext(GameplayService.GameplayLaunchContext.FTUE);
        AIMastersService.instance.SetSelectedMasterToAIDojoMaster();
        GlobalCoroutine.StartGlobalCoroutine(RunStartupSequence());
    }

    /// <summary>Whatever way the match has ended, its room is of no more use.</summary>
    static void State_FTUE_OnExit()
    {
        if (FTUEService.inBattle)
            gameplayService.LeaveMatch();
    }

    /// <summary>Brings the player into a match that needs no choice of him.</summary>
    static IEnumerator RunStartupSequence()
    {
        // Setting the table takes its time, which is not to be spent in the dark.
        uiPanelService.Show(Framework_UIPanelIds.Loading);
        gameplayService.StartGame();
        yield return null;
        uiPanelService.Show(CardGame_UIPanelIds.Gameplay);
        var isReady = false;
        gameplayService.GameplayInitalised += AfterGameplayInitialised;
        gameplayService.InitialiseGameplay();
        yield return Wait.For(() => isReady);
        // Nobody is to be seen half dressed when the light goes on.
        var dressing = TraitMeshes.Prepare(GameplayService.gameState.currentOpponent!.korvuData!);
        yield return Wait.For(() => dressing.IsCompleted);
        var screen = GameplayService.gameplayUIManager!;
        var hand = new StartingHandSelectionMessage { playerNetId = GameplayService.gameState.currentPlayer!.photonID, cardIds = [] };
        GameNetworkClient.Instance!.RaiseNetworkEvent(null, NetworkProtocol.StartingHandSelection, ReceiverGroup.MasterClient, hand.SeralizeData());
        screen.startingHandPool = [];
        yield return null;
        screen.playerPlinthTarget.OnGameStart();
        screen.opponentPlinthTarget.OnGameStart();
        MasterServerManager.Instance!.SetupGame();
        gameplayService.gameplayController!.SetupGame();
        RaiseCurtain();
        uiPanelService.Hide(Framework_UIPanelIds.Loading);
        tutorial.CheckFTUE();
        // The lesson leaves time for what follows it.
        foreach (var next in (ReadOnlySpan<PanelID>)[CardGame_UIPanelIds.FTUE_PostBattle_ResultsPopup, Hub_UIPanelIds.KavomariCreation, Hub_UIPanelIds.RewardOpeningPopup])
            World.Current.Canvases.PaintAhead(uiPanelService.GetPanel(next).Object);

        void AfterGameplayInitialised()
        {
            gameplayService.GameplayInitalised -= AfterGameplayInitialised;
            isReady = true;
            var look = KorvuService.instance.FtueKorvuData;
            GameplayService.gameState.currentPlayer!.korvuData = look;
            MasterServerManager.Instance!.gameState.GetPlayer(GameplayService.gameState.currentPlayer.photonID)!.korvuData = look;
            GameplayService.gameplayUIManager!.playerPlinthTarget.korvuController.KorvuBuilderManager.BuildFullKorvu(look, force: false);
        }
    }

    /// <summary>Everything begins in the dark.</summary>
    static void RaiseCurtain() => ((PNL_FTUEOverlays)uiPanelService.Show(General_UIPanelIds.FTUEOverlays)).FadeToBlack(0);
}
