namespace Quorvell.GameFramework;

/// <summary>Fired when all services are initialised. The game can then leave its splash screen.</summary>
public readonly struct GameStartupCompleteEvent;
