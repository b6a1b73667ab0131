/*
 * Shows and hides panels by id, by tag or as a whole set. The overloads lead to Show(PanelID) and
 * Hide(PanelID), which keep ActivePanels in step with the panels. Methods that change several
 * panels hide first, then show, and push the navigation state last, so that the history gets one
 * entry with the final result. ShowAll and HideVisible return the first panel they handled, or
 * null if there was none, which some callers turn into an exception.
 */
namespace Quorvell.UIPanels;

public partial class UIPanelService
{
    /// <param name="_pushNavigationState">
    /// Whether <see cref="NavigateBack"/> can return to the panels that are visible after this call.
    /// </param>
    public virtual UIPanel Show(PanelID _panel, bool _pushNavigationState = false)
    {
        // With LoadPanelsOnDemand, only this method creates panels.
        if (Settings.LoadPanelsOnDemand && IsDefined(_panel) && !loadedPanelLookup.ContainsKey(_panel))
            CreatePanelOnDemand(_panel);
        // Throws before ActivePanels or the history changes, so an unknown id leaves both as they
        // were.
        var panel = TryGetOrCreate(_panel)
            ?? throw new InvalidOperationException($"Could not find any panel with id: {_panel}");
        panel.Show();
        ActivePanels.Add(_panel);
        // Comes after the Add, so that the recorded state includes this panel.
        PushNavigationStateIf(_pushNavigationState);
        return panel;
    }

    public UIPanel Show(string _panel, bool _pushNavigationState = false) =>
        Show(new PanelID(_panel), _pushNavigationState);

    public virtual UIPanel Show(PanelTag _tag, bool _pushNavigationState = false)
    {
        // An unknown tag gives an empty list, for which ShowAll returns null.
        var firstPanel = ShowAll(GetPanelIdsWithTag(_tag))
            ?? throw new InvalidOperationException($"No panels found with the tag: {_tag}");
        PushNavigationStateIf(_pushNavigationState);
        return firstPanel;
    }

    /// <summary>
    /// The flag comes first because a params parameter must be the last one.
    /// </summary>
    public virtual UIPanel Show(bool _pushNavigationState, params PanelTag[] _tags)
    {
        var firstPanel = ShowAll(_tags.SelectMany(GetPanelIdsWithTag))
            ?? throw new InvalidOperationException("No panels found with any of the given tags");
        PushNavigationStateIf(_pushNavigationState);
        return firstPanel;
    }

    public virtual UIPanel ShowOnly(PanelID _panelId, bool _pushNavigationState = false)
    {
        // The requested panel is left alone if it is already visible, so it does not close and
        // open again.
        HideActivePanels(id => id != _panelId);
        return Show(_panelId, _pushNavigationState);
    }

    public UIPanel ShowOnly(string _panelId, bool _pushNavigationState = false) =>
        ShowOnly(new PanelID(_panelId), _pushNavigationState);

    public virtual UIPanel ShowOnly(PanelTag _panelTag, bool _pushNavigationState = false)
    {
        HideActivePanels(id => !GetPanel(id).HasTag(_panelTag));
        return Show(_panelTag, _pushNavigationState);
    }

    public virtual UIPanel ShowOnly(bool _pushNavigationState, params PanelTag[] _tags)
    {
        HideActivePanels(id => !GetPanel(id).HasTag(_tags));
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
            // Runs even if the panel's Hide throws, so a failed panel does not stay in
            // ActivePanels and get into later navigation states.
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

    /// <summary>
    /// Returns null if no panel with the tag is visible, whereas the overload for several tags
    /// throws.
    /// </summary>
    public virtual UIPanel? Hide(PanelTag _tag) => HideVisible(GetPanelIdsWithTag(_tag));

    public virtual UIPanel Hide(params PanelTag[] _tags) =>
        HideVisible(_tags.SelectMany(GetPanelIdsWithTag))
        ?? throw new InvalidOperationException("No panels found with any of the given tags");

    public virtual void HideAll()
    {
        // Goes through the loaded panels, not just those in ActivePanels. The copy is needed
        // because hiding a panel created on demand can remove it from the lookup during the loop.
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

    public UIPanel? TransitionMultiple(IList<PanelID>? _toShow, IList<PanelID>? _toHide = null,
        bool _pushNavigationState = false)
    {
        // An id in both lists stays visible: to show A and B and hide B and C, only C is hidden.
        // Null lists count as empty.
        var toShow = (_toShow ?? []).Distinct().ToArray();
        var firstHiddenPanel = HideVisible((_toHide ?? []).Except(toShow));
        var firstShownPanel = ShowAll(toShow);
        PushNavigationStateIf(_pushNavigationState);
        // The hidden panel is returned only if there was nothing to show. It is null if no panel
        // was visible either.
        return toShow.Length > 0 ? firstShownPanel : firstHiddenPanel;
    }

    public void ShowPanelSet(PanelSet _panelSet)
    {
        // Copied because Show adds to ActivePanels, which may be the very set passed in.
        foreach (var id in _panelSet.ToArray())
            Show(id);
    }

    public void ShowPanelSetOnly(PanelSet _panelSet)
    {
        // Panels in both the old and the new set are not hidden, so only the difference
        // disappears.
        HideActivePanels(id => !_panelSet.Contains(id));
        ShowPanelSet(_panelSet);
    }

    /// <summary>Returns a copy, because <see cref="ActivePanels"/> changes when a panel is shown or hidden.</summary>
    protected PanelID[] GetActivePanelIds() => [.. ActivePanels];

    IReadOnlyList<PanelID> GetPanelIdsWithTag(PanelTag tag) => panelTagLookup.TryGetValue(tag, out var ids) ? ids : [];

    void HideActivePanels(Func<PanelID, bool> shouldHide)
    {
        // Loops over a copy, as Hide removes ids from ActivePanels.
        foreach (var id in GetActivePanelIds())
            if (shouldHide(id))
                Hide(id);
    }

    UIPanel? ShowAll(IEnumerable<PanelID> ids)
    {
        UIPanel? firstPanel = null;
        foreach (var id in ids)
        {
            Show(id);
            // Read from the lookup after Show, so a panel that has already been removed from it is
            // not returned.
            firstPanel ??= loadedPanelLookup.GetValueOrDefault(id);
        }
        return firstPanel;
    }

    UIPanel? HideVisible(IEnumerable<PanelID> ids)
    {
        UIPanel? firstPanel = null;
        foreach (var id in ids)
            if (loadedPanelLookup.GetValueOrDefault(id) is { IsActiveAndEnabled: true })
            {
                var hiddenPanel = Hide(id);
                firstPanel ??= hiddenPanel;
            }
        return firstPanel;
    }

    void PushNavigationStateIf(bool condition)
    {
        if (condition)
            PushNavigationState();
    }
}
