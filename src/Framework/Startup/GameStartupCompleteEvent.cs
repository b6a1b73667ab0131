namespace Quorvell.GameFramework;

/// <summary>Fired when all services are initialised.</summary>
public readonly struct GameStartupCompleteEvent;
