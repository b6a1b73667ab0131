namespace Korvu.Game.Screens.MainMenu;

static class NavBarExtensions
{
    /// <summary>Also unlocks the navigation bar.</summary>
    public static void SetNavBarVisible(this UIPanelService panels, bool isVisible)
    {
        foreach (var bar in panels.GetPanels<PNL_NavBar>())
        {
            bar.Locked = false;
            if (isVisible)
                panels.Show(bar.PanelId);
            else
                panels.Hide(bar.PanelId);
        }
    }
}
