namespace Korvu.Game.DebugMenu;

/// <summary>Settings for developers during the start of the game. The service removes itself afterwards.</summary>
public sealed class DebugService : Component, IServiceStandard
{
    public bool debugCardPack, alwaysOpenChests, debugMode;

    /// <summary>
    /// For menus that follow the debug mode. The mode never changes while the service exists, so the event is never
    /// raised.
    /// </summary>
    public event Action<bool> DebugModeToggle { add { } remove { } }

    public void InitEssentials() { }

    public void InitFinal() => Object.Destroy();
}
