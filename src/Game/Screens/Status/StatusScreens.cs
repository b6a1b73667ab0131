using Korvu.Game.UI.Alerts;

namespace Korvu.Game.Screens.Status;

/// <summary>Shows the popups that the server monitor asks for.</summary>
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
        // Shows the popup at once, even if other popups are waiting in the queue.
        Panels.Show(General_UIPanelIds.GameStatus);
        StatusPopup.Locked = true;
    }

    public void DescribeMaintenance(ServerStatusData status, Action bypass) =>
        StatusPopup.UpdateMaintenanceTime(status, bypass);

    public void HideLockScreen()
    {
        StatusPopup.Locked = false;
        Panels.RemovePanelFromPopupQueue(General_UIPanelIds.GameStatus);
        StatusPopup.UI_ClosePopup_Confirm();
    }

    public void StopWaiting()
    {
        var waiting = Panels.GetPanel<PNL_WaitForServerPopup>();
        waiting.Locked = false;
        waiting.StopWaiting();
    }

    public void WarnOfMaintenance(ServerStatusData status)
    {
        var notice = Panels.GetPanel<PNL_AppInterruptionsPopup>();
        notice.UpdateMaintenanceTime(status);
        notice.LockWhenShown();
        notice.Show(AppInterruptionPopupType.MaintenanceWarning);
    }

    public void ReturnToMenus() => Service.Get<GameplayService>().EndGameWithoutRewards();

    public void EndLostMatch() => Service.Get<GameplayService>().DisconnectedDuringGame().Forget();
}
