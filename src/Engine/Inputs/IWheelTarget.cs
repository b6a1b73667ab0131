namespace Korvu.Engine.Inputs;

/// <summary>A component that reacts to the mouse wheel while the pointer is over it.</summary>
public interface IWheelTarget
{
    /// <summary>Called with the number of steps. Positive values are upwards.</summary>
    void OnWheel(float steps);
}
