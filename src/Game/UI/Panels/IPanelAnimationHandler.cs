namespace Quorvell.UIPanels;

/// <summary>
/// Plays the animations that show and hide a panel. Each method's task completes when its animation ends. It never
/// completes if another call interrupts the animation.
/// </summary>
public interface IPanelAnimationHandler
{
    Task TurnOn();

    Task TurnOff();
}
