namespace Korvu.Game.Screens.MainMenu;

static class NavBarExtensions
{
    /// <summary>Takes the navigation bar away while something fills the whole screen, or brings it back.</summary>
    public static void ShowNavBar(this UIPanelService panels, bool isShown)
    {
        foreach (var bar in panels.GetPanels<PNL_NavBar>())
        {
            bar.Locked = false;
            if (isShown)
                panels.Show(bar.PanelId);
            else
                panels.Hide(bar.PanelId);
        }
    }
}
