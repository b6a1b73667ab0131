using Korvu.Engine.Inputs;
using Korvu.Engine.Text;
using Korvu.Game.UI.Alerts;

namespace Korvu.Game.Screens.Social;

/// <summary>Asks for the name or the link of a new friend.</summary>
public sealed class PNL_AddFriendPopup : UIPanel_Popup
{
    const float AlertSeconds = 2, AlertHeight = 300;

    /// <summary>Long enough for a friend link, which the player can enter instead of a name.</summary>
    const int MaxEntryLength = 100;

    TextField friendNameInputField = null!;
    UILocLabelTextMesh errorText = null!;

    bool isWaitingForServer;

    public Color friendRequestSentColor { get; init; } = Color.Parse("#00FF00");

    public event Action<string>? OnAddFriendAdded;

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_AddFriendPopup>(Hub_UIPanelIds.Social_AddFriendPopup, static panel =>
        {
            var board = panel.AddPopupFrame(new(1060, 500), LocIDs.Social_AddFriend, 0);
            board.AddCharacterBehind("seeker", 0, 330);
            panel.friendNameInputField = board.Object.AddTextField(LocIDs.Social_EnterUsername, MaxEntryLength);
            panel.friendNameInputField.Area.Place(new(0.5f), new(0, 60), new(720, 92), new(0.5f));
            panel.errorText = board.Object.AddLabel(0, TextStyle.Body with { Color = Theme.Warning });
            panel.errorText.Area.Place(new(0.5f), new(0, -40), new(780, 80), new(0.5f));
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
        if (isWaitingForServer)
            return;
        if (name.Trim() is var enteredText && enteredText.StartsWith(SocialsService.linkScheme))
        {
            UI_ClosePopup_Confirm();
            World.DeepLinks.Open(enteredText);
            return;
        }
        if (!Socials.TryValidateName(ref name, out var validName, out var reason))
        {
            KorvuLog.Log("Invalid Name Entered, original: " + name);
            ShowInvalidNamePopup(reason);
            return;
        }
        errorText.Object.SetActive(false);
        isWaitingForServer = true;
        OnAddFriendAdded?.Invoke(validName);
    }

    public void ShowRequestSent(LocID message)
    {
        Alerts.ShowTextAlert(message, AlertSeconds, AlertHeight, friendRequestSentColor);
        if (isWaitingForServer)
            UI_ClosePopup_Confirm();
    }

    /// <summary>Shows the reason in this popup, or as an alert if the player has closed it.</summary>
    public void ShowRequestRefused(int locID)
    {
        if (isWaitingForServer)
            ShowInvalidNamePopup(locID);
        else
            Alerts.ShowTextAlert(locID, AlertSeconds, AlertHeight, Color.Parse("#FF0000"));
        isWaitingForServer = false;
    }

    public void UI_OnShareButtonPressed() => PNL_Social.CopyFriendLink(AlertHeight).Forget();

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
        errorText.Object.SetActive(false);
        friendNameInputField.Text = "";
    }

    protected override void OnShown() => friendNameInputField.Focus();

    protected override void OnTurnOff() => isWaitingForServer = false;
}
