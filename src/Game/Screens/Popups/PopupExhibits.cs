using Korvu.Game.Showroom;
using Korvu.Game.UI;

namespace Korvu.Game.Screens.Popups;

static class PopupExhibits
{
    [Exhibit("popup-question")]
    static void Question(Room room) => room.Panels.GetPopup<PNL_YesNoPopup>(General_UIPanelIds.YesNo)
        .Show(LocIDs.Social_Warning_RemoveFriendTitle, LocIDs.Social_Warning_RemoveFriend, bodySubstrings: ["Otto"]).Forget();

    [Exhibit("popup-input")]
    static void Input(Room room)
    {
        var popup = room.Panels.GetPopup<PNL_TextInputPopup>(General_UIPanelIds.TextInput);
        popup.Show(LocIDs.Social_EnterUsername, static _ => { }, 16).Forget();
        popup.OnTextSubmit("f u c k e r");
    }

    [Exhibit("popup-alert")]
    static void Alert(Room room) => room.Panels.GetPopup<PNL_Alert>(General_UIPanelIds.Alert).ShowAlert(LocIDs.Popup_ComingSoon);

    [Exhibit("popup-simple-alert")]
    static void SimpleAlert(Room room) => room.Panels.GetPopup<PNL_SimpleAlert>(General_UIPanelIds.SimpleAlert).ShowAlert(LocIDs.Popup_ComingSoon);
}
