namespace Korvu.Game.Screens.Popups;

/// <summary>A short message beside a picture of a bell. It has no title.</summary>
public sealed class PNL_SimpleAlert : UIPanel_Popup
{
    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_SimpleAlert>(General_UIPanelIds.SimpleAlert, static panel =>
            panel.AddAlertParts(title: null, new(720, 300)));

    public void ShowAlert(LocID _Body)
    {
        SetBodyText(_Body);
        ShowPopup();
    }
}
