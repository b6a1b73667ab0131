/*
 * Puts together the settings with the prefabs of the services that are components. Tutorial assets
 * enter in two places: a callback gives the networking service its computer template, and the
 * gameplay prefab is created with the tutorial's battle screen.
 */
using Korvu.Analytics;
using Korvu.Game.Audio;
using Korvu.Game.Battle.Network;
using Korvu.Game.DebugMenu;
using Korvu.Game.Tutorial;
using Korvu.Game.UI.Alerts;

namespace Korvu.Game.Startup;

static class ServiceSettings
{
    /// <summary>
    /// Nothing is kept between calls, so two calls give two separate objects. A component service
    /// that is missing from the list is not picked up by the automatic search.
    /// </summary>
    public static GameSettings Create() => new()
    {
        // Only components are listed here. All other services are found automatically.
        ServicePrefabs =
        [
            TextAlertService.Prefab,
            ServicePrefab.Create<ServerService>(),
            ServicePrefab.Create<NotificationService>(),
            ServicePrefab.Create<CardService>(),
            ServicePrefab.Create<KorvuService>(),
            ServicePrefab.Create<SocialsService>(),
            ServicePrefab.Create<GlobalTickerService>(),
            ServicePrefab.Create<NetworkingService>(static networking =>
                networking.tutorialComputerTemplate = TutorialAssets.OpponentTemplate),
            ServicePrefab.Create<MatchmakingService>(),
            Gameplay.BattleScene.CreateGameplayPrefab(tutorialScreen: TutorialAssets.BattleScreen),
            ServicePrefab.Create<FX.FXService>(),
            AudioService.Prefab,
            AnalyticsService.Prefab,
            ServicePrefab.Create<DebugService>(),
            GamePanels.Prefab,
            ServicePrefab.Create<Screens.Shop.ShopService>(),
        ],
    };
}
