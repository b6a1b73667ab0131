using Korvu.Engine.Audio;
using Korvu.Engine.Canvases;
using Korvu.Engine.Colliders;
using Korvu.Engine.Inputs;
using Korvu.Engine.Storage;
using Korvu.Engine.Tasks;
using Korvu.Engine.Tweens;

namespace Korvu.Engine.Scenes;

/// <summary>
/// Everything that lives in one running game: its scenes, its time, its routines. A host steps it once a frame:
/// the window in the game, the test's own hand elsewhere. Each thread that makes a world is that world's main thread.
/// </summary>
public sealed class World : IDisposable
{
    [ThreadStatic] static World? current;

    readonly Dictionary<string, Action<Scene>> builders = [];
    readonly List<SceneLoad> loads = [];
    readonly List<(EngineObject Target, double Due)> doomed = [];
    readonly List<Scene> scenes = [];
    readonly SynchronizationContext? before = SynchronizationContext.Current;

    /// <summary>Makes a world whose preferences live in a file, or without one in memory.</summary>
    public World(string? preferencesFile = null)
    {
        current = this;
        Clock = new GameClock();
        Audio = new AudioPlayer(Clock);
        MainThread = new MainThread(Clock);
        Preferences = new Preferences(Clock, preferencesFile);
        Device = new Device(preferencesFile is null ? null
            : Path.Combine(Path.GetDirectoryName(preferencesFile)!, "device"));
        Routines = new RoutineRunner(this);
        SynchronizationContext.SetSynchronizationContext(MainThread);
        Colliders = new ColliderSet(Stage);
        Pointer = new PointerRouter(Input, Screen, Canvases, Colliders, Clock);
        PersistentScene = new Scene(this, "Persistent");
        ActiveScene = new Scene(this, "Empty");
        scenes.Add(ActiveScene);
    }

    /// <summary>The world of this thread.</summary>
    public static World Current => current ?? throw new InvalidOperationException("No world runs on this thread.");

    public GameClock Clock { get; }

    public MainThread MainThread { get; }

    public Input Input { get; } = new();

    public Screen Screen { get; } = new();

    public Stage Stage { get; } = new();

    public CanvasSet Canvases { get; } = new();

    public ColliderSet Colliders { get; }

    /// <summary>What the pointer does on the canvases, and to the colliders behind them.</summary>
    public PointerRouter Pointer { get; }

    public TweenRunner Tweens { get; } = new();

    public AudioPlayer Audio { get; }

    public Preferences Preferences { get; }

    public Device Device { get; }

    public DeepLinks Links { get; } = new();

    /// <summary>Where new root objects go.</summary>
    public Scene ActiveScene { get; private set; }

    /// <summary>The loaded scenes in their order, without <see cref="PersistentScene"/>.</summary>
    public IReadOnlyList<Scene> Scenes => scenes;

    /// <summary>Its objects outlive every change of scene.</summary>
    public Scene PersistentScene { get; }

    public bool QuitRequested { get; private set; }

    /// <summary>
    /// Tells whether the window closes at once. Who says no asks the player, and quits if he means it.
    /// </summary>
    public Func<bool> MayClose { get; set; } = static () => true;

    internal RoutineRunner Routines { get; }

    internal Behaviours Behaviours { get; } = new();

    /// <summary>Raised when a scene has replaced or joined the others.</summary>
    public event Action<Scene>? SceneLoaded;

    /// <summary>Runs after the updates of all components, for what steps itself.</summary>
    public event Action? Updated;

    /// <summary>Runs between the last update and the end of the frame; the window draws here.</summary>
    public event Action? Drawing;

    /// <summary>Raised at the end of the game, before the preferences are written for the last time.</summary>
    public event Action? Ended;

    /// <summary>Makes a scene known by name; <paramref name="build"/> fills it with its objects.</summary>
    public void Register(string sceneName, Action<Scene> build) => builders[sceneName] = build;

    /// <summary>Loads a scene in the next frames, in place of the present ones or beside them.</summary>
    public SceneLoad Load(string sceneName, bool additive = false, bool allowActivation = true)
    {
        if (!builders.ContainsKey(sceneName))
            throw new ArgumentException($"There is no scene '{sceneName}'.", nameof(sceneName));
        var load = new SceneLoad(sceneName, additive) { AllowActivation = allowActivation };
        loads.Add(load);
        return load;
    }

    /// <summary>Runs one frame that took this many real seconds.</summary>
    public void Step(float realSeconds)
    {
        // A host may have put a context of its own on this thread meanwhile, and what a frame awaits has to come back
        // to the world.
        if (SynchronizationContext.Current != MainThread)
            SynchronizationContext.SetSynchronizationContext(MainThread);
        Clock.Advance(realSeconds);
        MainThread.Pump();
        ContinueLoads();
        Pointer.Update();
        Behaviours.Update(this);
        Guard(this, static world => world.Updated?.Invoke());
        Tweens.Step(Clock.Delta);
        Routines.Step();
        Behaviours.LateUpdate(this);
        Drawing?.Invoke();
        Routines.StepEndOfFrame();
        DestroyDue();
        Input.EndFrame();
        Preferences.SaveWhenDue();
    }

    /// <summary>The first active component of a type, whatever scene it is in.</summary>
    public T? Find<T>() where T : class => FindAll<T>().FirstOrDefault();

    public IEnumerable<T> FindAll<T>(bool includeInactive = false) where T : class =>
        AllRoots().SelectMany(root => root.AllInChildren<T>(includeInactive));

    /// <summary>The first active object of this name.</summary>
    public SceneObject? Find(string name)
    {
        return AllRoots().Select(Below).FirstOrDefault(found => found is not null);

        SceneObject? Below(SceneObject root) =>
            !root.IsActive ? null : root.Name == name ? root
            : root.Children.Select(Below).FirstOrDefault(found => found is not null);
    }

    /// <summary>Asks the host to end the game after this frame.</summary>
    public void Quit() => QuitRequested = true;

    /// <summary>The player closes the window. Whoever still has something to lose is asked first.</summary>
    public void Close()
    {
        if (MayClose())
            Quit();
    }

    /// <summary>Tells every component that the game ends, and takes the world apart.</summary>
    public void Dispose()
    {
        foreach (var component in FindAll<Component>(includeInactive: true).ToList())
            Guard(component, static c => c.OnQuit());
        foreach (var scene in scenes.Append(PersistentScene))
            scene.Unload();
        Guard(this, static world => world.Ended?.Invoke());
        Preferences.Save();
        SynchronizationContext.SetSynchronizationContext(before);
        if (current == this)
            current = null;
    }

    internal void DestroyLater(EngineObject target, float after) => doomed.Add((target, Clock.Now + after));

    /// <summary>Runs a hook; what it throws is logged, and the others go on.</summary>
    internal void Guard<T>(T subject, Action<T> hook)
    {
        try
        {
            hook(subject);
        }
        catch (Exception error) when (error is not AssetException)
        {
            Log.Unhandled(error);
        }
    }

    IEnumerable<SceneObject> AllRoots() => scenes.Append(PersistentScene).SelectMany(scene => scene.Roots);

    void ContinueLoads()
    {
        for (var i = 0; i < loads.Count; i++)
        {
            var load = loads[i];
            load.Prepared();
            if (!load.AllowActivation)
                continue;
            loads.RemoveAt(i--);
            Activate(load);
        }
    }

    void Activate(SceneLoad load)
    {
        if (!load.Additive)
        {
            foreach (var old in scenes)
                old.Unload();
            scenes.Clear();
        }
        var scene = new Scene(this, load.SceneName);
        scenes.Add(scene);
        if (!load.Additive)
            ActiveScene = scene;
        var active = ActiveScene;
        ActiveScene = scene;
        try
        {
            builders[load.SceneName](scene);
            ActiveScene = active;
            SceneLoaded?.Invoke(scene);
        }
        catch (Exception error) when (error is not AssetException)
        {
            ActiveScene = active;
            load.Fail(error);
            return;
        }
        load.Finish();
    }

    void DestroyDue()
    {
        for (var i = 0; i < doomed.Count; i++)
        {
            var (target, due) = doomed[i];
            if (due > Clock.Now)
                continue;
            doomed.RemoveAt(i--);
            if (target is SceneObject item)
                item.DestroyNow();
            else if (target is Component { Destroyed: false } component)
                component.Object.Drop(component);
        }
    }
}
