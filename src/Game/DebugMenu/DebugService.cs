namespace Korvu.Game.DebugMenu;

/// <summary>
/// Developer settings without effect, because this service is destroyed as soon as the game has started.
/// </summary>
public sealed class DebugService : Component, IServiceStandard
{
    public bool debugCardPack, alwaysOpenChests, debugMode;

    /// <summary>Currently unused.</summary>
    public event Action<bool> DebugModeToggle { add { } remove { } }

    public void InitEssentials() { }

    public void InitFinal() => Object.Destroy();
}
