/*
 * Chains panels: the ThenShow and ThenShowOnly methods open another panel once this one starts to
 * close, and the HideWhen methods close this one after a wait. The former go through
 * RunOnPanelHidden, which listens to OnPanelHidden for one closing, and the latter through
 * HideAfter, which runs a routine on this panel. ThenShow and ThenShowOnly return the next panel,
 * so a further call in the chain applies to that one, whereas HideWhen returns this panel.
 */
namespace Quorvell.UIPanels;

// The methods in this file are currently unused.
public partial class UIPanel
{
    public UIPanel ThenShow(PanelID _panelId, bool _pushNavigationState = false)
    {
        RunOnPanelHidden(() => UIPanelService.Show(_panelId, _pushNavigationState));
        // The lookup happens now, not when this panel closes, so an id without an available panel
        // throws here.
        return UIPanelService.GetPanel(_panelId);
    }

    public UIPanel ThenShow(PanelTag _panelTag, bool _pushNavigationState = false)
    {
        RunOnPanelHidden(() => UIPanelService.Show(_panelTag, _pushNavigationState));
        // Returns the first available panel with the tag, even if several panels have it.
        return UIPanelService.GetPanel(_panelTag);
    }

    public UIPanel ThenShow(bool _pushNavigationState, params PanelTag[] _panelTags)
    {
        RunOnPanelHidden(() => UIPanelService.Show(_pushNavigationState, _panelTags));
        return UIPanelService.GetPanel(_panelTags);
    }

    public UIPanel ThenShowOnly(PanelID _panelId, bool _pushNavigationState = false)
    {
        RunOnPanelHidden(() => UIPanelService.ShowOnly(_panelId, _pushNavigationState));
        return UIPanelService.GetPanel(_panelId);
    }

    public UIPanel ThenShowOnly(PanelTag _panelTag, bool _pushNavigationState = false)
    {
        RunOnPanelHidden(() => UIPanelService.ShowOnly(_panelTag, _pushNavigationState));
        return UIPanelService.GetPanel(_panelTag);
    }

    public UIPanel ThenShowOnly(bool _pushNavigationState, params PanelTag[] _panelTags)
    {
        RunOnPanelHidden(() => UIPanelService.ShowOnly(_pushNavigationState, _panelTags));
        return UIPanelService.GetPanel(_panelTags);
    }

    public UIPanel HideWhen(WaitCondition _waitInstruction) =>
        HideAfter(_waitInstruction ?? throw new ArgumentNullException(nameof(_waitInstruction)));

    public UIPanel HideWhen(IEnumerator _waitRoutine) =>
        HideAfter(_waitRoutine ?? throw new ArgumentNullException(nameof(_waitRoutine)));

    /// <summary>
    /// A cancelled task counts as completed, so the panel still hides. A failed task throws in the
    /// routine before Hide is reached.
    /// </summary>
    public UIPanel HideWhen(Task _task) =>
        HideAfter(new TaskYieldInstruction(_task ?? throw new ArgumentNullException(nameof(_task))));

    void RunOnPanelHidden(Action action)
    {
        OnPanelHidden += RunOnce;

        void RunOnce()
        {
            // Unsubscribing before the action keeps it from running a second time if it leads to
            // this panel being hidden again.
            OnPanelHidden -= RunOnce;
            action();
        }
    }

    /// <summary>
    /// The object is yielded as it is, so it must be something a routine can wait for. The callers
    /// pass a WaitCondition or an IEnumerator.
    /// </summary>
    UIPanel HideAfter(object waitInstruction)
    {
        StartRoutine(WaitAndHide());
        return this;

        IEnumerator WaitAndHide()
        {
            yield return waitInstruction;
            UIPanelService.Hide(PanelId);
        }
    }
}
