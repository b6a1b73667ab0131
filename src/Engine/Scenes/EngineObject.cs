namespace Korvu.Engine.Scenes;

/// <summary>
/// An object that can be destroyed. Check it with <see cref="Liveness.IsAlive"/> instead of comparing it to null.
/// </summary>
public abstract class EngineObject
{
    internal bool IsDestroyed { get; set; }
}
