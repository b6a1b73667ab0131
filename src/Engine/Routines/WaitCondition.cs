namespace Korvu.Engine.Routines;

/// <summary>
/// Something that a routine can yield to wait for; asked once a frame, first in the frame of the yield.
/// </summary>
public abstract class WaitCondition
{
    public abstract bool KeepWaiting { get; }
}
