using Korvu.Game.Developer.Showroom;

namespace Korvu.Game.Screens.MainMenu;

/// <summary>Shows menus, with commands such as <c>show play</c>.</summary>
static class MenuExhibits
{
    /// <summary>The game opens the main menu by itself.</summary>
    [Exhibit("menu")]
    static void Menu(RunningGame game) { }

    /// <summary>Opens the screen directly, because no button leads to it.</summary>
    [Exhibit("play")]
    static void ShowPlayOptions(RunningGame game)
    {
        game.Panels.GetPanel<PNL_NavBar>().Locked = false;
        game.Panels.ShowPanelSetOnly([Hub_UIPanelIds.PlayOptions, Background_UIPanelIds.SolidColourBackdrop_2D]);
        game.Panels.GetPanel<PNL_PlayOptions>().SelectMode(GameModeType.Ranked);
    }
}
