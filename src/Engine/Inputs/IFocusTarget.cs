namespace Korvu.Engine.Inputs;

/// <summary>A component that takes what the player types, while it has the focus.</summary>
public interface IFocusTarget
{
    void FocusGained();

    void FocusLost();
}
