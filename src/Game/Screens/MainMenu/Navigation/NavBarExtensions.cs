namespace Korvu.Game.Screens.MainMenu;

static class NavBarExtensions
{
    /// <summary>Hides the navigation bar while something fills the whole screen, or shows it again.</summary>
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
