using Korvu.Game.UI.Alerts;

namespace Korvu.Game.Screens.Status;

/// <summary>Shows popups about maintenance and lost connections.</summary>
[DependsOn(typeof(UIPanelService))]
public sealed class StatusScreens : IServiceStandard, IStatusScreens
{
    public bool IsInMatch => GameFSM.FSMReady && GameFSM.FSM.CurrentState?.Name == "CardGame";

    static UIPanelService Panels => Service.Get<UIPanelService>();

    static PNL_GameStatusPopup StatusPopup => Panels.GetPanel<PNL_GameStatusPopup>();

    public void InitEssentials() { }

    public void InitFinal() { }

    public void ShowLockScreen(GameStatusPopupType reason)
    {
        StatusPopup.Show(reason);
        // StatusPopup.Show only adds the popup to a queue. Panels.Show opens the popup at once.
        Panels.Show(General_UIPanelIds.GameStatus);
        StatusPopup.Locked = true;
    }

    public void SetLockScreenDetails(ServerStatusData status, Action unlockGame) =>
        StatusPopup.UpdateMaintenanceTime(status, unlockGame);

    public void HideLockScreen()
    {
        StatusPopup.Locked = false;
        Panels.RemovePanelFromPopupQueue(General_UIPanelIds.GameStatus);
        StatusPopup.UI_ClosePopup_Confirm();
    }

    public void CloseWaitForServerPopup()
    {
        var waitPopup = Panels.GetPanel<PNL_WaitForServerPopup>();
        waitPopup.Locked = false;
        waitPopup.Close();
    }

    public void WarnOfMaintenance(ServerStatusData status)
    {
        var warningPopup = Panels.GetPanel<PNL_AppInterruptionsPopup>();
        warningPopup.UpdateMaintenanceTime(status);
        warningPopup.LockPopupWhenShown();
        warningPopup.Show(AppInterruptionPopupType.MaintenanceWarning);
    }

    /// <summary>Also leaves a running match, without reporting a result to the server.</summary>
    public void ReturnToMenus() => Service.Get<GameplayService>().EndGameWithoutRewards();

    /// <summary>Leaves the match, and the server decides whether it counts as a defeat.</summary>
    public void EndInterruptedMatch() => Service.Get<GameplayService>().DisconnectedDuringGame().Forget();
}
