namespace Korvu.Game.Screens.MainMenu;

static class NavBarExtensions
{
    public static void SetNavBarVisible(this UIPanelService panels, bool isVisible)
    {
        foreach (var bar in panels.GetPanels<PNL_NavBar>())
        {
            // A locked panel can be neither shown nor hidden.
            bar.Locked = false;
            if (isVisible)
                panels.Show(bar.PanelId);
            else
                panels.Hide(bar.PanelId);
        }
    }
}
