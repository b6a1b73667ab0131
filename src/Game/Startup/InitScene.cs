using Korvu.Game.Battle.Match;
using Korvu.Game.Battle.Network;
using Korvu.Game.Creatures.Assembly;
using Korvu.Game.Creatures.Modelling;
using Korvu.Game.Screens.Flow;
using Korvu.Game.Tutorial;
using Korvu.Game.UI.Tweening.Slots;
using Korvu.Realtime;
using Korvu.Records.Content;
using Korvu.Server;

namespace Korvu.Game.Startup;

/// <summary>The first scene, which starts the game and shows the splash screen.</summary>
public static class InitScene
{
    /// <summary>Starts the game in a new world, with the server at this address.</summary>
    public static void Open(World world, Task<string> server)
    {
        GameFrameworkBootstrapper.ResetStatics();
        NoInternetHandler.Reset();
        ServerService.Address = server;
        AnonymousAuthenticator.StartEarlySignIn();
        NetworkingService.settings = new RealtimeSettings
        {
            Address = () => server.Result, Ticket = () => ServerService.Ticket,
        };
        NetworkingService.ConnectEarly();
        FrameworkAssets.Register();
        QVTween.Init(world);
        TraitTemplates.Register();
        TutorialAssets.Register();
        var settings = Task.Run(ServiceList.Create);
        // Uses its own thread, because it takes the longest and must not wait for other tasks.
        var typeSearch = Task.Factory.StartNew(GameFrameworkBootstrapper.PreloadGameModules,
            TaskCreationOptions.LongRunning);
        var preparation = Task.Run(async () =>
        {
            await Task.WhenAll(settings, typeSearch, Task.Run(static () => GameTables.Shipped));
            // Starts last, because many other tasks are already running during the first frame.
            LocManager.Prepare();
        });
        Task.Run(Grain.Prepare);
        // This mesh is needed first. At the first start on a machine, it has to be created.
        Task.Run(static () => TraitMeshes.BareBody);
        Scenes.Register(world);
        world.Register(SceneNames.init, _ =>
        {
            Screens.Settings.PNL_Settings.ApplyStoredSettings();
            Screens.Shop.ShopItemPictures.Register();
            new SceneObject("Settings").Add<SettingsManager>(manager => manager.GameSettings = settings.Result);
            new SceneObject("Bootstrapper")
                .Add<GameFrameworkBootstrapper>(start => start.GameSettings = settings.Result);
        });
        world.Register(SceneNames.launch, _ =>
        {
            new SceneObject("Launch").Add<LaunchHandler>(launch =>
                (launch.initializationScene, launch.asyncLoadDelay, launch.Preparation) =
                    (SceneNames.init, 0, preparation));
            // Covers the time from the first frame until the first screen is ready.
            var splash = new SceneObject("Splash");
            Splash.Build(splash);
            splash.KeepAcrossScenes();
            // The background is painted in advance, so the first frame does not have to wait for other pictures.
            world.Canvases.PaintsInBackground = world.MainThread.IsLoading = true;
            world.SceneLoaded += OnSceneLoaded;

            void OnSceneLoaded(Scene scene)
            {
                if (scene.Name is SceneNames.launch or SceneNames.init)
                    return;
                world.SceneLoaded -= OnSceneLoaded;
                world.MainThread.IsLoading = false;
                RemoveSplash().Forget();
            }

            async Task RemoveSplash()
            {
                await FSM_Loading.SplashCovered;
                splash.Destroy();
            }
        });
        world.Load(SceneNames.launch);
    }
}
