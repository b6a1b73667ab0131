namespace Quorvell.UIPanels;

// Finding panels.
public partial class UIPanelService
{
    /// <summary>Whether the game has such a panel, shown or not.</summary>
    public bool HasPanel(PanelID _panelId) => panelReferenceLookup.ContainsKey(_panelId);

    public UIPanel GetPanel(PanelID _panelId) =>
        loadedPanelLookup.TryGetValue(_panelId, out var panel) && panel.IsAlive()
            ? panel
            : throw new InvalidOperationException($"No panel found with id: {_panelId}");

    public UIPanel GetPanel(PanelTag _panelTag) =>
        loadedPanelLookup.Values.FirstOrDefault(panel => panel.HasTag(_panelTag))
        ?? throw new InvalidOperationException($"No panel found with tag: {_panelTag}");

    public UIPanel GetPanel(PanelTag[] _panelTags) =>
        loadedPanelLookup.Values.FirstOrDefault(panel => panel.HasTag(_panelTags))
        ?? throw new InvalidOperationException("No panel found with any of the given tags");

    public T GetPanel<T>() where T : UIPanel =>
        loadedPanelLookup.Values.OfType<T>().FirstOrDefault()
        ?? throw new InvalidOperationException("No panel found that has exact type: " + typeof(T).Name);

    public T GetPanel<T>(PanelID _panelId) where T : UIPanel => (T)GetPanel(_panelId);

    public T[] GetPanels<T>() where T : UIPanel => [.. loadedPanelLookup.Values.OfType<T>()];

    public UIPanel_Popup GetPopup(PanelID _popupId) =>
        GetPanel(_popupId) as UIPanel_Popup
        ?? throw new InvalidOperationException($"Panel {_popupId} is not of type {nameof(UIPanel_Popup)}");

    public T GetPopup<T>(PanelID _popupId) where T : UIPanel_Popup => (T)GetPopup(_popupId);

    /// <summary>Whether the panel is to be seen, perhaps already on its way out.</summary>
    public bool PanelIsActive(PanelID _panelId) => GetPanel(_panelId).Object.IsActiveSelf;

    public bool PanelIsActive<T>() where T : UIPanel => GetPanel<T>().Object.IsActiveSelf;

    public bool AnyPanelIsActive<T>() where T : UIPanel => GetPanels<T>().Any(static panel => panel.Object.IsActiveSelf);
}
