/*
 * Shows and closes the panels that a match and its matchmaking need, reached through IMatchPanels.
 * Each method looks its panel up in UIPanelService when called, so the only state kept here is the
 * connection notice that is open at the moment. Interruption messages go through ShowInterruption
 * to one shared popup, which ShowInterruptedMatchResult can later change and
 * CloseInterruptionPopup takes away. Leaving a match goes through the state machines: ShowResults
 * changes FSM_CardGame and ShowMainMenu changes FSM_Hub.
 */
using Korvu.Game.Battle.Match;
using Korvu.Game.Battle.Network;
using Korvu.Game.Screens.MainMenu;
using Korvu.Game.Screens.Status;
using Korvu.Game.UI.Alerts;

namespace Korvu.Game.Screens.Flow;

[DependsOn(typeof(UIPanelService))]
public sealed class MatchPanels : IServiceStandard, IMatchPanels
{
    const float ConnectionNoticeOffsetY = 190;

    /// <summary>
    /// Null while no connection problem is reported; UpdateConnectionNotice is its only writer.
    /// </summary>
    TextAlert? connectionNotice;

    public bool IsPlayerInTutorial => FSM_FTUE.FSM.StateActive;

    public bool IsMainMenuShown => Panels.PanelIsActive(Hub_UIPanelIds.MainMenu);

    public bool IsInterruptionPopupShown => Panels.PanelIsActive(General_UIPanelIds.AppInterruptions);

    static UIPanelService Panels => Service.Get<UIPanelService>();

    static PNL_AppInterruptionsPopup InterruptionPopup => Panels.GetPanel<PNL_AppInterruptionsPopup>();

    public void InitEssentials() { }

    public void InitFinal() { }

    public void ShowOpponentForfeited(bool isLocked) =>
        ShowInterruption(AppInterruptionPopupType.OpponentForfeited, isLocked);

    public void CloseInterruptionPopup()
    {
        // Clears the lock before asking for the close, as a forfeit or a lost own connection asks
        // for a locked popup.
        InterruptionPopup.Locked = false;
        // The popup may still wait behind another popup.
        Panels.RemovePanelFromPopupQueue(General_UIPanelIds.AppInterruptions);
        // A popup that was only queued is gone by now, so confirming is left for one that is on
        // screen.
        if (IsInterruptionPopupShown)
            InterruptionPopup.UI_ClosePopup_Confirm();
    }

    public void ShowOpponentConnectionLost() =>
        ShowInterruption(AppInterruptionPopupType.OpponentConnectionLost, isLocked: false);

    public void ShowOpponentDidNotJoin() =>
        ShowInterruption(GameplayService.matchmakingService.MatchType == GameModeType.Private
            ? AppInterruptionPopupType.ChallengeWithdrawn
            : AppInterruptionPopupType.NoOpponent, isLocked: false);

    /// <summary>
    /// Closes the previous notice on each call, so a change from OwnConnection to Opponent swaps
    /// the text instead of stacking two alerts. None only closes, and a value without its own case
    /// gets the text for an inactive opponent.
    /// </summary>
    public void UpdateConnectionNotice(ConnectionProblem problem)
    {
        connectionNotice?.Close();
        connectionNotice = problem == ConnectionProblem.None ? null
            : Service.Get<TextAlertService>().ShowAlertUntilClosed(problem switch
            {
                ConnectionProblem.OwnConnection => LocIDs.Battle_LineBroken,
                ConnectionProblem.Opponent => LocIDs.Battle_OpponentsLineBroken,
                _ => LocIDs.Battle_OpponentIsInactive,
            }, ConnectionNoticeOffsetY);
    }

    public void ShowOwnConnectionLost() =>
        ShowInterruption(AppInterruptionPopupType.ConnectionLostResultUnknown, isLocked: true);

    public void ShowInterruptedMatchResult(bool countsAsDefeat)
    {
        // The main menu must not report the same defeat again.
        if (countsAsDefeat)
            ServerService.User.UserPlayerData.MarkDefeatAsShown();
        // Swaps the type that ShowOwnConnectionLost displays, where the result is still unknown,
        // for the outcome: a defeat or a void match.
        InterruptionPopup.Replace(AppInterruptionPopupType.ConnectionLostResultUnknown,
            countsAsDefeat ? AppInterruptionPopupType.ConnectionLostDefeat
                : AppInterruptionPopupType.ConnectionLostMatchVoid);
    }

    public void ShowNavBar()
    {
        Panels.GetPanel(General_UIPanelIds.NavBar).Locked = false;
        Panels.Show(General_UIPanelIds.NavBar);
    }

    public void ShowResults()
    {
        // The interruption popup goes first, so that it does not stay over the results.
        CloseInterruptionPopup();
        FSM_CardGame.FSM.ChangeState("PostBattle_Results");
    }

    public void ShowSearch(IMatchmakingSession session, bool isNewSearch)
    {
        // With isNewSearch false the popup is not shown again, but its panel still receives the
        // new session.
        if (isNewSearch)
            Panels.Show(Hub_UIPanelIds.MatchMakingPopup);
        Panels.GetPanel<PNL_MatchMaking>().InitialiseForSession(session);
    }

    public void CloseSearchPopup()
    {
        if (Panels.PanelIsActive(Hub_UIPanelIds.MatchMakingPopup))
            Panels.GetPanel(Hub_UIPanelIds.MatchMakingPopup).UI_ClosePopup_Confirm();
    }

    /// <summary>
    /// The answer is true only for the confirm result; any other way of closing the popup counts as
    /// a refusal.
    /// </summary>
    public void OfferAiMatch(bool isRanked, Action<bool> onAnswer) => Panels.GetPopup(General_UIPanelIds.VerseAI)
        .SetBodyText(isRanked ? LocIDs.VerseAI_RankStays : LocIDs.Txt_Body_VerseAI)
        .ShowPopup(result => onAnswer(result == UIPanel.PopupResult_Confirm));

    public void ShowMainMenu()
    {
        // Avoids entering the state a second time when the hub is already in it.
        if (!FSM_Hub.FSM.IsInState("MainMenu"))
            FSM_Hub.FSM.ChangeState("MainMenu");
    }

    public void InitialiseOutgoingChallengePopup(PrivateMatchmakingSession session) =>
        Panels.GetPanel<PNL_ChallengeOutgoing>().InitialiseForSession(session);

    public void ShowOutgoingChallengePopup() => Panels.Show(Hub_UIPanelIds.Matchmaking_ChallengeOutgoing);

    public void InitialiseIncomingChallengePopup(PrivateMatchmakingSession session) =>
        Panels.GetPanel<PNL_ChallengeIncoming>().InitialiseForSession(session);

    public void ShowIncomingChallengePopup() => Panels.Show(Hub_UIPanelIds.Matchmaking_ChallengeIncoming);

    public void UnloadAllRenders() => CardRenderer.Instance.UnloadAllRenders().Forget();

    static void ShowInterruption(AppInterruptionPopupType type, bool isLocked)
    {
        // The lock is requested before Show, since it is meant to take effect when the popup
        // appears, which may be later if it has to queue.
        if (isLocked)
            InterruptionPopup.LockPopupWhenShown();
        InterruptionPopup.Show(type);
    }
}
