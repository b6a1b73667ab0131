namespace Quorvell.UIPanels;

public sealed class UIPanelSettings
{
    public bool Landscape { get; init; } = true;

    public bool SpawnUICamera { get; init; } = true;

    public bool LockUICameraToMainCameraPos { get; init; } = true;

    /// <summary>Creates each panel when it is shown, and destroys it when it is closed.</summary>
    public bool LoadPanelsOnDemand { get; init; }

    /// <summary>
    /// Remembers the panels that are visible when the game has started, so that the player can return to them.
    /// </summary>
    public bool PushInitialState { get; init; } = true;

    public required UICanvasSettings DefaultCanvas { get; init; }

    public PanelID StartupPanel { get; init; }

    public IReadOnlyList<UIPanelReference> PanelPrefabs { get; init; } = [];
}
