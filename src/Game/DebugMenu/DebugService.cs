namespace Korvu.Game.DebugMenu;

/// <summary>The settings have no effect, because this service is destroyed as soon as the game has started.</summary>
public sealed class DebugService : Component, IServiceStandard
{
    public bool debugCardPack, alwaysOpenChests, debugMode;

    public event Action<bool> DebugModeToggle { add { } remove { } }

    public void InitEssentials() { }

    public void InitFinal() => Object.Destroy();
}
