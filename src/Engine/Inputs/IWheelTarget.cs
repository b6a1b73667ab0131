namespace Korvu.Engine.Inputs;

/// <summary>A component that reacts to the mouse wheel while the pointer is over it.</summary>
public interface IWheelTarget
{
    /// <summary>Positive steps scroll up.</summary>
    void OnWheel(float steps);
}
