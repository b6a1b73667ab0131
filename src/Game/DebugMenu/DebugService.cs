namespace Korvu.Game.DebugMenu;

/// <summary>Settings for developers while the program starts. Afterwards, the service removes itself.</summary>
public sealed class DebugService : Component, IServiceStandard
{
    public bool debugCardPack, alwaysOpenChests, debugMode;

    /// <summary>Currently unused: the event is never raised.</summary>
    public event Action<bool> DebugModeToggle { add { } remove { } }

    public void InitEssentials() { }

    public void InitFinal() => Object.Destroy();
}
