/*
 * Starts a panel service inside a world and runs frames until its asynchronous initialisation
 * ends, so that a test receives a service that is ready. Statics are reset before the start and
 * again on disposal, which keeps one fixture's service out of the next.
 */
using Korvu.Game.Startup;

namespace Korvu.Game.Tests.UI;

/// <summary>A world in which the panel service is the only running service.</summary>
sealed class PanelFixture : IDisposable
{
    public PanelFixture(params UIPanelReference[] panels)
        : this(new UIPanelSettings { DefaultCanvas = new("UI"), PanelPrefabs = panels }) { }

    public PanelFixture(UIPanelSettings settings, World? world = null)
    {
        World = world ?? new World();
        LocalisationSetup.ConnectTextsTo(World);
        GameFrameworkBootstrapper.ResetStatics();
        var gameSettings = new GameSettings { ServicePrefabs = [GamePanels.CreatePrefab(settings)] };
        var initialization = new ServiceProvider([typeof(UIPanelService)], _includeTestServices: false,
            _injectStaticDependencies: false, gameSettings).InitServicesAsync();
        initialization.Forget();
        // Zero-length frames let the start-up continue without advancing time; blocking on the
        // task would stop those frames.
        while (!initialization.IsCompleted)
            World.RunFrame(0);
        // Rethrows the inner exception, so that tests can check its own type instead of
        // AggregateException.
        if (initialization.IsFaulted)
            throw initialization.Exception.InnerException!;
        Panels = Service.Get<UIPanelService>();
    }

    public World World { get; }

    public UIPanelService Panels { get; }

    public void RunFrame(float seconds = 1 / 60f) => World.RunFrame(seconds);

    public void Dispose()
    {
        GameFrameworkBootstrapper.ResetStatics();
        World.Dispose();
    }
}
