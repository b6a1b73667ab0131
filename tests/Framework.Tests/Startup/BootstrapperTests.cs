/*
 * Runs the start of the game framework frame by frame and checks in which order states, services
 * and errors appear. Bootstrap adds a GameFrameworkBootstrapper to a new scene object, and
 * StepUntil then runs frames until a condition holds. The two builder classes supply the states
 * Splash and Menu, whose callbacks write to the list events, and the tests read that list. Both
 * the list and the framework keep static state, so the constructor resets them before a test and
 * Dispose resets the framework again before the world goes.
 */
using Korvu.Engine.Diagnostics;
using Korvu.Engine.Scenes;
using Korvu.Framework.Tests.Services;
using Korvu.Utilities;
using Quorvell.GameFramework;

namespace Korvu.Framework.Tests.Startup;

public sealed class BootstrapperTests : IDisposable
{
    /// <summary>
    /// Static because the static Build methods write to it. xUnit creates a new instance of this
    /// class for each test, so the constructor has to empty the list.
    /// </summary>
    static readonly List<string> events = [];
    readonly World world = new();

    public BootstrapperTests()
    {
        events.Clear();
        GameFrameworkBootstrapper.ResetStatics();
    }

    public void Dispose()
    {
        FullScreenError.ClearErrorMessage();
        GameFrameworkBootstrapper.ResetStatics();
        world.Dispose();
    }

    [Fact]
    public void The_first_state_starts_before_the_services_and_the_next_after_them()
    {
        Bootstrap(new GameSettings { ServicePrefabs = [ServicePrefab.Create<Ticker>()] });
        // FirstBuilder and SecondBuilder, at the end of this file, add the states.
        Assert.Equal(["First builds", "Second builds", "enter Splash without services"], events);
        // The index ^1 would throw on an empty list, but the assertion above has just shown three
        // entries.
        StepUntil(() => events[^1] == "update Menu");
        Assert.True(GameFrameworkBootstrapper.FrameworkInitialised);
        Assert.Equal("Menu", GameFSM.FSM.CurrentStatePath);
        Assert.Null(FullScreenError.CurrentMessage);
    }

    [Fact]
    public void Destroying_the_bootstrapper_exits_the_current_state()
    {
        var bootstrapper = Bootstrap(new GameSettings { ServicePrefabs = [ServicePrefab.Create<Ticker>()] });
        StepUntil(() => events[^1] == "update Menu");
        bootstrapper.Object.DestroyNow();
        Assert.Equal("exit Menu", events[^1]);
    }

    [Fact]
    public void A_second_bootstrapper_does_not_disturb_the_first()
    {
        var settings = new GameSettings { ServicePrefabs = [ServicePrefab.Create<Ticker>()] };
        var firstBootstrapper = Bootstrap(settings);
        var secondBootstrapper = Bootstrap(settings);
        // The second bootstrapper disappears in a later frame, so the wait needs both conditions.
        StepUntil(() => GameFrameworkBootstrapper.FrameworkInitialised && !secondBootstrapper.IsAlive());
        Assert.Same(firstBootstrapper, GameFrameworkBootstrapper.Instance);
        Assert.DoesNotContain(events, text => text.StartsWith("exit"));
        // A second start of the state machine would enter Splash again and add this text twice.
        Assert.Single(events, "enter Splash without services");
    }

    [Fact]
    public void A_missing_service_prefab_shows_and_logs_one_error()
    {
        var errors = new List<string>();
        Log.MessageLogged += CollectError;
        // These settings hold no service prefab, yet Ticker is to be created in a normal start.
        Bootstrap(new GameSettings());
        StepUntil(() => FullScreenError.CurrentMessage is not null);
        Log.MessageLogged -= CollectError;

        Assert.Contains("Ticker is a component-based service", FullScreenError.CurrentMessage);
        Assert.Single(errors);
        Assert.False(GameFrameworkBootstrapper.FrameworkInitialised);
        // Splash is entered before the services are created, and its one way out is
        // GameStartupCompleteEvent, so a failed start stays there.
        Assert.Equal("Splash", GameFSM.FSM.CurrentStatePath);

        void CollectError(Engine.Diagnostics.LogLevel level, string message)
        {
            if (level == Engine.Diagnostics.LogLevel.Error)
                errors.Add(message);
        }
    }

    [Fact]
    public void Without_settings_nothing_starts()
    {
        // No frame is run here, because the error already appears while the component is being
        // added.
        Bootstrap(settings: null);
        Assert.Contains("gameSettings has not been set", FullScreenError.CurrentMessage);
        Assert.False(GameFSM.FSMReady);
    }

    /// <summary>
    /// The callback sets the settings before the component starts. The first part of the start runs
    /// inside Add, so events already has entries when this method returns.
    /// </summary>
    GameFrameworkBootstrapper Bootstrap(GameSettings? settings) =>
        new SceneObject("Bootstrapper")
            .Add<GameFrameworkBootstrapper>(bootstrapper => bootstrapper.GameSettings = settings);

    /// <summary>
    /// Checks the condition before each frame, so a condition that is already true runs none. After
    /// 100 frames of 0.1 seconds, the next check fails the test instead of looping forever.
    /// </summary>
    void StepUntil(Func<bool> isDone)
    {
        for (var frame = 0; !isDone(); frame++)
        {
            Assert.True(frame < 100, "The start never ends.");
            world.RunFrame(0.1f);
        }
    }

    // With the same call order, Build methods are called in the alphabetical order of their classes.
    static class SecondBuilder
    {
        [FSMContructor(_callOrder: 0)]
        static void Build(StateMachineConstructor constructor)
        {
            events.Add("Second builds");
            constructor.AddState(
                new State("Menu", _onUpdate: _ => events.Add("update Menu"), _onExit: _ => events.Add("exit Menu")));
        }
    }

    static class FirstBuilder
    {
        /// <summary>
        /// The transition can name Menu although SecondBuilder adds that state later, because names
        /// are resolved when the machine is constructed.
        /// </summary>
        [FSMContructor(_callOrder: 0)]
        static void Build(StateMachineConstructor constructor)
        {
            events.Add("First builds");
            constructor
                .AddTransitionOnEvent<GameStartupCompleteEvent>("Splash", "Menu")
                .AddState(new State("Splash", (_, _) =>
                    events.Add($"enter Splash with{(Service.TryGet<Ticker>() is null ? "out" : "")} services")))
                .SetStartState("Splash");
        }
    }
}
