/*
 * Tells an implementer when it gains the focus and when it loses it.
 */
namespace Korvu.Engine.Inputs;

public interface IFocusTarget
{
    void OnFocusGained();

    void OnFocusLost();
}
