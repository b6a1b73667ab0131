using Korvu.Engine.Diagnostics;
using Korvu.Engine.Scenes;
using Korvu.Framework.Tests.Services;
using Korvu.Utilities;
using Quorvell.GameFramework;

namespace Korvu.Framework.Tests.Startup;

public sealed class BootstrapperTests : IDisposable
{
    static readonly List<string> log = [];
    readonly World world = new();

    public BootstrapperTests()
    {
        log.Clear();
        GameFrameworkBootstrapper.ResetStatics();
    }

    public void Dispose()
    {
        FullScreenError.ClearErrorMessage();
        GameFrameworkBootstrapper.ResetStatics();
        world.Dispose();
    }

    [Fact]
    public void The_root_state_machine_starts_before_the_services_and_continues_when_they_are_ready()
    {
        var bootstrapper = Bootstrap(new GameSettings { ServicePrefabs = [ServicePrefab.Create<Ticker>()] });
        Assert.Equal(["First builds", "Second builds", "enter Splash without services"], log);
        StepUntil(() => log[^1] == "update Menu");
        Assert.True(GameFrameworkBootstrapper.FrameworkInitialised);
        Assert.Equal("Menu", GameFSM.FSM.CurrentStatePath);
        Assert.Null(FullScreenError.CurrentMessage);

        bootstrapper.Object.DestroyNow();
        Assert.Equal("exit Menu", log[^1]);
    }

    [Fact]
    public void A_second_bootstrapper_is_destroyed_and_does_not_disturb_the_first()
    {
        var settings = new GameSettings { ServicePrefabs = [ServicePrefab.Create<Ticker>()] };
        var first = Bootstrap(settings);
        var second = Bootstrap(settings);
        StepUntil(() => GameFrameworkBootstrapper.FrameworkInitialised && !second.IsAlive());
        Assert.Same(first, GameFrameworkBootstrapper.Instance);
        Assert.DoesNotContain(log, line => line.StartsWith("exit"));
        Assert.Single(log, "enter Splash without services");
    }

    [Fact]
    public void A_failed_start_is_shown_to_the_player_and_logged_once()
    {
        var errors = new List<string>();
        Log.MessageLogged += CollectError;
        Bootstrap(new GameSettings());
        StepUntil(() => FullScreenError.CurrentMessage is not null);
        Log.MessageLogged -= CollectError;

        Assert.Contains("Ticker is a component-based service", FullScreenError.CurrentMessage);
        Assert.Single(errors);
        Assert.False(GameFrameworkBootstrapper.FrameworkInitialised);
        Assert.Equal("Splash", GameFSM.FSM.CurrentStatePath);

        void CollectError(Engine.Diagnostics.LogLevel level, string line)
        {
            if (level == Engine.Diagnostics.LogLevel.Error)
                errors.Add(line);
        }
    }

    [Fact]
    public void Without_settings_nothing_starts()
    {
        Bootstrap(null);
        Assert.Contains("gameSettings has not been set", FullScreenError.CurrentMessage);
        Assert.False(GameFSM.FSMReady);
    }

    GameFrameworkBootstrapper Bootstrap(GameSettings? settings) =>
        new SceneObject("Bootstrapper")
            .Add<GameFrameworkBootstrapper>(bootstrapper => bootstrapper.GameSettings = settings);

    void StepUntil(Func<bool> isDone)
    {
        for (var frame = 0; !isDone(); frame++)
        {
            Assert.True(frame < 100, "The start never ends.");
            world.RunFrame(0.1f);
        }
    }

    // Both Build methods have the call order 0, so they are called in the order of their class names.
    static class Second
    {
        [FSMContructor(0)]
        static void Build(StateMachineConstructor constructor)
        {
            log.Add("Second builds");
            constructor.AddState(new State("Menu", null, _ => log.Add("update Menu"), _ => log.Add("exit Menu")));
        }
    }

    static class First
    {
        [FSMContructor(0)]
        static void Build(StateMachineConstructor constructor)
        {
            log.Add("First builds");
            constructor
                .AddTransitionOnEvent<GameStartupCompleteEvent>("Splash", "Menu")
                .AddState(new State("Splash", (_, _) =>
                    log.Add($"enter Splash with{(Service.TryGet<Ticker>() is null ? "out" : "")} services")))
                .SetStartState("Splash");
        }
    }
}
