/*
 * Opens popups and messages with sample content, so that they can be looked at without a server. A
 * method marked with `Exhibit` receives a room, fetches a panel from `room.Panels` by type or id
 * and shows it with fixed texts. The toasts are the exception: they come from a service and leave
 * the room unused. The methods share no state and can run in any order.
 */
using Korvu.Game.Developer.Showroom;

namespace Korvu.Game.Screens.Popups;

static class PopupExhibits
{
    /// <summary>
    /// `Show` is not awaited, so the exhibit returns while the popup is still open, and the
    /// player's answer is dropped.
    /// </summary>
    [Exhibit("consent")]
    static void Consent(ExhibitWithoutServer room) => room.Panels.GetPopup<PNL_YesNoPopup>(General_UIPanelIds.YesNo)
        .Show(LocIDs.Privacy_Consent_Title, LocIDs.Privacy_Consent_Body).Forget();

    /// <summary>
    /// The body text takes a name as a substring, so a sample name has to be passed along with the
    /// text id.
    /// </summary>
    [Exhibit("DefaultYesNo")]
    static void RemoveFriend(ExhibitWithoutServer room) =>
        room.Panels.GetPopup<PNL_YesNoPopup>(General_UIPanelIds.YesNo)
            .Show(LocIDs.Social_Warning_RemoveFriendTitle, LocIDs.Social_Warning_RemoveFriend,
            bodySubstrings: ["Otto"]).Forget();

    [Exhibit("TextInput")]
    static void BadWordInput(ExhibitWithoutServer room)
    {
        var popup = room.Panels.GetPopup<PNL_TextInputPopup>(General_UIPanelIds.TextInput);
        // The callback ignores the submitted text, because nothing is to be renamed here.
        popup.Show(LocIDs.Social_EnterUsername, static _ => { }, charLimit: 16).Forget();
        // The message fades during the last second of this time, so 100 keeps it fully visible for
        // 99 seconds after the shake.
        popup.Object.GetInChildren<UI_BadWordFeedback>(includeInactive: true)!.timeBeforeFade = 100;
        // Submits without typing. The text has 11 characters, which is within the limit of 16, so
        // its length is no reason to refuse it.
        popup.OnTextSubmit("f u c k e r");
    }

    [Exhibit("Alert")]
    static void Alert(ExhibitWithoutServer room) =>
        room.Panels.GetPopup<PNL_Alert>(General_UIPanelIds.Alert).ShowAlert(LocIDs.Popup_ComingSoon);

    [Exhibit("CommunityMessagePopup")]
    static void GiftMessage(ExhibitWithoutServer room)
    {
        // The reward needs an amount, here 50, so that the message has something to unlock.
        var message = new CommunityMessageData { unlockRewards = [new() { SimpleInt = new(50) }] };
        // Every language shows the Spanish text, because it is the longest.
        foreach (var language in Enum.GetNames<LocLanguages>())
            message.text[language] = new()
            {
                title = "¡Te damos la bienvenida al dojo!",
                description =
                    "Reverencia, estiramiento y a jugar: aquí tienes unos Zozove para empezar. "
                    + "Que tu cola nunca deje de moverse.",
            };
        room.Screen.AddTopBar();
        ((PNL_CommunityMessage)room.Panels.GetPanel(Hub_UIPanelIds.CommunityMessagePopup)).ShowMessage(message);
    }

    [Exhibit("WaitForServer")]
    static void WaitingForServer(ExhibitWithoutServer room) =>
        room.Panels.GetPanel<UI.Alerts.PNL_WaitForServerPopup>().Show(LocIDs.Matchmaking_Waiting);

    [Exhibit("popup-toasts")]
    static void Toasts(ExhibitWithoutServer room)
    {
        // The heights 0, 150 and 300 keep the three toasts apart while they are visible together.
        // The last one passes plain text instead of a text id and leaves out the colour.
        var alerts = Quorvell.GameFramework.Service.Get<UI.Alerts.TextAlertService>();
        alerts.ShowTextAlert(LocIDs.Social_LinkedCopied, _duration: 60, _height: 0, Color.Parse("#45BA62"));
        alerts.ShowTextAlert(LocIDs.Social_ErrorMessage_AddNonExistentFriend,
            _duration: 60, _height: 150, Color.Parse("#E5434A"));
        alerts.ShowTextAlert("Nala", _duration: 60, _height: 300);
    }

    [Exhibit("DialoguePopup")]
    static void Dialogue(ExhibitWithoutServer room) =>
        room.Panels.GetPopup<UI.Alerts.PNL_DialoguePopup>(Hub_UIPanelIds.DialoguePopup)
            .QueueDialogue(new(LocIDs.Tut_Dialogue_Torvik_Intro));

    /// <summary>
    /// `Panels.Show` returns a general panel, so the cast fails if another type is registered under
    /// this id.
    /// </summary>
    [Exhibit("rematch-waiting")]
    static void WaitingForRematch(ExhibitWithoutServer room) =>
        ((PNL_RematchPopup)room.Panels.Show(CardGame_UIPanelIds.RematchPopup))
            .ShowStatus(LocIDs.Popup_Rematch_Waiting);

    [Exhibit("SimpleAlert")]
    static void SimpleAlert(ExhibitWithoutServer room) =>
        room.Panels.GetPopup<PNL_SimpleAlert>(General_UIPanelIds.SimpleAlert).ShowAlert(LocIDs.Popup_ComingSoon);
}
