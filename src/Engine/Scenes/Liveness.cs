/*
 * Treats null and a destroyed object alike, so that callers need one check.
 */
namespace Korvu.Engine.Scenes;

public static class Liveness
{
    public static bool IsAlive([NotNullWhen(true)] this EngineObject? target) => target is { IsDestroyed: false };

    public static T? NullIfDestroyed<T>(this T? target) where T : EngineObject => target.IsAlive() ? target : null;
}
