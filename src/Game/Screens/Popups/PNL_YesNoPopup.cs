using Korvu.Audio;
using Korvu.Engine.Inputs;
using Quorvell.Events;

namespace Korvu.Game.Screens.Popups;

/// <summary>Asks a question with one or two answers.</summary>
public class PNL_YesNoPopup : UIPanel_Popup
{
    UILocLabelTextMesh yesButtonText = null!, noButtonText = null!, m_bodyExtraText = null!;
    Action? m_yesButtonPressedAction, m_noButtonPressedAction;
    Button closeButton = null!;
    int showCount;

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_YesNoPopup>(General_UIPanelIds.YesNo, static panel =>
            AddParts(panel).AddBeggingCharacter());

    protected Button YesButton => yesButtonText.Object.GetInParents<Button>()!;

    SceneObject NoButton => noButtonText.Object.Parent!.Parent!;

    /// <summary>Shows the popup at once. The result is "Confirm" or "Cancel".</summary>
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
        NoButton.SetActive(noButtonID != LocIDs.None);
        if (noButtonID != LocIDs.None)
            noButtonText.Set(noButtonID);
        closeButton.Object.SetActive(canBeClosed);
        // Escape presses the close button if there is one, else the No button.
        NoButton.Get<Shortcut>()!.Enabled = !canBeClosed;
        (m_yesButtonPressedAction, m_noButtonPressedAction) = (yesButtonPressed, noButtonPressed);
        var hasExtraText = !string.IsNullOrEmpty(bodyExtraText);
        m_bodyExtraText.Object.SetActive(hasExtraText);
        m_bodyExtraText.SetTextDirectly(bodyExtraText);
        PopupBodyText!.Area.Fill(Theme.Margin, hasExtraText ? 116 : 56, Theme.Margin, 150);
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

    void OnCloseButtonPressed()
    {
        UI_ClosePopup_Cancel();
        EventManager.Fire(this, new Au_Out());
    }

    /// <summary>Adds the title, the texts and the buttons, which derived popups have as well.</summary>
    /// <param name="onYesPressed">Called by the Yes button instead of <see cref="OnYesButtonPressed"/>.</param>
    protected static Painting AddParts(PNL_YesNoPopup panel, Action? onYesPressed = null)
    {
        var board = panel.AddPopupFrame(new(860, 470), 0, 0);
        // Leaves room above the title for the paws of the character that looks over the upper edge.
        panel.PopupTitle!.Background.FillPart(new(0, 1), Vector2.One, 46, -140, 46, 44);
        panel.m_bodyExtraText = board.Object.AddText("", TextStyle.Caption);
        panel.m_bodyExtraText.Area.FillPart(Vector2.Zero, new(1, 0), Theme.Margin, 62, Theme.Margin, -122);
        var buttons = board.Object.AddButtonRow();
        buttons.AddButton(LocIDs.Popup_No, Tone.Plum, panel.OnNoButtonPressed).WithShortcut(Key.Escape);
        buttons.AddButton(LocIDs.Popup_Yes, Tone.Green, onYesPressed ?? panel.OnYesButtonPressed)
            .WithShortcut(Key.Enter);
        panel.closeButton = board.Object.AddCloseButton(panel.OnCloseButtonPressed);
        panel.noButtonText = buttons.Children[0].GetInChildren<UILocLabelTextMesh>(true)!;
        panel.yesButtonText = buttons.Children[1].GetInChildren<UILocLabelTextMesh>(true)!;
        return board;
    }

    /// <summary>
    /// Calls the action and then closes the popup. If the action has asked another question, the popup stays open.
    /// </summary>
    void Answer(Action? action, string result)
    {
        var previousShowCount = showCount;
        action?.Invoke();
        if (showCount == previousShowCount)
            UI_ClosePopup_Custom(result);
    }
}
