namespace Korvu.Engine.Scenes;

/// <summary>
/// An object that can be destroyed. A destroyed object must be treated like null. Use <see cref="Liveness.IsAlive"/> to
/// check.
/// </summary>
public abstract class EngineObject
{
    internal bool Destroyed { get; set; }
}
