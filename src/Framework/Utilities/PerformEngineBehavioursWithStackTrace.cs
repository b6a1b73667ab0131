/*
 * Destroys scene objects and components, either after a delay or immediately. NullIfDestroyed
 * comes before each type test, so null and already destroyed objects match neither branch and
 * nothing happens. Other kinds of engine objects are left alone.
 */
namespace Quorvell;

/// <summary>Destroys objects that still exist. Despite its name, this class records no stack traces.</summary>
public static class PerformEngineBehavioursWithStackTrace
{
    public static void Destroy(EngineObject? obj, float delaySeconds = 0)
    {
        if (obj.NullIfDestroyed() is SceneObject sceneObject)
            sceneObject.Destroy(delaySeconds);
        else if (obj.NullIfDestroyed() is Component component)
            component.Destroy(delaySeconds);
    }

    public static void DestroyImmediate(EngineObject? obj)
    {
        if (obj.NullIfDestroyed() is SceneObject sceneObject)
            sceneObject.DestroyNow();
        else if (obj.NullIfDestroyed() is Component component)
            component.DestroyNow();
    }

    /// <summary>
    /// The flag has no effect, and the call behaves like the overload without it.
    /// </summary>
    public static void DestroyImmediate(EngineObject? obj, bool allowDestroyingAssets) => DestroyImmediate(obj);

    public static string GetDestroyedStackTrace(EngineObject? obj) => "";
}
