using Korvu.Game.Developer.Showroom;

namespace Korvu.Game.Screens.Status;

static class ServiceExhibits
{
    static readonly ServerStatusData Closed = new()
    {
        StartTime = DateTime.UtcNow.AddMinutes(42), EndTime = DateTime.UtcNow.AddMinutes(95),
    };

    [Exhibit("no-connection")]
    static void NoConnection(Room room) =>
        room.Panels.GetPanel<PNL_GameStatusPopup>().Show(GameStatusPopupType.NoInternet);

    [Exhibit("GameStatus")]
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

    [Exhibit("AppInterruptions")]
    static void Rating(Room room) => Interrupt(room, AppInterruptionPopupType.RateTheGame);

    [Exhibit("opponent-forfeited")]
    static void Forfeited(Room room) => Interrupt(room, AppInterruptionPopupType.OpponentForfeited);

    [Exhibit("opponent-missing")]
    static void Missing(Room room) => Interrupt(room, AppInterruptionPopupType.NoOpponent);

    [Exhibit("disconnected")]
    static void Disconnected(Room room) => Interrupt(room, AppInterruptionPopupType.DisconnectedDuringGame);

    [Exhibit("opponent-lost")]
    static void OpponentLost(Room room) => Interrupt(room, AppInterruptionPopupType.OpponentLost);

    [Exhibit("line-lost")]
    static void LineLost(Room room) => Interrupt(room, AppInterruptionPopupType.LineLost);

    [Exhibit("line-lost-match")]
    static void LineLostMatch(Room room) => Interrupt(room, AppInterruptionPopupType.LineLostMatch);

    [Exhibit("match-void")]
    static void MatchVoid(Room room) => Interrupt(room, AppInterruptionPopupType.MatchVoid);

    static void Interrupt(Room room, AppInterruptionPopupType occasion) =>
        room.Panels.GetPanel<PNL_AppInterruptionsPopup>().Show(occasion);
}
