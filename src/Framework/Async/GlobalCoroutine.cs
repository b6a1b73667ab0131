namespace Quorvell.GameFramework;

/// <summary>
/// Runs routines for classes that are not components, and routines that must continue when a screen closes.
/// </summary>
public sealed class GlobalCoroutine : Component
{
    static GlobalCoroutine? _instance;

    static GlobalCoroutine Instance
    {
        get
        {
            if (!_instance.IsAlive())
            {
                var hostObject = new SceneObject("Quorvell.GlobalCoroutines");
                hostObject.KeepAcrossScenes();
                _instance = hostObject.Add<GlobalCoroutine>();
            }
            return _instance;
        }
    }

    public static Routine StartGlobalCoroutine(IEnumerator _coroutine) => Instance.StartRoutine(_coroutine);

    public static void StopGlobalCoroutine(Routine? _coroutine) => _coroutine?.Stop();
}
