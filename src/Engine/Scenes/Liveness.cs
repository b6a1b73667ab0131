namespace Korvu.Engine.Scenes;

public static class Liveness
{
    /// <summary>Returns false for null and for a destroyed object.</summary>
    public static bool IsAlive([NotNullWhen(true)] this EngineObject? target) => target is { IsDestroyed: false };

    public static T? NullIfDestroyed<T>(this T? target) where T : EngineObject => target.IsAlive() ? target : null;
}
