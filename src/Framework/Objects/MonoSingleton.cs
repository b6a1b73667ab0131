/*
 * Registers one living component per type T and rejects further ones. Two paths lead there:
 * OnCreate registers the component itself, and the Instance getter searches the world if it is
 * read earlier. Where a path runs Initialise, it registers the component only if that succeeds.
 * Shutdown undoes both steps.
 */
namespace Quorvell.Singleton;

/// <summary>A component that exists only once in the game. Additional instances are destroyed.</summary>
public abstract class MonoSingleton<T> : Component where T : MonoSingleton<T>
{
    static T? _instance;

    /// <summary>
    /// Initialise reads this, so a subclass has to change it before then.
    /// </summary>
    protected bool preventDestroyOnLoad = true;

    /// <summary>Null if no instance exists or its initialisation fails.</summary>
    public static T? Instance
    {
        get
        {
            if (HasInstance)
                return _instance;
            if (World.Current.Find<T>() is not { } found)
            {
                QVLog.Error($"Found no instance of {typeof(T).Name} in scene");
                return null;
            }
            // Initialise returns false if it has already run, so Initialised is checked first.
            if (found.Initialised || found.Initialise())
                return _instance = found;
            found.LogInitialisationError();
            return null;
        }
    }

    public static bool HasInstance => _instance.IsAlive();

    public static bool ApplicationIsClosing { get; private set; }

    public bool Initialised { get; protected set; }

    /// <summary>
    /// If false, OnCreate registers the component uninitialised; the Instance getter still
    /// initialises one that it finds itself.
    /// </summary>
    public virtual bool AutoInitialise => true;

    public virtual bool Initialise()
    {
        if (Initialised)
            return false;
        if (preventDestroyOnLoad)
            Object.KeepAcrossScenes();
        return Initialised = true;
    }

    public virtual void Shutdown()
    {
        if (!Initialised)
            return;
        if (_instance == this)
            _instance = null;
        Initialised = false;
    }

    protected override void OnCreate()
    {
        // The Instance getter may have registered and initialised this component already.
        if (_instance == this)
            return;
        if (HasInstance)
        {
            QVLog.Error($"Duplicate instance of the singleton class [{GetType()}]. Destroying additional copy...");
            Object.Destroy();
        }
        else if (AutoInitialise && !Initialise())
        {
            LogInitialisationError();
        }
        else
        {
            _instance = (T)this;
        }
    }

    protected override void OnDestroy()
    {
        // OnCreate doesn't initialise a duplicate, so destroying that copy doesn't run its
        // Shutdown.
        if (Initialised)
            Shutdown();
    }

    protected override void OnQuit() => ApplicationIsClosing = true;

    void LogInitialisationError() =>
        QVLog.Error($"Unable to initialise the singleton object [{Object.Name} ({typeof(T).Name})]");
}
