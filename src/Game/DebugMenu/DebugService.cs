namespace Korvu.Game.DebugMenu;

/// <summary>
/// Switches for developers while the game starts. It leaves once that is done: whoever looks for it later finds none.
/// </summary>
public sealed class DebugService : Component, IServiceStandard
{
    public bool debugCardPack, alwaysOpenChests, debugMode;

    /// <summary>
    /// For menus that follow the mode. Nothing changes it while the service lives, so nobody is ever called.
    /// </summary>
    public event Action<bool> DebugModeToggle { add { } remove { } }

    public void InitEssentials() { }

    public void InitFinal() => Object.Destroy();
}
