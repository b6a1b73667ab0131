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

/// <summary>Starts the game while a splash screen is visible.</summary>
public static class GameStarter
{
    /// <summary>Starts the game in a new world.</summary>
    /// <param name="server">The address of the server that the game uses.</param>
    public static void Start(World world, Task<string> server)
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
        var settings = Task.Run(ServiceList.CreateSettings);
        // This search takes the longest, so it has its own thread and does not wait for other tasks.
        var moduleSearch = Task.Factory.StartNew(GameFrameworkBootstrapper.PreloadGameModules,
            TaskCreationOptions.LongRunning);
        var preparation = Task.Run(async () =>
        {
            await Task.WhenAll(settings, moduleSearch, Task.Run(static () => GameTables.Shipped));
            // The texts come last, to leave more processor time for the first frame.
            LocManager.PreloadTables();
        });
        Task.Run(Grain.ComputeTiles);
        // Creates the mesh that is needed first: the body of the creatures.
        Task.Run(static () => TraitMeshes.BareBody);
        Scenes.Register(world);
        world.Register(SceneNames.init, _ =>
        {
            Screens.Settings.PNL_Settings.ApplyStoredSettings();
            Screens.Shop.ShopItemPictures.Register();
            new SceneObject("Settings").Add<SettingsManager>(manager => manager.GameSettings = settings.Result);
            new SceneObject("Bootstrapper")
                .Add<GameFrameworkBootstrapper>(bootstrapper => bootstrapper.GameSettings = settings.Result);
        });
        world.Register(SceneNames.launch, _ =>
        {
            new SceneObject("Launch").Add<LaunchHandler>(handler =>
                (handler.initializationScene, handler.asyncLoadDelay, handler.Preparation) =
                    (SceneNames.init, 0, preparation));
            // The splash screen stays until the loading screen covers it.
            var splash = new SceneObject("Splash");
            Splash.Build(splash);
            splash.KeepAcrossScenes();
            // Shows the splash screen at once, without waiting until all its pictures are painted.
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
        world.LoadScene(SceneNames.launch);
    }
}
