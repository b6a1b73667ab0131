using Korvu.Game.Developer.Showroom;

namespace Korvu.Game.Screens.MainMenu;

/// <summary>Menus that developers can open directly, without playing up to them.</summary>
static class MenuExhibits
{
    // The main menu opens when the game starts.
    [Exhibit("menu")]
    static void ShowMainMenu(RunningGame game) { }

    [Exhibit("play")]
    static void ShowPlayOptions(RunningGame game)
    {
        game.Panels.GetPanel<PNL_NavBar>().Locked = false;
        game.Panels.ShowPanelSetOnly([Hub_UIPanelIds.PlayOptions, Background_UIPanelIds.SolidColourBackdrop_2D]);
        game.Panels.GetPanel<PNL_PlayOptions>().SelectOrDeselectMode(GameModeType.Ranked);
    }
}
