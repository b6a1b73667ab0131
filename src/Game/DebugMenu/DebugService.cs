namespace Korvu.Game.DebugMenu;

/// <summary>Developer settings that exist only while the game starts.</summary>
public sealed class DebugService : Component, IServiceStandard
{
    public bool debugCardPack, alwaysOpenChests, debugMode;

    /// <summary>Currently unused.</summary>
    public event Action<bool> DebugModeToggle { add { } remove { } }

    public void InitEssentials() { }

    public void InitFinal() => Object.Destroy();
}
