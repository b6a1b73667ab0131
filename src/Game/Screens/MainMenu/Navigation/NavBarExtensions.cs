namespace Korvu.Game.Screens.MainMenu;

static class NavBarExtensions
{
    /// <summary>Unlocks the navigation bar and shows or hides it.</summary>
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
