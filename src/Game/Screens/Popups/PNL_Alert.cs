namespace Korvu.Game.Screens.Popups;

/// <summary>A short message with a bell and a title.</summary>
public sealed class PNL_Alert : UIPanel_Popup
{
    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_Alert>(General_UIPanelIds.Alert, static panel =>
            panel.AddAlertParts(LocIDs.Popup_Alert, new(880, 400)));

    public void ShowAlert(LocID _Body)
    {
        SetBodyText(_Body);
        ShowPopup();
    }
}
