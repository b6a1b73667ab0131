namespace Korvu.Engine.Routines;

/// <summary>A routine that yields this waits while <see cref="KeepWaiting"/> is true.</summary>
public abstract class WaitCondition
{
    public abstract bool KeepWaiting { get; }
}
