/*
 * Shows an untitled, smaller alert with one OK button; ShowAlert must set the body before the
 * popup opens.
 */
namespace Korvu.Game.Screens.Popups;

public sealed class PNL_SimpleAlert : UIPanel_Popup
{
    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_SimpleAlert>(General_UIPanelIds.SimpleAlert, static panel =>
            panel.AddAlertContent(title: null, size: new(720, 300)));

    public void ShowAlert(LocID _Body)
    {
        SetBodyText(_Body);
        ShowPopup();
    }
}
