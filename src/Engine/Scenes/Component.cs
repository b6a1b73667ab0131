/*
 * Manages the life cycle of a behaviour. Refresh compares the wanted state, from Enabled and the
 * object's activity, with IsActiveAndEnabled and calls the hooks for a change. TearDown uses the
 * same path to disable the component before it is destroyed. The hooks run through
 * World.CallSafely.
 */
using System.Collections;

namespace Korvu.Engine.Scenes;

/// <summary>
/// A behaviour of a scene object. <see cref="OnCreate"/> is called when the object becomes active for the first time,
/// and <see cref="Start"/> before the first <see cref="Update"/>.
/// </summary>
public abstract class Component : EngineObject
{
    bool enabled = true;
    bool wasOnCreateCalled;
    internal bool WasStartCalled;

    /// <summary>
    /// Must be set before World, Time or Refresh is used, as they all go through it.
    /// </summary>
    public SceneObject Object { get; internal set; } = null!;

    public World World => Object.Scene.World;

    public GameClock Time => World.Clock;

    public bool Enabled
    {
        get => enabled;
        set
        {
            enabled = value;
            Refresh();
        }
    }

    public bool IsActiveAndEnabled { get; private set; }

    protected virtual void OnCreate() { }

    protected virtual void OnEnable() { }

    protected internal virtual void Start() { }

    protected internal virtual void Update() { }

    protected internal virtual void LateUpdate() { }

    protected virtual void OnDisable() { }

    protected virtual void OnDestroy() { }

    protected internal virtual void OnQuit() { }

    /// <summary>
    /// Starts a routine, whose first step runs immediately. The routine stops when the object becomes inactive or the
    /// component is destroyed.
    /// </summary>
    public Routine StartRoutine(IEnumerator steps)
    {
        // Enabled is not checked, so a disabled component on an active object can start routines.
        if (!Object.IsActive || IsDestroyed)
        {
            Log.Error($"A routine cannot start on '{Object.Name}', which is inactive.");
            return Routine.DoneRoutine;
        }
        return World.Routines.Start(this, steps);
    }

    public void StopRoutine(Routine? routine) => routine?.Stop();

    public T? Get<T>() where T : class => Object.Get<T>();

    public void Destroy(float after = 0) => World.DestroyLater(this, after);

    public void DestroyNow()
    {
        if (!IsDestroyed)
            Object.RemoveComponent(this);
    }

    internal void Refresh()
    {
        if (IsDestroyed)
            return;
        // Depends only on the object, so OnCreate also runs for a disabled component.
        if (Object.IsActive && !wasOnCreateCalled)
        {
            wasOnCreateCalled = true;
            World.CallSafely(this, static c => c.OnCreate());
        }

        // Evaluated after OnCreate, which may have changed Enabled or destroyed the component.
        var isNowActiveAndEnabled = enabled && Object.IsActive;
        if (isNowActiveAndEnabled == IsActiveAndEnabled || IsDestroyed)
            return;
        // Stored before the hooks run, so that a Refresh from within OnEnable or OnDisable sees
        // the new state and does not repeat the call.
        IsActiveAndEnabled = isNowActiveAndEnabled;
        if (IsActiveAndEnabled)
        {
            World.ActiveComponents.Add(this);
            World.CallSafely(this, static c => c.OnEnable());
        }
        else
        {
            World.ActiveComponents.Remove(this);
            World.CallSafely(this, static c => c.OnDisable());
        }
    }

    internal void TearDown()
    {
        if (IsDestroyed)
            return;
        // Refresh ignores destroyed components, so disabling has to come before IsDestroyed is
        // set. Otherwise OnDisable would be skipped and the component would stay in
        // ActiveComponents.
        enabled = false;
        Refresh();
        // Comes after OnDisable, so routines started there are stopped too.
        World.Routines.StopAll(this);
        IsDestroyed = true;
        // A component whose object was never active gets no OnDestroy, as it had no OnCreate.
        if (wasOnCreateCalled)
            World.CallSafely(this, static c => c.OnDestroy());
    }
}
