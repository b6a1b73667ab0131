/*
 * Runs routines on a scene object of its own that survives scene changes, optionally under a key
 * that admits one routine at a time. Instance creates the host on first use and again if it has
 * been destroyed, and then forgets the routines of the old host. StartRegisteredCoroutine replaces
 * a running routine with the same key unless told to throw.
 */
namespace Quorvell.Async;

/// <summary>Currently unused. The game uses <c>GlobalCoroutine</c>.</summary>
public static class CoroutineRunner
{
    static readonly Dictionary<object, Routine> registeredCoroutines = [];
    static RunningMan? runner;

    static RunningMan Instance
    {
        get
        {
            if (!runner.IsAlive())
            {
                registeredCoroutines.Clear();
                var runnerObject = new SceneObject("CoroutineRunner");
                runnerObject.KeepAcrossScenes();
                runner = runnerObject.Add<RunningMan>();
            }
            return runner;
        }
    }

    public static Routine StartCoroutine(IEnumerator _routine) => Instance.StartRoutine(_routine);

    public static void StopCoroutine(Routine? _coroutine) => _coroutine?.Stop();

    public static bool HasRegisteredCoroutine(object _key) =>
        registeredCoroutines.TryGetValue(_key, out var routine) && !routine.IsDone;

    public static Routine StartRegisteredCoroutine(object _key, IEnumerator _routine, bool _throwOnDuplicate = false)
    {
        if (_throwOnDuplicate && HasRegisteredCoroutine(_key))
            throw new OperationCanceledException(
                $"Coroutine Runner attempted to start another coroutine for the registering object '{_key}'");
        // The host comes first because creating a new one clears the dictionary.
        var host = Instance;
        StopRegisteredCoroutine(_key);
        // Finished routines stay in the dictionary, so each start sweeps them out. Removing
        // entries while enumerating a Dictionary is allowed, but adding one would break the loop.
        foreach (var (key, routine) in registeredCoroutines)
            if (routine.IsDone)
                registeredCoroutines.Remove(key);
        return registeredCoroutines[_key] = host.StartRoutine(_routine);
    }

    public static bool StopRegisteredCoroutine(object _key)
    {
        // A finished routine is removed too, but the result is false because nothing had to be
        // stopped.
        if (!registeredCoroutines.Remove(_key, out var routine) || routine.IsDone)
            return false;
        routine.Stop();
        return true;
    }

    public sealed class RunningMan : Component
    {
        public static bool ApplicationHasQuit { get; private set; }

        protected override void OnCreate() => ApplicationHasQuit = false;

        protected override void OnQuit() => ApplicationHasQuit = true;
    }
}
