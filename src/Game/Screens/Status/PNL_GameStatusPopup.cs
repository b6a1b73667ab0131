/*
 * Shows a message that blocks the game, with a confirm button that quits it. The NoInternet board
 * shows either that button or a spinner, depending on the last result of NoInternetHandler. For
 * maintenance, UpdateMaintenanceTime supplies the countdown, the status that checks a developer's
 * key and the callback that lifts the block. The invisible button leads through UI_DevBypass to
 * the key row, where UI_KeyInput collects the text and UI_KeyConfirm checks it.
 */
using Korvu.Audio;
using Quorvell.Events;
using static Korvu.Game.Backend.GameStatusPopupType;

namespace Korvu.Game.Screens.Status;

/// <summary>Blocks the game during maintenance, without a connection, or if the game's version is too old.</summary>
public sealed class PNL_GameStatusPopup : MessagePopup<GameStatusPopupType>
{
    UILocLabelTextMesh timeRemainingText = null!;
    SceneObject bypassObject = null!;
    SceneObject invalidKeyText = null!;
    SceneObject reconnectingSpinner = null!;
    SceneObject closeGameButton = null!;
    /// <summary>
    /// The latest text of the key field, kept here because the confirm button passes none.
    /// </summary>
    string keyInput = "";
    /// <summary>
    /// Replaced by UpdateMaintenanceTime together with enableBypass, which is null until then.
    /// </summary>
    ServerStatusData serverStatus = new();
    Action? enableBypass;

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_GameStatusPopup>(General_UIPanelIds.GameStatus, static panel =>
        {
            panel.Object.AddScrim();
            var connectionButtonRow =
                panel.AddBoardAndGetButtonRow(NoInternet, "telephonist", LocIDs.Popup_NoInternet_Header,
                    LocIDs.Popup_NoInternet_Body, isOnBoard: true);
            var connectionBoard = connectionButtonRow.Parent!;
            PaintBlueAndHangFromOneRope(connectionBoard);
            panel.closeGameButton = connectionButtonRow.AddButton(LocIDs.Popup_Confirm, Tone.Plum,
                panel.UI_CloseGame).Object;
            var spinner = connectionBoard.AddIcon("clockwise-rotation");
            spinner.Area.Place(new(0.5f, 0), new(155, 70), new(84, 84), new(0.5f));
            spinner.Object.Add<Korvu.Utilities.SlowRotate>(rotation => rotation.direction = new(0, 0, -180));
            panel.reconnectingSpinner = spinner.Object;

            panel.AddBoardAndGetButtonRow(NewUpdateAvailable, "postman",
                LocIDs.New_Update_Title, LocIDs.New_Update_Desc)
                .AddButton(LocIDs.Popup_Confirm, Tone.Plum, panel.UI_CloseGame);
            var maintenanceButtonRow =
                panel.AddBoardAndGetButtonRow(MaintenanceMode, "tinker", LocIDs.Maintenance_Mode_Title,
                    LocIDs.Maintenance_Mode_Desc);
            maintenanceButtonRow.AddButton(LocIDs.Popup_Confirm, Tone.Plum, panel.UI_CloseGame);
            panel.timeRemainingText = AddCountdown(maintenanceButtonRow.Parent!);
            // Has to run before the first Show, which uses invalidKeyText.
            panel.AddMaintenanceBypass();
        });

    static void PaintBlueAndHangFromOneRope(SceneObject board)
    {
        board.Get<ArtworkImage>()!.Artwork = new FramedSheet(Palette.Slate, Color.Parse("#E9EEF4"));
        var boardParent = board.Parent!;
        // The rope goes on the board's parent, not on the board, so that it can be ordered before
        // the board: index 0 makes it the first child. The tilt of 4 degrees then turns both
        // together.
        var rope = boardParent.AddRope(isUpright: true);
        rope.Area.Place(new(1, 1), new(-70, 880), new(14, 900), new(0.5f, 1));
        rope.Object.SiblingIndex = 0;
        boardParent.LocalAngles = new(0, 0, 4);
    }

    public void Show(GameStatusPopupType _popupType)
    {
        invalidKeyText.SetActive(false);
        ShowBoard(_popupType);
        // Exactly one of button and spinner is on: the player closes the game if a restart is
        // required, and otherwise waits for the connection. Both sit on the NoInternet board, so
        // the other messages aren't affected.
        var mustRestart = NoInternetHandler.GetLastInternetResult()
            == NoInternetHandler.NoInternetResult.RestartRequired;
        closeGameButton.SetActive(mustRestart);
        reconnectingSpinner.SetActive(!mustRestart);
        ShowPopup();
        EventManager.Fire(this, new Au_TextPopupPanel());
    }

    /// <summary>
    /// Nothing here moves the countdown on, so the caller has to repeat the call. At least 10
    /// minutes are shown, even if the planned end has passed.
    /// </summary>
    public void UpdateMaintenanceTime(ServerStatusData _serverStatus, Action _enableBypass)
    {
        (serverStatus, enableBypass) = (_serverStatus, _enableBypass);
        timeRemainingText.Set(LocIDs.Shop_TimeRemainingHM,
            FormatHoursAndMinutes(_serverStatus.EndTime - ServerService.Now, minMinutes: 10));
    }

    public void UI_DevBypass() => bypassObject.SetActive(true);

    public void UI_KeyInput(string _input) => keyInput = _input;

    /// <summary>
    /// A wrong key only brings up the error text, which stays until the next Show. A right key sets
    /// the time scale to 1 and leaves the rest to the callback; the popup isn't closed here.
    /// </summary>
    public void UI_KeyConfirm()
    {
        if (!serverStatus.IsDevKey(keyInput))
        {
            invalidKeyText.SetActive(true);
            return;
        }
        Log.Info("Dev Key Confirmed");
        Time.Scale = 1;
        enableBypass?.Invoke();
    }

    public void UI_CloseGame() => World.Quit();

    /// <summary>Developers press an invisible button in the lower left corner to enter their key.</summary>
    void AddMaintenanceBypass()
    {
        // The button and the key row are added to the panel and not to a board, so ShowBoard
        // doesn't switch them.
        var invisibleButton = Object.AddArea("Bypass");
        invisibleButton.Place(Vector2.Zero, new(60, 60), new(120, 120));
        invisibleButton.Object.Add<Image>(image => image.Color = Color.Clear);
        invisibleButton.Object.Add<Button>().OnClick += UI_DevBypass;

        var keyRow = Object.AddArea("Key");
        keyRow.Place(new(0.5f, 0), new(0, 56), new(900, Theme.ButtonHeight));
        bypassObject = keyRow.Object;
        var keyField = bypassObject.AddTextField(LocIDs.Popup_EnterText);
        keyField.Area.Place(new(0, 0.5f), Vector2.Zero, new(620, Theme.ButtonHeight));
        keyField.OnChanged += UI_KeyInput;
        bypassObject.AddButton(LocIDs.Popup_Confirm, Tone.Plum, UI_KeyConfirm)
            .Area.Place(new(1, 0.5f), Vector2.Zero, new(250, Theme.ButtonHeight));
        var invalidKeyLabel = bypassObject.AddLabel(LocIDs.EmailSignin_PasswordInvalid, TextStyle.Caption);
        invalidKeyLabel.Area.Place(new(0.5f, 1), new(0, 40), new(900, 60));
        invalidKeyText = invalidKeyLabel.Object;
        bypassObject.SetActive(false);
    }
}
