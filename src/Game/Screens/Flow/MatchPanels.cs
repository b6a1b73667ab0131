using Korvu.Game.Battle.Match;
using Korvu.Game.Battle.Network;
using Korvu.Game.Screens.MainMenu;
using Korvu.Game.Screens.Status;
using Korvu.Game.UI;
using Quorvell.GameFramework;

namespace Korvu.Game.Screens.Flow;

/// <summary>Shows what the flow of a match asks for.</summary>
[DependsOn(typeof(UIPanelService))]
public sealed class MatchPanels : IServiceStandard, IMatchPanels
{
    public bool IsTutorialActive => FSM_FTUE.FSM.StateActive;

    public bool IsMainMenuShown => Panels.PanelIsActive(Hub_UIPanelIds.MainMenu);

    public bool IsOpponentForfeitedShown => Panels.PanelIsActive(General_UIPanelIds.AppInterruptions);

    static UIPanelService Panels => Service.Get<UIPanelService>();

    static PNL_AppInterruptionsPopup Interruptions => Panels.GetPanel<PNL_AppInterruptionsPopup>();

    public void InitEssentials() { }

    public void InitFinal() { }

    public void ShowOpponentForfeited(bool isLocked) => Interrupt(AppInterruptionPopupType.OpponentForfeited, isLocked);

    public void CloseOpponentForfeited()
    {
        Interruptions.Locked = false;
        // It may still wait behind another popup.
        Panels.RemovePanelFromPopupQueue(General_UIPanelIds.AppInterruptions);
        if (IsOpponentForfeitedShown)
            Interruptions.UI_ClosePopup_Confirm();
    }

    public void ShowNoOpponent() => Interrupt(AppInterruptionPopupType.NoOpponent, isLocked: false);

    public void ShowDisconnected() => Interrupt(AppInterruptionPopupType.DisconnectedDuringGame, isLocked: true);

    public void ShowNavBar()
    {
        Panels.GetPanel(General_UIPanelIds.NavBar).Locked = false;
        Panels.Show(General_UIPanelIds.NavBar);
    }

    public void ShowResults()
    {
        CloseOpponentForfeited();
        FSM_CardGame.FSM.ChangeState("PostBattle_Results");
    }

    public void ShowSearch(IMatchmakingSession session, bool isNew)
    {
        if (isNew)
            Panels.Show(Hub_UIPanelIds.MatchMakingPopup);
        Panels.GetPanel<PNL_MatchMaking>().InitialiseForSession(session);
    }

    public void CloseSearch()
    {
        if (Panels.PanelIsActive(Hub_UIPanelIds.MatchMakingPopup))
            Panels.GetPanel(Hub_UIPanelIds.MatchMakingPopup).UI_ClosePopup_Confirm();
    }

    public void OfferComputer(Action<bool> answered) => Panels.GetPopup(General_UIPanelIds.VerseAI)
        .ShowPopup(result => answered(result == UIPanel.PopupResult_Confirm));

    public void ShowMainMenu()
    {
        if (!FSM_Hub.FSM.IsInState("MainMenu"))
            FSM_Hub.FSM.ChangeState("MainMenu");
    }

    public void BindOutgoingChallenge(PrivateMatchmakingSession session) => Panels.GetPanel<PNL_ChallengeOutgoing>().InitialiseForSession(session);

    public void ShowOutgoingChallenge() => Panels.Show(Hub_UIPanelIds.Matchmaking_ChallengeOutgoing);

    public void BindIncomingChallenge(PrivateMatchmakingSession session) => Panels.GetPanel<PNL_ChallengeIncoming>().InitialiseForSession(session);

    public void ShowIncomingChallenge() => Panels.Show(Hub_UIPanelIds.Matchmaking_ChallengeIncoming);

    public void UnloadAllRenders() => CardRenderer.Instance.UnloadAllRenders().Forget();

    static void Interrupt(AppInterruptionPopupType occasion, bool isLocked)
    {
        if (isLocked)
            Interruptions.LockWhenShown();
        Interruptions.Show(occasion);
    }
}
