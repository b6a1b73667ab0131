/*
 * Brings up the services in the given world and leaves an empty screen to fill. Everything happens
 * in the constructor, so callers can use the services as soon as it returns; some create an
 * instance for that effect alone. Registrations come first, then the services, and finally the
 * canvas, which needs the panel service for its safe area.
 */
using Korvu.Game.Audio;
using Korvu.Game.Battle.Match;
using Korvu.Game.Creatures.Assembly;
using Korvu.Game.Startup;
using Korvu.Game.UI.Alerts;
using Korvu.Game.UI.Tweening.ValueTweens;

namespace Korvu.Game.Developer.Showroom;

/// <summary>Starts the game's services without a server, and provides an empty screen for an exhibit.</summary>
sealed class ExhibitWithoutServer : OpenedExhibit
{
    public ExhibitWithoutServer(World world) : base(world)
    {
        LocalisationSetup.ConnectTextsTo(world);
        GameFrameworkBootstrapper.ResetStatics();
        QVTween.Init(world);
        FrameworkAssets.Register();
        TraitTemplates.Register();
        Screens.Shop.ShopItemPictures.Register();
        Camera = new SceneObject("Camera")
            .Add<Camera>(camera => (camera.TopColor, camera.BottomColor) =
                (Color.Parse("#F2B48C"), Color.Parse("#8E5A7C")));
        // The prefabs say how to create certain services, while the list of types below says which
        // services to start.
        var settings = new GameSettings
        {
            ServicePrefabs = [GamePanels.PrefabBeforeSignIn, TextAlertService.Prefab,
                ServicePrefab.Create<CardService>(), ServicePrefab.Create<KorvuService>(), AudioService.Prefab],
        };
        Type[] serviceTypes = [typeof(CardService), typeof(KorvuService), typeof(AbilityService),
            typeof(CardBackService), typeof(CardPackService), typeof(AIMastersService), typeof(QuestsService),
            typeof(RewardService), typeof(ChestService), typeof(SimulatedPlayerService), typeof(TextAlertService),
            typeof(AudioService), typeof(UIPanelService)];
        // The settings are placed in the world before the initialization starts, so that services
        // can find them there while they load.
        new SceneObject("Settings").Add<SettingsManager>(manager => manager.GameSettings = settings);
        var initializationTask = new ServiceProvider(
            serviceTypes, _includeTestServices: true, _injectStaticDependencies: false, settings).InitServicesAsync();
        // Nothing awaits the task, but its outcome is not lost: the loop watches for its end, and
        // the check after it rethrows a failure.
        initializationTask.Forget();
        while (!initializationTask.IsCompleted)
            world.RunFrame(realSeconds: 0);
        if (initializationTask.IsFaulted)
            throw initializationTask.Exception.InnerException!;
        var canvas = new SceneObject("Canvas").Add<Canvas>(canvas => canvas.Mode = CanvasMode.Overlay);
        canvas.Object.Add<CanvasScaler>();
        Screen = new SceneObject("Screen", canvas.Object) { Layer = Layers.UI };
        RectTransform.Of(Screen).Fill();
        // Panels looks up UIPanelService, so this line works only after the initialization has
        // succeeded.
        Panels.SafeArea!.AddCanvas(canvas, RectTransform.Of(Screen));
        Panels.SafeArea.Refresh(_debugLog: false);
    }

    /// <summary>
    /// Its two colors form the background behind the exhibit.
    /// </summary>
    public Camera Camera { get; }

    /// <summary>
    /// Fills the canvas and is handed to the safe area, so widgets belong below this object and not
    /// directly on the canvas.
    /// </summary>
    public SceneObject Screen { get; }
}
