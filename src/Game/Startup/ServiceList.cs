using Korvu.Analytics;
using Korvu.Game.Audio;
using Korvu.Game.Battle.Network;
using Korvu.Game.DebugMenu;
using Korvu.Game.Tutorial;
using Korvu.Game.UI.Alerts;

namespace Korvu.Game.Startup;

/// <summary>What the framework needs to know of the game.</summary>
static class ServiceList
{
    public static GameSettings Create() => new()
    {
        // One line for each service that is a component. The others are found by themselves.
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
