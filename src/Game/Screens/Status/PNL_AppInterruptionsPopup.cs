/*
 * Builds a board for each message and shows one at a time, with up to two callbacks for the
 * answer. Callers use Show, or Replace when one message follows another. A notice has just a
 * confirm button, which counts as yes; the rating board offers both answers. Either answer runs
 * its callback, unlocks and closes the popup and fires a sound event. UpdateMaintenanceTime only
 * fills in the countdown, so the warning needs a Show as well.
 */
using Korvu.Audio;
using Korvu.Engine.Inputs;
using Quorvell.Events;
using static Korvu.Game.Screens.Status.AppInterruptionPopupType;

namespace Korvu.Game.Screens.Status;

/// <summary>A popup with a message that interrupts the player, such as a lost connection.</summary>
public sealed class PNL_AppInterruptionsPopup : MessagePopup<AppInterruptionPopupType>
{
    UILocLabelTextMesh timeRemainingText = null!;
    /// <summary>
    /// Both callbacks are set anew by each Show, and kept when Replace merely swaps the board. With
    /// null, the button just closes the popup.
    /// </summary>
    Action? yesButtonPressedAction;
    Action? noButtonPressedAction;

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_AppInterruptionsPopup>(General_UIPanelIds.AppInterruptions, static panel =>
        {
            panel.Object.AddScrim();
            panel.AddNotice(OpponentForfeited, "leaver", LocIDs.Popup_OpponentForfeited_Header,
                LocIDs.Popup_OpponentForfeited_Body);
            panel.AddNotice(NoOpponent, "seeker", LocIDs.Popup_NoOpponent_Header,
                LocIDs.Popup_NoOpponent_Body);
            panel.AddNotice(ChallengeWithdrawn, "seeker", LocIDs.Popup_NoOpponent_Header,
                LocIDs.Matchmaking_OtherUserCancelled);
            panel.AddNotice(OpponentConnectionLost, "telephonist", LocIDs.Popup_OpponentForfeited_Header,
                LocIDs.Popup_OpponentConnectionLost_Body);
            panel.AddNotice(ConnectionLostResultUnknown, "telephonist", LocIDs.Popup_GameDisconnect_Header,
                LocIDs.Popup_ConnectionLostResultUnknown_Body);
            panel.AddNotice(ConnectionLostDefeat, "telephonist", LocIDs.Popup_GameDisconnect_Header,
                LocIDs.Popup_ConnectionLostDefeat_Body);
            panel.AddNotice(ConnectionLostMatchVoid, "telephonist", LocIDs.Popup_GameDisconnect_Header,
                LocIDs.Popup_MatchVoid_Body);
            panel.AddNotice(NoInternet, "telephonist", LocIDs.Popup_NoInternet_Header,
                LocIDs.Popup_NoInternet_Body);
            panel.AddNotice(DisconnectedDuringGame, "telephonist", LocIDs.Popup_GameDisconnect_Header,
                LocIDs.Popup_GameDisconnect_Body);
            var warningBoard = panel.AddNotice(MaintenanceWarning, "tinker", LocIDs.Maintenance_Warning_Title,
                LocIDs.Maintenance_Warning_Desc);
            panel.timeRemainingText = AddCountdown(warningBoard);
            var ratingButtonRow = panel.AddBoardAndGetButtonRow(RateTheGame, "beggar", LocIDs.Popup_RateApp_Header,
                LocIDs.Popup_RateApp_Body1);
            // Here Escape means no. On the notices it confirms, as Enter does, because there is
            // nothing to refuse.
            ratingButtonRow.AddButton(LocIDs.Popup_No, Tone.Plum, panel.UI_NoButton).WithShortcut(Key.Escape);
            ratingButtonRow.AddButton(LocIDs.Popup_Yes, Tone.Green, panel.UI_YesButton).WithShortcut(Key.Enter);
        });

    public void Show(AppInterruptionPopupType _popupType, Action? _yesCallback = null, Action? _noCallback = null)
    {
        (yesButtonPressedAction, noButtonPressedAction) = (_yesCallback, _noCallback);
        ShowBoard(_popupType);
        ShowPopup();
        EventManager.Fire(this, new Au_TextPopupPanel());
    }

    /// <summary>
    /// If the old message is still on show, only the board changes: the callbacks stay and no
    /// second sound event is fired. Otherwise, for instance when the player has already closed it,
    /// the new message is shown afresh and without callbacks.
    /// </summary>
    public void Replace(AppInterruptionPopupType oldMessage, AppInterruptionPopupType newMessage)
    {
        // Both checks are needed, since a board can still be switched on inside a closed popup.
        if (Object.IsActive && IsShown(oldMessage))
            ShowBoard(newMessage);
        else
            Show(newMessage);
    }

    /// <summary>
    /// Counts to the start of the maintenance. The text is set once per call and doesn't run on by
    /// itself, so the caller has to repeat the call.
    /// </summary>
    public void UpdateMaintenanceTime(ServerStatusData _serverStatus) =>
        timeRemainingText.Set(LocIDs.Shop_TimeRemainingHM,
            FormatHoursAndMinutes(_serverStatus.StartTime - ServerService.Now, minMinutes: 1));

    public void UI_YesButton()
    {
        // The callback runs while the popup is still open. The lock is lifted before closing
        // because AppReviewService has the rating popup locked when it is shown.
        yesButtonPressedAction?.Invoke();
        Locked = false;
        UI_ClosePopup_Confirm();
        EventManager.Fire(this, new Au_Confirm());
    }

    public void UI_NoButton()
    {
        noButtonPressedAction?.Invoke();
        Locked = false;
        UI_ClosePopup_Cancel();
        EventManager.Fire(this, new Au_Out());
    }

    /// <summary>Adds a message that the player can only confirm. Returns the board that shows the message.</summary>
    SceneObject AddNotice(AppInterruptionPopupType message, string characterName, LocID title, LocID text)
    {
        var buttonRow = AddBoardAndGetButtonRow(message, characterName, title, text);
        buttonRow.AddButton(LocIDs.Popup_Confirm, Tone.Green, UI_YesButton).WithShortcut(Key.Enter)
            .WithShortcut(Key.Escape);
        // The row's parent is the board's frame, on which AddCountdown can place its label.
        return buttonRow.Parent!;
    }
}
