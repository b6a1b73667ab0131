namespace Quorvell.UIPanels;

/// <summary>The settings of the panel service.</summary>
public sealed class UIPanelSettings
{
    public bool Landscape { get; init; } = true;

    /// <summary>Draws the panels with their own camera instead of the main one.</summary>
    public bool SpawnUICamera { get; init; } = true;

    public bool LockUICameraToMainCameraPos { get; init; } = true;

    /// <summary>Creates each panel when it is shown, and destroys it when it is closed.</summary>
    public bool LoadPanelsOnDemand { get; init; }

    /// <summary>Remembers the panels that are visible at the start, so that the player can return to them.</summary>
    public bool PushInitialState { get; init; } = true;

    public required UICanvasSettings DefaultCanvas { get; init; }

    public PanelID StartupPanel { get; init; }

    public IReadOnlyList<UIPanelReference> PanelPrefabs { get; init; } = [];
}
