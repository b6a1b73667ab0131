/*
 * Builds the settings object that hands the framework its list of service prefabs. Some entries
 * are ready prefabs, others are made from the service's type, and two receive tutorial assets on
 * the way: the networking service and the battle scene.
 */
using Korvu.Analytics;
using Korvu.Game.Audio;
using Korvu.Game.Battle.Network;
using Korvu.Game.DebugMenu;
using Korvu.Game.Tutorial;
using Korvu.Game.UI.Alerts;

namespace Korvu.Game.Startup;

/// <summary>The settings with which the game starts the framework.</summary>
static class ServiceList
{
    /// <summary>
    /// Makes a new object and a new list at each call. A new service that is a component needs its
    /// own entry here, as the automatic search covers only the others.
    /// </summary>
    public static GameSettings Create() => new()
    {
        // Services that are components. All others are found automatically.
        ServicePrefabs =
        [
            TextAlertService.Prefab,
            ServicePrefab.Of<ServerService>(),
            ServicePrefab.Of<NotificationService>(),
            ServicePrefab.Of<CardService>(),
            ServicePrefab.Of<KorvuService>(),
            ServicePrefab.Of<SocialsService>(),
            ServicePrefab.Of<GlobalTickerService>(),
            ServicePrefab.Of<NetworkingService>(static network => network.ftueComputerTemplate = TutorialAssets.Master),
            ServicePrefab.Of<MatchmakingService>(),
            Gameplay.BattleScene.GameplayWith(TutorialAssets.BattleScreen),
            ServicePrefab.Of<FX.FXService>(),
            AudioService.Prefab,
            AnalyticsService.Prefab,
            ServicePrefab.Of<DebugService>(),
            GamePanels.Prefab,
            ServicePrefab.Of<Screens.Shop.ShopService>(),
        ],
    };
}
