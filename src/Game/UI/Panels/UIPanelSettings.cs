namespace Quorvell.UIPanels;

/// <summary>What the panel service is told of the game.</summary>
public sealed class UIPanelSettings
{
    public bool Landscape { get; init; } = true;

    /// <summary>Draws the panels through a camera of their own, not the main one.</summary>
    public bool SpawnUICamera { get; init; } = true;

    public bool LockUICameraToMainCameraPos { get; init; } = true;

    /// <summary>Makes a panel when it is first shown and destroys it when it is off.</summary>
    public bool LoadPanelsOnDemand { get; init; }

    public bool PushInitialState { get; init; } = true;

    public required UICanvasSettings DefaultCanvas { get; init; }

    public PanelID StartupPanel { get; init; }

    public IReadOnlyList<UIPanelReference> PanelPrefabs { get; init; } = [];
}
