/*
 * Runs the tutorial as a state of the outer machine, between Loading and Hub. Entering it hides
 * all panels, and its start state FTUE_Intro then reads the checkpoint: below 2 it starts the
 * tutorial match through a coroutine, otherwise it hands over to FTUEService.CheckFTUE. The
 * coroutine sets the match up over several frames and also ends in CheckFTUE.
 */
using Korvu.Game.Battle.Match;
using Korvu.Game.Collection;
using Korvu.Game.Tutorial;
using Korvu.Game.UI;
using Korvu.Realtime;
using Quorvell.GameFramework;

namespace Korvu.Game.Screens.FrontEnd;

/// <summary>The frame of the tutorial: its match where the player has not won it yet, else what comes after.</summary>
[Inject(typeof(UIPanelService), typeof(GameplayService))]
static class FSM_FTUE
{
    static StateMachine? fsm;
    static UIPanelService uiPanelService = null!;
    static GameplayService gameplayService = null!;

    public static StateMachine FSM => fsm.OrFail();

    [FSMContructor(0)]
    static void ConstructFTUEWorldFSM(StateMachineConstructor constructor)
    {
        // Leaving FTUE_Intro selects master 0 again, which undoes the dojo master chosen on entry
        // for the match.
        fsm = new StateMachine("FTUE", (_, _) => State_FTUE_OnEnter())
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
        // Checkpoints 0 and 1 lead into the match; from 2 on it is skipped. The result is kept in
        // FTUEService.inBattle, where other code can read it.
        FTUEService.inBattle = FTUEService.CheckCurrentCheckpoint() < 2;
        if (!FTUEService.inBattle)
        {
            FTUEService.CheckFTUE();
            return;
        }
        GameplayService.SetLaunchContext(GameplayService.GameplayLaunchContext.FTUE);
        GlobalCoroutine.StartGlobalCoroutine(RunStartupSequence());
        AIMastersService.instance.SetSelectedMasterToAIDojoMaster();
    }

    /// <summary>Brings the player into a match that needs no choice of him.</summary>
    static IEnumerator RunStartupSequence()
    {
        gameplayService.StartGame();
        yield return null;
        if (uiPanelService.HasPanel(CardGame_UIPanelIds.Gameplay))
            uiPanelService.Show(CardGame_UIPanelIds.Gameplay);
        // Subscribes before InitialiseGameplay, or the handler could miss the event that this call
        // leads to.
        gameplayService.GameplayInitalised += AfterGameplayInitialised;
        gameplayService.InitialiseGameplay();
        yield return null;
        var screen = GameplayService.gameplayUIManager!;
        // Sends an empty hand selection to the master client, so no starting card is picked and
        // the player is not asked. The emptied pool below matches that on the screen.
        var hand = new StartingHandSelectionMessage { playerNetId = GameplayService.gameState.currentPlayer!.photonID, cardIds = [] };
        GameNetworkClient.Instance!.RaiseNetworkEvent(null, NetworkProtocol.StartingHandSelection, ReceiverGroup.MasterClient, hand.SeralizeData());
        screen.startingHandPool = [];
        yield return null;
        screen.playerPlinthTarget.OnGameStart();
        screen.opponentPlinthTarget.OnGameStart();
        // The master's side is set up before the local controller, and CheckFTUE follows once both
        // are done.
        MasterServerManager.Instance!.SetupGame();
        gameplayService.gameplayController!.SetupGame();
        FTUEService.CheckFTUE();
    }

    static void AfterGameplayInitialised()
    {
        // Unsubscribes at once, so the handler runs once per start and does not touch the look of
        // later matches.
        gameplayService.GameplayInitalised -= AfterGameplayInitialised;
        var look = KorvuService.instance.FtueKorvuData;
        GameplayService.gameState.currentPlayer!.korvuData = look;
        // The client and the master server each hold their own game state, so the tutorial look is
        // written to both before the visible figure is built from it.
        MasterServerManager.Instance!.gameState.currentPlayer!.korvuData = look;
        GameplayService.gameplayUIManager!.playerPlinthTarget.korvuController.KorvuBuilderManager.BuildFullKorvu(look, force: false);
    }
}
