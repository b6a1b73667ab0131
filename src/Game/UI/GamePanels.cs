namespace Korvu.Game.UI;

/// <summary>Every panel of the game, and how they are drawn.</summary>
static class GamePanels
{
    public static UIPanelSettings Settings => new()
    {
        DefaultCanvas = new UICanvasSettings("Canvas_Panels"),
        // The panels are flat: where the main camera goes is nothing to them.
        LockUICameraToMainCameraPos = false,
        // One line for each panel. Later ones cover earlier ones.
        PanelPrefabs =
        [
        ],
    };
}
