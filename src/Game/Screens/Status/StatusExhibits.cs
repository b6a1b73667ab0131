/*
 * Puts the status popups on display, so that each can be looked at without a server. Each exhibit
 * gets its panel from the room's panel service and shows it in one state. The two maintenance
 * exhibits share one status object and hand it to the popup before Show, while most interruption
 * popups differ only in the type that they pass to ShowInterruption.
 */
using Korvu.Game.Developer.Showroom;

namespace Korvu.Game.Screens.Status;

static class StatusExhibits
{
    /// <summary>
    /// The clock is read once, when the class is initialised. Both exhibits therefore get the same
    /// window of 53 minutes (95 - 42), and the time left until it starts shrinks while the program
    /// runs.
    /// </summary>
    static readonly ServerStatusData MaintenanceStatus = new()
    {
        StartTime = DateTime.UtcNow.AddMinutes(42), EndTime = DateTime.UtcNow.AddMinutes(95),
    };

    [Exhibit("no-connection")]
    static void NoConnection(ExhibitWithoutServer room) =>
        room.Panels.GetPanel<PNL_GameStatusPopup>().Show(GameStatusPopupType.NoInternet);

    [Exhibit("GameStatus")]
    static void Maintenance(ExhibitWithoutServer room)
    {
        var popup = room.Panels.GetPanel<PNL_GameStatusPopup>();
        // StatusScreens passes an action here that unlocks the game. This callback is empty, so
        // invoking it changes nothing.
        popup.UpdateMaintenanceTime(MaintenanceStatus, _enableBypass: () => { });
        popup.Show(GameStatusPopupType.MaintenanceMode);
        popup.UI_DevBypass();
    }

    [Exhibit("maintenance-warning")]
    static void MaintenanceWarning(ExhibitWithoutServer room)
    {
        var popup = room.Panels.GetPanel<PNL_AppInterruptionsPopup>();
        // Unlike StatusScreens.WarnOfMaintenance, this exhibit does not call LockPopupWhenShown.
        popup.UpdateMaintenanceTime(MaintenanceStatus);
        popup.Show(AppInterruptionPopupType.MaintenanceWarning);
    }

    [Exhibit("AppInterruptions")]
    static void RatingRequest(ExhibitWithoutServer room) =>
        ShowInterruption(room, AppInterruptionPopupType.RateTheGame);

    [Exhibit("opponent-forfeited")]
    static void OpponentForfeited(ExhibitWithoutServer room) =>
        ShowInterruption(room, AppInterruptionPopupType.OpponentForfeited);

    [Exhibit("opponent-missing")]
    static void NoOpponent(ExhibitWithoutServer room) => ShowInterruption(room, AppInterruptionPopupType.NoOpponent);

    [Exhibit("disconnected")]
    static void DisconnectedDuringGame(ExhibitWithoutServer room) =>
        ShowInterruption(room, AppInterruptionPopupType.DisconnectedDuringGame);

    [Exhibit("opponent-connection-lost")]
    static void OpponentConnectionLost(ExhibitWithoutServer room) =>
        ShowInterruption(room, AppInterruptionPopupType.OpponentConnectionLost);

    [Exhibit("connection-lost")]
    static void ConnectionLost(ExhibitWithoutServer room) =>
        ShowInterruption(room, AppInterruptionPopupType.ConnectionLostResultUnknown);

    [Exhibit("connection-lost-defeat")]
    static void ConnectionLostDefeat(ExhibitWithoutServer room) =>
        ShowInterruption(room, AppInterruptionPopupType.ConnectionLostDefeat);

    [Exhibit("match-void")]
    static void MatchVoid(ExhibitWithoutServer room) =>
        ShowInterruption(room, AppInterruptionPopupType.ConnectionLostMatchVoid);

    static void ShowInterruption(ExhibitWithoutServer room, AppInterruptionPopupType type) =>
        room.Panels.GetPanel<PNL_AppInterruptionsPopup>().Show(type);
}
