namespace Korvu.Engine.Scenes;

public static class Liveness
{
    /// <summary>False for null and for destroyed objects. Always use this instead of a null check.</summary>
    public static bool IsAlive([NotNullWhen(true)] this EngineObject? target) => target is { IsDestroyed: false };

    /// <summary>
    /// Returns the object, or null if it has been destroyed, so that <c>?.</c> and <c>??</c> can be used.
    /// </summary>
    public static T? NullIfDestroyed<T>(this T? target) where T : EngineObject => target.IsAlive() ? target : null;
}
