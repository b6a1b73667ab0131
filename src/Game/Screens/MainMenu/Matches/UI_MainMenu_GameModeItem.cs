/*
 * Logs the choice of a game mode and passes it to the main menu panel, which must be assigned
 * before the first click.
 */
using Korvu.Analytics;

namespace Korvu.Game.Screens.MainMenu;

public sealed class UI_MainMenu_GameModeItem : Component
{
    internal PNL_MainMenu menuManager = null!;
    internal GameModeType gameMode = GameModeType.Unranked;

    public void SelectGameMode()
    {
        AnalyticsService.LogButtonPressed("SelectGameMode_" + gameMode);
        menuManager.UI_SelectNewGameMode(gameMode);
    }
}
