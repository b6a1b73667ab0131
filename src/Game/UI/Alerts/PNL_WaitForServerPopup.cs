using Korvu.Game.UI.Widgets;

namespace Korvu.Game.UI.Alerts;

/// <summary>Covers the screen while the game waits for its server.</summary>
public sealed class PNL_WaitForServerPopup : UIPanel_Popup
{
    public static UIPanelReference Template => UIPanelReference.Of<PNL_WaitForServerPopup>(General_UIPanelIds.WaitForServer, static panel =>
    {
        panel.Object.AddScrim();
        panel.PopupTitle = panel.Object.AddLabel(0, TypeStyle.Body);
        panel.PopupTitle.Area.At(new(0.5f, 0.5f), Vector2.Zero, new(900, 120));
    });

    /// <summary>Comes at once, over whatever other popup there is.</summary>
    public void Show(LocID titleID)
    {
        PopupTitle!.Set(titleID);
        UIPanelService.Show(PanelId);
    }
}
