namespace Korvu.Engine.Inputs;

/// <summary>A component that answers the wheel while the pointer is over it.</summary>
public interface IWheelTarget
{
    /// <summary>By how many notches; up is positive.</summary>
    void WheelTurned(float notches);
}
