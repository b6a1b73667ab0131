namespace Quorvell.UIPanels;

// Finds panels.
public partial class UIPanelService
{
    /// <summary>Whether the game has a panel with this id, visible or not.</summary>
    public bool HasPanel(PanelID _panelId) => panelReferenceLookup.ContainsKey(_panelId);

    public UIPanel GetPanel(PanelID _panelId) =>
        Find(_panelId) ?? throw new InvalidOperationException($"No panel found with id: {_panelId}");

    public UIPanel GetPanel(PanelTag _panelTag) =>
        FindAll(reference => reference.PanelTags.Contains(_panelTag)).FirstOrDefault()
        ?? throw new InvalidOperationException($"No panel found with tag: {_panelTag}");

    public UIPanel GetPanel(PanelTag[] _panelTags) =>
        FindAll(reference => reference.PanelTags.Any(_panelTags.Contains)).FirstOrDefault()
        ?? throw new InvalidOperationException("No panel found with any of the given tags");

    public T GetPanel<T>() where T : UIPanel =>
        (T?)FindAll(IsOfType<T>).FirstOrDefault()
        ?? throw new InvalidOperationException("No panel found that has exact type: " + typeof(T).Name);

    public T GetPanel<T>(PanelID _panelId) where T : UIPanel => (T)GetPanel(_panelId);

    /// <summary>All panels of this class or interface.</summary>
    public T[] GetPanels<T>() where T : class => [.. FindAll(IsOfType<T>).Cast<T>()];

    public UIPanel_Popup GetPopup(PanelID _popupId) =>
        GetPanel(_popupId) as UIPanel_Popup
        ?? throw new InvalidOperationException($"Panel {_popupId} is not of type {nameof(UIPanel_Popup)}");

    public T GetPopup<T>(PanelID _popupId) where T : UIPanel_Popup => (T)GetPopup(_popupId);

    /// <summary>Whether the panel is visible. It may be closing already.</summary>
    public bool PanelIsActive(PanelID _panelId) => GetPanel(_panelId).Object.IsActiveSelf;

    public bool PanelIsActive<T>() where T : UIPanel => GetPanel<T>().Object.IsActiveSelf;

    public bool AnyPanelIsActive<T>() where T : UIPanel =>
        loadedPanelLookup.Values.OfType<T>().Any(static panel => panel.Object.IsActiveSelf);

    static bool IsOfType<T>(UIPanelReference reference) => reference.PanelType.IsAssignableTo(typeof(T));

    /// <summary>Finds panels in the order in which the settings list them.</summary>
    IEnumerable<UIPanel> FindAll(Func<UIPanelReference, bool> isWanted) =>
        panelReferenceLookup.Values.Where(isWanted).Select(reference => Find(reference.PanelId)).OfType<UIPanel>();

    /// <summary>
    /// Finds a panel, and creates it if it does not exist yet. With <see cref="UIPanelSettings.LoadPanelsOnDemand"/>,
    /// panels are only created when they are shown, so this returns null for a panel that does not exist.
    /// </summary>
    UIPanel? Find(PanelID id)
    {
        if (!loadedPanelLookup.TryGetValue(id, out var panel))
        {
            if (Settings.LoadPanelsOnDemand || !HasPanel(id))
                return null;
            panel = CreatePanel(id);
        }
        if (areServicesReady && uninitialisedPanels.Remove(panel))
            TryInitPanel(panel);
        return panel.IsAlive() ? panel : null;
    }
}
