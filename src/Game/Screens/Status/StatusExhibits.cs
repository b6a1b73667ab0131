using Korvu.Game.Developer.Showroom;

namespace Korvu.Game.Screens.Status;

static class StatusExhibits
{
    static readonly ServerStatusData MaintenanceStatus = new()
    {
        StartTime = DateTime.UtcNow.AddMinutes(42), EndTime = DateTime.UtcNow.AddMinutes(95),
    };

    [Exhibit("no-connection")]
    static void NoConnection(ShowroomWithoutServer room) =>
        room.Panels.GetPanel<PNL_GameStatusPopup>().Show(GameStatusPopupType.NoInternet);

    [Exhibit("GameStatus")]
    static void Maintenance(ShowroomWithoutServer room)
    {
        var popup = room.Panels.GetPanel<PNL_GameStatusPopup>();
        popup.UpdateMaintenanceTime(MaintenanceStatus, _enableBypass: () => { });
        popup.Show(GameStatusPopupType.MaintenanceMode);
        popup.UI_DevBypass();
    }

    [Exhibit("maintenance-warning")]
    static void MaintenanceWarning(ShowroomWithoutServer room)
    {
        var popup = room.Panels.GetPanel<PNL_AppInterruptionsPopup>();
        popup.UpdateMaintenanceTime(MaintenanceStatus);
        popup.Show(AppInterruptionPopupType.MaintenanceWarning);
    }

    [Exhibit("AppInterruptions")]
    static void RatingRequest(ShowroomWithoutServer room) =>
        ShowInterruption(room, AppInterruptionPopupType.RateTheGame);

    [Exhibit("opponent-forfeited")]
    static void OpponentForfeited(ShowroomWithoutServer room) =>
        ShowInterruption(room, AppInterruptionPopupType.OpponentForfeited);

    [Exhibit("opponent-missing")]
    static void NoOpponent(ShowroomWithoutServer room) => ShowInterruption(room, AppInterruptionPopupType.NoOpponent);

    /// <summary>Tells the player that the last match was lost while the player was away.</summary>
    [Exhibit("disconnected")]
    static void DisconnectedDuringGame(ShowroomWithoutServer room) =>
        ShowInterruption(room, AppInterruptionPopupType.DisconnectedDuringGame);

    [Exhibit("opponent-connection-lost")]
    static void OpponentConnectionLost(ShowroomWithoutServer room) =>
        ShowInterruption(room, AppInterruptionPopupType.OpponentConnectionLost);

    [Exhibit("connection-lost")]
    static void ConnectionLost(ShowroomWithoutServer room) =>
        ShowInterruption(room, AppInterruptionPopupType.ConnectionLostResultUnknown);

    [Exhibit("connection-lost-defeat")]
    static void ConnectionLostDefeat(ShowroomWithoutServer room) =>
        ShowInterruption(room, AppInterruptionPopupType.ConnectionLostDefeat);

    [Exhibit("match-void")]
    static void MatchVoid(ShowroomWithoutServer room) =>
        ShowInterruption(room, AppInterruptionPopupType.ConnectionLostMatchVoid);

    static void ShowInterruption(ShowroomWithoutServer room, AppInterruptionPopupType type) =>
        room.Panels.GetPanel<PNL_AppInterruptionsPopup>().Show(type);
}
