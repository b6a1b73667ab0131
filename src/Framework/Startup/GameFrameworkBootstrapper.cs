/*
 * Brings the game up in a fixed order and drives its root state machine. ResetStatics must run
 * first, since it prepares the static state that the rest relies on. OnCreate claims the single
 * instance and, unless InitOnCreate is off, calls StartUp, which runs InitFrameworkAsync: build
 * the machine, start it, initialise the services, complete the shared task and fire the event. As
 * soon as the machine is set, Update forwards each frame to it; OnDestroy stops it.
 */
using System.Reflection;
using Korvu.Utilities;
using Quorvell.Events;

namespace Quorvell.GameFramework;

/// <summary>Starts the game's services and its root state machine.</summary>
public sealed class GameFrameworkBootstrapper : Component
{
    static TaskCompletionSource initialisation = MainThread.CreateCompletionSource();

    public static bool FrameworkInitialised => initialisation.Task.IsCompleted;

    public static Task Initialised => initialisation.Task;

    public static GameFrameworkBootstrapper? Instance { get; private set; }

    public GameSettings? GameSettings { get; set; }

    public bool InitOnCreate { get; set; } = true;

    /// <summary>Must be called before the first scene is loaded.</summary>
    public static void ResetStatics()
    {
        // A task taken from Initialised before this line stays bound to the old source, so callers
        // must ask for it after the reset.
        initialisation = MainThread.CreateCompletionSource();
        GameFSM.SetGameFSM(null);
        ServiceProvider.Init();
        EventManager.Init();
        ThreadUtilities.RecordEngineMainThread();
    }

    /// <summary>Fills the cache of <see cref="ScannedAssembly"/>. Can be called on any thread.</summary>
    public static void ScanAssemblies()
    {
        foreach (var assembly in ScannedAssembly.FindAssemblies())
            ScannedAssembly.Get(assembly);
    }

    /// <summary>The first state cannot use services, because the state machine starts before them.</summary>
    public async Task InitFrameworkAsync(GameSettings _gameSettings)
    {
        var provider = new ServiceProvider(_gameSettings, _injectStaticDependencies: true);
        var machine = ConstructFSM(_gameSettings, provider.FSMBuildMethods).Construct("GameFrameworkRoot");
        GameFSM.SetGameFSM(machine);
        if (_gameSettings.FSMVerboseLogging)
            machine.SetLogLevel(LogLevel.Verbose);
        if (_gameSettings.DrawDebugFSMData)
            new SceneObject("State path", Object).Add<StatePathLabel>();
        machine.StartStateMachine();

        // Update already drives the machine during these two waits, so the first state can run
        // while the services start.
        await World.Current.MainThread.WaitUntilFrameHasTimeLeft();
        await provider.InitServicesAsync();
        // Completed before the event is fired, so its listeners already find FrameworkInitialised
        // true.
        initialisation.TrySetResult();
        EventManager.Fire(this, new GameStartupCompleteEvent());
    }

    /// <summary>
    /// Null or an empty list requires nothing and gives true. Only direct states of the machine
    /// count, not those of nested machines.
    /// </summary>
    internal static bool HasStates(StateMachine _fsm, IEnumerable<string>? _requiredStates) =>
        _requiredStates is null || _requiredStates.All(name => _fsm.States.Any(state => state.Name == name));

    protected override void OnCreate()
    {
        if (Instance.IsAlive())
        {
            QVLog.Error("The game has started already; this second bootstrapper goes.",
                nameof(GameFrameworkBootstrapper));
            Object.Destroy();
            return;
        }
        Instance = this;
        Object.KeepAcrossScenes();
        if (InitOnCreate)
            StartUp().FireAndForget();
    }

    protected override void Update()
    {
        // A rejected second bootstrapper never becomes Instance, so it must not update the machine
        // a second time per frame.
        if (Instance == this && GameFSM.FSMReady)
            GameFSM.FSM.UpdateStateMachine();
    }

    protected override void OnDestroy()
    {
        if (Instance == this && GameFSM.FSMReady)
            GameFSM.FSM.StopStateMachine();
    }

    async Task StartUp()
    {
        try
        {
            await InitFrameworkAsync(
                GameSettings
                    ?? throw new InvalidOperationException(
                        "gameSettings has not been set on GameFrameworkBootstrapper component"));
        }
        catch (Exception error)
        {
            FullScreenError.ShowErrorMessage($"The game could not start.\n\n{error.Message}");
            throw;
        }
    }

    static StateMachineConstructor ConstructFSM(GameSettings settings, IEnumerable<MethodInfo> methods)
    {
        var buildMethods = methods.ToList();
        // All signatures are checked before the first method runs, so a wrong one stops the start
        // before any state is added.
        buildMethods.ForEach(CheckBuildMethod);
        if (settings.FrameworkBootstrapperLogging >= LogLevel.Standard)
            QVLog.Log($"Constructing Game FSM, Found {buildMethods.Count} FSM constructor methods",
                nameof(GameFrameworkBootstrapper));

        var constructor = new StateMachineConstructor();
        // The type name breaks ties, which keeps the order the same in each run: order 5 comes
        // first, then two methods with order 10 on types A and B, in that order.
        foreach (var method in buildMethods
            .OrderBy(static method => method.GetCustomAttribute<FSMContructorAttribute>()!.CallOrder)
            .ThenBy(static method => method.DeclaringType!.Name, StringComparer.Ordinal))
        {
            try
            {
                // Without a wrapper exception, StartUp can show the message of the real error.
                method.Invoke(null, BindingFlags.DoNotWrapExceptions, null, [constructor], null);
            }
            catch
            {
                QVLog.Error(
                    $"Invalid state machine constructor method detected: {method.Name}, "
                    + "must have single parameter of type StateMachineConstructor",
                    nameof(GameFrameworkBootstrapper));
                throw;
            }
        }
        return constructor;
    }

    static void CheckBuildMethod(MethodInfo method)
    {
        if (method.GetParameters() is not [var parameter] || parameter.ParameterType != typeof(StateMachineConstructor))
            throw new InvalidOperationException(
                $"FSM Constructor method {method.Name} on {method.DeclaringType!.Name} must have a single parameter "
                + "taking a StateMachineConstructor object");
    }
}
