namespace Quorvell.UIPanels;

// Shows and hides panels.
public partial class UIPanelService
{
    /// <param name="_pushNavigationState">Whether the player can return to the visible panels later.</param>
    public virtual UIPanel Show(PanelID _panel, bool _pushNavigationState = false)
    {
        var panel = Find(_panel)
            ?? (Settings.LoadPanelsOnDemand && HasPanel(_panel) ? CreateOnDemand(_panel)
                : throw new InvalidOperationException($"Could not find any panel with id: {_panel}"));
        panel.Show();
        ActivePanels.Add(_panel);
        PushNavigationStateIf(_pushNavigationState);
        return panel;
    }

    /// <summary>A plain string is the id of a panel, not a tag.</summary>
    public UIPanel Show(string _panel, bool _pushNavigationState = false) =>
        Show(new PanelID(_panel), _pushNavigationState);

    public virtual UIPanel Show(PanelTag _tag, bool _pushNavigationState = false)
    {
        var firstPanel = ShowAll(GetPanelIdsWithTag(_tag))
            ?? throw new InvalidOperationException($"No panels found with the tag: {_tag}");
        PushNavigationStateIf(_pushNavigationState);
        return firstPanel;
    }

    public virtual UIPanel Show(bool _pushNavigationState, params PanelTag[] _tags)
    {
        var firstPanel = ShowAll(_tags.SelectMany(GetPanelIdsWithTag))
            ?? throw new InvalidOperationException("No panels found with any of the given tags");
        PushNavigationStateIf(_pushNavigationState);
        return firstPanel;
    }

    /// <summary>Shows a panel and hides all others.</summary>
    public virtual UIPanel ShowOnly(PanelID _panelId, bool _pushNavigationState = false)
    {
        HideActive(id => id != _panelId);
        return Show(_panelId, _pushNavigationState);
    }

    public UIPanel ShowOnly(string _panelId, bool _pushNavigationState = false) =>
        ShowOnly(new PanelID(_panelId), _pushNavigationState);

    public virtual UIPanel ShowOnly(PanelTag _panelTag, bool _pushNavigationState = false)
    {
        HideActive(id => !GetPanel(id).HasTag(_panelTag));
        return Show(_panelTag, _pushNavigationState);
    }

    public virtual UIPanel ShowOnly(bool _pushNavigationState, params PanelTag[] _tags)
    {
        HideActive(id => !GetPanel(id).HasTag(_tags));
        return Show(_pushNavigationState, _tags);
    }

    public virtual UIPanel? Hide(PanelID _panel)
    {
        // While the game closes, the service may be destroyed already.
        if (!this.IsAlive())
            return null;
        var panel = GetPanel(_panel);
        try
        {
            panel.Hide();
        }
        finally
        {
            ActivePanels.Remove(_panel);
        }
        return panel;
    }

    public UIPanel? Hide(string _panel) => Hide(new PanelID(_panel));

    public virtual void Hide(UIPanel? _panel)
    {
        if (_panel.IsAlive())
            Hide(_panel.PanelId);
    }

    /// <summary>Hides all visible panels with this tag and returns the first of them.</summary>
    public virtual UIPanel? Hide(PanelTag _tag) => HideAll(GetPanelIdsWithTag(_tag));

    public virtual UIPanel Hide(params PanelTag[] _tags) =>
        HideAll(_tags.SelectMany(GetPanelIdsWithTag))
        ?? throw new InvalidOperationException("No panels found with any of the given tags");

    public virtual void HideAll()
    {
        foreach (var id in loadedPanelLookup.Keys.ToArray())
            Hide(id);
    }

    public virtual void HideAllExcept(PanelID _panelId) => HideAllExcept([_panelId]);

    public virtual void HideAllExcept(params PanelID[] _panelIds)
    {
        foreach (var id in loadedPanelLookup.Keys.Except(_panelIds).ToArray())
            Hide(id);
    }

    public virtual void HideTaggedExcept(PanelTag _tag, PanelID _exceptPanel)
    {
        foreach (var id in GetPanelIdsWithTag(_tag))
            if (id != _exceptPanel)
                Hide(id);
    }

    /// <summary>Hides some panels and shows others. A panel in both lists stays visible.</summary>
    public UIPanel? TransitionMultiple(IList<PanelID>? _toShow, IList<PanelID>? _toHide = null,
        bool _pushNavigationState = false)
    {
        var toShow = (_toShow ?? []).Distinct().ToArray();
        var result = HideAll((_toHide ?? []).Except(toShow));
        if (toShow.Length > 0)
            result = ShowAll(toShow);
        PushNavigationStateIf(_pushNavigationState);
        return result;
    }

    public void ShowPanelSet(PanelSet _panelSet)
    {
        foreach (var id in _panelSet.ToArray())
            Show(id);
    }

    public void ShowPanelSetOnly(PanelSet _panelSet)
    {
        HideActive(id => !_panelSet.Contains(id));
        ShowPanelSet(_panelSet);
    }

    /// <summary>A copy of <see cref="ActivePanels"/> that stays the same while panels are shown or hidden.</summary>
    protected PanelID[] GetActivePanelIds() => [.. ActivePanels];

    IReadOnlyList<PanelID> GetPanelIdsWithTag(PanelTag tag) => panelTagLookup.TryGetValue(tag, out var ids) ? ids : [];

    void HideActive(Func<PanelID, bool> shouldHide)
    {
        foreach (var id in GetActivePanelIds())
            if (shouldHide(id))
                Hide(id);
    }

    UIPanel? ShowAll(IEnumerable<PanelID> ids)
    {
        UIPanel? first = null;
        foreach (var id in ids)
        {
            Show(id);
            first ??= loadedPanelLookup.GetValueOrDefault(id);
        }
        return first;
    }

    UIPanel? HideAll(IEnumerable<PanelID> ids)
    {
        UIPanel? first = null;
        foreach (var id in ids)
            if (loadedPanelLookup.GetValueOrDefault(id) is { IsActiveAndEnabled: true })
            {
                var hidden = Hide(id);
                first ??= hidden;
            }
        return first;
    }

    void PushNavigationStateIf(bool isWanted)
    {
        if (isWanted)
            PushNavigationState();
    }
}
