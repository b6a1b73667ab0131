using Korvu.Game.Backend;
using Korvu.Game.Showroom;

namespace Korvu.Game.Screens.Status;

static class ServiceExhibits
{
    static readonly ServerStatusData Closed = new() { StartTime = DateTime.UtcNow.AddMinutes(42), EndTime = DateTime.UtcNow.AddMinutes(95) };

    [Exhibit("no-connection")]
    static void NoConnection(Room room) => room.Panels.GetPanel<PNL_GameStatusPopup>().Show(GameStatusPopupType.NoInternet);

    [Exhibit("maintenance")]
    static void Maintenance(Room room)
    {
        var popup = room.Panels.GetPanel<PNL_GameStatusPopup>();
        popup.UpdateMaintenanceTime(Closed, () => { });
        popup.Show(GameStatusPopupType.MaintainceMode);
        popup.UI_DevBypass();
    }

    [Exhibit("maintenance-warning")]
    static void Warning(Room room)
    {
        var popup = room.Panels.GetPanel<PNL_AppInterruptionsPopup>();
        popup.UpdateMaintenanceTime(Closed);
        popup.Show(AppInterruptionPopupType.MaintenanceWarning);
    }

    [Exhibit("rate-the-game")]
    static void Rating(Room room) => room.Panels.GetPanel<PNL_AppInterruptionsPopup>().Show(AppInterruptionPopupType.RateTheGame);
}
