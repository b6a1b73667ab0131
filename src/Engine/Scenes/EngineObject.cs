namespace Korvu.Engine.Scenes;

/// <summary>
/// An object that can be destroyed. Other code treats a destroyed object like null, and checks for both with
/// <see cref="Liveness.IsAlive"/>.
/// </summary>
public abstract class EngineObject
{
    internal bool IsDestroyed { get; set; }
}
