/*
 * Keeps a stack of panel sets so that the game can return to panels that were visible earlier.
 * PushNavigationState records the active panels, and the Show methods call it when asked to. The
 * top entry stands for the current state, so NavigateBack drops it and shows the one below through
 * ShowPanelSetOnly. Reading an empty history throws an InvalidOperationException.
 */
namespace Quorvell.UIPanels;

public partial class UIPanelService
{
    readonly Stack<PanelSet> navHistory = [];

    public PanelSet PushNavigationState()
    {
        // ActivePanels is one live set that changes with each Show and Hide, so the history needs
        // its own copy.
        navHistory.Push(ActivePanels.Clone());
        return navHistory.Peek();
    }

    public PanelSet PopNavigationState() => navHistory.TryPop(out var top) ? top : throw CreateEmptyHistoryError();

    public PanelSet PeekNavigationState() => navHistory.TryPeek(out var top) ? top : throw CreateEmptyHistoryError();

    public PanelSet NavigateBack()
    {
        // Needs two entries: with menu and then shop pushed, shop is dropped, and menu is shown
        // and stays on top.
        PopNavigationState();
        var previous = PeekNavigationState();
        ShowPanelSetOnly(previous);
        return previous;
    }

    /// <summary>
    /// Shows the newest state in the history that has this panel, or the oldest state if none has it.
    /// </summary>
    public PanelSet NavigateBackTo(PanelID _panelId) =>
        NavigateBackTo(set => set.Contains(_panelId),
            emptyHistoryMessage: $"No panel found in nav history with id: {_panelId}");

    public PanelSet NavigateBackTo(PanelTag _tag) =>
        NavigateBackTo(set => set.Any(id => GetPanel(id).HasTag(_tag)),
            emptyHistoryMessage: $"No panel found in nav history with tag: {_tag}");

    public PanelSet NavigateBackTo(params PanelTag[] _tags) =>
        NavigateBackTo(set => set.Any(id => GetPanel(id).HasTag(_tags)),
            emptyHistoryMessage: "No panel found in nav history with any of the given tags.");

    public void ClearNavHistory() => navHistory.Clear();

    PanelSet NavigateBackTo(Func<PanelSet, bool> isDestination, string emptyHistoryMessage)
    {
        // A stack enumerates from newest to oldest, so FirstOrDefault finds the newest match and
        // LastOrDefault the oldest state.
        var destination = navHistory.FirstOrDefault(isDestination) ?? navHistory.LastOrDefault()
            ?? throw new InvalidOperationException(emptyHistoryMessage);
        while (navHistory.TryPeek(out var top) && !isDestination(top))
            navHistory.Pop();
        ShowPanelSetOnly(destination);
        return destination;
    }

    static InvalidOperationException CreateEmptyHistoryError() => new("No panel sets pushed to navigation");
}
