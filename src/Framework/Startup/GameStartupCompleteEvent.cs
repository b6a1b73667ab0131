namespace Quorvell.GameFramework;

/// <summary>All services are initialised, and the game can leave its splash screen.</summary>
public readonly struct GameStartupCompleteEvent;
