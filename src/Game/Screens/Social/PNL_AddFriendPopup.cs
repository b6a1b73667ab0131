/*
 * Takes a name or a link, checks it and hands a valid name to the listeners of OnAddFriendAdded.
 * The popup does not send the request itself: the answer comes back through ShowSuccess or
 * ShowRequestRefused. In between, isWaitingForAnswer blocks further submissions and shows whether
 * the popup is still open for that request. A friend link takes another path: it closes the popup
 * and goes to the deep link handler.
 */
using Korvu.Engine.Inputs;
using Korvu.Engine.Text;
using Korvu.Game.UI.Alerts;

namespace Korvu.Game.Screens.Social;

/// <summary>Asks for the name or the friend link of another player.</summary>
public sealed class PNL_AddFriendPopup : UIPanel_Popup
{
    const float AlertSeconds = 2, AlertOffsetUp = 300;
    const int MaxNameOrLinkLength = 100;

    TextField friendNameInputField = null!;
    UILocLabelTextMesh errorText = null!;

    /// <summary>
    /// True after a friend request was sent, until the server refuses the request or the popup closes.
    /// </summary>
    bool isWaitingForAnswer;

    public Color friendRequestSentColor { get; init; } = Color.Parse("#00FF00");

    public event Action<string>? OnAddFriendAdded;

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_AddFriendPopup>(Hub_UIPanelIds.Social_AddFriendPopup, static panel =>
        {
            var board = panel.AddPopupFrame(new(1060, 500), LocIDs.Social_AddFriend, text: 0);
            board.AddCharacterBehind("seeker", xFromCenter: 0, height: 330);
            panel.friendNameInputField = board.Object.AddTextField(LocIDs.Social_EnterUsername, MaxNameOrLinkLength);
            panel.friendNameInputField.Area.Place(anchor: new(0.5f), position: new(0, 60), size: new(720, 92));
            panel.errorText = board.Object.AddLabel(textId: 0, TextStyle.Body with { Color = Theme.Warning });
            panel.errorText.Area.Place(anchor: new(0.5f), position: new(0, -40), size: new(780, 80));
            // Submitting in the text field and pressing the green button both end in OnSubmit.
            panel.friendNameInputField.OnSubmitted += panel.OnSubmit;
            var buttons = board.Object.AddButtonRow();
            buttons.AddButton(LocIDs.Popup_Cancel, Tone.Plum, panel.UI_ClosePopup_Cancel).WithShortcut(Key.Escape);
            buttons.AddButton(LocIDs.Social_TapToShare, Tone.Blue, panel.UI_OnShareButtonPressed);
            buttons.AddButton(LocIDs.Social_AddFriend, Tone.Green, panel.UI_OnAddButtonPressed);
        });

    static SocialsService Socials => Service.Get<SocialsService>();

    static TextAlertService Alerts => Service.Get<TextAlertService>();

    public void UI_OnAddButtonPressed() => OnSubmit(friendNameInputField.Text);

    public void OnSubmit(string name)
    {
        // Keeps a second press from sending another request before the first one is answered.
        if (isWaitingForAnswer)
            return;
        var nameOrLink = name.Trim();
        // A link is recognised by its scheme after trimming, so spaces copied along with it do no
        // harm.
        if (nameOrLink.StartsWith(SocialsService.linkScheme))
        {
            UI_ClosePopup_Confirm();
            World.DeepLinks.Open(nameOrLink);
            return;
        }
        // Gets the text as typed, may change it through ref, and returns either the name to send
        // or the ID of the error text.
        if (!Socials.TryValidateName(ref name, out var validName, out var errorTextId))
        {
            KorvuLog.Log("Invalid Name Entered, original: " + name);
            ShowInvalidNamePopup(errorTextId);
            return;
        }
        errorText.Object.SetActive(false);
        // Set before the event, so that a listener that answers at once finds the popup waiting.
        isWaitingForAnswer = true;
        OnAddFriendAdded?.Invoke(validName);
    }

    public void ShowSuccess(LocID message)
    {
        Alerts.ShowTextAlert(message, AlertSeconds, AlertOffsetUp, friendRequestSentColor);
        // If the player has closed the popup meanwhile, the flag is false and there is nothing to
        // close; a popup that was opened again stays open.
        if (isWaitingForAnswer)
            UI_ClosePopup_Confirm();
    }

    /// <summary>Shows the reason in this popup, or as an alert if the player has closed the popup.</summary>
    public void ShowRequestRefused(int locID)
    {
        if (isWaitingForAnswer)
            ShowInvalidNamePopup(locID);
        else
            Alerts.ShowTextAlert(locID, AlertSeconds, AlertOffsetUp, Color.Parse("#FF0000"));
        // Lets the player correct the name and submit again.
        isWaitingForAnswer = false;
    }

    public void UI_OnShareButtonPressed() => PNL_Social.CopyFriendLink(AlertOffsetUp).Forget();

    public void ShowInvalidNamePopup(int locID)
    {
        errorText.Set(locID);
        errorText.Object.SetActive(true);
    }

    public void ShowInvalidNamePopup(string text)
    {
        errorText.SetTextDirectly(text);
        errorText.Object.SetActive(true);
    }

    protected override void OnShowCalled()
    {
        // Removes the error and the text that an earlier use may have left.
        errorText.Object.SetActive(false);
        friendNameInputField.Text = "";
    }

    protected override void OnShown() => friendNameInputField.Focus();

    /// <summary>
    /// An answer that arrives after this appears as an alert, because the popup no longer waits for
    /// it.
    /// </summary>
    protected override void OnTurnOff() => isWaitingForAnswer = false;
}
