/*
 * Shows a titled alert with one OK button; ShowAlert must set the body before the popup opens.
 */
namespace Korvu.Game.Screens.Popups;

public sealed class PNL_Alert : UIPanel_Popup
{
    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_Alert>(General_UIPanelIds.Alert, static panel =>
            panel.AddAlertContent(LocIDs.Popup_Alert, size: new(880, 400)));

    public void ShowAlert(LocID _Body)
    {
        SetBodyText(_Body);
        ShowPopup();
    }
}
