/*
 * Asks a question with a Yes button, an optional No button and an optional close button. Show sets
 * up texts, buttons and callbacks anew for each question and returns a task that ends when the
 * popup closes. Yes and No go through Answer, which runs the stored callback and then closes the
 * popup, unless the callback has opened it again. Derived popups can reuse the frame and supply
 * their own Yes handler.
 */
using Korvu.Audio;
using Korvu.Engine.Inputs;
using Quorvell.Events;

namespace Korvu.Game.Screens.Popups;

public class PNL_YesNoPopup : UIPanel_Popup
{
    UILocLabelTextMesh yesButtonText = null!, noButtonText = null!, m_bodyExtraText = null!;
    Action? m_yesButtonPressedAction, m_noButtonPressedAction;
    Button closeButton = null!;
    /// <summary>
    /// Goes up by one with each Show, which lets Answer notice that its callback has asked a new
    /// question.
    /// </summary>
    int showCount;

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_YesNoPopup>(General_UIPanelIds.YesNo, static panel =>
            AddFrameWithButtons(panel).AddBeggingKorvu());

    protected Button YesButton => yesButtonText.Object.GetInParents<Button>()!;

    /// <summary>
    /// The label sits two levels below the object that carries the button and its shortcut, so
    /// changes to the button's structure must keep this depth.
    /// </summary>
    SceneObject NoButtonObject => noButtonText.Object.Parent!.Parent!;

    /// <summary>Returns "Confirm" or "Cancel" when the popup closes.</summary>
    /// <param name="noButtonID"><see cref="LocIDs.None"/> hides the No button.</param>
    /// <param name="canBeClosed">Whether the player can close the popup without an answer.</param>
    public Task<string> Show(int titleID, int bodyID, Action? yesButtonPressed = null, Action? noButtonPressed = null,
        string? bodyExtraText = null,
        int yesButtonID = LocIDs.Popup_Yes, int noButtonID = LocIDs.Popup_No, LocSubstring[]? bodySubstrings = null,
        bool canBeClosed = false)
    {
        showCount++;
        SetTitle(titleID).SetBodyText(bodyID, bodySubstrings);
        yesButtonText.Set(yesButtonID);
        // Set in both directions because the previous question may have hidden the button.
        NoButtonObject.SetActive(noButtonID != LocIDs.None);
        if (noButtonID != LocIDs.None)
            noButtonText.Set(noButtonID);
        closeButton.Object.SetActive(canBeClosed);
        // Escape presses the close button if there is one, else the No button.
        NoButtonObject.Get<Shortcut>()!.Enabled = !canBeClosed;
        (m_yesButtonPressedAction, m_noButtonPressedAction) = (yesButtonPressed, noButtonPressed);
        // The extra text has its own strip at the bottom, so the body ends at 116 instead of 56 to
        // make room for it.
        var hasExtraText = !string.IsNullOrEmpty(bodyExtraText);
        m_bodyExtraText.Object.SetActive(hasExtraText);
        m_bodyExtraText.SetTextDirectly(bodyExtraText);
        PopupBodyText!.Area.Fill(
            left: Theme.Margin, bottom: hasExtraText ? 116 : 56, right: Theme.Margin, top: 150);
        var result = ShowPopupNow();
        EventManager.Fire(this, new Au_TextPopupPanel());
        return result;
    }

    public void OnYesButtonPressed()
    {
        Answer(m_yesButtonPressedAction, PopupResult_Confirm);
        EventManager.Fire(this, new Au_Confirm());
    }

    public void OnNoButtonPressed()
    {
        Answer(m_noButtonPressedAction, PopupResult_Cancel);
        EventManager.Fire(this, new Au_Out());
    }

    /// <summary>
    /// Runs neither callback, yet gives the same result as No. A caller that must tell them apart
    /// has to do so through the callbacks, as ConsentQuestion does.
    /// </summary>
    void OnCloseButtonPressed()
    {
        UI_ClosePopup_Cancel();
        EventManager.Fire(this, new Au_Out());
    }

    /// <summary>
    /// Builds the frame and fills the private label and button fields that Show relies on, so a
    /// derived template has to call it. A given onYesPressed replaces OnYesButtonPressed, and with
    /// it the stored Yes callback. The board is returned for further decoration.
    /// </summary>
    protected static ArtworkImage AddFrameWithButtons(PNL_YesNoPopup panel, Action? onYesPressed = null)
    {
        var board = panel.AddPopupFrame(new(860, 470), title: 0, text: 0);
        panel.PopupTitle!.ParentArea.SetAnchorsAndMargins(new(0, 1), Vector2.One, left: 46,
            bottom: -140, right: 46, top: 44);
        panel.m_bodyExtraText = board.Object.AddText("", TextStyle.Caption);
        panel.m_bodyExtraText.Area.SetAnchorsAndMargins(
            Vector2.Zero, new(1, 0), left: Theme.Margin, bottom: 62, right: Theme.Margin, top: -122);
        var buttons = board.Object.AddButtonRow();
        buttons.AddButton(LocIDs.Popup_No, Tone.Plum, panel.OnNoButtonPressed).WithShortcut(Key.Escape);
        buttons.AddButton(LocIDs.Popup_Yes, Tone.Green, onYesPressed ?? panel.OnYesButtonPressed)
            .WithShortcut(Key.Enter);
        panel.closeButton = board.Object.AddCloseButton(panel.OnCloseButtonPressed);
        // The indexes follow the order in which the buttons were added above: No first, then Yes.
        // Inactive children are included so that the labels are found even while hidden.
        panel.noButtonText = buttons.Children[0].GetInChildren<UILocLabelTextMesh>(includeInactive: true)!;
        panel.yesButtonText = buttons.Children[1].GetInChildren<UILocLabelTextMesh>(includeInactive: true)!;
        return board;
    }

    void Answer(Action? action, string result)
    {
        // Must be read before the callback runs. If the count is 3 and the callback calls Show, it
        // becomes 4 and the popup stays open for the new question; if it is still 3, the popup
        // closes with the result.
        var previousShowCount = showCount;
        action?.Invoke();
        // The action may have shown this popup again with another question.
        if (showCount == previousShowCount)
            UI_ClosePopup_Custom(result);
    }
}
