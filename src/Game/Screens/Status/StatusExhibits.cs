using Korvu.Game.Developer.Showroom;

namespace Korvu.Game.Screens.Status;

static class StatusExhibits
{
    static readonly ServerStatusData MaintenanceStatus = new()
    {
        StartTime = DateTime.UtcNow.AddMinutes(42), EndTime = DateTime.UtcNow.AddMinutes(95),
    };

    [Exhibit("no-connection")]
    static void NoConnection(ExhibitRoom room) =>
        room.Panels.GetPanel<PNL_GameStatusPopup>().Show(GameStatusPopupType.NoInternet);

    [Exhibit("GameStatus")]
    static void Maintenance(ExhibitRoom room)
    {
        var popup = room.Panels.GetPanel<PNL_GameStatusPopup>();
        popup.UpdateMaintenanceTime(MaintenanceStatus, _enableBypass: () => { });
        popup.Show(GameStatusPopupType.MaintenanceMode);
        popup.UI_DevBypass();
    }

    [Exhibit("maintenance-warning")]
    static void MaintenanceWarning(ExhibitRoom room)
    {
        var popup = room.Panels.GetPanel<PNL_AppInterruptionsPopup>();
        popup.UpdateMaintenanceTime(MaintenanceStatus);
        popup.Show(AppInterruptionPopupType.MaintenanceWarning);
    }

    [Exhibit("AppInterruptions")]
    static void RatingRequest(ExhibitRoom room) => ShowInterruption(room, AppInterruptionPopupType.RateTheGame);

    [Exhibit("opponent-forfeited")]
    static void OpponentForfeited(ExhibitRoom room) =>
        ShowInterruption(room, AppInterruptionPopupType.OpponentForfeited);

    [Exhibit("opponent-missing")]
    static void NoOpponent(ExhibitRoom room) => ShowInterruption(room, AppInterruptionPopupType.NoOpponent);

    [Exhibit("disconnected")]
    static void DisconnectedDuringGame(ExhibitRoom room) =>
        ShowInterruption(room, AppInterruptionPopupType.DisconnectedDuringGame);

    [Exhibit("opponent-connection-lost")]
    static void OpponentConnectionLost(ExhibitRoom room) =>
        ShowInterruption(room, AppInterruptionPopupType.OpponentConnectionLost);

    [Exhibit("connection-lost")]
    static void ConnectionLost(ExhibitRoom room) =>
        ShowInterruption(room, AppInterruptionPopupType.ConnectionLostResultUnknown);

    [Exhibit("connection-lost-defeat")]
    static void ConnectionLostDefeat(ExhibitRoom room) =>
        ShowInterruption(room, AppInterruptionPopupType.ConnectionLostDefeat);

    [Exhibit("match-void")]
    static void MatchVoid(ExhibitRoom room) => ShowInterruption(room, AppInterruptionPopupType.ConnectionLostMatchVoid);

    static void ShowInterruption(ExhibitRoom room, AppInterruptionPopupType type) =>
        room.Panels.GetPanel<PNL_AppInterruptionsPopup>().Show(type);
}
