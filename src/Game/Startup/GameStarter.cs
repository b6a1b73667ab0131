/*
 * Starts the game in a given world: it resets static state, begins sign-in and connection early,
 * and prepares data on other threads while the splash screen shows. Control passes through scenes.
 * The launch scene holds the splash and a LaunchHandler, which waits for the preparation and then
 * loads the init scene, where the settings and the bootstrapper are created. The first scene after
 * these two ends the loading state and lets the splash go.
 */
using Korvu.Game.Battle.Match;
using Korvu.Game.Battle.Network;
using Korvu.Game.Creatures.Assembly;
using Korvu.Game.Creatures.Modelling;
using Korvu.Game.Screens.Flow;
using Korvu.Game.Tutorial;
using Korvu.Game.UI.Tweening.ValueTweens;
using Korvu.Realtime;
using Korvu.Records.Content;
using Korvu.Server;

namespace Korvu.Game.Startup;

public static class GameStarter
{
    public static void Start(World world, Task<string> serverAddress)
    {
        GameFrameworkBootstrapper.ResetStatics();
        NoInternetHandler.Reset();
        ServerService.Address = serverAddress;
        AnonymousAuthenticator.StartEarlySignIn();
        // Both values are read through callbacks, when they are needed. The address may still be
        // pending now, and Result blocks its caller until the server task has finished.
        NetworkingService.settings = new RealtimeSettings
        {
            GetServerAddress = () => serverAddress.Result, GetTicket = () => ServerService.SessionTicket,
        };
        NetworkingService.ConnectBeforeInit();
        FrameworkAssets.Register();
        QVTween.Init(world);
        TraitTemplates.Register();
        TutorialAssets.Register();
        var settings = Task.Run(ServiceSettings.Create);
        // Scanning the assemblies takes the longest, so it gets its own thread.
        var assemblyScan = Task.Factory.StartNew(GameFrameworkBootstrapper.ScanAssemblies,
            TaskCreationOptions.LongRunning);
        // The three tasks run side by side. If one fails, the await throws and the texts are not
        // preloaded.
        var preparation = Task.Run(async () =>
        {
            await Task.WhenAll(settings, assemblyScan, Task.Run(static () => GameTables.Shipped));
            // Texts are loaded last, to leave more processor time for the first frame.
            LocManager.PreloadTables();
        });
        // This task and the next are not part of the preparation, so the init scene does not wait
        // for them.
        Task.Run(Grain.PrecomputeTiles);
        // Reading BareBody creates the mesh.
        Task.Run(static () => TraitMeshes.BareBody);
        Scenes.Register(world);
        // Registering only stores the callback. LaunchHandler loads this scene after the
        // preparation has ended, so settings.Result does not have to wait here.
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
            var splash = new SceneObject("Splash");
            Splash.Build(splash);
            // The splash must outlive the launch and init scenes, because RemoveSplash destroys it
            // later.
            splash.KeepAcrossScenes();
            // Shows the splash screen before all its pictures are painted, and gives loading more time in each frame.
            // FSM_Loading or FSM_Hub resets PaintsAsync.
            world.Canvases.PaintsAsync = world.MainThread.IsGameLoading = true;
            world.SceneLoaded += OnSceneLoaded;

            void OnSceneLoaded(Scene scene)
            {
                if (scene.Name is SceneNames.launch or SceneNames.init)
                    return;
                // Unsubscribing makes this run once, for the first scene that is neither launch
                // nor init. Later scene changes must not destroy the splash again.
                world.SceneLoaded -= OnSceneLoaded;
                world.MainThread.IsGameLoading = false;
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
