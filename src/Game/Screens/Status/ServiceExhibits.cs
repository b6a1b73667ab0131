/*
 * Puts the status popups on show in the developer showroom, with one exhibit for each method that
 * has an Exhibit attribute. An exhibit gets its popup from the room's panels and shows it with a
 * fixed message. The two maintenance exhibits first fill in the countdown from Closed, and the
 * messages that need no preparation go through Interrupt.
 */
using Korvu.Game.Developer.Showroom;

namespace Korvu.Game.Screens.Status;

static class ServiceExhibits
{
    /// <summary>
    /// The times are fixed when the class is initialized, not when an exhibit opens, so less is
    /// left in a long session. The warning counts to the start, 42 minutes on, and the maintenance
    /// popup to the end, 95 minutes on.
    /// </summary>
    static readonly ServerStatusData Closed = new()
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
        // The callback is empty, as there is no block to lift here. UI_DevBypass below opens the
        // key row, which starts hidden.
        popup.UpdateMaintenanceTime(Closed, () => { });
        popup.Show(GameStatusPopupType.MaintainceMode);
        popup.UI_DevBypass();
    }

    [Exhibit("maintenance-warning")]
    static void Warning(ExhibitRoom room)
    {
        var popup = room.Panels.GetPanel<PNL_AppInterruptionsPopup>();
        popup.UpdateMaintenanceTime(Closed);
        popup.Show(AppInterruptionPopupType.MaintenanceWarning);
    }

    [Exhibit("AppInterruptions")]
    static void Rating(ExhibitRoom room) => Interrupt(room, AppInterruptionPopupType.RateTheGame);

    [Exhibit("opponent-forfeited")]
    static void Forfeited(ExhibitRoom room) => Interrupt(room, AppInterruptionPopupType.OpponentForfeited);

    [Exhibit("opponent-missing")]
    static void Missing(ExhibitRoom room) => Interrupt(room, AppInterruptionPopupType.NoOpponent);

    [Exhibit("disconnected")]
    static void Disconnected(ExhibitRoom room) => Interrupt(room, AppInterruptionPopupType.DisconnectedDuringGame);

    [Exhibit("opponent-lost")]
    static void OpponentConnectionLost(ExhibitRoom room) =>
        Interrupt(room, AppInterruptionPopupType.OpponentConnectionLost);

    [Exhibit("line-lost")]
    static void ConnectionLost(ExhibitRoom room) => Interrupt(room, AppInterruptionPopupType.ConnectionLost);

    [Exhibit("line-lost-match")]
    static void ConnectionLostDefeat(ExhibitRoom room) =>
        Interrupt(room, AppInterruptionPopupType.ConnectionLostDefeat);

    [Exhibit("match-void")]
    static void MatchVoid(ExhibitRoom room) => Interrupt(room, AppInterruptionPopupType.MatchVoid);

    /// <summary>
    /// Passes no callbacks, so the buttons just close the popup, and a yes to the rating opens no
    /// store page.
    /// </summary>
    static void Interrupt(ExhibitRoom room, AppInterruptionPopupType occasion) =>
        room.Panels.GetPanel<PNL_AppInterruptionsPopup>().Show(occasion);
}
