namespace Korvu.Game.Tests.UI;

static class MainMenu
{
    /// <summary>Whether the player is there, and nothing else is open.</summary>
    public static bool IsFree => GameFSM.FSM.CurrentStatePath == "Hub.MainMenu" && Service.Get<UIPanelService>().ActivePanels
        .All(static id => id == General_UIPanelIds.NavBar || id == Hub_UIPanelIds.MainMenu || id == Background_UIPanelIds.SolidColourBackdrop_2D);
}
