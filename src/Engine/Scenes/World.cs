using Korvu.Engine.Audio;
using Korvu.Engine.Canvases;
using Korvu.Engine.Colliders;
using Korvu.Engine.Inputs;
using Korvu.Engine.Storage;
using Korvu.Engine.Tasks;
using Korvu.Engine.Tweens;

namespace Korvu.Engine.Scenes;

/// <summary>Everything in a running game. The thread that creates a world becomes its main thread.</summary>
public sealed class World : IDisposable
{
    [ThreadStatic] static World? current;

    readonly Dictionary<string, Action<Scene>> sceneBuilders = [];
    readonly List<SceneLoad> pendingLoads = [];
    readonly List<(EngineObject Target, double DueTime)> pendingDestructions = [];
    readonly List<Scene> scenes = [];
    readonly SynchronizationContext? previousContext = SynchronizationContext.Current;

    public World(string? preferencesFile = null)
    {
        current = this;
        Clock = new GameClock();
        Audio = new AudioPlayer(Clock);
        MainThread = new MainThread(Clock);
        Preferences = new Preferences(Clock, preferencesFile);
        DeviceIdentity = new DeviceIdentity(preferencesFile is null ? null
            : Path.Combine(Path.GetDirectoryName(preferencesFile)!, "device"));
        Routines = new RoutineRunner(this);
        SynchronizationContext.SetSynchronizationContext(MainThread);
        Colliders = new ColliderSet(Stage);
        Pointer = new PointerRouter(Input, Screen, Canvases, Colliders, Clock);
        PersistentScene = new Scene(this, "Persistent");
        ActiveScene = new Scene(this, "Empty");
        scenes.Add(ActiveScene);
    }

    public static World Current => current ?? throw new InvalidOperationException("No world runs on this thread.");

    public GameClock Clock { get; }

    public MainThread MainThread { get; }

    public Input Input { get; } = new();

    public Screen Screen { get; } = new();

    /// <summary>The cameras and renderers.</summary>
    public Stage Stage { get; } = new();

    public CanvasSet Canvases { get; } = new();

    public ColliderSet Colliders { get; }

    public PointerRouter Pointer { get; }

    public TweenRunner Tweens { get; } = new();

    public AudioPlayer Audio { get; }

    public Preferences Preferences { get; }

    public DeviceIdentity DeviceIdentity { get; }

    public DeepLinks DeepLinks { get; } = new();

    /// <summary>The scene to which new objects without a parent are added.</summary>
    public Scene ActiveScene { get; private set; }

    /// <summary>All loaded scenes except <see cref="PersistentScene"/>.</summary>
    public IReadOnlyList<Scene> Scenes => scenes;

    public Scene PersistentScene { get; }

    public bool IsQuitRequested { get; private set; }

    /// <summary>
    /// Decides whether the window can close immediately. To ask the player first, return false and call
    /// <see cref="Quit"/> later.
    /// </summary>
    public Func<bool> CanClose { get; set; } = static () => true;

    internal RoutineRunner Routines { get; }

    internal ComponentRunner ActiveComponents { get; } = new();

    public event Action<Scene>? SceneLoaded;

    /// <summary>Raised between <c>Update</c> and <c>LateUpdate</c> of all components.</summary>
    public event Action? Updated;

    public event Action? Drawing;

    public event Action? Ended;

    public void Register(string sceneName, Action<Scene> buildScene) => sceneBuilders[sceneName] = buildScene;

    /// <summary>
    /// The scene appears in the next frame, or later if <see cref="SceneLoad.AllowActivation"/> is still false.
    /// </summary>
    /// <param name="additive">Whether the other scenes stay.</param>
    public SceneLoad LoadScene(string sceneName, bool additive = false, bool allowActivation = true)
    {
        if (!sceneBuilders.ContainsKey(sceneName))
            throw new ArgumentException($"There is no scene '{sceneName}'.", nameof(sceneName));
        var load = new SceneLoad(sceneName, additive) { AllowActivation = allowActivation };
        pendingLoads.Add(load);
        return load;
    }

    public void RunFrame(float realSeconds)
    {
        // Code after an `await` must continue on this thread, even if a test framework has replaced the context.
        if (SynchronizationContext.Current != MainThread)
            SynchronizationContext.SetSynchronizationContext(MainThread);
        Clock.Advance(realSeconds);
        MainThread.RunPendingWork();
        ContinueLoads();
        Pointer.Update();
        ActiveComponents.Update(this);
        CallSafely(this, static world => world.Updated?.Invoke());
        Tweens.Step(Clock.Delta);
        Routines.StepAll();
        ActiveComponents.LateUpdate(this);
        Drawing?.Invoke();
        Routines.StepEndOfFrame();
        DestroyPending();
        Input.EndFrame();
        Preferences.SaveWhenDue();
    }

    public T? Find<T>() where T : class => FindAll<T>().FirstOrDefault();

    public IEnumerable<T> FindAll<T>(bool includeInactive = false) where T : class =>
        AllRoots().SelectMany(root => root.GetAllInChildren<T>(includeInactive));

    /// <summary>The first active object with this name.</summary>
    public SceneObject? Find(string name)
    {
        return AllRoots().Select(FindWithin).FirstOrDefault(found => found is not null);

        SceneObject? FindWithin(SceneObject item) =>
            !item.IsActive ? null : item.Name == name ? item
            : item.Children.Select(FindWithin).FirstOrDefault(found => found is not null);
    }

    public void Quit() => IsQuitRequested = true;

    /// <summary>Called when the player closes the window.</summary>
    public void Close()
    {
        if (CanClose())
            Quit();
    }

    public void Dispose()
    {
        foreach (var component in FindAll<Component>(includeInactive: true).ToList())
            CallSafely(component, static c => c.OnQuit());
        foreach (var scene in scenes.Append(PersistentScene))
            scene.Unload();
        CallSafely(this, static world => world.Ended?.Invoke());
        Preferences.Save();
        SynchronizationContext.SetSynchronizationContext(previousContext);
        if (current == this)
            current = null;
    }

    internal void DestroyLater(EngineObject target, float delay) =>
        pendingDestructions.Add((target, Clock.Now + delay));

    /// <summary>Logs exceptions, so that the game continues. Only a missing or damaged file ends the game.</summary>
    internal void CallSafely<T>(T subject, Action<T> method)
    {
        try
        {
            method(subject);
        }
        catch (Exception error) when (error is not AssetException)
        {
            Log.UnhandledError(error);
        }
    }

    IEnumerable<SceneObject> AllRoots() => scenes.Append(PersistentScene).SelectMany(scene => scene.RootObjects);

    void ContinueLoads()
    {
        for (var i = 0; i < pendingLoads.Count; i++)
        {
            var load = pendingLoads[i];
            load.MarkReadyToActivate();
            if (!load.AllowActivation)
                continue;
            pendingLoads.RemoveAt(i--);
            Activate(load);
        }
    }

    void Activate(SceneLoad load)
    {
        if (!load.IsAdditive)
        {
            foreach (var oldScene in scenes)
                oldScene.Unload();
            scenes.Clear();
        }
        var scene = new Scene(this, load.SceneName);
        scenes.Add(scene);
        var finalActiveScene = load.IsAdditive ? ActiveScene : scene;
        // New objects are added to the active scene, so the new scene is active while its objects are created.
        ActiveScene = scene;
        try
        {
            sceneBuilders[load.SceneName](scene);
            ActiveScene = finalActiveScene;
            SceneLoaded?.Invoke(scene);
        }
        catch (Exception error) when (error is not AssetException)
        {
            ActiveScene = finalActiveScene;
            load.Fail(error);
            return;
        }
        load.Finish();
    }

    void DestroyPending()
    {
        for (var i = 0; i < pendingDestructions.Count; i++)
        {
            var (target, dueTime) = pendingDestructions[i];
            if (dueTime > Clock.Now)
                continue;
            pendingDestructions.RemoveAt(i--);
            if (target is SceneObject item)
                item.DestroyNow();
            else if (target is Component { IsDestroyed: false } component)
                component.Object.RemoveComponent(component);
        }
    }
}
