/*
 * Defines the state machine of a match and plugs it into the outer machine as CardGame, with Hub
 * as the way out. Loading starts a global coroutine that waits for the arena picture, enters
 * Gameplay, loads the battle scene and initialises the match. An event then brings up the first
 * panel and leads to the removal of the loading screen. After the results, control goes back to
 * the hub through ReturnToHub.
 */
using Korvu.Environment;
using Korvu.Game.Battle.Network;
using Korvu.Game.Screens.Battle;
using Korvu.Game.Screens.Battle.PreBattle;
using Korvu.Game.Tutorial;

namespace Korvu.Game.Screens.Flow;

/// <summary>The states of a match, from loading to the results.</summary>
[Inject(typeof(UIPanelService), typeof(SocialsService), typeof(NotificationService), typeof(NetworkingService),
    typeof(GameplayService))]
static class FSM_CardGame
{
    static StateMachine? fsm;
    static UIPanelService uiPanelService = null!;
    static SocialsService socialsService = null!;
    static NotificationService notificationService = null!;
    static NetworkingService networkingService = null!;
    static GameplayService gameplayService = null!;

    /// <summary>
    /// Usable only once ConstructHubWorldFSM has created the machine; until then the field is null.
    /// </summary>
    public static StateMachine FSM => fsm.OrThrow();

    [FSMContructor(0)]
    static void ConstructHubWorldFSM(StateMachineConstructor constructor)
    {
        fsm = new StateMachine("CardGame", (_, _) => State_CardGame_OnEnter())
            .AddState("Loading", State_Loading_OnEnter)
            .AddState("Gameplay", State_Gameplay_OnEnter, () => uiPanelService.Hide(CardGame_UIPanelIds.Gameplay))
            .AddState("PostBattle_Results", State_PostBattle_Results_OnEnter)
            .AddState("PostBattle_QuestResults",
                () => uiPanelService.ShowOnly(CardGame_UIPanelIds.PostBattle_QuestResults))
            // Despite its name, the state "Rematch" returns the player to the hub.
            .AddState("Rematch", ReturnToHub)
            .AddState("PostBattle_Rewards", () => uiPanelService.ShowOnly(CardGame_UIPanelIds.PostBattle_Rewards))
            .AddState("PostBattle_KavomariXP", () => uiPanelService.ShowOnly(CardGame_UIPanelIds.PostBattle_KavomariXP))
            .AddState("PostBattle_PlayerXP", () => uiPanelService.ShowOnly(CardGame_UIPanelIds.PostBattle_PlayerXP))
            .AddTransitions("Loading", "Gameplay")
            .AddTransitions("Gameplay", "PostBattle_Results")
            .AddTransitions("PostBattle_Results", "PostBattle_QuestResults")
            .AddTransitions("PostBattle_QuestResults", "PostBattle_QuestResults", "Rematch")
            .AddTransitions("Rematch", "Loading")
            .SetStartState("Loading");
        constructor.AddState(fsm).AddTransition("CardGame", "Hub");
    }

    static void State_CardGame_OnEnter()
    {
        socialsService.SetFriendGameState(FriendGameState.InGame);
        notificationService.PauseNotificationPolling();
    }

    static void State_Loading_OnEnter()
    {
        uiPanelService.ShowOnly(Framework_UIPanelIds.Loading);
        GlobalCoroutine.StartGlobalCoroutine(LoadMatch());
    }

    static IEnumerator LoadMatch()
    {
        var arenaPictureTask = ArenaTemplates.PreloadPicture(gameplayService.enviornmentID);
        yield return Wait.Seconds(1);
        // Both waits must pass: the loading screen stays for at least a second, and longer if the
        // picture is slow. A failed task also counts as completed, so it cannot block the match
        // here.
        yield return Wait.Until(() => arenaPictureTask.IsCompleted);
        // The match may have been left during the wait; going on would request Gameplay from a
        // machine that is no longer active.
        if (!FSM.StateActive)
            yield break;
        FSM.ChangeState("Gameplay");
        var battleSceneLoad = World.Current.LoadScene(SceneNames.battle);
        while (!battleSceneLoad.IsDone)
            yield return null;
        // Subscribed before the call, so that the event is not missed even if it is raised during
        // InitialiseGameplay.
        gameplayService.GameplayInitalised += SetupUIAfterGameplayInitialised;
        gameplayService.InitialiseGameplay();
    }

    static void SetupUIAfterGameplayInitialised()
    {
        // Each match subscribes anew in LoadMatch, so the handler removes itself to run once per
        // match.
        gameplayService.GameplayInitalised -= SetupUIAfterGameplayInitialised;
        uiPanelService.Show(CardGame_UIPanelIds.PreBattle);
        HideLoadingScreenWhenPainted().Forget();
    }

    static async Task HideLoadingScreenWhenPainted()
    {
        var canvases = World.Current.Canvases;
        // Asynchronous painting is on only for this wait, while the loading screen is still up.
        // Panels needed later are painted ahead after it is hidden.
        canvases.PaintsAsync = true;
        await canvases.WaitUntilPainted();
        canvases.PaintsAsync = false;
        uiPanelService.Hide(Framework_UIPanelIds.Loading);
        uiPanelService.GetPanel<PNL_HandSelection>().PaintAhead();
        canvases.PaintAhead(uiPanelService.GetPanel(CardGame_UIPanelIds.PostBattle_ResultsPopup).Object);
    }

    static void State_Gameplay_OnEnter()
    {
        gameplayService.StartGame();
        // Show, unlike ShowOnly, leaves the loading screen up; HideLoadingScreenWhenPainted takes
        // it away later.
        uiPanelService.Show(CardGame_UIPanelIds.Gameplay);
    }

    static void State_PostBattle_Results_OnEnter() =>
        uiPanelService.ShowOnly(FTUEService.HasCompletedFTUE ? CardGame_UIPanelIds.PostBattle_ResultsPopup
            : CardGame_UIPanelIds.FTUE_PostBattle_ResultsPopup);

    static void ReturnToHub()
    {
        networkingService.GameFinished();
        uiPanelService.GetPanel(General_UIPanelIds.NavBar).Locked = false;
        uiPanelService.Show(General_UIPanelIds.NavBar);
        // Without a client instance the pattern is false, which counts as no win. The value is set
        // before the state change so that the hub can read it on entry.
        FSM_Hub.HasJustWon = GameNetworkClient.Instance is { localPlayerWon: true };
        GameFSM.FSM.ChangeState("Hub");
    }
}
