namespace Korvu.Engine.Scenes;

/// <summary>What can be destroyed: a destroyed object stays in memory but counts as none.</summary>
public abstract class EngineObject
{
    internal bool Destroyed { get; set; }
}
