namespace Korvu.Engine.Inputs;

/// <summary>A component that reacts to the mouse wheel while the pointer is over it.</summary>
public interface IWheelTarget
{
    /// <summary>Positive notches scroll towards the top.</summary>
    void OnWheel(float notches);
}
