namespace Quorvell.UIPanels;

/// <summary>
/// Plays how a panel comes and goes. Each task ends with its animation; one that a later call has overtaken never ends.
/// </summary>
public interface IPanelAnimationHandler
{
    Task TurnOn();

    Task TurnOff();
}
