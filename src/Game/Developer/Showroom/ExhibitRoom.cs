/*
 * Sets up a world in which one exhibit can run without a server. The constructor does everything
 * before it returns: it registers assets, starts the services by running frames until their
 * initialization ends, and then builds the canvas. The order matters, because the safe area is
 * reached through the panel service, which exists only after the initialization. If a service
 * fails to start, the constructor throws.
 */
using Korvu.Game.Audio;
using Korvu.Game.Battle.Match;
using Korvu.Game.Startup;
using Korvu.Game.UI.Alerts;
using Korvu.Game.UI.Tweening.Slots;

namespace Korvu.Game.Developer.Showroom;

/// <summary>An empty world for one exhibit. Cards, texts and panels work, but there is no server.</summary>
sealed class ExhibitRoom : OpenedExhibit
{
    public ExhibitRoom(World world) : base(world)
    {
        LocalisationSetup.Connect(world);
        // Static state outlives a world, so it is reset before new services start.
        GameFrameworkBootstrapper.ResetStatics();
        QVTween.Init(world);
        FrameworkAssets.Register();
        Creatures.Assembly.TraitTemplates.Register();
        Screens.Shop.ShopItemPictures.Register();
        Camera = new SceneObject("Camera")
            .Add<Camera>(camera => (camera.TopColor, camera.BottomColor) =
                (Color.Parse("#F2B48C"), Color.Parse("#8E5A7C")));
        var settings = new GameSettings
        {
            ServicePrefabs = [GamePanels.StandalonePrefab, TextAlertService.Prefab, ServicePrefab.Create<CardService>(),
                ServicePrefab.Create<KorvuService>(),
                AudioService.Prefab],
        };
        // Lists the services to start. An exhibit that needs another one requires an entry here,
        // and possibly a prefab in the settings above.
        Type[] services = [typeof(CardService), typeof(KorvuService), typeof(AbilityService), typeof(CardBackService),
            typeof(CardPackService), typeof(AIMastersService), typeof(QuestsService), typeof(RewardService),
            typeof(ChestService), typeof(SimulatedPlayerService), typeof(TextAlertService), typeof(AudioService),
            typeof(UIPanelService)];
        new SceneObject("Settings").Add<SettingsManager>(manager => manager.GameSettings = settings);
        var initialization = new ServiceProvider(
            services, _includeTestServices: true, _injectStaticDependencies: false, settings).InitServicesAsync();
        initialization.Forget();
        // The initialization is asynchronous and may wait for frames, so blocking here could hang.
        // A step of 0 seconds lets it continue without advancing the time of the world.
        while (!initialization.IsCompleted)
            world.RunFrame(0);
        // Throws the actual cause instead of the AggregateException in which the task wraps it.
        if (initialization.IsFaulted)
            throw initialization.Exception.InnerException!;
        var canvas = new SceneObject("Canvas").Add<Canvas>(canvas => canvas.Mode = CanvasMode.Overlay);
        canvas.Object.Add<CanvasScaler>();
        Screen = new SceneObject("Screen", canvas.Object) { Layer = Layers.UI };
        RectTransform.Of(Screen).Fill();
        // Adapts the canvas to the shape of the window.
        Panels.SafeArea!.AddCanvas(canvas, RectTransform.Of(Screen));
        // Applies the safe area at once, so that the exhibit starts with the right layout.
        Panels.SafeArea.Refresh(_debugLog: false);
    }

    /// <summary>The camera for 3D exhibits. It looks at the origin from the front.</summary>
    public Camera Camera { get; }

    /// <summary>The parent object for widgets, with 1920 x 1080 units.</summary>
    public SceneObject Screen { get; }
}
