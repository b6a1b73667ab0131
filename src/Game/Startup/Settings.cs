using Korvu.Game.Collection;
using Korvu.Game.UI;
using Quorvell.GameFramework;

namespace Korvu.Game.Startup;

/// <summary>What the framework needs to know of the game.</summary>
static class Settings
{
    public static GameSettings Create() => new()
    {
        // One line for each service that is a component. The others are found by themselves.
        ServicePrefabs =
        [
            ServicePrefab.Of<CardService>(),
            ServicePrefab.Of<UIPanelService>(panels => (panels.Settings, panels.SafeArea) = (GamePanels.Settings, panels.Object.Add<SafeArea>())),
        ],
    };
}
