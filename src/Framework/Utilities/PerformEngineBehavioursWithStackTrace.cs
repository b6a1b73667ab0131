namespace Quorvell;

/// <summary>Destroys what is still there. No stack traces are kept.</summary>
public static class PerformEngineBehavioursWithStackTrace
{
    /// <summary>Destroys at the end of this frame, or of the frame in which the time is over.</summary>
    public static void Destroy(EngineObject? obj, float t = 0)
    {
        if (obj.OrNone() is SceneObject item)
            item.Destroy(t);
        else if (obj.OrNone() is Component component)
            component.Destroy(t);
    }

    public static void DestroyImmediate(EngineObject? obj)
    {
        if (obj.OrNone() is SceneObject item)
            item.DestroyNow();
        else if (obj.OrNone() is Component component)
            component.DestroyNow();
    }

    /// <summary>Scenes hold no stored assets, so that there is nothing to permit.</summary>
    public static void DestroyImmediate(EngineObject? obj, bool allowDestroyingAssets) => DestroyImmediate(obj);

    public static string GetDestroyedStackTrace(EngineObject? obj) => "";
}
