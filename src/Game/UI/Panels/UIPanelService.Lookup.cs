/*
 * Finds panels by id, tag or type for the rest of the service. The searches filter the references
 * first and then pass the matching ids to TryGetOrCreate, which returns a loaded panel or creates
 * one. A lookup can therefore create and initialise panels. The GetPanel and GetPopup methods
 * throw if nothing usable is found, while GetPanels returns an empty array.
 */
namespace Quorvell.UIPanels;

public partial class UIPanelService
{
    public bool IsDefined(PanelID _panelId) => panelReferenceLookup.ContainsKey(_panelId);

    public UIPanel GetPanel(PanelID _panelId) =>
        TryGetOrCreate(_panelId)
        ?? throw new InvalidOperationException($"No panel found with id: {_panelId}");

    public UIPanel GetPanel(PanelTag _panelTag) =>
        EnumeratePanels(reference => reference.PanelTags.Contains(_panelTag)).FirstOrDefault()
        ?? throw new InvalidOperationException($"No panel found with tag: {_panelTag}");

    public UIPanel GetPanel(PanelTag[] _panelTags) =>
        EnumeratePanels(reference => reference.PanelTags.Any(_panelTags.Contains)).FirstOrDefault()
        ?? throw new InvalidOperationException("No panel found with any of the given tags");

    /// <summary>
    /// Subclasses of T match as well, and the first available match is returned.
    /// </summary>
    public T GetPanel<T>() where T : UIPanel =>
        (T?)EnumeratePanels(IsOfType<T>).FirstOrDefault()
        ?? throw new InvalidOperationException("No panel found that has exact type: " + typeof(T).Name);

    /// <summary>
    /// Throws an InvalidCastException if the id belongs to a panel of another type.
    /// </summary>
    public T GetPanel<T>(PanelID _panelId) where T : UIPanel => (T)GetPanel(_panelId);

    /// <summary>
    /// Creates matching panels that are not loaded yet, unless panels load on demand. T may also be
    /// an interface.
    /// </summary>
    public T[] GetPanels<T>() where T : class => [.. EnumeratePanels(IsOfType<T>).Cast<T>()];

    public UIPanel_Popup GetPopup(PanelID _popupId) =>
        GetPanel(_popupId) as UIPanel_Popup
        ?? throw new InvalidOperationException($"Panel {_popupId} is not of type {nameof(UIPanel_Popup)}");

    public T GetPopup<T>(PanelID _popupId) where T : UIPanel_Popup => (T)GetPopup(_popupId);

    /// <summary>Also true while the panel closes.</summary>
    public bool PanelIsActive(PanelID _panelId) => GetPanel(_panelId).Object.IsActiveSelf;

    /// <summary>
    /// Goes through GetPanel, so it can create the panel and throws if there is none.
    /// AnyPanelIsActive looks at loaded panels alone and returns false instead.
    /// </summary>
    public bool PanelIsActive<T>() where T : UIPanel => GetPanel<T>().Object.IsActiveSelf;

    public bool AnyPanelIsActive<T>() where T : UIPanel =>
        loadedPanelLookup.Values.OfType<T>().Any(static panel => panel.Object.IsActiveSelf);

    static bool IsOfType<T>(UIPanelReference reference) => reference.PanelType.IsAssignableTo(typeof(T));

    /// <summary>
    /// Evaluated lazily, so FirstOrDefault stops creating panels after the first usable one. OfType
    /// drops the null results.
    /// </summary>
    IEnumerable<UIPanel> EnumeratePanels(Func<UIPanelReference, bool> predicate) =>
        panelReferenceLookup.Values.Where(predicate).Select(reference => TryGetOrCreate(reference.PanelId))
            .OfType<UIPanel>();

    UIPanel? TryGetOrCreate(PanelID id)
    {
        if (!loadedPanelLookup.TryGetValue(id, out var panel))
        {
            // With loading on demand, a defined panel that is not loaded yet also gives null, so
            // GetPanel throws for it.
            if (Settings.LoadPanelsOnDemand || !IsDefined(id))
                return null;
            panel = CreatePanel(id);
        }
        // Before the services are ready, the panel is returned without being initialised here.
        if (areServicesReady)
            InitPanelOrLogError(panel);
        // A loaded panel may have been destroyed since, and callers then get null rather than a
        // dead object.
        return panel.IsAlive() ? panel : null;
    }
}
