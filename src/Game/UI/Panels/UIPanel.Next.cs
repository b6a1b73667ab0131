namespace Quorvell.UIPanels;

// Shows other panels when this one closes, and hides this one after a task or another condition.
public partial class UIPanel
{
    /// <summary>Shows another panel as soon as this one starts to close.</summary>
    public UIPanel ThenShow(PanelID _panelId, bool _pushNavigationState = false)
    {
        RunWhenClosing(() => UIPanelService.Show(_panelId, _pushNavigationState));
        return UIPanelService.GetPanel(_panelId);
    }

    public UIPanel ThenShow(PanelTag _panelTag, bool _pushNavigationState = false)
    {
        RunWhenClosing(() => UIPanelService.Show(_panelTag, _pushNavigationState));
        return UIPanelService.GetPanel(_panelTag);
    }

    public UIPanel ThenShow(bool _pushNavigationState, params PanelTag[] _panelTags)
    {
        RunWhenClosing(() => UIPanelService.Show(_pushNavigationState, _panelTags));
        return UIPanelService.GetPanel(_panelTags);
    }

    /// <summary>Like <see cref="ThenShow(PanelID, bool)"/>, but also hides all other panels.</summary>
    public UIPanel ThenShowOnly(PanelID _panelId, bool _pushNavigationState = false)
    {
        RunWhenClosing(() => UIPanelService.ShowOnly(_panelId, _pushNavigationState));
        return UIPanelService.GetPanel(_panelId);
    }

    public UIPanel ThenShowOnly(PanelTag _panelTag, bool _pushNavigationState = false)
    {
        RunWhenClosing(() => UIPanelService.ShowOnly(_panelTag, _pushNavigationState));
        return UIPanelService.GetPanel(_panelTag);
    }

    public UIPanel ThenShowOnly(bool _pushNavigationState, params PanelTag[] _panelTags)
    {
        RunWhenClosing(() => UIPanelService.ShowOnly(_pushNavigationState, _panelTags));
        return UIPanelService.GetPanel(_panelTags);
    }

    public UIPanel HideWhen(WaitCondition _waitInstruction) =>
        HideAfter(_waitInstruction ?? throw new ArgumentNullException(nameof(_waitInstruction)));

    public UIPanel HideWhen(IEnumerator _waitRoutine) =>
        HideAfter(_waitRoutine ?? throw new ArgumentNullException(nameof(_waitRoutine)));

    public UIPanel HideWhen(Task _task) =>
        HideAfter(new TaskYieldInstruction(_task ?? throw new ArgumentNullException(nameof(_task))));

    void RunWhenClosing(Action show)
    {
        OnPanelHidden += ShowOnce;

        void ShowOnce()
        {
            OnPanelHidden -= ShowOnce;
            show();
        }
    }

    UIPanel HideAfter(object wait)
    {
        StartRoutine(WaitAndHide());
        return this;

        IEnumerator WaitAndHide()
        {
            yield return wait;
            UIPanelService.Hide(PanelId);
        }
    }
}
