namespace Korvu.Engine.Inputs;

/// <summary>A component that receives text input while it has the focus.</summary>
public interface IFocusTarget
{
    void OnFocusGained();

    void OnFocusLost();
}
