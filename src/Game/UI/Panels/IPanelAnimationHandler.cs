namespace Quorvell.UIPanels;

/// <summary>Plays the animations that show and hide a panel.</summary>
/// <remarks>The returned tasks never complete if another call interrupts the animation.</remarks>
public interface IPanelAnimationHandler
{
    Task TurnOn();

    Task TurnOff();
}
