using Korvu.Engine.Scenes;
using Korvu.Engine.Storage;
using Korvu.Game.Backend;
using Korvu.Game.Battle.Match;
using Korvu.Game.Battle.Network;
using Korvu.Game.Creatures.Assembly;
using Korvu.Game.Screens.FrontEnd;
using Korvu.Game.Tutorial;
using Korvu.Game.UI.Materials;
using Korvu.Game.UI.Tweening.Slots;
using Korvu.Realtime;
using Quorvell.Analytics;
using Quorvell.GameFramework;

namespace Korvu.Game.Startup;

/// <summary>The first scene: what starts the game, and what shows meanwhile.</summary>
public static class InitScene
{
    /// <summary>Begins a game in a new world, on the server at this address.</summary>
    public static void Open(World world, Task<string> server)
    {
        GameFrameworkBootstrapper.ResetStatics();
        NoInternetHandler.Reset();
        ServerService.Address = server;
        NetworkingService.settings = new RealtimeSettings { Address = () => server.Result, Ticket = () => ServerService.Ticket };
        Resources.Register("Quorvell/Analytics/AnalyticsOverrides", () => new AnalyticsOverrides());
        QVTween.Init(world);
        TraitTemplates.Register();
        Screens.Shop.Wares.Register();
        TutorialAssets.Register();
        Task.Run(GameFrameworkBootstrapper.LookThroughGame);
        Task.Run(Grain.Prepare);
        Scenes.Register(world);
        world.Register(SceneNames.init, _ =>
        {
            var settings = Settings.Create();
            new SceneObject("Settings").Add<SettingsManager>(manager => manager.GameSettings = settings);
            new SceneObject("Bootstrapper").Add<GameFrameworkBootstrapper>(start => start.GameSettings = settings);
            Splash.Build(new SceneObject("Splash"));
        });
        world.Register(SceneNames.launch, static _ =>
            new SceneObject("Launch").Add<LaunchHandler>(static launch => (launch.initializationScene, launch.asyncLoadDelay) = (SceneNames.init, 0)));
        world.Load(SceneNames.launch);
    }
}
