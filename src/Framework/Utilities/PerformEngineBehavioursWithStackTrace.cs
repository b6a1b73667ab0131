namespace Quorvell;

/// <summary>
/// Destroys objects, unless they are null or already destroyed. Despite its name, it records no stack traces.
/// Currently unused: <c>SceneObject</c> has methods for this.
/// </summary>
public static class PerformEngineBehavioursWithStackTrace
{
    /// <summary>Destroys the object at the end of the frame, or after <paramref name="t"/> seconds.</summary>
    public static void Destroy(EngineObject? obj, float t = 0)
    {
        if (obj.NullIfDestroyed() is SceneObject item)
            item.Destroy(t);
        else if (obj.NullIfDestroyed() is Component component)
            component.Destroy(t);
    }

    public static void DestroyImmediate(EngineObject? obj)
    {
        if (obj.NullIfDestroyed() is SceneObject item)
            item.DestroyNow();
        else if (obj.NullIfDestroyed() is Component component)
            component.DestroyNow();
    }

    /// <summary>The second parameter has no effect.</summary>
    public static void DestroyImmediate(EngineObject? obj, bool allowDestroyingAssets) => DestroyImmediate(obj);

    public static string GetDestroyedStackTrace(EngineObject? obj) => "";
}
