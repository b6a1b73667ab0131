namespace Korvu.Engine.Inputs;

/// <summary>A component that reacts to the mouse wheel while the pointer is over it.</summary>
public interface IWheelTarget
{
    /// <summary>The number of steps. Positive values are upwards.</summary>
    void OnWheel(float steps);
}
