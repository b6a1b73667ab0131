/*
 * Forwards parameterless calls, as a button needs them, to the panel service, using targets set as
 * properties beforehand.
 */
namespace Quorvell.UIPanels;

/// <summary>Lets buttons switch between panels. Currently unused.</summary>
public sealed class UIPanelNavigation : Component
{
    public bool PushNavigationState { get; set; } = true;

    public PanelID PanelToSwitchTo { get; set; } = "";

    public PanelID[] PanelsToShow { get; set; } = [];

    public PanelID[] PanelsToHide { get; set; } = [];

    /// <summary>
    /// The service is looked up on each use, so this component can be created before the service is
    /// registered.
    /// </summary>
    static UIPanelService Panels => Service.Get<UIPanelService>();

    public void SwitchPanels() => Panels.ShowOnly(PanelToSwitchTo, PushNavigationState);

    public void TransitionMultiple() => Panels.TransitionMultiple(PanelsToShow, PanelsToHide, PushNavigationState);

    public void NavigateBack() => Panels.NavigateBack();

    /// <summary>
    /// The cast picks PanelID, as a string also converts implicitly to PanelTag.
    /// </summary>
    public void NavigateBackTo(string _panelId) => Panels.NavigateBackTo((PanelID)_panelId);
}
