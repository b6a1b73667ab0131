namespace Korvu.Engine.Routines;

/// <summary>A condition that a routine can wait for. It is checked once per frame, starting immediately.</summary>
public abstract class WaitCondition
{
    public abstract bool KeepWaiting { get; }
}
