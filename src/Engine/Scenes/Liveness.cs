namespace Korvu.Engine.Scenes;

public static class Liveness
{
    /// <summary>
    /// False for null and for what has been destroyed. The only test of liveness: a plain null check misses the second.
    /// </summary>
    public static bool IsAlive([NotNullWhen(true)] this EngineObject? target) => target is { Destroyed: false };

    /// <summary>The object itself, or null where it has been destroyed, for use with <c>?.</c> and <c>??</c>.</summary>
    public static T? OrNone<T>(this T? target) where T : EngineObject => target.IsAlive() ? target : null;
}
