namespace Quorvell.UIPanels;

/// <summary>
/// Plays the animations that show and hide a panel. Each task completes with its animation. If a later call replaces
/// the animation, the task never completes.
/// </summary>
public interface IPanelAnimationHandler
{
    Task TurnOn();

    Task TurnOff();
}
