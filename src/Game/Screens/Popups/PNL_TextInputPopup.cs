/*
 * Asks the player for a line of text with a length limit and an optional bad word filter. Show
 * stores the callbacks and limits for this one question, opens the popup and returns a task that
 * ends when it closes. While the player types, OnTextUpdated enforces the limit and refreshes the
 * counter. Confirming passes through ValidateText, and a refused text keeps the popup open with a
 * warning.
 */
using Korvu.Audio;
using Korvu.Engine.Inputs;
using Korvu.Engine.Text;
using Korvu.Game.UI.Words;
using Quorvell.Events;

namespace Korvu.Game.Screens.Popups;

public sealed class PNL_TextInputPopup : UIPanel_Popup
{
    static readonly Color limitReachedColor = Color.Parse("#C8323F");

    TextField m_inputText = null!;
    UILocLabelTextMesh lengthText = null!;
    UI_BadWordFeedback badWordFeedback = null!;
    Action<string>? m_okButtonPressedAction;
    Action? m_cancelOrCloseAction;
    int m_characterLimit;
    bool m_filterBadWords;

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_TextInputPopup>(General_UIPanelIds.TextInput, static panel =>
        {
            var scroll = panel.AddContentRoot(new(840, 450)).AddPaperScrollWithUprightRods(Palette.Green);
            scroll.Area.Fill();
            scroll.AddCharacterBehind("scribe", xFromCenter: 150, height: 330);
            panel.PopupTitle = scroll.Object.AddLabel(textId: 0,
                TextStyle.PaperTitle with { Size = 56, Color = Color.Parse("#2F6E4A") });
            panel.PopupTitle.Area.SetAnchorsAndMargins(new(0, 1), Vector2.One, left: 60,
                bottom: -116, right: 60, top: 36);
            panel.PopupBodyText = scroll.Object.AddLabel(textId: 0, TextStyle.Body);
            panel.PopupBodyText.Area.SetAnchorsAndMargins(new(0, 1), Vector2.One, left: 60,
                bottom: -168, right: 60, top: 112);
            panel.m_inputText = scroll.Object.AddTextField(LocIDs.Popup_EnterText);
            panel.m_inputText.Area.SetAnchorsAndMargins(new(0, 0.5f), new(1, 0.5f), left: 80,
                bottom: -62, right: 80, top: -38);
            panel.lengthText = panel.m_inputText.Object.AddText("", TextStyle.Note, TextAlignment.Right);
            panel.lengthText.Area.Fill(right: 30);

            panel.badWordFeedback = UI_BadWordFeedback.AddTo(scroll.Object, out var warningArea);
            warningArea.SetAnchorsAndMargins(Vector2.Zero, new(1, 0), left: 50, bottom: 78, right: 50, top: -144);
            var buttons = scroll.Object.AddButtonRow();
            buttons.AddButton(LocIDs.Popup_Cancel, Tone.Plum, panel.OnCancelOrCloseButtonPressed)
                .WithShortcut(Key.Escape);
            // The lambda reads the field when the button is pressed, not when the panel is built.
            buttons.AddButton(LocIDs.Popup_Confirm, Tone.Green, () => panel.OnTextSubmit(panel.m_inputText.Text))
                .WithShortcut(Key.Enter);
        });

    /// <summary>Returns "Confirm" or "Cancel" when the popup closes.</summary>
    public Task<string> Show(int titleID, Action<string> okButtonPressed, int charLimit,
        Action? cancelOrCloseAction = null, int bodyID = 0,
        bool filterBadWords = true, string placeholderText = "")
    {
        // Confirming leaves the handler attached, so it is removed here before it is added again
        // below. Otherwise reopening the popup would make it run twice per change. Removing a
        // handler that isn't attached does nothing.
        m_inputText.OnChanged -= OnTextUpdated;
        SetTitle(titleID).SetBodyText(bodyID);
        m_inputText.SetTextWithoutEvent("");
        var placeholderLabel = m_inputText.Get<PlaceholderLabel>()!;
        // The panel is reused, so the default has to be set again when no placeholder is given, or
        // the one from the previous question would remain.
        if (placeholderText.Length > 0)
            placeholderLabel.SetTextDirectly(placeholderText);
        else
            placeholderLabel.Set(LocIDs.Popup_EnterText);
        m_inputText.OnChanged += OnTextUpdated;
        (m_okButtonPressedAction, m_cancelOrCloseAction) = (okButtonPressed, cancelOrCloseAction);
        (m_characterLimit, m_filterBadWords) = (charLimit, filterBadWords);
        // Needs the new limit and the emptied field, so it comes after both: a limit of 20 gives
        // "0/20".
        ShowLength();
        var result = ShowPopupNow();
        m_inputText.Focus();
        EventManager.Fire(this, new Au_TextPopupPanel());
        return result;
    }

    public void OnTextUpdated(string text)
    {
        // Cuts longer input, such as a paste: with a limit of 12, 15 characters become 12.
        if (text.Length > m_characterLimit)
            m_inputText.TruncateTo(m_characterLimit);
        ShowLength();
    }

    /// <summary>
    /// A refused text returns the focus to the field and runs no callback, so the player can
    /// correct it straight away.
    /// </summary>
    public void OnTextSubmit(string text)
    {
        if (!ValidateText(text))
        {
            m_inputText.Focus();
            return;
        }
        // The callback gets the text without outer spaces, so " Ann " arrives as "Ann". It runs
        // before the popup closes.
        m_okButtonPressedAction?.Invoke(text.Trim());
        UI_ClosePopup_Confirm();
        EventManager.Fire(this, new Au_Confirm());
    }

    /// <summary>
    /// Runs the caller's cancel action, if there is one, before the popup closes and the task ends
    /// with the cancel result.
    /// </summary>
    public void OnCancelOrCloseButtonPressed()
    {
        m_cancelOrCloseAction?.Invoke();
        m_inputText.OnChanged -= OnTextUpdated;
        UI_ClosePopup_Cancel();
        EventManager.Fire(this, new Au_Out());
    }

    /// <summary>
    /// Reads the field rather than the text given to OnTextUpdated, because that may just have been
    /// cut. The colour changes on reaching the limit: 11/12 is normal and 12/12 is red.
    /// </summary>
    void ShowLength()
    {
        var length = m_inputText.Text.Length;
        lengthText.SetTextDirectly($"{length}/{m_characterLimit}");
        lengthText.TextColour = length < m_characterLimit ? TextStyle.Note.Color : limitReachedColor;
    }

    /// <summary>
    /// Blank text is refused even with the filter off; other text is checked only with the filter
    /// on. A text id of 0 means that there is nothing to warn about.
    /// </summary>
    bool ValidateText(string text)
    {
        LocID warning = string.IsNullOrWhiteSpace(text) ? LocIDs.AccountCreation_EmptyName
            : m_filterBadWords ? ProfanityFilter.GetWarningTextId(text) : 0;
        if (warning.locId == 0)
            return true;
        badWordFeedback.PlayInvalidFeedback(warning);
        return false;
    }
}
