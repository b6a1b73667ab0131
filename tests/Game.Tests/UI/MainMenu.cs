/*
 * Holds when the state path is Hub.MainMenu and no active panel falls outside three ids; an empty
 * list passes too.
 */
namespace Korvu.Game.Tests.UI;

static class MainMenu
{
    public static bool IsOpenAndUncovered =>
        GameFSM.FSM.CurrentStatePath == "Hub.MainMenu" && Service.Get<UIPanelService>().ActivePanels
            .All(static id => id == General_UIPanelIds.NavBar || id == Hub_UIPanelIds.MainMenu
                || id == Background_UIPanelIds.SolidColourBackdrop_2D);
}
