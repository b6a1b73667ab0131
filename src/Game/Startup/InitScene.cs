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

/// <summary>The first scene: what starts the game, and what shows meanwhile.</summary>
public static class InitScene
{
    /// <summary>Begins a game in a new world, on the server at this address.</summary>
    public static void Open(World world, Task<string> server)
    {
        GameFrameworkBootstrapper.ResetStatics();
        NoInternetHandler.Reset();
        ServerService.Address = server;
        AnonymousAuthenticator.SignInAhead();
        NetworkingService.settings = new RealtimeSettings
        {
            Address = () => server.Result, Ticket = () => ServerService.Ticket,
        };
        NetworkingService.ConnectAhead();
        FrameworkAssets.Register();
        QVTween.Init(world);
        TraitTemplates.Register();
        TutorialAssets.Register();
        var settings = Task.Run(ServiceList.Create);
        // On a thread of its own: it takes longest, and must not queue behind the many things that begin now.
        var looking = Task.Factory.StartNew(GameFrameworkBootstrapper.LookThroughGame, TaskCreationOptions.LongRunning);
        var preparation = Task.Run(async () =>
        {
            await Task.WhenAll(settings, looking, Task.Run(static () => GameTables.Shipped));
            // Last: the first frame has enough company.
            LocManager.Prepare();
        });
        Task.Run(Grain.Prepare);
        // The first game on a machine has to make it.
        Task.Run(static () => TraitMeshes.Bare);
        Scenes.Register(world);
        world.Register(SceneNames.init, _ =>
        {
            Screens.Settings.PNL_Settings.ApplyChoices();
            Screens.Shop.Wares.Register();
            new SceneObject("Settings").Add<SettingsManager>(manager => manager.GameSettings = settings.Result);
            new SceneObject("Bootstrapper")
                .Add<GameFrameworkBootstrapper>(start => start.GameSettings = settings.Result);
        });
        world.Register(SceneNames.launch, _ =>
        {
            new SceneObject("Launch").Add<LaunchHandler>(launch =>
                (launch.initializationScene, launch.asyncLoadDelay, launch.Preparation) =
                    (SceneNames.init, 0, preparation));
            // From the first frame until there is a place to be.
            var splash = new SceneObject("Splash");
            Splash.Build(splash);
            splash.KeepAcrossScenes();
            // The yard is there at once, and the first frame waits for nothing that is painted before it.
            world.Canvases.PaintsAside = world.MainThread.IsInHurry = true;
            world.SceneLoaded += Leave;

            void Leave(Scene place)
            {
                if (place.Name is SceneNames.launch or SceneNames.init)
                    return;
                world.SceneLoaded -= Leave;
                world.MainThread.IsInHurry = false;
                End().Forget();
            }

            async Task End()
            {
                await FSM_Loading.SplashCovered;
                splash.Destroy();
            }
        });
        world.Load(SceneNames.launch);
    }
}
